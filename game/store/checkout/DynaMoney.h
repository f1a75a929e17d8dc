#pragma once

#include "core/Tomponent.h"
#include "engine/base/WrittenTypes.h"
#include "engine/picture/Model.h"

namespace game {

// A pile of any number of bills, drawn as one model however many there are: its part "stack", one unit high
// by itself, is stretched, and its part "top" lies on that. When bills come or go, it springs to its new
// height.
class DynaMoney : public core::Tomponent {
 public:
  int m_StackSize = 1;
  int m_MaxRenderedSize = 100;                 // a larger pile counts on, but looks no higher
  glm::vec3 m_UnitSize{0.78f, 0.016f, 0.44f};  // of one bill

  static engine::FieldList<DynaMoney> Fields();

  int StackSize() const { return m_StackSize; }
  // True when there is something else to be seen than an empty place.
  bool Set(int n);
  bool Push(int n = 1) { return Set(m_StackSize + n); }
  bool Pop(int n = 1) { return Set(m_StackSize - n); }
  // Where the n-th bill from the bottom lies.
  engine::Pose GetPose(int n) const;

  void OnCreated() override;

 private:
  engine::FrameTask Settle();
  void Draw(float height);

  engine::Ref<engine::Model> model_;
  int stackPart_ = -1;
  int topPart_ = -1;
  int m_RenderedStackSize = 0;
  float height_ = 0;
  float speed_ = 0;
  engine::TaskHandle settling_;
};

}  // namespace game
