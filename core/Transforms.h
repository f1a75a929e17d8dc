#pragma once

#include "engine/scene/SceneObject.h"

namespace core {

// Where objects of the scene stand.
class Transforms {
 public:
  using Pose = engine::Pose;
  using SceneObject = engine::SceneObject;

  static Pose GetWorldPose(const SceneObject& trans) { return trans.GetPose(); }
  static void SetWorldPose(SceneObject& trans, const Pose& pose) { trans.SetPose(pose); }
  static Pose GetLocalPose(const SceneObject& trans) {
    return {trans.LocalPosition(), trans.LocalRotation()};
  }
  static void SetLocalPose(SceneObject& trans, const Pose& local) {
    trans.SetLocalPosition(local.position);
    trans.SetLocalRotation(local.rotation);
  }
  // As if it hung on something that stands there.
  static void SetLocalPose(SceneObject& trans, const Pose& local, const Pose& world) {
    trans.SetPose({world.position + world.rotation * local.position, world.rotation * local.rotation});
  }

  // What was its place in the world becomes its place in the parent's space, on which it needn't hang.
  // Without a parent, or with itself for one, it stays.
  static void PoseInChildSpace(SceneObject& child, const SceneObject* parent) {
    if (!parent || parent == &child) return;
    child.SetPose({parent->ToWorld(child.Position()), parent->Rotation() * child.Rotation()});
  }
  static void PositionInChildSpace(SceneObject& child, const SceneObject* parent) {
    if (parent && parent != &child) child.SetPosition(parent->ToWorld(child.Position()));
  }
};

}  // namespace core
