/*
 * Reads versions out of loosely written text, keeps the trimmed text beside the numeric parts, and
 * compares, prints and hashes them. The constructor does the parsing and notes in tagStart_ where
 * the text after the numbers begins, on which Tag, IsPreRelease and ToSemverString rely.
 * ExtractOSVersion only picks the telling words from a system's description, and the JSON reader
 * also goes through the constructor.
 */
#include "core/SerialVersion.h"

#include <algorithm>

#include "core/Hashing.h"
#include "core/Parsing.h"
#include "core/Strings.h"
#include "engine/base/Text.h"

namespace core {
namespace {

std::string_view Trim(std::string_view text) {
  constexpr std::string_view kAround = "vV-+ \t\n";
  // Where nothing but such characters is left, npos is limited to the size here, and below npos +
  // 1 wraps to 0, which gives an empty text.
  text.remove_prefix(std::min(text.find_first_not_of(kAround), text.size()));
  return text.substr(0, text.find_last_not_of(kAround) + 1);
}

}  // namespace

const SerialVersion SerialVersion::None("0");

SerialVersion::SerialVersion(std::string_view text) : text_(Trim(text)) {
  if (text_.empty()) return;
  const std::string_view all = text_;
  size_t start = all.find_first_of(Strings::DIGITS);
  if (start == std::string_view::npos) {
    // Text without a digit counts as version 1 but keeps its wording.
    parts_ = {1};
    return;
  }
  // The name of a graphics driver, whose version follows it.
  if (all.substr(start).starts_with("3D") && start + 4 < all.size()) start += 3;
  // "1.2.3-rc1" gives the parts 1, 2, 3 and the tag "rc1". In "1.2b" nothing follows the b, so
  // there is no tag.
  const size_t end = std::min(all.find_first_of(" -+/abfrp", start + 1), all.size());
  if (end + 1 < all.size()) tagStart_ = end + 1;
  for (const std::string_view part : engine::Split(all.substr(start, end - start), '.')) {
    // A part that is no number becomes -1 and so keeps the place of those behind it.
    parts_.push_back(Parsing::TryParse<int32_t>(part).value_or(-1));
  }
}

SerialVersion::SerialVersion(std::vector<int> parts)
    : text_(engine::Join(parts, ".")), parts_(std::move(parts)) {}

SerialVersion SerialVersion::ExtractOSVersion(std::string_view from) {
  std::string text(from);
  for (const char blank : Strings::WHITESPACES) std::ranges::replace(text, blank, ' ');
  const auto words = engine::Split(text, ' ', engine::EmptyParts::Drop);
  const bool isWindows = !words.empty() && words[0].starts_with("Win");
  const bool isMac = !words.empty() && words[0].starts_with("Mac");
  constexpr size_t kLongest = 20;
  // From the back, as the telling word tends to come late: "Windows 10 (10.0.19045) 64bit" gives
  // "Windows 10.0.19045", not 10.
  for (size_t i = words.size(); i-- > 0;) {
    const std::string_view word = words[i];
    if (word.size() > kLongest) continue;
    if (isWindows && word.starts_with('(')) {
      return "Windows " + std::string(word.substr(1, word.size() - 2));
    }
    if (!isWindows && !isMac && word.starts_with("API-")) {
      if (i + 2 != words.size()) return word;
      return engine::Format("Android {0} {1}", word, words.back());
    }
    if (Strings::ContainsOnly(word, ".0123456789v")) return (isMac ? "MacOSX " : "") + std::string(word);
  }
  return "1";
}

std::string_view SerialVersion::Tag() const {
  return HasTag() ? std::string_view(text_).substr(tagStart_) : std::string_view();
}

std::string SerialVersion::ToString(bool stripExtras) const {
  return stripExtras && IsValid() ? engine::Join(parts_, ".") : text_;
}

std::string SerialVersion::ToSemverString(bool stripExtras) const {
  const std::string parts = engine::Format("{0}.{1}.{2}", Major(), Minor(), Patch());
  return HasTag() && !stripExtras ? parts + text_.substr(tagStart_ - 1) : parts;
}

bool SerialVersion::IsPreRelease() const {
  return HasTag() && std::string_view(text_).substr(tagStart_ - 1).starts_with("-pre");
}

std::weak_ordering SerialVersion::DeepCompareTo(const SerialVersion& other, bool ignoreTag) const {
  for (size_t i = 0; i < std::max(parts_.size(), other.parts_.size()); ++i) {
    if ((*this)[i] != other[i]) return (*this)[i] <=> other[i];
  }
  if (ignoreTag) return std::weak_ordering::equivalent;
  // Needed before the tags are compared: as text, an empty tag would put "1.0" before "1.0-pre".
  if (IsPreRelease() != other.IsPreRelease()) {
    return IsPreRelease() ? std::weak_ordering::less : std::weak_ordering::greater;
  }
  return Tag() <=> other.Tag();
}

int SerialVersion::GetHashCode() const {
  size_t count = parts_.size();
  while (count > 0 && parts_[count - 1] == 0) --count;  // "1.2" is "1.2.0.0"
  uint32_t rest = 0x650000;
  for (size_t i = 3; i < count; ++i) rest = Hashing::MixHashes(rest, parts_[i]);
  const auto fourBits = [](int part) { return static_cast<uint32_t>(part) & 0xF; };
  // 1.2.3 gives 0x01230000. Only four bits of minor and patch count, so 1.18 and 1.2 share a hash,
  // as do versions that differ only in their tag.
  return static_cast<int>(static_cast<uint32_t>(Major()) << 24 | fourBits(Minor()) << 20 |
                          fourBits(Patch()) << 16 | (rest & 0xFFFF));
}

}  // namespace core

bool engine::JsonForm<core::SerialVersion>::Read(const Value& from, core::SerialVersion& version) {
  const Value& held = from.As<Value::Map>() ? from["m_String"] : from;
  const bool isText = held.As<std::string>() || (&held != &from && held.IsNone());
  if (!isText && !held.As<int64_t>()) return false;
  const std::string text = held.Format();
  core::SerialVersion read(text);
  // Refuses text of which trimming leaves nothing, such as "v-", while empty text is accepted as
  // an empty version. The target is changed only after this.
  if (read.ToString().empty() != text.empty()) return false;
  version = std::move(read);
  return true;
}
