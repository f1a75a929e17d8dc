#include "game/cloudsave/GooglePlayLogin.h"

#include "framework/BvDebug.h"
#include "framework/UtilityApi.h"
#include "game/tables/EnableFeatureTable.h"
#include "platform/GamesService.h"

namespace game {

using platform::GamesService;

void GooglePlayLogin::Init(std::function<void()> callback) {
  initCallback_ = std::move(callback);
  if (!EnableFeatureTable::EnableBvCloudSave()) return framework::UtilityApi::SafeCallback(initCallback_);
  GamesService::Authenticate([self = engine::Ref(this)](GamesService::SignInStatus status) {
    if (!self) return;
    self->isLogin_ = status == GamesService::SignInStatus::Success;
    framework::UtilityApi::SafeCallback(self->initCallback_);
    framework::BvDebug::LogFormat("Google login: {0}", status);
  });
}

}  // namespace game
