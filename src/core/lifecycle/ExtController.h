#pragma once
#include "core/Engine.h"

namespace game {

/// A host's ordered list of extensions. It takes each of them through the host's life exactly once per step, also those
/// that come late. The host owns the extensions; what a step means is the host's business.
template <class TExt>
class ExtController {
 public:
  using Action = Callback<TExt&>;
  using Predicate = Function<bool(const TExt&)>;

  ExtController() = default;
  ExtController(Action create, Action initialize, Action dispose, Predicate get = {})
      : _createAction(std::move(create)),
        _initializeAction(std::move(initialize)),
        _disposeAction(std::move(dispose)),
        _getPredicate(std::move(get)) {}
  /// For extensions that have the steps as methods, as a `HostExt` has.
  template <class THost>
  explicit ExtController(THost* host)
      : ExtController({host, [host](TExt& ext) { ext.Create(*host); }}, {host, [](TExt& ext) { ext.Initialize(); }},
                      {host, [](TExt& ext) { ext.Dispose(); }}) {}

  Event<TExt&> OnExtAddedEvent;
  Event<TExt&> OnExtRemovedEvent;

  const std::vector<TExt*>& Exts() const { return _exts; }
  TExt& operator[](size_t index) const { return *_exts.at(index); }
  size_t Count() const { return _exts.size(); }
  bool IsInitialized() const { return _state == State::Initialized; }

  // By position, with the length read anew: an extension that joins during a walk is part of it.
  void Create() { Walk(_createAction, State::Created); }
  void Initialize() { Walk(_initializeAction, State::Initialized); }
  void Dispose() { Walk(_disposeAction, State::Disposed); }
  void ResetState() { _state = State::None; }

  void AddExt(TExt& ext) {
    _exts.push_back(&ext);
    if (_state > State::None) _createAction(ext);
    if (_state == State::Initialized) _initializeAction(ext);
    OnExtAddedEvent(ext);
  }
  /// A list of extensions, of pointers or of owners.
  template <class List>
  void AddExts(const List& list) {
    for (size_t i = 0; i < list.size(); ++i) AddExt(*list[i]);
  }
  void RemoveExt(TExt* ext) {
    if (!ext) return;
    OnExtRemovedEvent(*ext);
    if (const auto found = std::find(_exts.begin(), _exts.end(), ext); found != _exts.end()) _exts.erase(found);
    if (_state == State::Initialized) _disposeAction(*ext);
  }
  template <class List>
  void RemoveExts(const List& list) {
    for (size_t i = 0; i < list.size(); ++i) RemoveExt(&*list[i]);
  }

  /// The first extension of this kind that the host's predicate lets pass.
  template <class T>
  T* GetExt() const {
    for (size_t i = 0; i < _exts.size(); ++i)
      if (T* wanted = dynamic_cast<T*>(_exts[i]); wanted && (!_getPredicate || _getPredicate(*_exts[i]))) return wanted;
    return nullptr;
  }
  template <class T>
  bool Contains() const {
    return GetExt<T>() != nullptr;
  }
  bool Contains(const TExt& ext) const { return std::find(_exts.begin(), _exts.end(), &ext) != _exts.end(); }
  /// Exactly this class; the predicate is not asked.
  TExt* TryGetExtByType(const ClassInfo& type) const {
    const auto found =
        std::find_if(_exts.begin(), _exts.end(), [&](const TExt* ext) { return &ext->Class() == &type; });
    return found == _exts.end() ? nullptr : *found;
  }

  /// Swaps places; no step runs.
  void ChangeExtIndex(const TExt& ext, size_t index) {
    if (const auto found = std::find(_exts.begin(), _exts.end(), &ext); found != _exts.end())
      std::swap(*found, _exts.at(index));
  }

  void CreateImpl(TExt& ext) const { _createAction(ext); }
  void InitializeImpl(TExt& ext) const { _initializeAction(ext); }
  void DisposeImpl(TExt& ext) const { _disposeAction(ext); }

  std::string ToText() const {
    std::string text;
    for (const TExt* ext : _exts) text += (text.empty() ? "" : ",") + std::string(ext->Class().name);
    return text;
  }

 private:
  /// Everything above None counts as created.
  enum class State { None = 0, Created = 1, Disposed = 2, Initialized = 3 };

  void Walk(const Action& action, State reached) {
    for (size_t i = 0; i < _exts.size(); ++i) action(*_exts[i]);
    _state = reached;
  }

  std::vector<TExt*> _exts;
  Action _createAction;
  Action _initializeAction;
  Action _disposeAction;
  Predicate _getPredicate;
  State _state = State::None;
};

}  // namespace game
