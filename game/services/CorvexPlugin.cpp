#include "game/services/CorvexPlugin.h"

#include "game/services/NativeAlertView.h"

namespace game {

void CorvexPlugin::InitAll(std::function<void()> callback) {
  NativeAlertView::Instance().Init();
  if (callback) callback();
}

}  // namespace game
