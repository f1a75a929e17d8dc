#pragma once

#include <vector>

#include "engine/picture/Model.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Icon.h"
#include "game/terms/LiveEventIconType.h"
#include "game/terms/LiveEventPopupType.h"

namespace game {

// All that an event brings along besides its store, as `content/settings/NAMEAssetRef.settings` lists it.
struct LiveEventUIAssetReferences {
  struct UIAssetRefs {
    LiveEventPopupType PopupType{};
    engine::TemplateRef Ref;
    static auto Fields() { return engine::Fields<&UIAssetRefs::PopupType, &UIAssetRefs::Ref>(); }
  };
  struct IconAssetRefs {
    LiveEventIconType IconType{};
    engine::IconRef Ref;
    static auto Fields() { return engine::Fields<&IconAssetRefs::IconType, &IconAssetRefs::Ref>(); }
  };

  std::vector<UIAssetRefs> uiAssetRefs;
  engine::TemplateRef menuButtonRef;         // a LiveEventAccessButton
  engine::TemplateRef storeAccessRef;        // a LiveEventAccess, which stands in every store and in the town
  engine::TemplateRef idleIncomeElementRef;  // a LEIdleIncomepanelElement
  engine::SlotColors moneyMaterial;          // of the money that lies in its store
  int moneyItemId = -1;                      // what flies when money or energy is paid
  int energyItemId = -1;
  std::vector<IconAssetRefs> iconAssetRefs;

  static auto Fields() {
    using Refs = LiveEventUIAssetReferences;
    return engine::Fields<&Refs::uiAssetRefs, &Refs::menuButtonRef, &Refs::storeAccessRef,
                          &Refs::idleIncomeElementRef, &Refs::moneyMaterial, &Refs::moneyItemId,
                          &Refs::energyItemId, &Refs::iconAssetRefs>();
  }

  // None where the event has none of that type.
  engine::TemplateRef GetUiAssetReference(LiveEventPopupType type) const;
  engine::IconRef GetIconAssetReference(LiveEventIconType type) const;
};

}  // namespace game
