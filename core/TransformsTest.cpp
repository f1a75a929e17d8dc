/*
 * Checks the conversions of Transforms with quarter turns around the y axis, which take (x, y, z)
 * to (z, y, -x), so that results can be worked out by hand. The steps build on each other: each
 * one starts from where the previous left the child.
 */
#include "core/SceneFixture.h"
#include "core/Transforms.h"

namespace core {
namespace {

class TransformsTest : public SceneFixture {
 protected:
  static void Expect(const engine::Pose& pose, const glm::vec3& position, const glm::quat& rotation) {
    EXPECT_LT(glm::distance(pose.position, position), 1e-5f);
    // A quaternion and its negative mean the same rotation, hence the absolute value.
    EXPECT_GT(std::abs(glm::dot(pose.rotation, rotation)), 0.99999f);
  }
};

TEST_F(TransformsTest, PlacesObjectsInEachOthersSpace) {
  const glm::quat quarter = glm::angleAxis(glm::radians(90.0f), glm::vec3(0, 1, 0));
  const glm::quat half = quarter * quarter;
  engine::SceneObject& parent = engine::SceneObject::Create("parent");
  engine::SceneObject& child = engine::SceneObject::Create("child", &parent);
  parent.SetPose({{10, 0, 0}, quarter});

  Transforms::SetLocalPose(child, {{0, 0, 1}, quarter});
  // The parent turns (0, 0, 1) into (1, 0, 0) and adds its own 10.
  Expect(Transforms::GetWorldPose(child), {11, 0, 0}, half);
  Transforms::SetWorldPose(child, {{10, 2, 0}, quarter});
  Expect(Transforms::GetLocalPose(child), {0, 2, 0}, glm::quat(1, 0, 0, 0));
  // The given pose stands in for the parent: (1, 2, 3) plus the turned (1, 0, 0).
  Transforms::SetLocalPose(child, {{0, 0, 1}, quarter}, {{1, 2, 3}, quarter});
  Expect(Transforms::GetWorldPose(child), {2, 2, 3}, half);

  Transforms::PoseInChildSpace(child, nullptr);
  Transforms::PositionInChildSpace(child, &child);
  Expect(Transforms::GetWorldPose(child), {2, 2, 3}, half);
  Transforms::PositionInChildSpace(child, &parent);
  // (2, 2, 3) turns into (3, 2, -2), then 10 is added to x; the rotation stays.
  Expect(Transforms::GetWorldPose(child), {13, 2, -2}, half);
  Transforms::PoseInChildSpace(child, &parent);
  // (13, 2, -2) turns into (-2, 2, -13), and adding 10 gives x = 8.
  Expect(Transforms::GetWorldPose(child), {8, 2, -13}, half * quarter);
}

}  // namespace
}  // namespace core
