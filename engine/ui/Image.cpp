#include "engine/ui/Image.h"

#include "engine/picture/Texture.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

const Registered<Image> registeredImage;

Region FitIn(const Region& area, const glm::vec2& shape) {
  const glm::vec2 room = area.Size() / shape;
  const glm::vec2 half = shape * std::min(room.x, room.y) * 0.5f;
  return {area.Middle() - half, area.Middle() + half};
}

}  // namespace

bool TextForm<IconName>::Read(std::string_view text, IconName& name) {
  if (text == "none") {
    name.text.clear();
    return true;
  }
  if (!Content::Exists("icons/" + std::string(text) + ".svg")) return false;
  name.text = text;
  return true;
}

void Image::Draw(Painter& painter, const Region& area, const Color& tint) {
  const PictureStyle style{.tint = tint, .fill = Fill, .filled = Filled};
  if (texture_ && Border > 0) {
    painter.DrawNinePart(*texture_, area, BorderPart, Border, style);
  } else if (texture_) {
    painter.DrawTexture(*texture_, KeepsShape ? FitIn(area, texture_->Size()) : area, style);
  } else if (!Icon.text.empty()) {
    painter.DrawIcon(Icon.text, FitIn(area, {1, 1}), style);
  }
}

}  // namespace engine
