#pragma once
#include "core/Engine.h"

namespace game {

class SwitchableUiElementBase;

/// A table of values by state, written as a list of [state, value]. Of two entries with one state the first counts.
template <class T, class S>
class ValueContainer {
 public:
  struct StateInfo {
    VALUE(StateInfo, State, Value)
    S State{};
    T Value{};
  };
  using WrittenAs = std::vector<StateInfo>;

  std::vector<StateInfo>& Infos() { return _infos; }
  const std::vector<StateInfo>& Infos() const { return _infos; }

  /// The default of T when no entry has this state.
  T GetValue(const S& state) const {
    const StateInfo* info = Find(state);
    return info ? info->Value : T{};
  }
  bool TryGetValue(const S& state, T& value) const {
    value = GetValue(state);
    return Find(state);
  }
  void OnRead() {}

 private:
  const StateInfo* Find(const S& state) const {
    for (const StateInfo& info : _infos)
      if (info.State == state) return &info;
    return nullptr;
  }

  std::vector<StateInfo> _infos;
};

/// By an object: the very same one counts.
template <class T, class S>
using ObjectContainer = ValueContainer<T, Ref<S>>;
template <class T, class E>
using ValueContainerByEnum = ValueContainer<T, E>;

struct StateSwitchableInfo {
  VALUE(StateSwitchableInfo, Switchable)
  Ref<SwitchableUiElementBase> Switchable;
};

/// UI elements by state, of which only that of the current state is on. T is a StateSwitchableInfo.
template <class T, class S>
class CustomSwitcherValueContainer : public ValueContainer<T, S> {
 public:
  /// Gives the entry that is on now.
  T ApplyState(const S& state) {
    for (const auto& info : this->Infos()) info.Value.Switchable->SwitchActivity(false);
    T applied{};
    if (this->TryGetValue(state, applied)) applied.Switchable->SwitchActivity(true);
    return applied;
  }
};
template <class T, class S>
using CustomSwitcherObjectContainer = CustomSwitcherValueContainer<T, Ref<S>>;
template <class S>
using SwitcherValueContainer = CustomSwitcherValueContainer<StateSwitchableInfo, S>;
template <class S>
using SwitcherObjectContainer = CustomSwitcherObjectContainer<StateSwitchableInfo, S>;

/// A list that begins with free places, which are filled before it grows.
template <class T>
class FlexList : public std::vector<T> {
 public:
  FlexList(int capacity, const T& defaultElement)
      : std::vector<T>(size_t(capacity), defaultElement), _defaultElement(defaultElement) {}

  bool IsDefaultAtIndex(int index) const { return this->at(size_t(index)) == _defaultElement; }
  /// Into the first free place, else at the end.
  void AddInDefault(const T& item) {
    const auto free = std::find(this->begin(), this->end(), _defaultElement);
    if (free == this->end())
      this->push_back(item);
    else
      *free = item;
  }
  /// An occupied place moves up with all after it.
  void AddItemAtIndex(const T& item, int index) {
    if (index < 0 || index >= int(this->size())) return AddInDefault(item);
    if (IsDefaultAtIndex(index))
      (*this)[size_t(index)] = item;
    else
      this->insert(this->begin() + index, item);
  }

 private:
  T _defaultElement;
};

}  // namespace game
