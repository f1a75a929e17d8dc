/*
 * Compiles and links a vertex and a fragment text into one program and sets its uniforms by name.
 * A Set reaches the program in use, so Use has to come first. Locations are asked for once and
 * then kept. The program belongs to the window that was open when it was made.
 */
#include "engine/picture/Shader.h"

#include <epoxy/gl.h>

#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

#include "engine/picture/Window.h"

namespace engine {
namespace {

GLuint Compile(GLenum kind, const std::string& text) {
  const std::string source =
      "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2DShadow;\n" +
      text;
  const char* start = source.c_str();
  const GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  GLint isCompiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
  if (!isCompiled) {
    std::string words(4096, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, static_cast<GLsizei>(words.size()), &length, words.data());
    words.resize(static_cast<size_t>(length));
    throw std::runtime_error("A shader does not compile: " + words);
  }
  return shader;
}

}  // namespace

Shader::Shader(const std::string& vertex, const std::string& fragment)
    : program_(glCreateProgram()), life_(Window::Life()) {
  const GLuint parts[] = {Compile(GL_VERTEX_SHADER, vertex), Compile(GL_FRAGMENT_SHADER, fragment)};
  for (const GLuint part : parts) glAttachShader(program_, part);
  glLinkProgram(program_);
  // Only marks them: they stay while they are attached to the program.
  for (const GLuint part : parts) glDeleteShader(part);
  GLint isLinked = 0;
  glGetProgramiv(program_, GL_LINK_STATUS, &isLinked);
  if (!isLinked) throw std::runtime_error("The parts of a shader don't fit together");
}

Shader::~Shader() {
  // After a change of window the number may belong to another program, so it is left alone.
  if (life_ == Window::Life()) glDeleteProgram(program_);
}

void Shader::Use() const {
  glUseProgram(program_);
}

int Shader::Place(const char* uniform) const {
  const auto [place, isNew] = places_.try_emplace(uniform, -1);
  // A name the program doesn't have stays at -1, which glUniform calls silently ignore.
  if (isNew) place->second = glGetUniformLocation(program_, uniform);
  return place->second;
}

void Shader::Set(const char* uniform, int value) const {
  glUniform1i(Place(uniform), value);
}
void Shader::Set(const char* uniform, float value) const {
  glUniform1f(Place(uniform), value);
}
void Shader::Set(const char* uniform, const glm::vec2& value) const {
  glUniform2fv(Place(uniform), 1, glm::value_ptr(value));
}
void Shader::Set(const char* uniform, const glm::vec3& value) const {
  glUniform3fv(Place(uniform), 1, glm::value_ptr(value));
}
void Shader::Set(const char* uniform, const glm::vec4& value) const {
  glUniform4fv(Place(uniform), 1, glm::value_ptr(value));
}
void Shader::Set(const char* uniform, const glm::mat4& value) const {
  glUniformMatrix4fv(Place(uniform), 1, GL_FALSE, glm::value_ptr(value));
}

}  // namespace engine
