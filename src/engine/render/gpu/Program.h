#pragma once
#include "engine/pch.h"

namespace engine::gpu {

/// Two shaders linked into one. Sources carry no version line and no precision; `defines` is text such as
/// "#define SHADOW\n" before both.
class Program {
 public:
  struct Uniform {
    std::string name;
    int location;
  };

  /// Throws with the compiler's message and the name.
  Program(std::string_view name, std::string_view vertex, std::string_view fragment, std::string_view defines = "");
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  void Use() const;
  /// All that the linker left in use.
  const std::vector<Uniform>& Uniforms() const { return _uniforms; }
  /// -1 when there is none, which `Set` ignores. Look it up once, not in each frame.
  int Find(std::string_view uniform) const;

  // For the program in use.
  static void Set(int location, float value);
  static void Set(int location, int value);
  static void Set(int location, const glm::vec2& value);
  static void Set(int location, const glm::vec3& value);
  static void Set(int location, const glm::vec4& value);
  static void Set(int location, const glm::mat4& value);
  static void Set(int location, std::span<const glm::vec4> values);

 private:
  uint32_t _program = 0;
  std::vector<Uniform> _uniforms;
};

}  // namespace engine::gpu
