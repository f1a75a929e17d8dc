#include "app/session/StepWords.h"

#include <charconv>
#include <cmath>

#include "app/session/Options.h"

namespace app {

void Need(const Words& words, size_t count, const std::string& form) {
  if (words.size() != count + 1) throw UsageError("write it as: " + form);
}

float ReadNumber(const std::string& word) {
  float number = 0;
  const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  if (error != std::errc{} || end != word.data() + word.size() || !std::isfinite(number)) {
    throw UsageError("\"" + word + "\" is no number");
  }
  return number;
}

}  // namespace app
