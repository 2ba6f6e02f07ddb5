#pragma once
#include <typeindex>

#include "characters/bots/BotStateBase.h"
#include "engine/assets/Asset.h"

namespace game {

/// A node in the graph by which opponents act: which state it stands for, and which may follow, the most urgent first.
class BotStateLinkBase : public Asset {
  FIELDS(BotStateLinkBase, Asset, CanEntryInAnyTime, NextLinks)
 public:
  bool CanEntryInAnyTime = false;  // interrupts a state that does not want to end
  std::vector<Ref<BotStateLinkBase>> NextLinks;

  /// A new state of its class.
  virtual std::unique_ptr<BotStateBase> Implementation() const = 0;
};

/// The numbers of one state.
class BotStateSettingsBase : public Asset {
  FIELDS(BotStateSettingsBase, Asset)
 public:
  /// Exactly this class of state takes them.
  virtual std::type_index StateType() const = 0;
};

/// For `class IdleBotStateLink : public BotStateLink<IdleBotState>`.
template <class TState, class TBase = BotStateLinkBase>
class BotStateLink : public TBase {
 public:
  std::unique_ptr<BotStateBase> Implementation() const override { return std::make_unique<TState>(); }
};
template <class TState, class TBase = BotStateSettingsBase>
class BotStateSettings : public TBase {
 public:
  std::type_index StateType() const override { return typeid(TState); }
};

template <class T>
T& BotStateBase::RequiredSettings() const {
  if (auto* settings = dynamic_cast<T*>(Settings.Get())) return *settings;
  throw std::runtime_error(
      fmt::format("an opponent lacks {} for the state {}", T::StaticClass().name, TypeName(*this)));
}

}  // namespace game
