#pragma once

#include "core/Tomponent.h"
#include "engine/picture/Model.h"

namespace game {

// A pile of any number of bills, drawn as one model: its parts are bundles, of which as many are seen as the
// pile is high.
class DynaMoney : public core::Tomponent {
 public:
  int m_StackSize = 1;
  int m_MaxRenderedSize = 100;  // a higher pile counts on, but looks no higher

  static engine::FieldList<DynaMoney> Fields();

  int StackSize() const { return m_StackSize; }
  // True when that is to be seen.
  bool Set(int n);
  bool Push(int n = 1) { return Set(m_StackSize + n); }
  bool Pop(int n = 1) { return Set(m_StackSize - n); }
  // Where the n-th bill from the bottom lies.
  engine::Pose GetPose(int n) const;

  void OnCreated() override;
};

}  // namespace game
