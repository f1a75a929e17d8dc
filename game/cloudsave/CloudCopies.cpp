#include "game/cloudsave/CloudCopies.h"

#include "framework/BvAuthentication.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/cloudsave/BvCloudSaveManager.h"
#include "game/cloudsave/GoogleCloudSaveManager.h"
#include "game/save/SaveEvents.h"
#include "game/services/ParlivoPlugin.h"

namespace game {
namespace {

void Copy() {
  GoogleCloudSaveManager::Instance().UploadCloudSave(0);
  // Whoever talks to the support wants it to see how his game stands.
  if (ParlivoPlugin::IsOpen()) BvCloudSaveManager::Instance().UploadCloudSave(0);
  // A game that is left may get no more frames to be answered in.
  platform::GamesService::AnswerNow();
}
const framework::Hears<OnGameSavedEvent, &Copy> copies;

}  // namespace

void CloudCopies::Forget() {
  GoogleCloudSaveManager::Instance().ForgetCloudSave();
  if (framework::BvAuthentication::Instance().IsLogin()) {
    framework::SaveDataHelper::Instance().UploadCloudSaveImmediate();
  }
}

}  // namespace game
