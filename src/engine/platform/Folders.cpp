#include "engine/platform/Folders.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstdlib>

#include "engine/platform/SafeFile.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

struct State {
  fs::path data, settings, logs, services;
};

State& The() {
  static State& state = *new State;
  return state;
}

/// None when it is missing or relative, which does not count.
std::optional<fs::path> AbsoluteIn(const char* variable) {
  const char* value = std::getenv(variable);
  return value && fs::path(value).is_absolute() ? std::optional<fs::path>(value) : std::nullopt;
}

fs::path Home() {
  if (const auto home = AbsoluteIn("HOME")) return *home;
  if (const passwd* user = ::getpwuid(::getuid()); user && fs::path(user->pw_dir).is_absolute()) return user->pw_dir;
  throw fs::filesystem_error("this user has no home; --data DIR names another folder",
                             std::make_error_code(std::errc::no_such_file_or_directory));
}

fs::path FromEnvironment(const char* variable, std::string_view belowHome) {
  const auto folder = AbsoluteIn(variable);
  return folder ? *folder : Home() / belowHome;
}

void Make(const fs::path& folder) {
  fs::create_directories(folder);
  // Better no game than one that loses what the player reaches in it.
  if (::access(folder.c_str(), R_OK | W_OK | X_OK) != 0)
    throw fs::filesystem_error("cannot be written", folder, std::error_code(errno, std::generic_category()));
  // Nothing is wrong with a file of another user, such as one of a start as root: it must not count as damaged.
  for (const auto& entry : fs::directory_iterator(folder))
    if (entry.is_regular_file() && ::access(entry.path().c_str(), R_OK) != 0 && errno == EACCES)
      throw fs::filesystem_error("cannot be read", entry.path(), std::error_code(errno, std::generic_category()));
  // A player's files are nobody else's business.
  if (fs::is_empty(folder)) fs::permissions(folder, fs::perms::owner_all);
}

}  // namespace

const fs::path& Folders::Data() { return The().data; }
const fs::path& Folders::Settings() { return The().settings; }
const fs::path& Folders::Logs() { return The().logs; }
const fs::path& Folders::Services() { return The().services; }

void Folders::ChooseStandard(const std::string& name) {
  State& state = The();
  state.data = FromEnvironment("XDG_DATA_HOME", ".local/share") / name;
  state.settings = FromEnvironment("XDG_CONFIG_HOME", ".config") / name;
  state.logs = FromEnvironment("XDG_STATE_HOME", ".local/state") / name;
  for (const fs::path& folder : {state.data, state.settings, state.logs}) Make(folder);
  ChooseServices(state.data / "services");
}

void Folders::Choose(const fs::path& folder) {
  State& state = The();
  state.data = state.settings = state.logs = fs::absolute(folder);
  Make(state.data);
  ChooseServices(state.data / "services");
}

bool Folders::Occupy() {
  // Never closed: the system lets go of it when the process ends, however that happens.
  static const int lock = SafeFile::Open(Data() / "lock", O_RDWR);
  return ::flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

void Folders::ChooseServices(const fs::path& folder) {
  The().services = fs::absolute(folder);
  Make(The().services);
}

}  // namespace engine
