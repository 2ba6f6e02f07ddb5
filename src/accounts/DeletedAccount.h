#pragma once
#include "core/Engine.h"

namespace game {

/// What the next start must know of a deletion that was cut off by a crash. The game on this device goes at once,
/// before anything is read. The account goes as soon as the cloud answers, be that many starts later; the player is a
/// new one meanwhile, who plays and saves.
///
/// Until then this device stays signed in to the cloud as the deleted player: only he may delete his account. The game
/// itself never learns of him, and whoever logs in waits until he is gone. So who comes back with the same social
/// account finds a new one, and nothing that is played from now on can go with the old.
class DeletedAccount {
 public:
  /// Before the first part goes. Throws when it cannot be noted.
  static void BeginDeletion();
  /// All is gone, or all is back.
  static void EndDeletion();
  /// Of the game on this device.
  static void FinishDeletionHere();
  /// The account may still be in the cloud.
  static bool IsLeft();
  /// Fails when the cloud does.
  static Task<> FinishDeletion();
};

}  // namespace game
