#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <vector>

namespace engine {

// What the shaders read about each thing drawn: rows of numbers in a texture, written anew for every picture,
// so that one call draws any number of things.
class Records {
 public:
  Records() = default;
  ~Records();
  Records(const Records&) = delete;
  Records& operator=(const Records&) = delete;

  void Clear() { rows_.clear(); }
  int Count() const { return static_cast<int>(rows_.size()); }
  void Add(const glm::uvec4& row) { rows_.push_back(row); }
  // Room for what is known later.
  void AddRows(int num) { rows_.resize(rows_.size() + static_cast<size_t>(num)); }
  void Set(int row, const glm::uvec4& numbers) { rows_[static_cast<size_t>(row)] = numbers; }
  // The upper three rows.
  void Add(const glm::mat4& matrix);

  // Brings them to the graphics processor and binds them to this texture unit.
  void Bind(int unit);

 private:
  std::vector<glm::uvec4> rows_;
  unsigned texture_ = 0;
  int height_ = 0;
  int life_ = 0;
};

// Red in the lowest byte, as the shaders unpack it.
uint32_t PackColor(float r, float g, float b, float a);

}  // namespace engine
