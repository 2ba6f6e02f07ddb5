#pragma once

namespace engine {

enum class Reachability : uint8_t { None, Carrier, LocalNetwork };

/// The machine that the game runs on. A game with fixed clocks always sees the same one, so that it runs the same way
/// everywhere.
class Device {
 public:
  /// The same for ever on this device, whatever of the game is deleted. Says nothing about the machine or its owner.
  static std::string Id();
  static std::string SystemName();
  static int SystemMemoryMegabytes();

  /// Whether there is a way into the network, not that anybody answers. It is not asked for once all services stand on
  /// this machine.
  static engine::Reachability Reachability();
  /// Pretends another state; none goes back to the real one.
  static void SetReachability(std::optional<engine::Reachability> state);
  static void HasServicesItself();

  struct Locale {
    std::string language;  // "en"
    std::string country;   // "US"; may be empty
  };
  /// The player's first choice. A game with fixed clocks is an American's unless its start says otherwise.
  static Locale SystemLocale();
  /// As the desktop would name it: "de_DE.UTF-8".
  static void SetLocale(const std::string& name);

  static std::string Clipboard();
  static void SetClipboard(const std::string& text);
  /// In the player's browser; false for anything but an http or https address and the game's own pages, which are
  /// written as "pages/terms.html".
  static bool OpenLink(const std::string& address);

 private:
  friend class Program;
  /// Of a game with fixed clocks, when its data folder knows none yet.
  static void SetFixedId(uint64_t number);
  static void CheckMemory();
};

}  // namespace engine
