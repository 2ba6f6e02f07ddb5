#pragma once
#include "engine/assets/reading/Errors.h"
#include "engine/objects/SceneObject.h"

namespace engine::reading {

/// Fills described objects and values from a file's text. What is wrong goes to the errors and is left as it was.
class ValueReader {
 public:
  /// `roots` are the trees of the file, in which "#Name" is looked for.
  ValueReader(Errors& errors, const std::vector<std::unique_ptr<SceneObject>>& roots)
      : _errors(errors), _roots(roots) {}

  /// `scope` is where the search for "#Name" begins; may be none.
  void ReadFields(const Json& json, Object& object, const Place& place, SceneObject* scope);
  void Read(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope);
  /// A class that can be made and derives from `base`, or none.
  const ClassInfo* FindClassFor(std::string_view name, const ClassInfo& base, const Place& place);

 private:
  void ReadVector(const Type& type, void* to, const Json& json, const Place& place);
  void ReadEnum(const Type& type, void* to, const Json& json, const Place& place);
  void ReadParsed(const Type& type, void* to, const Json& json, const Place& place);
  void ReadStruct(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope);
  void ReadList(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope);
  /// Objects of a list, named by their classes: those that are there change, others are added.
  void ReadByClass(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope);
  void ReadMap(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope);
  void ReadOwned(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope);
  void ReadReference(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope);
  void ExpectNeeded(std::string_view owner, std::span<const FieldInfo> fields, const void* in, const Place& place);
  void Expected(std::string_view what, const Json& found, const Place& place);

  Errors& _errors;
  const std::vector<std::unique_ptr<SceneObject>>& _roots;
};

}  // namespace engine::reading
