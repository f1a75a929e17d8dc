#pragma once

#include <map>

#include "engine/scene/HeldAsset.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/NoPopUp.h"

namespace game {

class BasePopup;

// Makes popups, one of each type at a time, and takes them back. The template of a popup is called like its
// type: `popups/daily-spin` is that of PopUpType::DailySpin.
class PopupPool : public MonoSingleton<PopupPool> {
 public:
  static engine::FieldList<PopupPool> Fields() { return {}; }

  // The type of a popup that only its own room opens, so that nobody else has to know of it:
  //
  //   const PopUpType kFlowerGift = PopupPool::AddType("FlowerGift");
  static PopUpType AddType(std::string_view name);
  // Whether the game has such a popup.
  static bool Has(PopUpType type);
  // From the request until it has gone.
  bool IsOut(PopUpType type) const { return showingTypes.contains(type); }

  // Makes the popup below `target` and gives it, for the caller to show. Where there is no such popup, or it
  // is out already, nobody is answered: OnPopupRequestedTwiceEvent says so at once. One that can't be loaded
  // is told to the player before the answer fails.
  void FetchPopupFromPool(PopUpType type, engine::SceneObject* target, engine::Answer<BasePopup&> answer);
  // None gives back what was fetched and has gone by itself.
  void ReturnPopupToPool(PopUpType type, BasePopup* popup);

 private:
  void Place(PopUpType type, const engine::Template& popup, const engine::Ref<engine::SceneObject>& target,
             const engine::Answer<BasePopup&>& answer);

  std::map<PopUpType, engine::HeldTemplate> showingTypes;
};

}  // namespace game
