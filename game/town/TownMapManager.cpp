/*
 * Runs the town as a plain map that is scrolled and zoomed. On start it settles on the store that
 * was just opened, or else on the current one, scrolls there and plays the opening if there is
 * one. SelectStore brings a marker close and shows its panel; UnSelectStore goes back to the place
 * remembered before. While a store is close, scrolling and the markers are switched off.
 */
#include "game/town/TownMapManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/progression/ProgressionProperties.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/LoadingScreen.h"
#include "game/stage/StageEvents.h"
#include "game/town/TownMapStoreUIController.h"
#include "game/town/TownMapStoreUi.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<TownMapManager> registeredTownMapManager;

constexpr float kZoomTime = 0.5f;

}  // namespace

engine::FieldList<TownMapManager> TownMapManager::Fields() {
  using M = TownMapManager;
  return engine::Fields<&M::storeUILists, &M::townMapStoreUi, &M::townMapScrollRect,
                        &M::scrollRectCanvasGroup, &M::zoomInScale>();
}

void TownMapManager::OnCreated() {
  MonoSingleton::OnCreated();
  // Done on creation, because OnStart takes the current index from these numbers.
  for (int i = 0; i < StoreNum(); ++i) storeUILists[i]->StoreIndex = i;
}

void TownMapManager::OnStart() {
  const MapName unlocking = Saved::UnlockingStore();
  const MapName shown = unlocking != MapName::None ? unlocking : Saved::CurrentMap();
  for (const auto& store : storeUILists) {
    store->InitUI();
    if (store->storeName == shown) CurrStoreNodeIndex = store->StoreIndex;
  }
  if (unlocking != MapName::None) {
    PlayStoreUnlockAnimation();
    // Cleared so that the opening isn't played again on the next visit. One that still waits for
    // the loading screen doesn't need it: it plays on the current marker.
    Saved::UnlockingStore.Set(MapName::None);
  }
  UpdateScrollViewPosition(shown);
  EventCenter::PostEvent<OnMapInitializedEvent>();
}

MapName TownMapManager::CurrentMap() const {
  return Current().storeName;
}

TownMapStoreUIController* TownMapManager::Find(MapName store) const {
  const auto marker =
      std::ranges::find_if(storeUILists, [store](const auto& other) { return other->storeName == store; });
  return marker == storeUILists.end() ? nullptr : marker->Get();
}

void TownMapManager::UpdateScrollViewPosition(MapName store) {
  // A store without a marker leaves the map where it is.
  if (const auto* marker = Find(store)) townMapScrollRect->Content->Position = {0, marker->scrollViewPos};
}

// ---- a store that was just opened

void TownMapManager::PlayStoreUnlockAnimation() {
  if (!LoadingScreen::IsShown()) return Current().PlayUnlockAnimation();
  // Behind the loading screen nobody would see it, so it waits until that is gone.
  EventCenter::RegisterEvent<OnLoadingScreenHidden, &TownMapManager::OnLoadingScreenGone>(this);
}

void TownMapManager::OnLoadingScreenGone() {
  // Heard once only, or each later loading screen would play the opening again.
  EventCenter::UnregisterEvent<OnLoadingScreenHidden, &TownMapManager::OnLoadingScreenGone>(this);
  Current().PlayUnlockAnimation();
}

// ---- one comes close

void TownMapManager::SelectStore(int index) {
  CurrStoreNodeIndex = index;
  // Remembered before the zoom moves the map, for the way back.
  currentScrollPos = townMapScrollRect->Content->Position;
  EnableScrollView(false);
  StartTask(zoomFrameTask, Zoom(Current().zoomInPos, zoomInScale, /*endsFree=*/false));
  townMapStoreUi->ShowUi(CurrentMap(), static_cast<float>(engine::Clock::RealSeconds()));
}

void TownMapManager::UnSelectStore() {
  StartTask(zoomFrameTask, Zoom(currentScrollPos, glm::vec3(1), /*endsFree=*/true));
}

engine::FrameTask TownMapManager::Zoom(glm::vec2 place, glm::vec3 scale, bool endsFree) {
  engine::Rect& map = *townMapScrollRect->Content;
  // Starts from wherever the map is now, so a zoom that begins halfway doesn't jump.
  const glm::vec2 oldPlace = map.Position;
  const glm::vec3 oldScale = map.Owner().LocalScale();
  for (float way = 0; way < 1;) {
    co_await engine::NextFrame();
    // Held at 1, so the last step lands exactly on the goal: at 0.1 seconds a frame, way grows by
    // 0.2 and the zoom takes five frames.
    way = std::min(1.0f, way + engine::Time::Delta() / kZoomTime);
    map.Position = glm::mix(oldPlace, place, way);
    map.Owner().SetLocalScale(glm::mix(oldScale, scale, way));
  }
  // Only the way back frees the map, and not before it has arrived.
  if (endsFree) EnableScrollView(true);
}

void TownMapManager::EnableScrollView(bool isEnabled) {
  townMapScrollRect->SetEnabled(isEnabled);  // or it would pull back what has come close
  scrollRectCanvasGroup->BlocksTouches = isEnabled;
  for (const auto& store : storeUILists) store->SetEnable(isEnabled);
}

void TownMapManager::OnRemodelComplete() {
  townMapStoreUi->OnRemodelComplete();
}

}  // namespace game
