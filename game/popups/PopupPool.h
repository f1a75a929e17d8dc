#pragma once

#include <map>
#include <set>
#include <vector>

#include "engine/scene/Assets.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/PopUpType.h"

namespace game {

class BasePopup;

// The template of a popup.
struct PopUpRef {
  PopUpType Type = PopUpType::Invalid;
  engine::TemplateRef Ref;

  static auto Fields() { return engine::Fields<&PopUpRef::Type, &PopUpRef::Ref>(); }
};

// Makes popups, one of each type at a time, and takes them back.
class PopupPool : public MonoSingleton<PopupPool> {
 public:
  std::vector<PopUpRef> popUpRefs;

  static auto Fields() { return engine::Fields<&PopupPool::popUpRefs>(); }

  // Makes the popup below `target` and gives it, for the caller to show. Where there is no such popup, or it
  // is out already, nobody is answered: OnPopupRequestedTwiceEvent says so at once. One that can't be loaded
  // is told to the player before the answer fails.
  void FetchPopupFromPool(PopUpType type, engine::SceneObject* target, engine::Answer<BasePopup&> answer);
  // None gives back what was fetched and has gone by itself.
  void ReturnPopupToPool(PopUpType type, BasePopup* popup);

  void OnCreated() override;

 private:
  void Place(PopUpType type, const engine::Template& popup, const engine::Ref<engine::SceneObject>& target,
             const engine::Answer<BasePopup&>& answer);

  std::map<PopUpType, engine::TemplateRef> popUpRefDict;
  std::set<PopUpType> showingTypes;
};

}  // namespace game
