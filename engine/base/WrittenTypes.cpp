/*
 * Gives vectors, rotations, colours, curves and time spans their written forms. The templates
 * Write, Read, Name and Find serve float and int alike, and the functions of `detail` pass them on
 * by overload. The readers parse everything into locals first and set the target only once all of
 * it was understood, so a failed read returns false and leaves the old value as it was.
 */
#include "engine/base/WrittenTypes.h"

#include "engine/base/Angles.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

template <class T>
std::string Write(std::span<const T> numbers) {
  std::string text;
  for (const T number : numbers) {
    if (!text.empty()) text += ' ';
    AppendNumber(text, number, std::is_integral_v<T> ? "" : "R");
  }
  return text;
}

// The text must hold exactly as many numbers as the span; extra blanks between them don't matter.
template <class T>
bool Read(std::string_view text, std::span<T> numbers) {
  const auto parts = Split(text, ' ', EmptyParts::Drop);
  if (parts.size() != numbers.size()) return false;
  // Room for four, so the span must not be longer. The count was compared above, before anything
  // is stored.
  std::array<T, 4> all;
  for (size_t i = 0; i < parts.size(); ++i) {
    const auto number = ParseNumber<T>(parts[i]);
    if (!number) return false;
    all[i] = *number;
  }
  std::copy_n(all.begin(), parts.size(), numbers.begin());
  return true;
}

// The letter at each index names that number, so x goes with the first and w with the fourth.
constexpr std::string_view kAxes = "xyzw";

template <class T>
Value Name(std::span<const T> numbers) {
  Value::Map named;
  for (size_t i = 0; i < numbers.size(); ++i) named[kAxes.substr(i, 1)] = numbers[i];
  return named;
}

// Takes the numbers from a text or from a map by axis. An axis that the map lacks keeps its
// present number: {"y": 5} read over 1 2 3 gives 1 5 3. Anything else is refused.
template <class T>
bool Find(const Value& from, std::span<T> numbers) {
  if (const auto* text = from.As<std::string>()) return Read(*text, numbers);
  if (!from.As<Value::Map>()) return false;
  std::array<T, 4> all;
  std::ranges::copy(numbers, all.begin());
  for (size_t i = 0; i < numbers.size(); ++i) {
    const Value& named = from[kAxes.substr(i, 1)];
    // Reads the member through its text, so a number of any width and a text that spells one are
    // treated alike.
    const auto number = named.IsNone() ? all[i] : ParseNumber<T>(named.Format());
    if (!number) return false;
    all[i] = *number;
  }
  std::copy_n(all.begin(), numbers.size(), numbers.begin());
  return true;
}

// Takes "position:value" or "position:value/in/out". A single tangent, as in "0:1/2", makes two
// parts and is refused.
bool ReadKey(std::string_view text, Curve::Key& key) {
  const size_t colon = text.find(':');
  if (colon == std::string_view::npos) return false;
  const auto position = ParseNumber<float>(text.substr(0, colon));
  const auto parts = Split(text.substr(colon + 1), '/');
  if (!position || (parts.size() != 1 && parts.size() != 3)) return false;
  std::array<float, 3> numbers{};
  for (size_t i = 0; i < parts.size(); ++i) {
    const auto number = ParseNumber<float>(parts[i]);
    if (!number) return false;
    numbers[i] = *number;
  }
  // The short form leaves the tangents to the constructor of the key.
  key = parts.size() == 1 ? Curve::Key(*position, numbers[0])
                          : Curve::Key(*position, numbers[0], numbers[1], numbers[2]);
  return true;
}

}  // namespace

std::string detail::WriteNumbers(std::span<const float> numbers) {
  return Write(numbers);
}
std::string detail::WriteNumbers(std::span<const int> numbers) {
  return Write(numbers);
}
bool detail::ReadNumbers(std::string_view text, std::span<float> numbers) {
  return Read(text, numbers);
}
bool detail::ReadNumbers(std::string_view text, std::span<int> numbers) {
  return Read(text, numbers);
}

Value detail::NameNumbers(std::span<const float> numbers) {
  return Name(numbers);
}
Value detail::NameNumbers(std::span<const int> numbers) {
  return Name(numbers);
}
bool detail::FindNumbers(const Value& from, std::span<float> numbers) {
  return Find(from, numbers);
}
bool detail::FindNumbers(const Value& from, std::span<int> numbers) {
  return Find(from, numbers);
}

// Written as three angles and not as the four numbers of the quaternion, so Read has to turn them
// back into a rotation.
std::string TextForm<glm::quat>::Write(const glm::quat& value) {
  return TextForm<glm::vec3>::Write(AnglesOf(value));
}

bool TextForm<glm::quat>::Read(std::string_view text, glm::quat& value) {
  glm::vec3 degrees;
  if (!TextForm<glm::vec3>::Read(text, degrees)) return false;
  value = RotationFromAngles(degrees);
  return true;
}

bool TextForm<Color>::Read(std::string_view text, Color& value) {
  const auto color = Color::Parse(text);
  if (color) value = *color;
  return color.has_value();
}

std::string TextForm<Curve>::Write(const Curve& value) {
  std::string text;
  for (const Curve::Key& key : value.Keys()) {
    if (!text.empty()) text += ' ';
    text += Format("{0:R}:{1:R}", key.position, key.value);
    // A smooth key goes without its tangents, the short form of ReadKey. Two keys may read "0:1
    // 2:3/0/1".
    if (!key.isSmooth) text += Format("/{0:R}/{1:R}", key.inTangent, key.outTangent);
  }
  return text;
}

bool TextForm<Curve>::Read(std::string_view text, Curve& value) {
  // Filled apart from `value`, as a later key may still fail. A text without keys gives an empty
  // curve and counts as read.
  Curve curve;
  for (const std::string_view part : Split(text, ' ', EmptyParts::Drop)) {
    Curve::Key key;
    if (!ReadKey(part, key)) return false;
    curve.Add(key);
  }
  value = std::move(curve);
  return true;
}

bool JsonForm<TimeSpan>::Read(const Value& from, TimeSpan& value) {
  // Goes by way of the text, so ticks may be stored as a number or as a text. A failure to parse
  // comes back as false and not as an exception.
  const auto ticks = ParseNumber<int64_t>(from.Format());
  if (ticks) value = TimeSpan(*ticks);
  return ticks.has_value();
}

}  // namespace engine
