#include "game/ads/BannerSafeArea.h"

#include "engine/ui/Rect.h"
#include "engine/ui/Screen.h"

namespace game {
namespace {

const engine::Registered<BannerSafeArea> registeredBannerSafeArea;

}  // namespace

void BannerSafeArea::ApplyBannerSafeArea() {
  constexpr float kBannerPart = 0.1f;
  const engine::Region safe = engine::Screen::SafeArea();
  const glm::vec2 screen = engine::Screen::Size();
  engine::Rect& rect = engine::Rect::Of(Owner());
  rect.Anchor = {safe.min / screen, safe.max / screen};
  if (shouldApplyBannerArea) rect.Anchor.min.y += kBannerPart;
  rect.Position = rect.Size = glm::vec2(0);
}

}  // namespace game
