/*
 * Sets up the alert view, then the consent helper, whose answer posts OnStartAdsEvent whatever it
 * says; the callback doesn't wait for that answer.
 */
#include "game/services/CorvexPlugin.h"

#include "framework/EventCenter.h"
#include "game/services/CmpHelper.h"
#include "game/services/ConsentEvents.h"
#include "game/services/NativeAlertView.h"

namespace game {

void CorvexPlugin::InitAll(std::function<void()> callback) {
  NativeAlertView::Instance().Init();
  CmpHelper::Instance().Init([](bool) { framework::EventCenter::PostEvent<OnStartAdsEvent>(); });
  if (callback) callback();
}

}  // namespace game
