#pragma once

#include <memory>
#include <string>

namespace engine {

class Texture;

// A model by itself, seen a little from above, with nothing behind it: the icon of a good. Drawn once a run
// for each size; none without a window. Throws a ContentError when there is no such model.
std::shared_ptr<const Texture> GetModelIcon(const std::string& model, int size = 256);

}  // namespace engine
