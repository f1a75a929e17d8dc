/*
 * Checks the order of own and added steps, running a frame after each request because a step comes
 * one frame late.
 */
#include <gtest/gtest.h>

#include "engine/scene/Frame.h"
#include "game/popups/ShowPopupSequence.h"

namespace game {
namespace {

class Host : public engine::Component {};

TEST(ShowPopupSequence, ShowsWhatWasAddedBehindItsOwnSteps) {
  Host& host = engine::SceneObject::Create("Host").Add<Host>();
  std::string shown;
  const auto say = [&](char word) { return engine::Callback<>(&host, [&shown, word] { shown += word; }); };
  // The empty step shows nothing but still uses up one request.
  ShowPopupSequence sequence({say('a'), {}, say('b')});
  const auto advance = [&] {
    sequence.ShowNextPopup(host);
    engine::Frame::Run(0.1);
  };

  sequence.AddShowPopupSequence(host, say('x'));
  engine::Frame::Run(0.1);
  EXPECT_EQ(shown, "") << "nobody has begun";
  // The five requests run a, the empty step, b and x; the fifth finds nothing left and clears the
  // added steps, which makes IsEnd true again.
  for (int i = 0; i < 5; ++i) advance();
  EXPECT_EQ(shown, "abx");
  EXPECT_TRUE(sequence.IsEnd());

  sequence.AddShowPopupSequence(host, say('y'));
  EXPECT_EQ(shown, "abx");
  engine::Frame::Run(0.1);
  EXPECT_EQ(shown, "abxy");
  sequence.ResetIndex();
  advance();
  EXPECT_EQ(shown, "abxya");
  engine::Frame::End();
}

}  // namespace
}  // namespace game
