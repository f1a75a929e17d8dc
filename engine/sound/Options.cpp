#include "engine/sound/Options.h"

#include "engine/base/Number.h"
#include "engine/scene/Content.h"

namespace engine {

void ReadOptions(const OutlineNode& line, size_t firstWord, const std::string& file,
                 std::initializer_list<std::pair<std::string_view, float*>> known) {
  for (size_t i = firstWord; i < line.words.size(); i += 2) {
    const std::string& name = line.words[i];
    const auto option = std::ranges::find(known, name, [](const auto& entry) { return entry.first; });
    if (option == known.end()) {
      std::string names;
      for (const auto& [other, value] : known) names += (names.empty() ? "" : ", ") + std::string(other);
      throw ContentError(file, line.line, "\"" + name + "\" says nothing here: use " + names);
    }
    const auto number = i + 1 < line.words.size() ? ParseNumber<float>(line.words[i + 1]) : std::nullopt;
    if (!number) throw ContentError(file, line.line, "a number belongs after \"" + name + "\"");
    *option->second = *number;
  }
}

}  // namespace engine
