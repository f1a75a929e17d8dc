#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Pattern.h"
#include "framework/Singleton.h"

namespace game {

// Covers words that nobody should have to read in what players write. The configuration lists them; they are
// also found when letters are repeated, spread by blanks, or written as digits and signs that look alike.
class ForbiddenWordsManager : public framework::Singleton<ForbiddenWordsManager> {
 public:
  // A text after a change, and by their places the characters that were there before.
  struct EditLettersResultData {
    std::string ResultWord;
    std::map<int, char32_t> EditedLocationsWithOriginalKey;
  };

  // Every character of such a word but blanks becomes "*". More words count where other players can read the
  // text. The strong filter also leaves out signs and digits.
  std::string FilterWord(const std::string& word, bool isMultiplayerOnly = false,
                         bool isFilterOptionStrong = false) const;

  static EditLettersResultData ConvertNumbersToLettersInWord(std::string_view word);
  // Puts back what was there, except where a "*" stands by now.
  static std::string RevertLetterToNumbersInWord(
      std::string_view word, const std::map<int, char32_t>& editedLocationsWithOriginalKey);
  static char32_t ConvertNumberToLetter(char32_t character, bool& isConverted);
  static EditLettersResultData RemoveDuplicateLetters(std::string_view word);
  static EditLettersResultData RemoveSpaces(std::string_view word);

 protected:
  void Initialize() override { Parse(); }

 private:
  void Parse();

  // A pattern for each word, in the order of the table. One for all would be too large for a long list.
  std::vector<engine::Pattern> localForbiddenWordRegex_;
  std::vector<engine::Pattern> multiPlayerForbiddenWordRegex_;
  bool isInit_ = false;
};

}  // namespace game
