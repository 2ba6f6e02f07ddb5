/*
 * Compiles a vertex and a fragment shader, links them and lists the uniforms that are left, with
 * their locations. Failure at either step throws with the driver's message, so a constructed
 * program is ready to use. Callers look a location up by name with `Find`, call `Use`, then `Set`.
 * The setters are static and write to whichever program is current, so `Use` has to come before
 * them.
 */
#include "engine/render/gpu/Program.h"

#include <epoxy/gl.h>

#include "engine/loop/LongFrames.h"

namespace engine::gpu {
namespace {

// Used programs and bound textures are remembered nowhere: canvases and cameras share one context.
constexpr std::string_view kHeader =
    "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2DShadow;\n";

// Hands three pieces to the driver in a fixed order: header, defines, source. The header comes
// first because a version line must precede everything else, and the defines must stand before the
// code that tests them.
uint32_t Compile(GLenum kind, std::string_view name, std::string_view source, std::string_view defines) {
  const uint32_t shader = glCreateShader(kind);
  const std::array<const char*, 3> texts{kHeader.data(), defines.data(), source.data()};
  // Lengths are passed because a string_view need not end in a zero; without them the driver would
  // read on past its end.
  const std::array<GLint, 3> lengths{GLint(kHeader.size()), GLint(defines.size()), GLint(source.size())};
  glShaderSource(shader, GLsizei(texts.size()), texts.data(), lengths.data());
  glCompileShader(shader);
  GLint fine = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
  if (fine) return shader;
  std::array<char, 2048> message{};
  glGetShaderInfoLog(shader, GLsizei(message.size()), nullptr, message.data());
  glDeleteShader(shader);
  throw std::runtime_error(fmt::format("the {} shader \"{}\" does not compile: {}",
                                       kind == GL_VERTEX_SHADER ? "vertex" : "fragment", name, message.data()));
}

}  // namespace

Program::Program(std::string_view name, std::string_view vertex, std::string_view fragment, std::string_view defines)
    : _program(glCreateProgram()) {
  // Lives until the constructor ends, so linking and the listing of uniforms fall within its scope
  // too.
  const LongFrames::Watch watch("compiling a shader", name);
  for (const uint32_t shader :
       {Compile(GL_VERTEX_SHADER, name, vertex, defines), Compile(GL_FRAGMENT_SHADER, name, fragment, defines)}) {
    glAttachShader(_program, shader);
    glDeleteShader(shader);  // lives as long as the program
  }
  glLinkProgram(_program);
  GLint fine = 0;
  glGetProgramiv(_program, GL_LINK_STATUS, &fine);
  if (!fine) {
    std::array<char, 2048> message{};
    glGetProgramInfoLog(_program, GLsizei(message.size()), nullptr, message.data());
    // A constructor that throws gets no destructor call, so the program has to be deleted here.
    glDeleteProgram(_program);
    throw std::runtime_error(fmt::format("the shaders \"{}\" do not link: {}", name, message.data()));
  }
  GLint count = 0;
  glGetProgramiv(_program, GL_ACTIVE_UNIFORMS, &count);
  for (GLuint i = 0; i < GLuint(count); ++i) {
    std::array<char, 128> text{};
    GLint size = 0;
    GLenum type = 0;
    glGetActiveUniform(_program, i, GLsizei(text.size()), nullptr, &size, &type, text.data());
    std::string_view uniform = text.data();
    // The driver reports an array as "lights[0]"; it is stored as "lights", the name that `Find`
    // expects. The location is still asked for with the full text, which gives the first element.
    uniform = uniform.substr(0, uniform.find('['));
    _uniforms.push_back({std::string(uniform), glGetUniformLocation(_program, text.data())});
  }
}

Program::~Program() { glDeleteProgram(_program); }

void Program::Use() const { glUseProgram(_program); }

// A linear search that compares strings, hence the advice to keep the result.
int Program::Find(std::string_view uniform) const {
  for (const Uniform& one : _uniforms)
    if (one.name == uniform) return one.location;
  return -1;
}

void Program::Set(int location, float value) { glUniform1f(location, value); }
void Program::Set(int location, int value) { glUniform1i(location, value); }
void Program::Set(int location, const glm::vec2& value) { glUniform2fv(location, 1, &value.x); }
void Program::Set(int location, const glm::vec3& value) { glUniform3fv(location, 1, &value.x); }
void Program::Set(int location, const glm::vec4& value) { glUniform4fv(location, 1, &value.x); }
void Program::Set(int location, const glm::mat4& value) { glUniformMatrix4fv(location, 1, GL_FALSE, &value[0].x); }
void Program::Set(int location, std::span<const glm::vec4> values) {
  // An empty span has no first element to take the address of; the uniform then keeps its former
  // values.
  if (!values.empty()) glUniform4fv(location, GLsizei(values.size()), &values[0].x);
}

}  // namespace engine::gpu
