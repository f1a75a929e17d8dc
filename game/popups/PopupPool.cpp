/*
 * Makes a popup by copying the template named after its type, and lets one of each type be out at
 * a time. The entry in `showingTypes` is both the mark that a type is taken and the holder of its
 * template: a fetch makes it before loading starts, and ReturnPopupToPool erases it.
 */
#include "game/popups/PopupPool.h"

#include "engine/scene/Blueprint.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/stage/AssetKey.h"
#include "game/stage/LoadFailure.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

const engine::Registered<PopupPool> registeredPopupPool;

engine::TemplateRef TemplateOf(PopUpType type) {
  return {AssetKey("popups/", engine::EnumText(type))};
}

}  // namespace

PopUpType PopupPool::AddType(std::string_view name) {
  return engine::AddEnumValue<PopUpType>(name);
}

bool PopupPool::Has(PopUpType type) {
  return engine::AssetForm<engine::Blueprint>::Exists(TemplateOf(type).Key);
}

void PopupPool::FetchPopupFromPool(PopUpType type, engine::SceneObject* target,
                                   engine::Answer<BasePopup&> answer) {
  const bool isKnown = Has(type);
  if (!isKnown) {
    framework::BvDebug::LogErrorFormat("PopupPool", "{0} can't open: there is no template \"{1}\"", type,
                                       TemplateOf(type).Key);
  }
  if (!isKnown || IsOut(type)) {
    return framework::EventCenter::PostEvent<OnPopupRequestedTwiceEvent>();
  }
  BasePopup::StampClickOpenTime();  // also for those that open by themselves
  // Loading may outlast the target, so a Ref is kept that Place can test.
  const auto place = [this, type, target = engine::Ref(target), answer](const engine::Template& popup) {
    Place(type, popup, target, answer);
  };
  // The type is freed before the player is told, so that he can ask for it again.
  const auto fail = [this, type, answer] {
    ReturnPopupToPool(type, nullptr);
    LoadFailure::Tell({this, [answer] { answer.Fail(); }});
  };
  // The entry exists from here on, so a second request during the load is refused.
  showingTypes[type].Load(TemplateOf(type), {this, place, fail});
}

void PopupPool::Place(PopUpType type, const engine::Template& popup,
                      const engine::Ref<engine::SceneObject>& target,
                      const engine::Answer<BasePopup&>& answer) {
  // Without giving the type back here, it would count as out for good.
  if (!target || !answer.IsAwaited()) return ReturnPopupToPool(type, nullptr);
  answer.Give(*popup->Copy(target.Get()).Find<BasePopup>());
}

void PopupPool::ReturnPopupToPool(PopUpType type, BasePopup* popup) {
  if (popup) popup->Owner().Destroy();
  showingTypes.erase(type);
}

}  // namespace game
