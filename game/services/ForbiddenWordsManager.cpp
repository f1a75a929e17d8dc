/*
 * Covers listed words in a text by turning look-alike signs into letters, matching patterns on the
 * result and putting the player's own characters back where nothing was covered. Parse turns the
 * rows of the table into patterns once; FilterWord then runs conversion, Cover and reversal in
 * that order. The steps fit together by place: conversion and Cover each give one character for
 * one character, so a place means the same in all three texts. Without a table the text is
 * returned unchanged.
 */
#include "game/services/ForbiddenWordsManager.h"

#include "engine/base/Utf.h"
#include "framework/BvDebug.h"
#include "game/tables/FlightConfigTable.h"
#include "game/tables/FlightTable.h"
#include "game/tables/Rows.h"

namespace game {
namespace {

using engine::Pattern;

struct ForbiddenWord {
  std::string text;
  bool isEntireWord = false;
  bool isForbiddenInMultiplayerOnly = false;

  static ColumnList<ForbiddenWord> Columns() {
    return {{"word", &ForbiddenWord::text},
            {"isEntireWord", &ForbiddenWord::isEntireWord},
            {"isForbiddenInMultiplayerOnly", &ForbiddenWord::isForbiddenInMultiplayerOnly}};
  }
};

// Used before the conversion, so it has to keep the digits and the signs that may stand for
// letters.
constexpr std::string_view FIRST_STRONG_FILTER_REGEX = R"([^a-zA-Z0-9\s!$¥@])";
// Used after the covering, so it can drop digits and signs, but has to keep "*".
constexpr std::string_view SECOND_STRONG_FILTER_REGEX = R"([^a-zA-Z\s\*])";

// The case of the letters on the right doesn't matter for matching, as the patterns ignore case.
constexpr std::array<std::pair<char32_t, char32_t>, 9> kLookAlikes{{{U'!', U'i'},
                                                                    {U'1', U'i'},
                                                                    {U'$', U'S'},
                                                                    {U'0', U'o'},
                                                                    {U'3', U'e'},
                                                                    {U'4', U'a'},
                                                                    {U'@', U'a'},
                                                                    {U'6', U'g'},
                                                                    {U'¥', U'Y'}}};

// "moon" becomes (m[m\s]*o{2,}[o\s]*n[n\s]*): letters may be repeated and spread, but not fewer. What else
// has a meaning in patterns keeps it.
std::string MakePattern(std::string_view word, bool isEntireWord) {
  const std::string edge = isEntireWord ? "\\b" : "";
  std::string pattern = "(" + edge;
  const std::u32string letters = engine::ToCodePoints(word);
  for (size_t i = 0, end; i < letters.size(); i = end) {
    // A run that reaches the end of the word gives npos, which std::min turns into the length.
    end = std::min(letters.find_first_not_of(letters[i], i), letters.size());
    const std::string letter = engine::ToUtf8(std::u32string_view(&letters[i], 1));
    pattern += letter;
    // "ass" as an entire word becomes (\ba[a\s]*s{2,}[s\s]*\b): the run of two asks for at least
    // two.
    if (end - i > 1) pattern += "{" + std::to_string(end - i) + ",}";
    pattern += "[" + letter + "\\s]*";
  }
  return pattern + edge + ")";
}

// The match that begins first; of several, that of the first word.
std::optional<Pattern::Match> FindFirst(const std::vector<Pattern>& words, std::string_view text,
                                        size_t from) {
  std::optional<Pattern::Match> first;
  for (const Pattern& word : words) {
    auto match = word.Find(text, from);
    // An empty match would leave the caller's position where it is and its loop without end; a
    // word like "|" gives such matches. The strict "<" lets the earlier word win a tie.
    if (match && !match->Text().empty() && (!first || match->Start() < first->Start()))
      first = std::move(match);
  }
  return first;
}

std::string Cover(std::string_view text, const std::vector<Pattern>& words) {
  std::string covered;
  size_t done = 0;
  while (const auto match = FindFirst(words, text, done)) {
    covered += text.substr(done, match->Start() - done);
    // One sign for each code point, not each byte, keeps the places right for the way back. A
    // pattern also takes blanks after the word, so "cat " becomes "*** " with its blank kept.
    for (const char32_t letter : engine::ToCodePoints(match->Text())) covered += letter == U' ' ? ' ' : '*';
    // Positions in the text are bytes, so the size of the match in bytes leads to what follows it.
    done = match->Start() + match->Text().size();
  }
  return covered += text.substr(done);
}

char32_t ToLower(char32_t letter) {
  // Only A to Z are changed; other letters are compared as they are.
  return letter >= U'A' && letter <= U'Z' ? letter + 0x20 : letter;
}

}  // namespace

void ForbiddenWordsManager::Parse() {
  FlightConfigTable table;
  table.Parse(FlightTable::FORBIDDEN_WORDS);
  // isInit_ stays false here, which makes FilterWord give back what it gets.
  if (!table.TableData()) return;
  for (const framework::FlightRowData& row : *table.TableData()) {
    const auto word = ReadRow<ForbiddenWord>(row, 0);
    if (word->text.empty()) continue;
    const auto pattern = Pattern::Compile(MakePattern(word->text, word->isEntireWord), {.ignoreCase = true});
    // A word can break the syntax of patterns, as "(oops" does; it is logged and the others still
    // count.
    if (!pattern) {
      framework::BvDebug::LogErrorFormat("ForbiddenWords", "\"{0}\" is no pattern and is left out: {1}",
                                         word->text, pattern.Reason());
      continue;
    }
    // Each pattern goes into this list and only some into the local one, so what is covered
    // locally is covered for multiplayer too.
    multiPlayerForbiddenWordRegex_.push_back(*pattern);
    if (!word->isForbiddenInMultiplayerOnly) localForbiddenWordRegex_.push_back(*pattern);
  }
  isInit_ = true;
}

std::string ForbiddenWordsManager::FilterWord(const std::string& word, bool isMultiplayerOnly,
                                              bool isFilterOptionStrong) const {
  // Compiled at the first call and then shared by all later ones.
  static const Pattern unusual = *Pattern::Compile(FIRST_STRONG_FILTER_REGEX);
  static const Pattern unread = *Pattern::Compile(SECOND_STRONG_FILTER_REGEX);
  if (!isInit_) return word;
  const auto& forbidden = isMultiplayerOnly ? multiPlayerForbiddenWordRegex_ : localForbiddenWordRegex_;
  // Signs between letters go first, or they would hide a word: "c.a-t" becomes "cat" and is then
  // covered as "***".
  const auto letters = ConvertNumbersToLettersInWord(isFilterOptionStrong ? unusual.Replace(word, "") : word);
  // With "cat" listed, "c4t x1" is read as "cat xi", covered as "*** xi" and comes back as "***
  // x1".
  const std::string filtered = RevertLetterToNumbersInWord(Cover(letters.ResultWord, forbidden),
                                                           letters.EditedLocationsWithOriginalKey);
  return isFilterOptionStrong ? unread.Replace(filtered, "") : filtered;
}

char32_t ForbiddenWordsManager::ConvertNumberToLetter(char32_t character, bool& isConverted) {
  const auto found = std::ranges::find(kLookAlikes, character, &std::pair<char32_t, char32_t>::first);
  isConverted = found != kLookAlikes.end();
  return isConverted ? found->second : character;
}

ForbiddenWordsManager::EditLettersResultData ForbiddenWordsManager::ConvertNumbersToLettersInWord(
    std::string_view word) {
  EditLettersResultData result;
  int place = 0;
  for (const char32_t character : engine::ToCodePoints(word)) {
    bool isConverted = false;
    engine::AppendUtf8(result.ResultWord, ConvertNumberToLetter(character, isConverted));
    // Noted for each character, changed or not, so the way back can restore the whole text from
    // this map.
    result.EditedLocationsWithOriginalKey[place++] = character;
  }
  return result;
}

std::string ForbiddenWordsManager::RevertLetterToNumbersInWord(
    std::string_view word, const std::map<int, char32_t>& editedLocationsWithOriginalKey) {
  std::u32string letters = engine::ToCodePoints(word);
  for (const auto& [place, character] : editedLocationsWithOriginalKey) {
    // at() throws if the text has fewer characters than the map has places, so the text must not
    // have become shorter.
    char32_t& letter = letters.at(static_cast<size_t>(place));
    // A "*" that the player typed himself looks the same before and after, so skipping it loses
    // nothing.
    if (letter != U'*') letter = character;
  }
  return engine::ToUtf8(letters);
}

ForbiddenWordsManager::EditLettersResultData ForbiddenWordsManager::RemoveDuplicateLetters(
    std::string_view word) {
  EditLettersResultData result;
  char32_t last = 0;
  int place = 0;
  for (const char32_t character : engine::ToCodePoints(word)) {
    // Upper and lower case count as the same letter. "aab" becomes "ab", with an "a" noted at
    // place 1.
    if (place > 0 && ToLower(character) == ToLower(last)) {
      result.EditedLocationsWithOriginalKey[place] = last;
    } else {
      engine::AppendUtf8(result.ResultWord, last = character);
    }
    // Counts in the text as it came, also for letters left out, so places don't fit the shortened
    // ResultWord.
    ++place;
  }
  return result;
}

ForbiddenWordsManager::EditLettersResultData ForbiddenWordsManager::RemoveSpaces(std::string_view word) {
  EditLettersResultData result;
  int place = 0;
  for (const char32_t character : engine::ToCodePoints(word)) {
    // Only the plain blank goes; tabs and line breaks stay. "a b" becomes "ab", with the blank
    // noted at place 1.
    if (character == U' ') {
      result.EditedLocationsWithOriginalKey[place] = character;
    } else {
      engine::AppendUtf8(result.ResultWord, character);
    }
    ++place;
  }
  return result;
}

}  // namespace game
