#include "game/liveevents/LiveEventUIAssetReferences.h"

#include <algorithm>

namespace game {

engine::TemplateRef LiveEventUIAssetReferences::GetUiAssetReference(LiveEventPopupType type) const {
  const auto found = std::ranges::find(uiAssetRefs, type, &UIAssetRefs::PopupType);
  return found == uiAssetRefs.end() ? engine::TemplateRef() : found->Ref;
}

engine::IconRef LiveEventUIAssetReferences::GetIconAssetReference(LiveEventIconType type) const {
  const auto found = std::ranges::find(iconAssetRefs, type, &IconAssetRefs::IconType);
  return found == iconAssetRefs.end() ? engine::IconRef() : found->Ref;
}

}  // namespace game
