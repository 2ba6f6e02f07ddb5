#include "engine/platform/Folders.h"

#include <cstdlib>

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

/// The variable's folder; a relative one does not count.
fs::path FromEnvironment(const char* variable, std::string_view belowHome) {
  if (const char* value = std::getenv(variable); value && fs::path(value).is_absolute()) return value;
  const char* home = std::getenv("HOME");
  return (home && fs::path(home).is_absolute() ? fs::path(home) : fs::current_path()) / belowHome;
}

void Make(const fs::path& folder) {
  fs::create_directories(folder);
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

void Folders::ChooseServices(const fs::path& folder) {
  The().services = fs::absolute(folder);
  Make(The().services);
}

}  // namespace engine
