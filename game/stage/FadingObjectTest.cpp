/*
 * Checks which visuals FadingObject takes up and that its identity stays with the place of its
 * creation.
 */
#include <gtest/gtest.h>

#include "engine/picture/Sprite.h"
#include "engine/scene/Frame.h"
#include "game/stage/FadingObject.h"

namespace game {
namespace {

using engine::SceneObject;
using engine::Sprite;

TEST(FadingObject, FadesAllOfItUnlessContentNamesParts) {
  SceneObject& tree = SceneObject::Create("tree");
  const auto leaf = [&](float alpha) -> Sprite& {
    return SceneObject::Create("leaf", &tree).Add<Sprite>([=](Sprite& made) { made.Alpha = alpha; });
  };
  leaf(0.5f);
  Sprite& second = leaf(0.25f);
  const auto& whole = tree.Add<FadingObject>();
  EXPECT_EQ(whole.Renderers.size(), 2u);
  EXPECT_EQ(whole.InitialAlpha, 0.5f);
  // The callback fills Renderers before OnCreated looks, so the search is skipped and the opacity
  // is that of `second`.
  const auto& part = tree.Add<FadingObject>([&](FadingObject& made) { made.Renderers = {&second}; });
  EXPECT_EQ(part.Renderers.size(), 1u);
  EXPECT_EQ(part.InitialAlpha, 0.25f);
  EXPECT_EQ(whole, part);

  tree.SetPosition({0, 0, 1});
  EXPECT_EQ(whole, part);
  // The new one is created at z = 1, while `whole` still holds z = 0.
  EXPECT_FALSE(whole == tree.Add<FadingObject>());
  engine::Frame::End();
}

}  // namespace
}  // namespace game
