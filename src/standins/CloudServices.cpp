#include "standins/CloudServices.h"

#include <dirent.h>
#include <sys/file.h>

#include "engine/loop/Outside.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/SafeFile.h"
#include "standins/ServicesState.h"
#include "standins/social/FacebookSdk.h"

namespace game {
namespace {

constexpr const char* kSessionKey = "player";
constexpr std::string_view kPlayerFile = "player.txt";  // one linked identity a line
constexpr std::string_view kValueExt = ".value";
constexpr std::string_view kSavingFile = "saving.list";  // there while values are written
constexpr double kPatience = 10;  // seconds until nobody waits any more

/// Which player this device has; not the game's to delete.
Preferences& Session() {
  static Preferences& session = *new Preferences("cloud-session");
  return session;
}

Task<> Answer() {
  if (Device::Reachability() == Reachability::None) throw std::runtime_error("the cloud cannot be reached");
  if (ServicesState::AreFailing()) throw std::runtime_error("the cloud is being repaired");
  // It goes on while the game is paused, as any server.
  if (ServicesState::Now == ServicesState::Kind::Good) co_return co_await Outside::Seconds(0.03);
  if (ServicesState::Now == ServicesState::Kind::Slow) co_return co_await Outside::Seconds(ServicesState::Delay);
  co_await Outside::Seconds(kPatience);
  throw std::runtime_error("the cloud does not answer");
}

/// As `MakePlayer` gives them. The session is a file that anybody may have written, and a name leads to a folder that
/// can be deleted.
bool IsPlayerId(const std::string& id) {
  return id.size() == 16 && id.find_first_not_of("0123456789abcdef") == id.npos;
}

CloudPlayer ReadPlayer(const std::filesystem::path& folder) {
  CloudPlayer player{folder.filename(), {}};
  const std::string text = SafeFile::Read(folder / kPlayerFile).value_or("");
  for (std::string_view rest = text; !rest.empty();) {
    const std::string_view line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(line.size() + 1, rest.size()));
    player.identities.emplace_back(line);
  }
  return player;
}

CloudServices::Values ReadValues(const std::filesystem::path& folder) {
  CloudServices::Values values;
  for (const auto& entry : std::filesystem::directory_iterator(folder))
    if (entry.path().extension() == kValueExt)
      values[entry.path().stem().string()] = SafeFile::Read(entry.path()).value_or("");
  return values;
}

/// Names come from the game's classes; anything else must not lead out of the player's folder.
std::string FileName(const std::string& key) {
  const auto isSafe = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '-'; };
  if (key.empty() || !std::all_of(key.begin(), key.end(), isSafe))
    throw std::invalid_argument("\"" + key + "\" is no key of the cloud");
  return key + std::string(kValueExt);
}

/// False while another program works with the folder. The system lets go of it when that one ends.
bool TryWorkAlone(const std::filesystem::path& folder, const std::function<void(const std::filesystem::path&)>& work) {
  const std::unique_ptr<DIR, int (*)(DIR*)> lock(::opendir(folder.c_str()), &::closedir);
  if (lock && ::flock(::dirfd(lock.get()), LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) return false;
  if (!std::filesystem::exists(folder)) throw std::runtime_error("this player is gone from the cloud");
  SafeFile::FinishWriting(folder / kSavingFile);
  work(folder);
  return true;
}

}  // namespace

CloudServices& CloudServices::Instance() {
  static CloudServices services;
  return services;
}

Task<CloudPlayer> CloudServices::SignInAnonymously() {
  try {
    co_await Answer();
  } catch (const std::exception&) {
    OnSignInFailed();
    throw;
  }
  const std::string id = Session().GetText(kSessionKey);
  if (!IsPlayerId(id) || !std::filesystem::exists(Players() / id))
    MakePlayer({});
  else
    Enter(id);
  co_return *_player;
}

Task<CloudPlayer> CloudServices::SignInWithSocialToken(std::string token) {
  co_await Answer();
  const std::string account = FacebookSdk::AccountOf(token);
  if (account.empty()) {
    OnSignInFailed();
    throw std::runtime_error("the token is not valid");
  }
  const std::string identity = "facebook:" + account;
  std::error_code error;
  for (const auto& entry : std::filesystem::directory_iterator(Players(), error)) {
    const std::string id = entry.path().filename().string();
    if (!IsPlayerId(id)) continue;
    const CloudPlayer player = ReadPlayer(entry.path());
    if (std::find(player.identities.begin(), player.identities.end(), identity) == player.identities.end()) continue;
    Enter(id);
    co_return *_player;
  }
  MakePlayer({identity});
  co_return *_player;
}

void CloudServices::MakePlayer(std::vector<std::string> identities) {
  static uint64_t made = 0;
  const std::string id = fmt::format(
      "{:016x}", std::hash<std::string>()(fmt::format("{} {} {}", Device::Id(), Time::UtcMicroseconds(), made++)));
  _player = CloudPlayer{id, std::move(identities)};
  WritePlayer();
  Enter(id);
}

void CloudServices::Enter(const std::string& id) {
  Session().SetText(kSessionKey, id);
  Session().Save();
  _player = ReadPlayer(Players() / id);
  OnSignedIn();
}

void CloudServices::SignOut() {
  if (!_player) return;
  _player.reset();
  OnSignedOut();
}

void CloudServices::ClearSessionToken() {
  Session().DeleteAll();
  Session().Save();
}

Task<> CloudServices::DeleteAccount() {
  co_await InFolder([](const std::filesystem::path& folder) { std::filesystem::remove_all(folder); });
  SignOut();
  ClearSessionToken();
}

Task<> CloudServices::LinkIdentity(std::string identity) {
  co_await Answer();
  PlayerFolder();  // throws without a player
  _player->identities.push_back(std::move(identity));
  WritePlayer();
  OnSignedIn();
}

Task<CloudServices::Values> CloudServices::LoadAll() {
  const auto values = std::make_shared<Values>();
  co_await InFolder([values](const std::filesystem::path& folder) { *values = ReadValues(folder); });
  co_return *values;
}

Task<> CloudServices::Save(Values values, Values loaded) {
  co_await InFolder([values, loaded](const std::filesystem::path& folder) {
    if (ReadValues(folder) != loaded) throw std::runtime_error("another device has saved meanwhile");
    SafeFile::Contents files;
    for (const auto& [key, value] : values) files.emplace_back(folder / FileName(key), value);
    SafeFile::WriteTogether(folder / kSavingFile, files);
  });
}

Task<> CloudServices::Delete(std::string key) {
  co_await InFolder([key](const std::filesystem::path& folder) { std::filesystem::remove(folder / FileName(key)); });
}

Task<> CloudServices::DeleteAll() {
  co_await InFolder([](const std::filesystem::path& folder) {
    for (const auto& entry : std::filesystem::directory_iterator(folder))
      if (entry.path().extension() == kValueExt) std::filesystem::remove(entry.path());
  });
}

std::filesystem::path CloudServices::Players() const {
  return Folders::Services() /
         (_environment.empty() || _environment == "production" ? "cloud" : "cloud-" + _environment);
}

Task<> CloudServices::InFolder(std::function<void(const std::filesystem::path&)> work) {
  const std::filesystem::path folder = PlayerFolder();
  co_await Answer();
  try {
    for (const double end = Time::Real() + kPatience; !TryWorkAlone(folder, work); co_await Outside::Seconds(0.03))
      if (Time::Real() >= end) throw std::runtime_error("the cloud does not answer");
  } catch (const std::exception&) {
    // Deleted on another machine: he could neither log out nor delete the account here.
    if (_player && PlayerFolder() == folder && !std::filesystem::exists(folder)) SignOut();
    throw;
  }
}

std::filesystem::path CloudServices::PlayerFolder() const {
  if (!_player) throw std::runtime_error("nobody is signed in to the cloud");
  return Players() / _player->id;
}

void CloudServices::WritePlayer() const {
  std::filesystem::create_directories(PlayerFolder());
  std::string text;
  for (const std::string& identity : _player->identities) text += identity + "\n";
  SafeFile::Write(PlayerFolder() / kPlayerFile, text);
}

}  // namespace game
