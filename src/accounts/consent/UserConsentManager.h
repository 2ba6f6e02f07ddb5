#pragma once
#include "core/Engine.h"
#include "engine/assets/Assets.h"

namespace game {

/// What is known of the player's consents in this run, and the answers that outlive it.
class UserConsentContext {
 public:
  bool IsGpp = false;

  /// The player has accepted the terms.
  bool GdprConsent() const;
  void SetGdprConsent(bool isGiven);
  bool GdprEverAnswered() const;
};

/// One question of the consent flow.
class BaseStep : public Object {
  FIELDS(BaseStep, Object)
 public:
  virtual bool IsStepReadyToDo(const UserConsentContext& context) const = 0;
  virtual Task<> DoStep(UserConsentContext& context) = 0;
};

class UserConsentSettings : public Asset {
  FIELDS(UserConsentSettings, Asset, steps)
 public:
  std::vector<std::unique_ptr<BaseStep>> steps;
};

/// Asks for the consents that outside services need, step by step, before any of them may use what it learns.
class UserConsentManager : public Object {
 public:
  /// For the whole life of the program.
  static UserConsentManager& Instance();

  /// Calls back once, in a later frame, also when a step fails.
  Task<> StartFlow(Callback<> onFlowFinished, bool isGpp);
  bool GdprConsent() const { return _context.GdprConsent(); }

 private:
  UserConsentContext _context;
};

}  // namespace game
