#include "engine/platform/Device.h"

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unicode/locid.h>

#include <fstream>
#include <random>

#include "engine/assets/Assets.h"
#include "engine/loop/Time.h"
#include "engine/platform/App.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Log.h"
#include "engine/platform/SafeFile.h"
#include "engine/platform/Window.h"

namespace engine {
namespace {

struct State {
  std::string id;
  uint64_t fixedId = 0;
  std::optional<Reachability> reachability;
  bool hasServicesItself = false;
  bool isLocaleChosen = false;
  std::string clipboard;  // of a game with fixed clocks
  bool isMemoryLow = false;
  double nextMemoryCheck = 0;
};

State& The() {
  static State& state = *new State;
  return state;
}

/// Up, with an address, and more than the machine talking to itself.
bool HasNetwork() {
  ifaddrs* all = nullptr;
  if (::getifaddrs(&all) != 0) return false;
  const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> owner(all, &::freeifaddrs);
  for (const ifaddrs* one = all; one; one = one->ifa_next) {
    const bool hasAddress =
        one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
    if (hasAddress && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK)) return true;
  }
  return false;
}

std::string NewId() {
  std::string id;
  std::random_device chance;
  for (int i = 0; i < 4; ++i) id += fmt::format("{:08x}", chance());
  return id;
}

/// Kilobytes by name from the system's own table; 0 when it has none.
long MemoryOf(std::string_view name) {
  std::ifstream table("/proc/meminfo");
  std::string word;
  long kilobytes = 0;
  while (table >> word)
    if (word == name && table >> kilobytes) return kilobytes;
  return 0;
}

bool IsWebAddress(const std::string& address) {
  const auto startsWith = [&](std::string_view scheme) {
    return address.size() > scheme.size() && ::strncasecmp(address.c_str(), scheme.data(), scheme.size()) == 0;
  };
  return (startsWith("http://") || startsWith("https://")) &&
         std::all_of(address.begin(), address.end(),
                     [](unsigned char letter) { return letter > ' ' && letter != 0x7F; });
}

/// The file of one of the game's own pages; empty for anything else.
std::string PageOf(const std::string& address) {
  const std::filesystem::path page = address;
  if (page.parent_path() != "pages" || page.extension() != ".html") return "";
  const std::filesystem::path file = Assets::ShippedFolder() / page;
  return std::filesystem::exists(file) ? std::filesystem::absolute(file).string() : "";
}

/// Of a name such as "de_DE.UTF-8". Without a country it is the one where most people speak the language.
Device::Locale LocaleOf(std::string_view name) {
  name = name.substr(0, name.find_first_of(".@"));
  if (name == "C" || name.starts_with("POSIX")) return {"en", "US"};
  icu::Locale locale(std::string(name).c_str());
  UErrorCode unknown = U_ZERO_ERROR;
  if (!*locale.getCountry()) locale.addLikelySubtags(unknown);
  return {locale.getLanguage(), locale.getCountry()};
}

}  // namespace

std::string Device::Id() {
  std::string& id = The().id;
  if (!id.empty()) return id;
  const std::filesystem::path file = Folders::Settings() / "device";
  try {
    id = SafeFile::Read(file).value_or("");
    if (!id.empty()) return id;
    id = Time::IsFixed() ? fmt::format("{:032x}", The().fixedId) : NewId();
    SafeFile::Write(file, id);
  } catch (const std::exception& error) {
    log::Error("This device has no lasting name: {}", error.what());
  }
  return id;
}

void Device::SetFixedId(uint64_t number) { The().fixedId = number; }

std::string Device::SystemName() {
  utsname name{};
  if (Time::IsFixed() || ::uname(&name) != 0) return "Linux";
  return fmt::format("{} {}", name.sysname, name.release);
}

int Device::SystemMemoryMegabytes() { return Time::IsFixed() ? 8192 : SDL_GetSystemRAM(); }

void Device::CheckMemory() {
  State& state = The();
  if (Time::IsFixed() || Time::Real() < state.nextMemoryCheck) return;
  state.nextMemoryCheck = Time::Real() + 5;
  const bool isLow = MemoryOf("MemAvailable:") < MemoryOf("MemTotal:") / 20;
  if (!std::exchange(state.isMemoryLow, isLow) && isLow) App::OnLowMemory()();
}

Reachability Device::Reachability() {
  if (The().reachability) return *The().reachability;
  return Time::IsFixed() || The().hasServicesItself || HasNetwork() ? Reachability::LocalNetwork : Reachability::None;
}
void Device::SetReachability(std::optional<engine::Reachability> state) { The().reachability = state; }

void Device::HasServicesItself() { The().hasServicesItself = true; }

void Device::SetLocale(const std::string& name) {
  ::setenv("LANG", name.c_str(), 1);
  for (const char* stronger : {"LC_ALL", "LC_MESSAGES", "LANGUAGE"}) ::unsetenv(stronger);
  The().isLocaleChosen = true;
}

Device::Locale Device::SystemLocale() {
  if (Time::IsFixed() && !The().isLocaleChosen) return {"en", "US"};
  for (const char* stronger : {"LC_ALL", "LC_MESSAGES"})  // which the library does not ask for
    if (const char* name = std::getenv(stronger); name && *name) return LocaleOf(name);
  const std::unique_ptr<SDL_Locale, void (*)(void*)> all(SDL_GetPreferredLocales(), &SDL_free);
  if (!all || !all->language) return {"en", "US"};
  return LocaleOf(fmt::format("{}_{}", all->language, all->country ? all->country : ""));
}

std::string Device::Clipboard() {
  if (Time::IsFixed()) return The().clipboard;
  const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), &SDL_free);
  return text ? text.get() : "";
}
void Device::SetClipboard(const std::string& text) {
  if (Time::IsFixed()) {
    The().clipboard = text;
  } else {
    SDL_SetClipboardText(text.c_str());
  }
}

bool Device::OpenLink(const std::string& address) {
  const std::string target = IsWebAddress(address) ? address : PageOf(address);
  if (target.empty()) {
    log::Error("Not opened, since it is no web address: {}", address);
    return false;
  }
  log::Info("Opens {}", address);
  if (Window::IsOffscreen()) return true;  // nobody is there to read it
  // No shell reads the address. The helper returns at once, however long the browser runs.
  const char* arguments[] = {"setsid", "--fork", "xdg-open", target.c_str(), nullptr};
  pid_t child = 0;
  if (::posix_spawnp(&child, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ) != 0) return false;
  int status = 0;
  return ::waitpid(child, &status, 0) == child && status == 0;
}

}  // namespace engine
