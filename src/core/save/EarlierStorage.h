#pragma once
#include "core/Engine.h"

namespace game {

/// Values that the game kept before it had save classes: one JSON object, "earlier-storage.json" in the data folder.
/// Read only, by the migration steps of save classes.
class EarlierStorage {
 public:
  /// `otherwise` when the key is absent or holds something else.
  template <class T>
  static T Get(std::string_view key, T otherwise = {}) {
    const FieldInfo field{key, 0, &TypeOf<T>::value};
    Fill(field, &otherwise);
    return otherwise;
  }

 private:
  static void Fill(const FieldInfo& field, void* value);
};

}  // namespace game
