#include "accounts/DeletedAccount.h"

#include "core/save/CorvanelSave.h"
#include "core/save/SaveUtils.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/SafeFile.h"
#include "standins/CloudServices.h"

namespace game {
namespace {

/// There while the player's data is being deleted.
std::filesystem::path Note() { return Folders::Data() / "deletion"; }
/// The same once only the account is left.
std::filesystem::path AccountNote() { return Folders::Data() / "deletion-in-cloud"; }

/// Of the game that the account has now. A damaged one counts as none, as at any start.
Task<DateTime> DateInCloud() {
  const std::map<std::string, std::string> kept = co_await CloudServices::Instance().LoadAll();
  const auto own = kept.find(std::string(OwnCorvanelSaveData::StaticClass().name));
  try {
    if (own != kept.end()) co_return SaveUtils::SaveDateIn(SaveText(own->second));
  } catch (const std::exception& error) {
    log::Warning("{}{}", SaveUtils::Tag, error.what());
  }
  co_return DateTime::Minimum();
}

/// Somebody has played on with the account on another machine since. Then it is his again and stays: nobody may lose
/// what he has played after a deletion. No two games have the same date, and the note holds those of the deleted one.
Task<bool> IsInUseAgain() {
  const DateTime date = co_await DateInCloud();
  if (date == DateTime::Minimum()) co_return false;
  std::istringstream known(SafeFile::Read(AccountNote()).value_or(""));
  for (std::string line; std::getline(known, line);)
    if (DateTime one; DateTime::Parse(line, one) && one == date) co_return false;
  co_return true;
}

}  // namespace

void DeletedAccount::BeginDeletion() {
  const OwnCorvanelSaveData* own = CorvanelSave::Instance().OwnSaveData();
  SafeFile::Write(Note(), own ? own->CloudDate.ToText() + "\n" + own->SentDate.ToText() + "\n" : "");
}

void DeletedAccount::EndDeletion() { std::filesystem::remove(Note()); }

void DeletedAccount::FinishDeletionHere() {
  if (!std::filesystem::exists(Note())) return;
  SaveUtils::RemoveCorvanelFiles();
  Preferences::OfGame().Save();
  // An earlier account that is still left is the one that this device is signed in as.
  if (IsLeft())
    EndDeletion();
  else
    std::filesystem::rename(Note(), AccountNote());
}

bool DeletedAccount::IsLeft() { return std::filesystem::exists(AccountNote()); }

Task<> DeletedAccount::FinishDeletion() {
  if (!IsLeft()) co_return;
  CloudServices& cloud = CloudServices::Instance();
  try {
    co_await cloud.SignInAnonymously();
    if (!co_await IsInUseAgain()) co_await cloud.DeleteAccount();
  } catch (...) {
    cloud.SignOut();
    throw;
  }
  cloud.SignOut();
  cloud.ClearSessionToken();
  std::filesystem::remove(AccountNote());
}

}  // namespace game
