#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace game {

enum class MapName : int;

// The button on a store's page that has it built anew. Until enough stores are complete it says how many are
// missing; where nothing can be remodelled at all it isn't there.
class RemodelOffer : public engine::Component {
 public:
  engine::Ref<engine::Button> remodelButton;
  engine::Ref<engine::Label> remodelText;
  engine::Ref<engine::Label> completeMoreStoreText;

  static engine::FieldList<RemodelOffer> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&RemodelOffer::OnClickRemodelButton>(); }

  void Show(MapName store);
  void OnClickRemodelButton();
};

}  // namespace game
