/*
 * Packs vectors and groups of characters into text and reads vectors back, through the list
 * templates of the class.
 */
#include "framework/StringApi.h"

namespace framework {

glm::vec2 StringApi::SplitToVector2(std::string_view text, char separator) {
  const auto parts = SplitToList<float>(text, separator);
  // Too few parts raise std::out_of_range. Further ones are ignored, but were converted before, so
  // they must be numbers as well.
  return {parts.at(0), parts.at(1)};
}

glm::vec3 StringApi::SplitToVector3(std::string_view text, char separator) {
  const auto parts = SplitToList<float>(text, separator);
  return {parts.at(0), parts.at(1), parts.at(2)};
}

std::string StringApi::SerializeVector2(glm::vec2 vector, std::string_view separator,
                                        std::string_view addStartText, std::string_view addEndText) {
  return SerializeList(std::array{vector.x, vector.y}, separator, addStartText, addEndText);
}

std::string StringApi::SerializeVector3(glm::vec3 vector, std::string_view separator,
                                        std::string_view addStartText, std::string_view addEndText) {
  return SerializeList(std::array{vector.x, vector.y, vector.z}, separator, addStartText, addEndText);
}

std::string StringApi::FormatWithSeparator(std::string_view originalString, int separateDelta,
                                           std::string_view separator) {
  // A length of 0 would take nothing off the text, and the loop below would not end.
  if (separateDelta < 1) throw std::invalid_argument("there is nothing between two separators");
  const auto length = static_cast<size_t>(separateDelta);
  std::vector<std::string_view> groups;
  // Stops while something is left, so no separator ends up last: "123456" in threes gives
  // "123,456". An empty text makes one empty group and stays empty.
  for (; originalString.size() > length; originalString.remove_prefix(length)) {
    groups.push_back(originalString.substr(0, length));
  }
  groups.push_back(originalString);
  return SerializeList(groups, separator);
}

}  // namespace framework
