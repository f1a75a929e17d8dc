/*
 * Checks removal from a callback list and the equality of callbacks, through listeners that leave
 * a trace when called.
 */
#include <gtest/gtest.h>

#include <string>

#include "engine/base/Callback.h"

namespace engine {
namespace {

struct Listener : Object {
  Listener(std::string& heard, char name) : heard(heard), name(name) {}
  void Hear() { heard += name; }

  std::string& heard;
  char name;
};

TEST(CallbackTest, TakesOffTheRightOneWhenAnotherHasGone) {
  std::string heard;
  Listener first(heard, 'a'), last(heard, 'c');
  CallbackList<> list;
  {
    Listener gone(heard, 'b');
    list += Callback<>::To<&Listener::Hear>(&gone);
    list += Callback<>::To<&Listener::Hear>(&first);
    list += Callback<>::To<&Listener::Hear>(&last);
  }
  // The dead listener still stands before this one, so the right entry must be taken out before
  // the dead one is dropped and positions shift.
  EXPECT_TRUE(list.Remove(Callback<>::To<&Listener::Hear>(&first)));
  EXPECT_FALSE(list.Remove(Callback<>::To<&Listener::Hear>(&first)));
  list();
  EXPECT_EQ(heard, "c");
}

TEST(CallbackTest, CopiesOfALambdaAreEqualAndShareWhatItCaptured) {
  const Object owner;
  int seen = 0;
  const Callback<int> counts(&owner, [&seen, calls = 0](int step) mutable { seen = calls += step; });
  const Callback<int> other(&owner, [](int) {});
  EXPECT_FALSE(counts == other);

  CallbackList<int> list;
  list += counts;
  list += other;
  list(2);
  counts(3);
  // The call through the list brought the captured count to 2, and the direct one adds 3 to the
  // same variable.
  EXPECT_EQ(seen, 5);
  EXPECT_TRUE(list.Remove(counts));
  EXPECT_EQ(list.Count(), 1u);
}

}  // namespace
}  // namespace engine
