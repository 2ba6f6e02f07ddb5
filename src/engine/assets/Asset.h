#pragma once
#include "engine/objects/Class.h"

namespace engine {

/// Something that content is made of: a text file with "class" and its fields, or a file that a loader turns into one.
/// Compared by identity; shared by all; keeps its run-time state as long as the program runs.
class Asset : public Object {
  FIELDS(Asset, Object)
 public:
  /// The file's name without folder and extension, and its path without extension: "Colors", "configs/Colors".
  const std::string& Name() const { return _name; }
  const std::string& Path() const { return _path; }

  /// All fields are read. An error thrown here is reported with the file.
  virtual void OnLoaded() {}

 private:
  friend class Assets;
  std::string _name;
  std::string _path;
};

}  // namespace engine
