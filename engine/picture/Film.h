#pragma once

#include <cstdint>
#include <fstream>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

namespace engine {

// A film of what the window shows, without sound: an AVI file of JPEG pictures, which every player shows.
class Film {
 public:
  static constexpr int kPicturesPerSecond = 15;

  // Needs an open window. Throws a std::runtime_error when the file can't be written.
  explicit Film(const std::string& file);
  // The file is whole after this.
  ~Film();
  Film(const Film&) = delete;
  Film& operator=(const Film&) = delete;

  // Whether a picture is missing by then, counted from the beginning.
  bool IsDue(double seconds) const;
  // Takes the one that was drawn last, in place of all that are missing.
  void Take(double seconds);

 private:
  using Bytes = std::string;

  static size_t CountBy(double seconds);
  Bytes Header() const;
  void Add(const Bytes& picture);

  std::ofstream file_;
  glm::ivec2 size_;
  std::vector<uint32_t> lengths_;  // of the pictures, 0 for one that repeats the last
  uint64_t written_ = 0;
};

}  // namespace engine
