#pragma once

#include <compare>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Value.h"

namespace core {

// The version that a text speaks of: the first numbers with points between them, and as a tag what follows
// them. The text is kept as it is.
//
//   "v1.2.3"                1, 2, 3
//   "2021.3.16f1"           2021, 3, 16 and the tag "1"
//   "OpenGL ES 3.2 v4"      3, 2 and the tag "v4"
//   "beta"                  1
//
// Missing parts are 0, and unreadable ones -1.
class SerialVersion {
 public:
  static const SerialVersion None;  // "0"

  SerialVersion() = default;
  SerialVersion(std::string_view text);
  SerialVersion(const std::string& text) : SerialVersion(std::string_view(text)) {}
  SerialVersion(const char* text) : SerialVersion(std::string_view(text)) {}
  SerialVersion(std::nullptr_t) = delete;
  explicit SerialVersion(std::vector<int> parts);

  // Out of what an operating system says of itself; on Android the API level.
  static SerialVersion ExtractOSVersion(std::string_view from);

  int Length() const { return static_cast<int>(parts_.size()); }
  int operator[](size_t index) const { return index < parts_.size() ? parts_[index] : 0; }
  int Major() const { return (*this)[0]; }
  int Minor() const { return (*this)[1]; }
  int Patch() const { return (*this)[2]; }

  bool IsValid() const { return !parts_.empty(); }
  bool IsNone() const { return text_.empty() || text_ == "0"; }
  bool HasTag() const { return tagStart_ > 0; }
  std::string_view Tag() const;

  bool Contains(std::string_view substring) const { return text_.find(substring) != std::string::npos; }
  const std::string& ToString() const { return text_; }
  // Without extras, "2021.3.16" for "2021.3.16f1".
  std::string ToString(bool stripExtras) const;
  // Always three parts, and the tag with the character in front of it: "1.2.0-beta".
  std::string ToSemverString(bool stripExtras = false) const;

  // By the parts, then by the tag: one that begins with "-pre" comes before everything else, the others
  // follow their characters.
  std::weak_ordering DeepCompareTo(const SerialVersion& other, bool ignoreTag = false) const;
  bool DeepEquals(const SerialVersion& other, bool ignoreTag = false) const {
    return DeepCompareTo(other, ignoreTag) == 0;
  }
  std::weak_ordering operator<=>(const SerialVersion& other) const { return DeepCompareTo(other); }
  bool operator==(const SerialVersion& other) const { return (*this <=> other) == 0; }
  int GetHashCode() const;

 private:
  bool IsPreRelease() const;

  std::string text_;
  std::vector<int> parts_;
  size_t tagStart_ = 0;  // 0 without a tag
};

}  // namespace core

// As its text; numbers and the members of older files are read too.
template <>
struct engine::JsonForm<core::SerialVersion> {
  static Value Write(const core::SerialVersion& version) { return version.ToString(); }
  static bool Read(const Value& from, core::SerialVersion& version);
};
