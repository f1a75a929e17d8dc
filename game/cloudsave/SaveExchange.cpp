#include "game/cloudsave/SaveExchange.h"

#include "engine/scene/Scenes.h"
#include "framework/GlobalContext.h"
#include "framework/SaveDataHelper.h"
#include "game/growth/StoreProgressManager.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/stage/StageEvents.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::SaveData;

void OnSceneGone(engine::Scene& scene);

struct State {
  State() { engine::Scenes::OnUnloaded() += engine::Callback<engine::Scene&>::To<&OnSceneGone>(); }

  std::optional<SaveData> copy;
  bool isChosen = false;
  std::function<void()> whenDone;
  bool isStartingAnew = false;
  bool isEnding = false;
};
engine::PerRun<State> state;

void Exchange() {
  const SaveData copy = *std::exchange(state->copy, {});
  const auto whenDone = std::exchange(state->whenDone, {});
  SaveDataManager& player = SaveDataManager::Instance();
  SaveTogether();  // so that what is kept of it is whole, too
  framework::SaveDataHelper::Instance().OverrideSaveData(copy);
  if (state->isEnding) return player.StopSaveData();
  EventCenter::PostEvent<OnSaveReplacedEvent>();
  player.Reinitialize();
  StoreProgressManager::Instance().ReloadAllStoreProgressData();
  EventCenter::PostEvent<OnCloudSaveAppliedEvent>();
  whenDone();
}

void OnSceneGone(engine::Scene&) {
  const bool isTime = state->isEnding ? state->isChosen : state->isStartingAnew;
  if (state->copy && isTime) Exchange();
}

// A player who goes on to another store meanwhile still does so in the old save.
void NotePlace(OnChangePlaceEvent& event) {
  state->isStartingAnew = event.To == LoadSceneType::UICanvas;
}
const framework::Hears<OnChangePlaceEvent, &NotePlace> notesPlace;

void NoteEnd() {
  state->isEnding = true;
}
const framework::Hears<framework::OnApplicationQuitEvent, &NoteEnd> notesEnd;

}  // namespace

void SaveExchange::Begin(SaveData copy, bool isChosen, std::function<void()> whenDone) {
  state->copy = std::move(copy);
  state->isChosen = isChosen;
  state->whenDone = std::move(whenDone);
}

}  // namespace game
