#pragma once

#include "engine/scene/Assets.h"

namespace engine {

class Image;
class Texture;

// A picture that is loaded by its key: the drawing of that name in `content/icons`, or, where there is none,
// the model of that name by itself.
struct Icon {
  std::string drawing;
  std::shared_ptr<const Texture> model;

  void ShowOn(Image& image) const;
};

using IconRef = AssetRef<Icon>;

template <>
struct AssetForm<Icon> {
  static bool Exists(const std::string& key);
  static std::shared_ptr<const Icon> Read(const std::string& key);
};

}  // namespace engine
