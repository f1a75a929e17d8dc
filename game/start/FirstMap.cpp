#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/FirebaseHelper.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/store/building/StoreManager.h"
#include "game/tutorial/TutorialPointers.h"

namespace game {
namespace {

using framework::EventCenter;

engine::FrameTask LoadFirstMap() {
  co_await engine::NextFrame();
  // A store that is opened by itself has brought its own interface.
  if (StoreManager::Instance()) co_return EventCenter::PostEvent<OnSceneLoadedEvent>();
  auto* tutorials = TutorialPointers::Instance();
  if (tutorials && TutorialPointers::IsTutorialUiNeeded()) {
    co_await tutorials->LoadTutorialUi();
  } else {
    co_await engine::NextFrame();
  }
  FirebaseHelper::Instance().LogEvent("enter_" + engine::EnumText(PlayerPrefsProperties::CurrentMap()));
  SceneLoader::Instance().LoadScene(LoadSceneType::CurrentMap, true);
}

void OnInterfaceStarted() {
  UIManager::Instance()->StartTask(LoadFirstMap());
}
const framework::Hears<OnInterfaceStartedEvent, &OnInterfaceStarted> loadsFirstMap;

}  // namespace
}  // namespace game
