#pragma once

#include <glm/glm.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Text.h"
#include "framework/ParseApi.h"

namespace framework {

// Several values packed into one text, as the cells of the configuration have them.
class StringApi {
 public:
  template <class List>
  static std::string SerializeList(const List& list, std::string_view separator,
                                   std::string_view addStartText = {}, std::string_view addEndText = {}) {
    std::string text(addStartText);
    text += engine::Join(list, separator);
    return text += addEndText;
  }
  template <class Array>
  static std::string SerializeArray(const Array& array, std::string_view separator,
                                    std::string_view addStartText = {}, std::string_view addEndText = {}) {
    return SerializeList(array, separator, addStartText, addEndText);
  }
  // "{1:10},{2:20}"
  template <class Dictionary>
  static std::string SerializeDictionary(const Dictionary& dictionary, std::string_view separator,
                                         std::string_view addStartText = {},
                                         std::string_view addEndText = {}) {
    std::vector<std::string> entries;
    for (const auto& [key, value] : dictionary) entries.push_back(engine::Format("{{{0}:{1}}}", key, value));
    return SerializeList(entries, separator, addStartText, addEndText);
  }

  // White space is taken off the whole text, not off its parts. A part that can't be converted, such as an
  // empty one where a number is asked for, raises an engine::ConversionError.
  template <class T>
  static std::vector<T> SplitToList(std::string_view text, char separator,
                                    engine::EmptyParts options = engine::EmptyParts::Keep) {
    std::vector<T> list;
    for (const std::string_view part : engine::Split(engine::Trim(text), separator, options)) {
      list.push_back(ParseApi::ParseObject<T>(part));
    }
    return list;
  }
  template <class T>
  static std::vector<T> SplitToArray(std::string_view text, char separator,
                                     engine::EmptyParts options = engine::EmptyParts::Keep) {
    return SplitToList<T>(text, separator, options);
  }

  static glm::vec2 SplitToVector2(std::string_view text, char separator);
  static glm::vec3 SplitToVector3(std::string_view text, char separator);
  static std::string SerializeVector2(glm::vec2 vector, std::string_view separator,
                                      std::string_view addStartText = {}, std::string_view addEndText = {});
  static std::string SerializeVector3(glm::vec3 vector, std::string_view separator,
                                      std::string_view addStartText = {}, std::string_view addEndText = {});

  // Puts the separator behind every so many bytes, counted from the start: "123,456,7".
  static std::string FormatWithSeparator(std::string_view originalString, int separateDelta,
                                         std::string_view separator);
};

}  // namespace framework
