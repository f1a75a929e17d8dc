#include "game/cloudsave/SaveExchange.h"

#include "engine/scene/Scenes.h"
#include "framework/GlobalContext.h"
#include "framework/SaveDataHelper.h"
#include "game/cloudsave/CloudUpload.h"
#include "game/cloudsave/GoldPass.h"
#include "game/cloudsave/SaveDataUltilities.h"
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
  std::optional<SaveData> givenUp;  // as it was when the player chose the copy
  std::function<void()> whenDone;
  std::function<void()> whenOutgrown;
  bool isStartingAnew = false;
  bool isEnding = false;
};
engine::PerRun<State> state;

bool IsOutgrown(const SaveData& copy) {
  const SaveData own = framework::SaveDataHelper::Instance().GetFullSaveData();
  return state->givenUp ? SaveDataUltilities::HasMorePaid(own, *state->givenUp)
                        : SaveDataUltilities::HasAnyMore(own, copy) || !CloudUpload::IsWanted();
}

void Exchange() {
  SaveData copy = *std::exchange(state->copy, {});
  const auto whenDone = std::exchange(state->whenDone, {});
  const auto whenOutgrown = std::exchange(state->whenOutgrown, {});
  SaveDataManager& player = SaveDataManager::Instance();
  SaveTogether();  // so that what is kept of it is whole, too
  if (IsOutgrown(copy)) {
    if (!state->isEnding) whenOutgrown();
    return;
  }
  GoldPass::Keep(copy, framework::SaveDataHelper::Instance().GetFullSaveData());
  framework::SaveDataHelper::Instance().OverrideSaveData(copy);
  if (state->isEnding) return player.StopSaveData();
  EventCenter::PostEvent<OnSaveReplacedEvent>();
  player.Reinitialize();
  StoreProgressManager::Instance().ReloadAllStoreProgressData();
  EventCenter::PostEvent<OnCloudSaveAppliedEvent>();
  whenDone();
}

void OnSceneGone(engine::Scene&) {
  const bool isTime = state->isEnding ? state->givenUp.has_value() : state->isStartingAnew;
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

void SaveExchange::Begin(SaveData copy, bool isChosen, std::function<void()> whenDone,
                         std::function<void()> whenOutgrown) {
  state->copy = std::move(copy);
  state->givenUp.reset();
  if (isChosen) state->givenUp = framework::SaveDataHelper::Instance().GetFullSaveData();
  state->whenDone = std::move(whenDone);
  state->whenOutgrown = std::move(whenOutgrown);
}

}  // namespace game
