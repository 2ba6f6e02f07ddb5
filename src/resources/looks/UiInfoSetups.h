#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

namespace game {

/// How something looks in one place of the game. The tag names the place; an empty one means everywhere.
struct IUiInfo {
  virtual ~IUiInfo() = default;
  virtual const std::string& Tag() const = 0;
  /// Takes over what the source sets and this one does not set yet. A source of another kind is ignored.
  virtual void SetupFromInfo(const IUiInfo& source) = 0;
};

/// A step that fills in how something looks in the place that the tag names. Steps run in order, and what one of them
/// has set stays: so the special ones stand before the general ones.
class UiInfoSetups : public Object {
  FIELDS(UiInfoSetups, Object)
 public:
  virtual void Setup(IUiInfo& info, const std::string& tag) const = 0;
};

class ComplexUiInfoSetups : public UiInfoSetups {
  FIELDS(ComplexUiInfoSetups, UiInfoSetups, _impls)
 public:
  void Setup(IUiInfo& info, const std::string& tag) const override;

 private:
  std::vector<std::unique_ptr<UiInfoSetups>> _impls;
};

/// Steps that several things share.
class UiInfoAsset : public Asset {
  FIELDS(UiInfoAsset, Asset, _info)
 public:
  const UiInfoSetups* Info() const { return _info.get(); }

 private:
  std::unique_ptr<UiInfoSetups> _info;
};
class UiInfoAssetSetups : public UiInfoSetups {
  FIELDS(UiInfoAssetSetups, UiInfoSetups, _scriptable)
 public:
  UiInfoAsset* Asset() const { return _scriptable; }
  void Setup(IUiInfo& info, const std::string& tag) const override;

 private:
  Ref<UiInfoAsset> _scriptable;
};

/// The same look in every place. The class of a kind lists the field:
///
///   class RewardSpecificUiInfoSetups : public SpecificUiInfoSetups<RewardUiInfo> {
///     FIELDS(RewardSpecificUiInfoSetups, UiInfoSetups, _baseInfo)
///   };
template <class T>
class SpecificUiInfoSetups : public UiInfoSetups {
 public:
  void Setup(IUiInfo& info, const std::string&) const override { info.SetupFromInfo(_baseInfo); }

 protected:
  T _baseInfo;
};

/// Looks for certain places only. The class of a kind lists the field `_additional`.
template <class T>
class AdditionalUiInfoSetups : public UiInfoSetups {
 public:
  void Setup(IUiInfo& info, const std::string& tag) const override {
    for (const T& one : _additional)
      if (one.Tag() == tag) info.SetupFromInfo(one);
  }

 protected:
  std::vector<T> _additional;
};

/// A usual look and some for certain places, as one asset. The class of a kind lists the fields.
template <class T>
class ComplexUiInfo : public Asset {
 public:
  T DefaultUiInfo;
  std::vector<T> AdditionalUiInfos;
};

}  // namespace game
