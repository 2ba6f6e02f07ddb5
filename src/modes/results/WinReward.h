#pragma once

namespace game {

/// The coins of a won level. They are owed from the moment in which the win is saved, and the wallet remembers for which
/// win it was paid last. So a program that ends in between, however it ends, loses nothing and pays nothing twice.
struct WinReward {
  /// Together with the win, before that is saved.
  static void Owe(double coins);
  /// The wallet gets them now, and perhaps more.
  static void SetPaid();
  /// What was not handed out: no result was left, or no result was seen.
  static void PayOwed();
};

}  // namespace game
