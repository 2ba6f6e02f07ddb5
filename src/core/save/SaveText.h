#pragma once
#include "core/Engine.h"

namespace game {

/// The text form of saved fields: one compact JSON object with the field names exactly as in the class. Files of
/// released versions hold it, so it must not change.
///
/// A number that cannot be is put right when it is read: one below 0 where a new object has none becomes 0, and none is
/// so large that counting on would overflow.
class SaveText {
 public:
  static constexpr int32_t MostCount = 1'000'000;

  static std::string Write(std::span<const FieldInfo* const> fields, const void* object);

  /// Throws with a readable message when the text is no JSON object.
  explicit SaveText(std::string_view text);
  ~SaveText();
  SaveText(SaveText&&) noexcept;

  /// Fills the field from the member of its name. What is absent, null or does not fit leaves the field as it was;
  /// false for what does not fit.
  bool Fill(const FieldInfo& field, void* object) const;
  /// None when there is no such text member.
  std::optional<std::string> TextOf(std::string_view name) const;

 private:
  struct Data;
  std::unique_ptr<Data> _data;
};

}  // namespace game
