/*
 * Draws a widget's picture from one of three sources: the held asset first, then a texture set
 * from outside, then the named icon. While an asset is wanted but not there yet, nothing is drawn,
 * not even the icon.
 */
#include "engine/ui/Image.h"

#include "engine/picture/Texture.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

const Registered<Image> registeredImage;

// The smaller ratio decides: a shape of 2 by 1 in an area of 100 by 100 has room for 50 and 100,
// so it becomes 100 by 50, in the middle.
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

void Image::Show(const IconRef& picture) {
  // Asking for the same picture again leaves the load alone.
  if (picture != picture_.Ref()) picture_.Load(picture);
}

void Image::ShowSameAs(const Image& other) {
  Icon = other.Icon;
  texture_ = other.texture_;
  Show(other.picture_.Ref());
}

void Image::Draw(Painter& painter, const Region& area, const Color& tint) {
  if (picture_ && !picture_.Get()) return;
  const PictureStyle style{.tint = tint, .fill = Fill, .filled = Filled};
  const Texture* texture = picture_ ? picture_.Get()->model.get() : texture_.get();
  const std::string& icon = picture_ ? picture_.Get()->drawing : Icon.text;
  if (texture && Border > 0) {
    painter.DrawNinePart(*texture, area, BorderPart, Border, style);
  } else if (texture) {
    painter.DrawTexture(*texture, KeepsShape ? FitIn(area, texture->Size()) : area, style);
  } else if (!icon.empty()) {
    painter.DrawIcon(icon, FitIn(area, {1, 1}), style);
  }
}

}  // namespace engine
