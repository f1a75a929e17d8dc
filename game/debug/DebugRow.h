#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace game {

class DebugCommand;

// A command in the panel, with something to press, to write or to choose for whatever it has to be told.
class DebugRow : public engine::Component {
 public:
  static auto Fields() { return engine::NoFields<DebugRow>(); }

  static DebugRow& Make(const DebugCommand& command, engine::SceneObject& list);

  // As it stands now.
  void Refresh();
  // A value that was written and not set yet. False when it can't be.
  void DoWritten();

 private:
  void AddSwitch(engine::SceneObject& tools);
  void AddSlider(engine::SceneObject& tools);
  void AddField(engine::SceneObject& tools, size_t place, float width);
  void AddChoice(engine::SceneObject& tools, size_t place, float width);
  void Do();

  const DebugCommand* command_ = nullptr;  // of the table, which stays
  std::vector<std::string> words_;
  std::vector<std::function<void(const std::string& now)>> show_;
  bool isWritten_ = false;
};

}  // namespace game
