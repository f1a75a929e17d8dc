/*
 * Shows how often each category of item came out of the boxes, as a share of all results. Show
 * makes the panel from the blueprint text below or destroys it again, and the component on it
 * hears OnDebugGachaResult from its creation on. Each result goes into the tallies, from which
 * both labels are then written anew. The tallies begin at zero whenever the component is enabled
 * or another kind of box turns up.
 */
#include "game/debug/DebugGachaTracker.h"

#include "engine/base/Text.h"
#include "engine/scene/Blueprint.h"
#include "framework/EventCenter.h"
#include "game/gacha/GachaData.h"
#include "game/gacha/GachaEvents.h"

namespace game {
namespace {

const engine::Registered<DebugGachaTracker> registeredDebugGachaTracker;

constexpr std::string_view kPanel = R"(
object GachaTracker
  Canvas Order=890
  object Plate
    Rect Anchor=TopLeft Position="16 -300" Size="400 420"
    Panel Tint=#FFF9F0E0 Radius=30 Raised=0 TakesTouches=false
    DebugGachaTracker resultText=Results countText=Count gachaTypeText=Box
    object Box
      Rect Anchor=AlongTop Position="0 -14" Size="-120 44"
      Label Text=VideoBox Size=32 Align=Left Tint=#4A3B45 TakesTouches=false
    object Count
      Rect Anchor=TopRight Position="-20 -14" Size="90 44"
      Label Text="" Size=32 Align=Right Tint=#4A3B45 TakesTouches=false
    object Results
      Rect Anchor=Fill Position="0 -26" Size="-40 -80"
      Label Text="" Size=28 Align=Left Height=Top Tint=#4A3B45 TakesTouches=false
)";

}  // namespace

engine::FieldList<DebugGachaTracker> DebugGachaTracker::Fields() {
  return engine::Fields<&DebugGachaTracker::resultText, &DebugGachaTracker::countText,
                        &DebugGachaTracker::gachaTypeText>();
}

void DebugGachaTracker::Show(bool isShown) {
  // Asking again while the panel is there does nothing, so a running tally isn't lost.
  if (isShown && !Instance()) engine::Blueprint::Parse(kPanel, "gacha tracker")->Copy();
  // The component sits on Plate. Its parent is the canvas, which has to go as well, or an empty
  // one would stay behind at each closing.
  if (!isShown && Instance()) Instance()->Owner().Parent()->Destroy();
}
std::string DebugGachaTracker::IsShown() {
  return Instance() ? "on" : "off";
}

void DebugGachaTracker::OnCreated() {
  MonoInstance::OnCreated();
  framework::EventCenter::RegisterEvent<OnDebugGachaResult, &DebugGachaTracker::UpdateGachaResult>(this);
}

void DebugGachaTracker::OnEnabled() {
  ResetResultTracking();
}

void DebugGachaTracker::ResetResultTracking() {
  resultTraker.clear();
  count = 0;
  resultText->Text = countText->Text = "";
}

void DebugGachaTracker::UpdateGachaResult(OnDebugGachaResult& event) {
  // The first kind is VideoBox, which the blueprint also writes into the label, so a first result
  // from such a box changes nothing here. The reset comes before the counting below, so the result
  // that brings a new kind is the first of the new tally.
  if (event.gachaBoxType != currentGachaBoxType) {
    currentGachaBoxType = event.gachaBoxType;
    gachaTypeText->Text = engine::EnumText(event.gachaBoxType);
    ResetResultTracking();
  }
  // Every result raises the total, also those that get no line of their own. With 2 tokens among
  // 10 results the shares add up to 80%.
  ++count;
  const GachaItemCategory category = event.gachaData->GetCategory();
  // Tokens come in place of what the player has already, so no chance speaks of them.
  const bool isCounted = category != GachaItemCategory::Invalid && category != GachaItemCategory::NanoToken;
  if (isCounted) ++resultTraker[category];
  UpdateResultText();
}

void DebugGachaTracker::UpdateResultText() {
  std::string results;
  for (const auto& [category, number] : resultTraker) {
    // With 3 of 8 results this is 300 / 8, written as 37.5%. The count is at least 1 here, because
    // the only caller has just raised it.
    results += engine::Format("{0}:{1:F1}%\n", category,
                              static_cast<float>(number * 100) / static_cast<float>(count));
  }
  resultText->Text = results;
  countText->Text = std::to_string(count);
}

}  // namespace game
