#pragma once

#include <glm/glm.hpp>
#include <string>
#include <unordered_map>

namespace engine {

// A program for the graphics processor, written in GLSL ES 3.00 without the version line.
class Shader {
 public:
  // Throws a std::runtime_error with the compiler's words.
  Shader(const std::string& vertex, const std::string& fragment);
  ~Shader();
  Shader(const Shader&) = delete;
  Shader& operator=(const Shader&) = delete;

  void Use() const;
  void Set(const char* uniform, int value) const;
  void Set(const char* uniform, float value) const;
  void Set(const char* uniform, const glm::vec2& value) const;
  void Set(const char* uniform, const glm::vec3& value) const;
  void Set(const char* uniform, const glm::vec4& value) const;
  void Set(const char* uniform, const glm::mat4& value) const;

 private:
  int Place(const char* uniform) const;

  unsigned program_;
  int life_;  // of the window that it was made for
  mutable std::unordered_map<std::string, int> places_;
};

}  // namespace engine
