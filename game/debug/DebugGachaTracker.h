#pragma once

#include "engine/base/OrderedMap.h"
#include "engine/ui/Label.h"
#include "game/stage/MonoInstance.h"
#include "game/terms/GachaBoxType.h"
#include "game/terms/GachaItemCategory.h"

namespace game {

struct OnDebugGachaResult;

// Counts what comes out of boxes, to be compared with their chances. Another kind of box begins anew.
class DebugGachaTracker : public MonoInstance<DebugGachaTracker> {
 public:
  engine::Ref<engine::Label> resultText;
  engine::Ref<engine::Label> countText;
  engine::Ref<engine::Label> gachaTypeText;

  static engine::FieldList<DebugGachaTracker> Fields();

  static void Show(bool isShown);
  static std::string IsShown();

  void ResetResultTracking();
  void UpdateGachaResult(OnDebugGachaResult& event);

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void UpdateResultText();

  engine::OrderedMap<GachaItemCategory, int> resultTraker;
  int count = 0;
  GachaBoxType currentGachaBoxType = GachaBoxType::VideoBox;
};

}  // namespace game
