/*
 * Keeps the number of bills in a pile. Push and Pop both go through Set, which stores the number
 * as given and returns true.
 */
#include "game/store/DynaMoney.h"

namespace game {

namespace {
const engine::Registered<DynaMoney> registered;
}
engine::FieldList<DynaMoney> DynaMoney::Fields() {
  return engine::Fields<&DynaMoney::m_StackSize, &DynaMoney::m_MaxRenderedSize>();
}
bool DynaMoney::Set(int n) {
  m_StackSize = n;
  return true;
}
engine::Pose DynaMoney::GetPose(int) const {
  return Owner().GetPose();
}
void DynaMoney::OnCreated() {}

}  // namespace game
