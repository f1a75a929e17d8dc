#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Component.h"

namespace game {

// Shows a pile of cash that is as large as the money which lies there.
class RvBoostCashLoader : public engine::Component {
 public:
  engine::TemplateRef cashRef300;
  engine::TemplateRef cashRef600;
  engine::TemplateRef cashRef900;
  engine::TemplateRef cashRef1200;

  static engine::FieldList<RvBoostCashLoader> Fields();

  // Which of four looks, from 0 on, belongs to so much money.
  static size_t SizeOf(int money);

  void OnStart() override;
};

}  // namespace game
