#pragma once

#include "engine/base/Callback.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "game/popups/MenuLock.h"

namespace game {

class AccessPanel;

// The site on which a building of a store is built anew. It ends by the backend's clock; whoever stays on it
// can have it end sooner.
class ConstructingNode : public engine::Component {
 public:
  engine::Ref<AccessPanel> panel;
  engine::Ref<engine::Label> timerText;

  static engine::FieldList<ConstructingNode> Fields();

  // How long a building takes that is begun now.
  static float SecondsToBuild();

  // Calls back once, when the building is done.
  void Init(const std::string& key, engine::Callback<> onEnd);

  const std::string& Key() const { return key_; }
  // Not before the backend has told the time.
  bool IsEndKnown() const;
  engine::TimeSpan ConstructingTimeSpan() const;
  float GetConstructingProgress() const;  // the part that is still left
  int SkipTimerGemAmount() const;         // -1 while the end isn't known

  void ShortenConstructingTime(int minutes);
  void EndTimmerEvent();

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;
  void OnDisabled() override;

 private:
  engine::FrameTask CountDown();
  void CheckServerEndTime();
  void SetEndTime(engine::DateTime end);
  void ShowConstructionPopup();
  void OnEnterOverworld();

  std::string key_;
  engine::Callback<> onEnd_;
  engine::DateTime ServerEndTime = engine::DateTime::Max();
  float maxTime = 0;  // seconds
  bool isEnteringOverworld = false;
  MenuLock menuLock_;  // while the player stands on it
};

}  // namespace game
