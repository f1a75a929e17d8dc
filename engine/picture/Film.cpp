#include "engine/picture/Film.h"

#include <algorithm>
#include <stdexcept>

#include "engine/picture/Window.h"

namespace engine {
namespace {

constexpr uint64_t kMostBytes = uint64_t{1} << 30;  // more than that, and some players give up
constexpr uint32_t kHasIndex = 0x10;
constexpr uint32_t kIsWhole = 0x10;  // a picture that needs no other

std::string Number(uint32_t value) {
  std::string bytes;
  for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(value >> shift);
  return bytes;
}

std::string Numbers(std::initializer_list<uint32_t> values) {
  std::string bytes;
  for (const uint32_t value : values) bytes += Number(value);
  return bytes;
}

// Every part of such a file says what it is and how long. It begins at an even place.
std::string Chunk(const std::string& name, const std::string& content) {
  return name + Number(static_cast<uint32_t>(content.size())) + content +
         std::string(content.size() % 2, '\0');
}

// Nobody wants the game to stutter for a film that is finer than his friends' screens.
glm::ivec2 FitSize(const glm::ivec2& window) {
  constexpr float kLongest = 960;
  const float scale = std::min(1.0f, kLongest / static_cast<float>(std::max(window.x, window.y)));
  return glm::ivec2(glm::vec2(window) * scale / 2.0f) * 2;
}

}  // namespace

Film::Film(const std::string& file) : file_(file, std::ios::binary), size_(FitSize(Window::Size())) {
  file_ << Header();
  if (!file_) throw std::runtime_error("The film " + file + " can't be written");
}

// It is written twice, since only the end knows how long the film has become.
Film::Bytes Film::Header() const {
  const auto [width, height] = std::pair<uint32_t, uint32_t>(size_.x, size_.y);
  const auto count = static_cast<uint32_t>(lengths_.size());
  const uint32_t longest = lengths_.empty() ? 0 : *std::ranges::max_element(lengths_);
  const Bytes film = Chunk("avih", Numbers({1'000'000 / kPicturesPerSecond, longest * kPicturesPerSecond, 0,
                                            kHasIndex, count, 0, 1, longest, width, height, 0, 0, 0, 0}));
  const Bytes stream = Chunk("strh", "vidsMJPG" + Numbers({0, 0, 0, 1, kPicturesPerSecond, 0, count, longest,
                                                           0xFFFFFFFF, 0, 0, width | height << 16}));
  const Bytes form = Chunk("strf", Numbers({40, width, height, 1 | 24 << 16}) + "MJPG" +
                                       Numbers({width * height * 3, 0, 0, 0, 0}));
  const Bytes list = Chunk("LIST", "hdrl" + film + Chunk("LIST", "strl" + stream + form));
  const auto pictures = static_cast<uint32_t>(written_ + 4);
  const uint32_t index = 8 + count * 16;
  return "RIFF" + Number(static_cast<uint32_t>(4 + list.size()) + 8 + pictures + index) + "AVI " + list +
         "LIST" + Number(pictures) + "movi";
}

Film::~Film() {
  Bytes index;
  uint32_t place = 4;  // counted from the word "movi"
  for (const uint32_t length : lengths_) {
    index += "00dc" + Numbers({length ? kIsWhole : 0, place, length});
    place += 8 + length + length % 2;
  }
  file_ << Chunk("idx1", index);
  file_.seekp(0);
  file_ << Header();
}

size_t Film::CountBy(double seconds) {
  return static_cast<size_t>(seconds * kPicturesPerSecond) + 1;
}

bool Film::IsDue(double seconds) const {
  return CountBy(seconds) > lengths_.size() && written_ < kMostBytes;
}

void Film::Take(double seconds) {
  while (lengths_.size() + 1 < CountBy(seconds)) Add({});
  Add(Window::Jpeg(size_));
}

void Film::Add(const Bytes& picture) {
  const Bytes chunk = Chunk("00dc", picture);
  file_ << chunk;
  written_ += chunk.size();
  lengths_.push_back(static_cast<uint32_t>(picture.size()));
}

}  // namespace engine
