#include "game/cloudsave/LoginToBrimvel.h"

#include "engine/net/Reachability.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvAuthentication.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {

using framework::ApplicationInfo;
using framework::BvAuthentication;
using framework::BvDebug;
using framework::GlobalContext;

void LoginToBrimvel::TryLogin(std::function<void(bool)> resultCallback) {
  const auto end = [self = engine::Ref(this), resultCallback = std::move(resultCallback)](bool isSuccess) {
    if (!self) return;
    self->isDone_ = true;
    if (resultCallback) resultCallback(isSuccess);
  };
  if (!engine::IsOnline()) return end(false);
  if (BvAuthentication::Instance().IsLogin()) return end(true);
  if (!EnableFeatureTable::EnableLoginToBrimvel()) return end(false);
  BvDebug::Log("LoginToBrimvel: start...");
  isDone_ = isTimeout_ = false;
  Login([end] { end(true); }, [end] { end(false); });
}

void LoginToBrimvel::Login(Action successCallback, Action failedCallback) {
  framework::SceneObjectApi::BvStartFrameTask(
      GlobalContext::Instance(), StartLoginToBrimvel(std::move(successCallback), std::move(failedCallback)));
}

engine::FrameTask LoginToBrimvel::StartLoginToBrimvel(Action onSuccess, Action onFail) {
  const engine::Ref self(this);
  BvAuthentication::Instance().LoginWithUdid(
      ApplicationInfo::Udid(),
      [onSuccess](const auto&) {
        BvDebug::Log("LoginToBrimvel: login success");
        onSuccess();
      },
      [self, onSuccess, onFail] {
        if (self) self->CreateAccount(onSuccess, onFail);
      },
      [self] {
        if (self) self->OnTimeout();
      },
      GameConfigTable::LoginBrimvelTimeout());
  co_return;
}

// At most one in a run.
void LoginToBrimvel::CreateAccount(const Action& onSuccess, const Action& onFail) {
  if (createAccountState_) {
    BvDebug::LogError("LoginToBrimvel: already create an account, but login failed!");
    return onFail();
  }
  BvAuthentication::Instance().CreateWithUdid(
      ApplicationInfo::Udid(), "Guest", "",
      [self = engine::Ref(this), onSuccess, onFail](const BvAuthentication::CreateWithUdidResult& result) {
        if (!self) return;
        self->createAccountState_ = result.isSuccess;
        if (result.isSuccess) return self->Login(onSuccess, onFail);
        BvDebug::Log("LoginToBrimvel: create account failed");
        onFail();
      });
}

void LoginToBrimvel::OnTimeout() {
  isDone_ = true;
  isTimeout_ = true;
}

}  // namespace game
