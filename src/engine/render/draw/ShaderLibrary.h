#pragma once
#include "engine/render/DrawItem.h"
#include "engine/render/Material.h"
#include "engine/render/gpu/Program.h"

namespace engine {

/// What is drawn of an item: its surface, the line around it, or only its depths.
enum class Pass : uint8_t { Surface, Outline, Depth };

/// A program with the places of its values.
class ShaderProgram {
 public:
  static constexpr int kTextureUnit = 0, kShadowUnit = 1, kLightmapUnit = 2, kDirectionUnit = 3;

  ShaderProgram(std::string_view name, std::string_view vertex, std::string_view fragment, std::string_view defines);

  void Use() const { _program.Use(); }
  /// Where an item stands, how it swings, and the pose of its bones.
  void Place(const DrawItem& item) const;
  /// Each property from the first that has it: the slot's overrides, the renderer's, the material, the global values.
  void SetProperties(const DrawItem& item) const;
  void SetProperties(const Material& material) const;

 private:
  struct Property {
    int id;
    int location;
    int unit;  // for a texture
  };
  gpu::Program _program;
  int _world, _swing, _bones;
  mutable glm::vec3 _swung{0};  // what the program holds
  std::vector<Property> _properties;
};

/// The programs for all kinds of materials, each compiled when first used.
class ShaderLibrary {
 public:
  const ShaderProgram& Find(const DrawItem& item, Pass pass, bool hasShadows);
  const ShaderProgram& Sky();

 private:
  std::array<std::unique_ptr<ShaderProgram>, 256> _programs;
  std::unique_ptr<ShaderProgram> _sky;
};

}  // namespace engine
