#pragma once

#include "engine/scene/Assets.h"

namespace engine {

class Texture;

// A picture that is loaded by its key: the drawing of that name in `content/icons`, or, where there is none,
// the model of that name by itself, or the portrait of whom the template of that name describes.
struct Icon {
  std::string drawing;
  std::shared_ptr<const Texture> model;
};

using IconRef = AssetRef<Icon>;

template <>
struct AssetForm<Icon> {
  static bool Exists(const std::string& key) { return IsDrawing(key) || IsModel(key) || IsTemplate(key); }
  static std::shared_ptr<const Icon> Read(const std::string& key);

 private:
  static bool IsDrawing(const std::string& key) { return Content::Exists("icons/" + key + ".svg"); }
  static bool IsModel(const std::string& key) { return Content::Exists("models/" + key + ".model"); }
  static bool IsTemplate(const std::string& key) { return Content::Exists("templates/" + key + ".template"); }
};

}  // namespace engine
