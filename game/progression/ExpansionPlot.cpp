#include "game/progression/ExpansionPlot.h"

#include "framework/EventCenter.h"
#include "game/progression/MartExpansionManager.h"
#include "game/shell/LocalizationHelperBase.h"
#include "game/shell/SceneLoader.h"
#include "game/terms/Events.h"

namespace game {
namespace {

const engine::Registered<ExpansionPlot> registered;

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
