#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// What there is to do today.
class DailyQuestManager : public MonoSingleton<DailyQuestManager> {
 public:
  static engine::FieldList<DailyQuestManager> Fields() { return {}; }

  void Init() {}
  bool IsInit() const { return false; }
};

}  // namespace game
