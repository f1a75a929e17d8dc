#pragma once

#include <memory>
#include <string>

namespace engine {

class Texture;

// No power of two: who draws in software has to get ready when he meets the first texture of such a size.
// With icons that happens behind the loading screen, and not when the first film begins.
constexpr int kIconSize = 240;

// A model by itself, seen a little from above, with nothing behind it: the icon of a good. Drawn once a run
// for each size; none without a window. Throws a ContentError when there is no such model.
std::shared_ptr<const Texture> GetModelIcon(const std::string& model, int size = kIconSize);

// The same of somebody whom a template describes, in his clothes and from the waist up.
std::shared_ptr<const Texture> GetPortrait(const std::string& person, int size = kIconSize);

}  // namespace engine
