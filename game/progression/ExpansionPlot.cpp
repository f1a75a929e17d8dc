#include "game/progression/ExpansionPlot.h"

#include "framework/EventCenter.h"
#include "game/progression/ProgressionEvents.h"
#include "game/stage/SceneLoader.h"
#include "game/store/building/MartExpansionManager.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

const engine::Registered<ExpansionPlot> registeredExpansionPlot;

}  // namespace

engine::FieldList<ExpansionPlot> ExpansionPlot::Fields() {
  return UnlockPlot::Fields() + engine::Fields<&ExpansionPlot::expandStoreText>();
}

std::string ExpansionPlot::DisplayName() const {
  return LocalizationHelperBase::GetText("MartExpansion");
}

void ExpansionPlot::UpdateHeaderText() {
  if (expandStoreText) expandStoreText->Text = DisplayName();
}

void ExpansionPlot::UnlockByMeetRequirement() {
  if (!SceneLoader::IsLiveEventLevel()) {
    MartExpansionManager::CountUnlocked();
    framework::EventCenter::PostEvent<OnUpdateExpansionNumEvent>();
  }
  UnlockPlot::UnlockByMeetRequirement();
}

}  // namespace game
