/*
 * Turns the words of a script's line into checked numbers, and throws a UsageError that says what
 * was wrong with them.
 */
#include "app/session/StepWords.h"

#include <charconv>
#include <cmath>

#include "app/session/Options.h"
#include "engine/base/Text.h"

namespace app {

void Need(const Words& words, size_t count, const std::string& form) {
  // The step's name is a word, too: a step that takes two values has three words.
  if (words.size() != count + 1) throw UsageError("write it as: " + form);
}

float ReadNumber(const std::string& word) {
  float number = 0;
  const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  // "5s" stops before its end, a number too large for a float sets the error, and "inf" and "nan"
  // are read without one, so it takes all three tests.
  if (error != std::errc{} || end != word.data() + word.size() || !std::isfinite(number)) {
    throw UsageError("\"" + word + "\" is no number");
  }
  return number;
}

// The line that ends with a huge number would play on for years.
float ReadNumber(const std::string& word, float least, float most) {
  const float number = ReadNumber(word);
  if (number >= least && number <= most) return number;
  throw UsageError(engine::Format("{0} isn't from {1:0} to {2:0}", word, least, most));
}

float ReadSeconds(const std::string& word) {
  constexpr float kWeek = 7 * 24 * 3600;
  return ReadNumber(word, 0, kWeek);
}

}  // namespace app
