#include "engine/ui/Icon.h"

#include "engine/picture/ModelIcon.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

bool IsDrawing(const std::string& key) {
  return Content::Exists("icons/" + key + ".svg");
}
bool IsModel(const std::string& key) {
  return Content::Exists("models/" + key + ".model");
}

}  // namespace

void Icon::ShowOn(Image& image) const {
  image.Icon.text = drawing;
  image.SetTexture(model);
}

bool AssetForm<Icon>::Exists(const std::string& key) {
  return IsDrawing(key) || IsModel(key);
}

std::shared_ptr<const Icon> AssetForm<Icon>::Read(const std::string& key) {
  if (IsDrawing(key)) return std::make_shared<const Icon>(Icon{.drawing = key});
  if (!IsModel(key))
    throw ContentError("icons/" + key + ".svg", 1, "there is neither such an icon nor a model");
  return std::make_shared<const Icon>(Icon{.model = GetModelIcon(key)});
}

}  // namespace engine
