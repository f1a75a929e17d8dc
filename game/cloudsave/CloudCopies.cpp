#include "game/cloudsave/CloudCopies.h"

#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/cloudsave/BvCloudSaveManager.h"
#include "game/cloudsave/GoogleCloudSaveManager.h"
#include "game/save/SaveEvents.h"
#include "game/services/ParlivoPlugin.h"

namespace game {
namespace {

constexpr double kPatience = 5;

engine::PerRun<bool> isQuitting;
void NoteQuit() {
  *isQuitting = true;
}
const framework::Hears<framework::OnApplicationQuitEvent, &NoteQuit> notesQuit;

void Copy() {
  GoogleCloudSaveManager::Instance().UploadCloudSave(0);
  // Whoever talks to the support wants it to see how his game stands.
  if (ParlivoPlugin::IsOpen()) BvCloudSaveManager::Instance().UploadCloudSave(0);
  // A game that is left may get no more frames to be answered in, and one that ends gets none. Before the
  // check is done there is no copy to wait for.
  const bool isWorthWaiting = *isQuitting && LaunchCheck::IsDone();
  platform::GamesService::AnswerWithin(isWorthWaiting ? kPatience : 0);
}
const framework::Hears<OnGameSavedEvent, &Copy> copies;

}  // namespace

void CloudCopies::Forget() {
  GoogleCloudSaveManager::Instance().ForgetCloudSave();
  BvCloudSaveManager::Instance().ForgetCloudSave();
}

}  // namespace game
