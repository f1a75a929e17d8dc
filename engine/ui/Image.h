#pragma once

#include <memory>

#include "engine/scene/HeldAsset.h"
#include "engine/ui/Icon.h"
#include "engine/ui/Widget.h"
#include "engine/ui/drawing/Painter.h"

namespace engine {

class Texture;

// The name of a drawing in `content/icons/`, without its ending. "none" for no icon; content that names
// another is refused.
struct IconName {
  std::string text;
};

template <>
struct TextForm<IconName> {
  static std::string Write(const IconName& name) { return name.text.empty() ? "none" : name.text; }
  static bool Read(std::string_view text, IconName& name);
};

// An icon, a picture that is loaded for it, or a texture that was made elsewhere.
class Image : public Widget {
 public:
  IconName Icon;
  FillKind Fill = FillKind::Whole;  // which way it grows with Filled
  float Filled = 1;
  bool KeepsShape = true;    // fits in, instead of being stretched
  float Border = 0;          // of a texture, in units: this much from each side isn't stretched
  float BorderPart = 0.25f;  // and that is this part of the texture

  static auto Fields() {
    return Widget::Fields() + engine::Fields<&Image::Icon, &Image::Fill, &Image::Filled, &Image::KeepsShape,
                                             &Image::Border, &Image::BorderPart>();
  }

  // Shows the picture as soon as it is loaded, and nothing until then. It is held as long as this image wants
  // it. None shows what was there before.
  //
  //   portrait->Show(pictures.GetWorkerPortrait(worker));
  void Show(const IconRef& picture);
  void ShowSameAs(const Image& other);

  // None shows the icon again.
  void SetTexture(std::shared_ptr<const Texture> texture) { texture_ = std::move(texture); }
  const Texture* GetTexture() const { return texture_.get(); }

  void Draw(Painter& painter, const Region& area, const Color& tint) override;

 private:
  std::shared_ptr<const Texture> texture_;
  HeldAsset<engine::Icon> picture_;
};

}  // namespace engine
