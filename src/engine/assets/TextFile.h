#pragma once
#include "engine/assets/Assets.h"

namespace engine {

/// One text asset on its way from the file to objects. A file holds either one object with "class", or a tree:
///
///   { "template": "Prefabs/figure/Figure",     // start from a copy of that tree; the rest changes or adds to it
///     "name": "Guard",                          // a file's own tree is called like the file
///     "layer": "Character", "active": true,
///     "position": [0, 1, 0], "rotation": [0, 90, 0], "scale": 1,
///     "Gun": { "speed": 3, "holder": "#Hand" },     // a component; "Gun:second" names another one of the same class
///     "becomes": { "Gun": "LaserGun" },             // a component of the template gets a class on top of its own
///     "remove": ["Hat", "Health"],                  // children and components of the template
///     "each": { "MeshRenderer": { "materials": ["materials/beaten"] }, "layer": "Enemy" },  // of all that it has
///     "parts": { "Hand": { "scale": 2 } },          // changes what came with the template, however deep it stands;
///                                                   // "Arm/Hand" where the name alone could mean two
///     "children": [ { "name": "Shield" } ] }        // adds
///
/// or a scene: { "objects": [ trees ] }. "#Hand" is an object of the same file, the nearest of that name; any other
/// text of a reference is an asset's path, with "#Name" after it for an object inside a template. Objects of a
/// polymorphic field are { "class": "Clamp", fields } or just "Clamp"; the name of the kind may be left out at the
/// class's end ("Fade" for FadeUiTweenSettings). A list of them may be written by class: { "Clamp": { fields } }
/// changes the one that the template has, or adds one. A value whose first field is a reference may be written as that
/// text alone. In a list, "skins/weapons/*" stands for all assets of that folder that the list does not name itself.
/// Comments begin with //.
class TextFile {
 public:
  /// Reads the text and builds all objects, still without their fields. Throws a BrokenAsset.
  explicit TextFile(const std::filesystem::path& file, std::string name);
  ~TextFile();

  /// The one object of the file; none for a scene.
  Object* Root() const;
  bool IsScene() const;

  /// Reads the fields of the next root object; false when all are read. Errors are gathered.
  bool ReadNext();
  size_t RootCount() const;
  /// What the asset that it holds finds wrong.
  void Add(const std::exception& error);
  /// Throws what was gathered.
  void ThrowErrors() const;

  std::unique_ptr<Object> TakeRoot();
  /// Without the components that refuse what the file says or refer to what is broken: the rest of the scene goes on.
  std::vector<std::unique_ptr<SceneObject>> TakeRoots();

 private:
  struct Work;
  std::unique_ptr<Work> _work;
};

}  // namespace engine
