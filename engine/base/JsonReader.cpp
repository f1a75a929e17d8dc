/*
 * Turns JSON text into a Value by recursive descent, in a strict and a lenient grammar that share
 * the place in the text and the reading of quoted texts. ReadJson picks the reader, which calls
 * itself for every container within another. The strict one decides by the next character, the
 * lenient one by tokens, so that it can go on behind nonsense. A fault is thrown as a JsonFault
 * from whatever depth it is found at, and ReadJson turns it into a Failure that names line and
 * column.
 */
#include <array>
#include <charconv>

#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

using Reason = JsonFault::Reason;

// What both grammars share: a place in the text, and texts in quotes.
class Reader {
 public:
  Reader(std::string_view text, const JsonReading& how) : text_(text), how_(how) {}

 protected:
  // Ends the reading. Caught in ReadJson.
  [[noreturn]] void Fail(Reason reason, std::string_view what) const { throw JsonFault{reason, at_, what}; }

  bool IsAtEnd() const { return at_ == text_.size(); }

  // Stands at the opening quote. The result lasts until the next text is read.
  std::string_view ReadQuoted() {
    const size_t start = ++at_;
    SkipPlain();
    // A text of plain ASCII is given as a piece of text_ itself, without a copy. Any other is put
    // together in unescaped_.
    if (!IsAtEnd() && text_[at_] == '"') return text_.substr(start, at_++ - start);
    unescaped_.assign(text_, start, at_ - start);
    // The strict reader goes in even at the end of the text, in order to fail there. The lenient
    // one takes what it has by then.
    while (!IsAtEnd() || !how_.isLenient) {
      if (IsAtEnd()) Fail(Reason::EndOfText, "a text in quotes has no end");
      const char letter = text_[at_++];
      if (letter == '"') break;
      if (letter == '\\') {
        ReadEscape();
      } else if ((letter & 0x80) != 0) {
        // Back to the first byte, since NextCodePoint has to see the whole sequence.
        --at_;
        AppendUtf8(unescaped_, NextCodePoint(text_, at_));  // so that what is read is always UTF-8
      } else if (how_.isLenient) {
        unescaped_ += letter;
      } else {
        // Back again, so that the fault's position is that of the character itself.
        --at_;
        Fail(Reason::Malformed, "a control character stands in a text");
      }
      const size_t plain = at_;
      SkipPlain();
      unescaped_.append(text_, plain, at_ - plain);
    }
    return unescaped_;
  }

  Value::Map NewMap(int level) const {
    CheckLevel(level);
    return how_.makeMap ? how_.makeMap() : Value::Map();
  }
  Value::List NewList(int level) const {
    CheckLevel(level);
    return how_.makeList ? how_.makeList() : Value::List();
  }

  const std::string_view text_;
  const JsonReading& how_;
  size_t at_ = 0;

 private:
  // The outermost container has level 1, so 256 are allowed and the 257th fails. As the readers
  // call themselves for each level, this also bounds the stack that a long row of "[" can take.
  void CheckLevel(int level) const {
    if (level > kMostJsonLevels) Fail(Reason::TooDeep, "too many levels lie in each other");
  }

  // Over ASCII that stands for itself.
  void SkipPlain() {
    // True from 0x20 to 0x7F except for the quote and the backslash. Control characters and bytes
    // from 0x80 on stop the run and are left to ReadQuoted.
    static constexpr auto isPlain = [] {
      std::array<bool, 256> plain{};
      for (int letter = ' '; letter < 0x80; ++letter) plain[letter] = letter != '"' && letter != '\\';
      return plain;
    }();
    while (!IsAtEnd() && isPlain[static_cast<unsigned char>(text_[at_])]) ++at_;
  }

  // 0 when it is none of the escapes of one letter.
  static char MeaningOf(char letter) {
    switch (letter) {
      case '"':
      case '\\':
      case '/': return letter;
      case 'b': return '\b';
      case 'f': return '\f';
      case 'n': return '\n';
      case 'r': return '\r';
      case 't': return '\t';
      default: return 0;
    }
  }

  // Stands behind the backslash.
  void ReadEscape() {
    // A backslash at the very end is left to the loop in ReadQuoted, which fails or, when lenient,
    // ends the text.
    if (IsAtEnd()) return;
    const char letter = text_[at_++];
    if (const char meaning = MeaningOf(letter)) {
      unescaped_ += meaning;
    } else if (letter == 'u') {
      std::u16string units(1, ReadUnit());
      while (text_.substr(at_).starts_with("\\u")) {  // the other half of a character, perhaps
        at_ += 2;
        units += ReadUnit();
      }
      unescaped_ += ToUtf8(units);
    } else if (!how_.isLenient) {
      // Points the fault at the letter. The lenient reader drops the backslash and the letter
      // instead.
      --at_;
      Fail(Reason::BadEscape, "nothing is escaped by this letter");
    }
  }

  char16_t ReadUnit() {
    constexpr size_t kDigits = 4;
    if (text_.size() - at_ < kDigits) Fail(Reason::EndOfText, "an escaped character has no end");
    uint16_t unit = 0;
    const char* digits = text_.data() + at_;
    // from_chars takes no sign or "0x" here and stops at the first character that is no digit, so
    // the end has to be compared: "12G4" stops after two.
    if (std::from_chars(digits, digits + kDigits, unit, 16).ptr != digits + kDigits) {
      Fail(Reason::BadEscape, "four hexadecimal digits belong here");
    }
    at_ += kDigits;
    return unit;
  }

  std::string unescaped_;
};

class StrictReader : Reader {
 public:
  using Reader::Reader;

  // Only white space may follow the value, so "1 2" is refused.
  Value Read() {
    Value value = ReadValue(1);
    SkipSpace();
    if (!IsAtEnd()) Fail(Reason::Malformed, "the text goes on behind its end");
    return value;
  }

 private:
  void SkipSpace() {
    while (!IsAtEnd() &&
           (text_[at_] == ' ' || text_[at_] == '\n' || text_[at_] == '\r' || text_[at_] == '\t')) {
      ++at_;
    }
  }
  // The next character that is no white space.
  char Peek() {
    SkipSpace();
    if (IsAtEnd()) Fail(Reason::EndOfText, "the text ends too early");
    return text_[at_];
  }
  bool Take(char letter) {
    const bool isThere = !IsAtEnd() && text_[at_] == letter;
    at_ += isThere;
    return isThere;
  }

  Value ReadValue(int level) {
    switch (Peek()) {
      case '{': return ReadMap(level);
      case '[': return ReadList(level);
      case '"': return ReadQuoted();
      case 't': return ReadWord("true", true);
      case 'f': return ReadWord("false", false);
      case 'n': return ReadWord("null", nullptr);
      // Whatever can't begin a value ends up here too, and fails in SkipDigits for want of a
      // digit.
      default: return ReadNumber();
    }
  }

  Value ReadMap(int level) {
    // A map from makeMap may have members already; they stay unless the text names them again.
    Value::Map map = NewMap(level);
    ++at_;
    if (Peek() == '}') {
      ++at_;
      return map;
    }
    do {
      if (Peek() != '"') Fail(Reason::Malformed, "a name in quotes belongs here");
      // The name has to be used before the value is read, since it may lie in unescaped_, which
      // the next text overwrites. A name given twice finds the same member, so the later value
      // replaces the earlier.
      Value& member = map[ReadQuoted()];
      if (Peek() != ':') Fail(Reason::Malformed, "a colon belongs here");
      ++at_;
      member = ReadValue(level + 1);
    } while (IsContinued('}'));
    return map;
  }

  Value ReadList(int level) {
    Value::List list = NewList(level);
    ++at_;
    if (Peek() == ']') {
      ++at_;
      return list;
    }
    if (list.capacity() == 0) list.reserve(4);  // spares short lists two moves
    do {
      list.push_back(ReadValue(level + 1));
    } while (IsContinued(']'));
    return list;
  }

  // True behind a comma, false behind the closing bracket.
  bool IsContinued(char bracket) {
    const char letter = Peek();
    if (letter != ',' && letter != bracket)
      Fail(Reason::Malformed, "a comma or a closing bracket belongs here");
    ++at_;
    // Behind a comma the loops of ReadMap and ReadList demand another member or item, which is why
    // "[1,]" fails.
    return letter == ',';
  }

  Value ReadWord(std::string_view word, Value meaning) {
    // Only the beginning is compared. With "nullx" the "x" is left over, and whoever reads on
    // refuses it.
    if (!text_.substr(at_).starts_with(word)) Fail(Reason::Malformed, "a value belongs here");
    at_ += word.size();
    return meaning;
  }

  // First walks over the text by the grammar, then converts what it passed, trying int64_t,
  // uint64_t and double in turn. So 18446744073709551615 stays exact as a uint64_t, while
  // 100000000000000000000 becomes the double 1e20.
  Value ReadNumber() {
    const char* const start = text_.data() + at_;
    Take('-');
    // Nothing is read behind a leading zero, so "01" leaves a "1" that the caller refuses.
    if (!Take('0')) SkipDigits();
    bool isReal = Take('.');
    if (isReal) SkipDigits();
    if (Take('e') || Take('E')) {
      isReal = true;
      if (!Take('-')) Take('+');
      SkipDigits();
    }
    const char* const end = text_.data() + at_;
    int64_t integer = 0;
    if (!isReal && std::from_chars(start, end, integer).ec == std::errc{}) return integer;
    uint64_t greatInteger = 0;
    if (!isReal && std::from_chars(start, end, greatInteger).ec == std::errc{}) return greatInteger;
    double real = 0;
    if (std::from_chars(start, end, real).ec == std::errc{}) return real;
    // from_chars calls both 1e999 and 1e-999 out of range. ParseNumber tells them apart: the small
    // one becomes 0, the great one is refused.
    const auto extreme = ParseNumber<double>({start, end});
    if (!extreme) Fail(Reason::Malformed, "no number is that great");
    return *extreme;
  }

  void SkipDigits() {
    const size_t start = at_;
    while (!IsAtEnd() && text_[at_] >= '0' && text_[at_] <= '9') ++at_;
    // At least one digit is needed, which rules out "-", "1." and "1e".
    if (at_ == start) Fail(IsAtEnd() ? Reason::EndOfText : Reason::Malformed, "a value belongs here");
  }
};

// Reads on from one token to the next, whatever they are. Where that makes no sense, the value that was being
// read is none, and its surroundings are read on from there.
class LenientReader : Reader {
 public:
  using Reader::Reader;

  // NextToken fails when nothing is left at all, so the empty text is dealt with here. White space
  // alone gives Token::None and reads as none.
  Value Read() { return IsAtEnd() ? Value() : ReadValue(NextToken(), 1); }

 private:
  enum class Token : uint8_t { None, MapStart, MapEnd, ListStart, ListEnd, Colon, Comma, Text, Number, Word };

  // Passes what has no more to tell: commas, closing brackets and words.
  Token NextToken() {
    if (IsAtEnd()) Fail(Reason::EndOfText, "the text ends too early");
    while (!IsAtEnd() && IsWhiteSpace(PeekCodePoint())) Pass();
    if (IsAtEnd()) return Token::None;
    // Opening brackets, quotes, colons and numbers are not passed, because the methods that read
    // them start at their first character.
    switch (text_[at_]) {
      case '{': return Token::MapStart;
      case '[': return Token::ListStart;
      case '"': return Token::Text;
      case ':': return Token::Colon;
      case '}': ++at_; return Token::MapEnd;
      case ']': ++at_; return Token::ListEnd;
      case ',': ++at_; return Token::Comma;
      default:
        if (text_[at_] == '-' || (text_[at_] >= '0' && text_[at_] <= '9')) return Token::Number;
        word_ = ReadWord();
        return word_ == "true" || word_ == "false" || word_ == "null" ? Token::Word : Token::None;
    }
  }

  char32_t PeekCodePoint() const {
    size_t at = at_;
    return NextCodePoint(text_, at);
  }
  void Pass() { NextCodePoint(text_, at_); }

  // NextToken has dealt with all the signs that end a word, so at least one character is taken and
  // the reading moves on.
  std::string_view ReadWord() {
    const size_t start = at_;
    while (!IsAtEnd() && !IsWhiteSpace(PeekCodePoint()) &&
           std::string_view("{}[],:\"").find(text_[at_]) == std::string_view::npos) {
      Pass();
    }
    return text_.substr(start, at_ - start);
  }

  Value ReadValue(Token token, int level) {
    switch (token) {
      case Token::MapStart: return ReadMap(level);
      case Token::ListStart: return ReadList(level);
      case Token::Text: return ReadQuoted();
      case Token::Number: return ReadNumber();
      case Token::Word: return word_ == "null" ? Value() : Value(word_ == "true");
      // An unknown word behind a colon costs just that member its value: {"a":oops,"b":1} keeps
      // "b".
      default: return {};
    }
  }

  Value ReadMap(int level) {
    Value::Map map = NewMap(level);
    ++at_;
    for (;;) {
      const Token token = NextToken();
      if (token == Token::None) return {};
      if (token == Token::Comma) continue;
      if (token == Token::MapEnd) return map;
      if (IsAtEnd()) Fail(Reason::EndOfText, "the text ends too early");
      Value& member = map[ReadQuoted()];
      // Gives up the map but stays behind what was read. In [{"a" 1},5] the list goes on with 1,
      // takes the "}" for an item that is none, and ends with 5.
      if (NextToken() != Token::Colon) return {};
      ++at_;
      member = ReadValue(NextToken(), level + 1);
    }
  }

  Value ReadList(int level) {
    Value::List list = NewList(level);
    ++at_;
    for (;;) {
      const Token token = NextToken();
      // An unknown word as an item gives up the whole list.
      if (token == Token::None) return {};
      if (token == Token::Comma) continue;
      if (token == Token::ListEnd) return list;
      // NextToken doesn't pass a colon, so reading on would meet the same one without end.
      if (token == Token::Colon) Fail(Reason::Malformed, "a colon stands in a list");
      list.push_back(ReadValue(token, level + 1));
    }
  }

  Value ReadNumber() {
    const std::string_view word = ReadWord();
    // The whole word must be a number: "12x" gives 0, and so does an integer beyond int64_t, which
    // the strict reader would still take as a uint64_t or a double.
    if (word.find_first_of(".eE") == std::string_view::npos) return ParseNumber<int64_t>(word).value_or(0);
    return ParseNumber<double>(word).value_or(0);
  }

  std::string_view word_;
};

std::string Describe(const JsonFault& fault, std::string_view text) {
  const std::string_view before = text.substr(0, fault.position);
  const auto line = 1 + std::count(before.begin(), before.end(), '\n');
  // On the first line rfind gives npos, and adding 1 wraps it to 0. Columns count characters, not
  // bytes.
  const std::string_view inLine = before.substr(before.rfind('\n') + 1);
  return Format("line {0}, column {1}: {2}", line, ToCodePoints(inLine).size() + 1, fault.what);
}

}  // namespace

Result<Value> ReadJson(std::string_view text, const JsonReading& how) {
  try {
    return how.isLenient ? LenientReader(text, how).Read() : StrictReader(text, how).Read();
  } catch (const JsonFault& fault) {
    // The copy stays valid, since `what` points at string literals. After a success the caller's
    // fault is left as it was.
    if (how.fault) *how.fault = fault;
    return Failure{Describe(fault, text)};
  }
}

}  // namespace engine
