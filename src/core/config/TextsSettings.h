/*
 * Declares an asset full of terms, with English defaults. Most are read directly as public fields
 * and still have to be translated by the reader; the methods do this for the player's name and the
 * time units.
 */
#pragma once
#include "core/time/TimeSpanType.h"
#include "engine/assets/Asset.h"

namespace game {

/// Texts that several places of the game use, as terms to be translated.
class TextsSettings : public Asset {
  // Every text below is named here too, so a new one belongs in both places.
  FIELDS(TextsSettings, Asset, PlayerDefaultName, LevelFormat, BonusLevel, BonusLevelFormat, DayFormat, CurrencyReward,
         CurrencyAdditionalReward, ChestText, UnlockRandomFormat, GetMoneyForAd, ChestRoomInfo, Unlocked, Use, Used,
         Play, DaysTimeName, HoursTimeName, MinutesTimeName, SecondsTimeName)
 public:
  std::string PlayerDefaultName = "Player";
  // The {0} is the place for a value, so 7 would make "Level 7". Nothing in this class fills it
  // in.
  std::string LevelFormat = "Level {0}";
  std::string BonusLevel = "Bonus Level";
  std::string BonusLevelFormat = "Bonus Level {0}";
  std::string DayFormat = "Day {0}";
  std::string CurrencyReward = "Reward {0}";
  std::string CurrencyAdditionalReward = "+{0}";
  std::string ChestText = "Chest";
  std::string UnlockRandomFormat = "Unlock random for {0}";
  std::string GetMoneyForAd = "Get money\n{0}";
  std::string ChestRoomInfo = "Get in chest room";
  std::string Unlocked = "Unlocked";
  std::string Use = "Use";
  std::string Used = "Used";
  std::string Play = "Play";
  // `GetTimeName` chooses among this and the next three.
  std::string DaysTimeName = "d";
  std::string HoursTimeName = "h";
  std::string MinutesTimeName = "m";
  std::string SecondsTimeName = "s";

  std::string PlayerDefaultNameTranslate() const;
  /// The translated short name of one unit; empty for anything else.
  std::string GetTimeName(TimeSpanType span) const;
};

}  // namespace game
