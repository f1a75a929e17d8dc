#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The pieces of a pattern such as "yyyy-MM-dd HH\\:mm 'h'", one after the other. Only dates and time spans
// read it.
class DatePattern {
 public:
  struct Piece {
    char letter;
    int count;       // how often it stands in a row
    bool isLiteral;  // it was quoted, and so means nothing but itself
  };

  explicit DatePattern(std::string_view pattern) : rest_(pattern) {}
  std::optional<Piece> Next();

 private:
  std::string_view rest_;
  char quote_ = 0;
};

// The number with zeros in front, so that there are at least that many digits.
void AppendDigits(std::string& text, int number, int digits);
// The first digits of a part of a second given in steps of 100 ns.
void AppendFraction(std::string& text, int fraction, int digits);

}  // namespace engine
