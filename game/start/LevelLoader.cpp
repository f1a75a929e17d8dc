#include "game/start/LevelLoader.h"

#include "framework/EventCenter.h"
#include "game/quests/DailyQuestManager.h"
#include "game/services/ApplicationUserDetect.h"
#include "game/services/Localytics.h"
#include "game/services/ParlivoPlugin.h"
#include "game/sounds/SoundManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/building/StoreManager.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LevelLoader> registeredLevelLoader;

void OpenSupportChatIfAsked() {
  if (ParlivoPlugin::IsTapRemoteNotification()) ParlivoPlugin::OpenParlivo();
}

}  // namespace

void LevelLoader::OnStart() {
  if (auto* store = StoreManager::Instance()) {
    store->WaitUntilInitialized({this, [this] { StartTask(InitializeMap()); }});
  }
}

engine::FrameTask LevelLoader::InitializeMap() {
  co_await engine::NextFrame();
  OnMapInitialized();
}

void LevelLoader::OnMapInitialized() {
  Localytics::Log_InteractWithMenu("show", "mainmenu", "show");
  if (EnableFeatureTable::EnableParlivo()) OpenSupportChatIfAsked();
  if (auto* sounds = SoundManager::Instance()) sounds->CheckIfPlayMusic();
  if (auto* quests = DailyQuestManager::Instance()) quests->Init();
  EventCenter::PostEvent<OnMapInitializedEvent>();
  if (auto* user = ApplicationUserDetect::Instance()) user->CheckTapPnTag(false);
}

void LevelLoader::OnPause(bool isPaused) {
  if (!isPaused && ParlivoPlugin::IsInit()) OpenSupportChatIfAsked();
}

}  // namespace game
