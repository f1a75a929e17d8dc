#include "engine/picture/shapes/Palette.h"

#include <map>

#include "engine/base/Enumeration.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Content.h"
#include "engine/scene/Outline.h"

namespace engine {
namespace {

const char* const kFile = "palette";

std::map<std::string, Paint, std::less<>> Load() {
  std::map<std::string, Paint, std::less<>> paints;
  for (const OutlineNode& line : ParseOutline(Content::Read(kFile), kFile)) {
    const auto color = line.words.empty() ? std::nullopt : Color::Parse(line.words[0]);
    if (!color) throw ContentError(kFile, line.line, "a colour is written as its name and #RRGGBB");
    Paint paint{*color};
    for (size_t i = 1; i < line.words.size(); ++i) {
      const auto finish = ParseEnum<Finish>(line.words[i], true);
      if (!finish) {
        throw ContentError(
            kFile, line.line,
            "there is no finish \"" + line.words[i] + "\": use matte, gloss, glow, meadow, layers or leaves");
      }
      paint.finish = *finish;
    }
    if (!paints.emplace(line.name, paint).second) {
      throw ContentError(kFile, line.line, "there is a colour \"" + line.name + "\" above");
    }
  }
  return paints;
}

PerRun<std::map<std::string, Paint, std::less<>>> paints{&Load};

}  // namespace

std::optional<Paint> Palette::Find(std::string_view name) {
  const auto found = paints->find(name);
  return found == paints->end() ? std::nullopt : std::optional(found->second);
}

std::vector<std::string> Palette::Names() {
  std::vector<std::string> names;
  for (const auto& [name, paint] : *paints) names.push_back(name);
  return names;
}

}  // namespace engine
