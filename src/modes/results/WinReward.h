#pragma once

namespace game {

/// The coins of a won level. They are owed from the moment in which the win is saved, so that a program that ends
/// before they are handed out loses nothing.
struct WinReward {
  /// Together with the win, before that is saved.
  static void Owe(double coins);
  /// The wallet gets them now, and perhaps more.
  static void SetPaid();
  /// What was not handed out: no result was left, or no result was seen.
  static void PayOwed();
};

}  // namespace game
