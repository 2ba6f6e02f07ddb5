#pragma once
#include "core/Engine.h"

namespace game {

/// Who vouches for an identity. The backend knows them by the same numbers.
enum class Platform : int32_t {
  NotSet = 0,
  Device = 1,
  GooglePlay = 2,
  AppleId = 3,
  AppleGameCenter = 4,
  Facebook = 5,
  Telegram = 6,
};
ENUM(Platform, NotSet, Device, GooglePlay, AppleId, AppleGameCenter, Facebook, Telegram)

/// What is kept of the player's profile at the backend.
struct IProfileProvider {
  virtual ~IProfileProvider() = default;
  virtual const std::string& SecretKey() const = 0;
  virtual void SetSecretKey(const std::string& value) = 0;
  virtual const std::string& Id() const = 0;
  virtual void SetId(const std::string& value) = 0;
};
/// One that may fail to read what it keeps.
struct ILoadableProfileProvider {
  virtual ~ILoadableProfileProvider() = default;
  virtual bool TryLoad() = 0;
};

struct IDeviceIdProvider {
  virtual ~IDeviceIdProvider() = default;
  virtual std::optional<std::string> TryGetDeviceId() = 0;
};

/// An account elsewhere that may be the player's, too.
struct ISocialPlatform {
  virtual ~ISocialPlatform() = default;
  virtual std::optional<std::string> TryGetId() = 0;
  virtual Platform GetPlatform() const = 0;
};

/// The id is a preference, the key a secret of this device.
class PrefsProfileProvider : public Object, public IProfileProvider {
 public:
  static constexpr const char* IdKey = "velor_backend_id";
  static constexpr const char* SecretKeyKey = "velor_backend_secret_key";

  PrefsProfileProvider();
  const std::string& SecretKey() const override { return _secretKey; }
  void SetSecretKey(const std::string& value) override;
  const std::string& Id() const override { return _id; }
  void SetId(const std::string& value) override;

 private:
  std::string _secretKey;
  std::string _id;
};

class LegacyDeviceIdProvider : public Object, public IDeviceIdProvider {
 public:
  std::optional<std::string> TryGetDeviceId() override;
};

}  // namespace game
