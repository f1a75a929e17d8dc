/*
 * Cuts a pattern into runs of a letter and single literal characters, and pads the numbers written
 * for them.
 */
#include "engine/base/DatePattern.h"

namespace engine {

std::optional<DatePattern::Piece> DatePattern::Next() {
  while (!rest_.empty()) {
    const char letter = rest_.front();
    // Inside quotes the other kind of quote is plain text. The quotes themselves give no piece.
    if (letter == quote_ || (quote_ == 0 && (letter == '\'' || letter == '"'))) {
      quote_ = quote_ == 0 ? letter : 0;
      rest_.remove_prefix(1);
    } else if (letter == '\\' && rest_.size() > 1) {
      // Works inside quotes too; a backslash at the very end counts as an ordinary letter.
      const char escaped = rest_[1];
      rest_.remove_prefix(2);
      return Piece{escaped, 1, true};
    } else if (quote_ != 0) {
      rest_.remove_prefix(1);
      return Piece{letter, 1, true};
    } else {
      // "HH:mm" gives H twice, a colon once and m twice.
      const size_t count = std::min(rest_.find_first_not_of(letter), rest_.size());
      rest_.remove_prefix(count);
      return Piece{letter, static_cast<int>(count), false};
    }
  }
  return std::nullopt;
}

void AppendDigits(std::string& text, int number, int digits) {
  const std::string plain = std::to_string(number);
  text.append(static_cast<size_t>(std::max(0, digits - static_cast<int>(plain.size()))), '0');
  text += plain;
}

void AppendFraction(std::string& text, int fraction, int digits) {
  constexpr int kMostDigits = 7;
  std::string all;
  // Padding comes before cutting, since leading zeros count: 500 steps to three digits are "000",
  // from "0000500".
  AppendDigits(all, fraction, kMostDigits);
  text += all.substr(0, static_cast<size_t>(digits));
}

}  // namespace engine
