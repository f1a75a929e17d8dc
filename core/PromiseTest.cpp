/*
 * Pins down how a promise of a string settles, whom it tells and when. Listen hooks callbacks to a
 * promise that append to story_, and Tell hands that story over and empties it, so an expectation
 * sees only what was told since the last one. The tests settle promises in different ways and let
 * frames, AwaitBlocking or Dispose bring the news. Where AwaitFrameTask was called before
 * settling, frames have to run before there is anything to tell.
 */
#include "core/Exceptions.h"
#include "core/Promise.h"
#include "core/SceneFixture.h"

namespace core {
namespace {

using Text = Promise<std::string>;

class PromiseTest : public SceneFixture {
 protected:
  PromiseTest() {
    Enter("Town");
    Run(2);
  }

  // Writes down who is called with what.
  void Listen(Text& promise) {
    promise
        .Succeeded({&listener_, [this](const std::string& value) { story_ += "succeeded " + value + ", "; }})
        .Failed(
            {&listener_, [this](const std::exception_ptr& failure) { story_ += "failed" + What(failure); }})
        .Completed({&listener_, [this] { story_ += "completed, "; }});
  }
  static std::string What(const std::exception_ptr& failure) {
    // Has to come first, as rethrowing an empty exception_ptr is undefined. A failure without an
    // exception thus reads "failed, ".
    if (!failure) return ", ";
    try {
      std::rethrow_exception(failure);
    } catch (const std::exception& thrown) {
      return std::string(" ") + thrown.what() + ", ";
    }
  }
  std::string Tell() { return std::exchange(story_, {}); }

  // As a member of the derived class it is gone before ~SceneFixture expects that no
  // engine::Object is alive.
  engine::Object listener_;
  std::string story_;
};

TEST_F(PromiseTest, DeliversOnceInAFrameAfterItWasSettled) {
  Text promise;
  Listen(promise);
  promise.AwaitFrameTask();
  promise.AwaitFrameTask("twice");
  Run();
  // Until the delivery a later value replaces an earlier one, so only b is told, and only once.
  promise.CompleteWith("a").CompleteWith("b").Complete();
  EXPECT_EQ(Tell(), "");
  Run(3);
  EXPECT_EQ(Tell(), "succeeded b, completed, ");
  EXPECT_FALSE(ActiveScene::FrameTasks().IsRunning("twice"));
  promise.AwaitBlocking();
  EXPECT_EQ(Tell(), "");
  // Whoever starts to listen after the delivery is told at once, without another frame.
  Listen(promise);
  EXPECT_EQ(Tell(), "succeeded b, completed, ");
  EXPECT_EQ(promise.ToString(), "Promise<string>(Succeeded): \"b\"");
}

TEST_F(PromiseTest, TellsEachOutcomeToThoseItConcerns) {
  const std::function<void(Text&)> settle[] = {
      [](Text& promise) { promise.Maybe("a").Complete(); },
      [](Text& promise) { promise.Maybe("a").Fail().Complete().CompleteWith("b"); },
      [](Text& promise) { promise.FailWith("a"); },
      [](Text& promise) { promise.CompleteWith("a").Forget(); },
      [](Text& promise) { promise.CompleteWith("a").Forget().FailWith(UnanticipatedException("odd")); },
      [](Text& promise) { promise.Maybe("a").AwaitBlocking(); },
  };
  // In step with settle, index by index. A failure stands against later completions (second),
  // FailWith given a plain value tells of no exception (third), Forget leaves only the completion
  // (fourth) unless a failure follows it (fifth), and Maybe alone settles nothing (last).
  const char* const stories[] = {"succeeded a, completed, ", "failed, completed, ",
                                 "failed, completed, ",      "completed, ",
                                 "failed odd, completed, ",  ""};
  for (size_t i = 0; i < std::size(settle); ++i) {
    Text promise(true);
    Listen(promise);
    settle[i](promise);
    promise.AwaitBlocking();
    EXPECT_EQ(Tell(), stories[i]) << i;
    EXPECT_EQ(promise.Value(), "a") << i;
  }
}

TEST_F(PromiseTest, ReportsFailuresUnlessTheyAreSquelched) {
  const engine::LogCapture log;
  // Two failures before the delivery are joined into one MultiException, in the order in which
  // they came.
  Text().FailWith(std::runtime_error("one")).FailWith(UnanticipatedException("two")).AwaitBlocking();
  EXPECT_EQ(log.Text(), "MultiException: runtime_error: one\nUnanticipatedException: two\n");
  log.Lines();
  Text(true).FailWith(std::runtime_error("three")).AwaitBlocking();
  Text().FailWith(FauxException("four")).AwaitBlocking();
  EXPECT_EQ(log.Lines().size(), 1u);

  Text done;
  // Without a Forget in between, a completed promise refuses the failure with a warning and keeps
  // its value.
  done.CompleteWith("a").FailWith("b");
  EXPECT_EQ(done.Value(), "a");
  EXPECT_TRUE(log.Contains("[Tonsole] [Promise<string>] Cannot fail a Promise once it's already completed!"));
}

TEST_F(PromiseTest, MayHaveAnOutcomeFromTheStart) {
  const engine::LogCapture log;
  Text promises[] = {Text::SucceedOnArrival("a"), Text::FailOnArrival("b"), Text::ForgetOnArrival(),
                     Text().FailWithBrief("brief")};
  for (Text& promise : promises) {
    Listen(promise);
    // By the end of this call the outcome has been told exactly once, and the promise no longer
    // counts as completed.
    promise.Dispose();
    EXPECT_FALSE(promise.IsCompleted());
  }
  EXPECT_EQ(Tell(), "succeeded a, completed, failed, completed, completed, failed brief, completed, ");
  EXPECT_EQ(log.Text(), "");
}

TEST_F(PromiseTest, FailuresCanBeJoinedAndSilenced) {
  const auto failure = [](const char* word) { return std::make_exception_ptr(std::runtime_error(word)); };
  const auto all = MultiException::Create(failure("a"), failure("b"), failure("c"));
  EXPECT_STREQ(all.what(), "runtime_error: a\nruntime_error: b\nruntime_error: c");
  EXPECT_EQ(What(all.Inner), " a, ");
  const std::exception_ptr silenced = FauxException::Silence(all.Inner);
  // Silencing a second time gives back the same pointer instead of wrapping it again.
  EXPECT_EQ(FauxException::Silence(silenced), silenced);
  EXPECT_EQ(What(silenced), " (inner exception has been silenced), ");
  EXPECT_EQ(What(Exceptions::Silenced(nullptr)), " (faux exception, please disregard), ");
}

TEST_F(PromiseTest, CanBeUsedAgainEvenByItsOwnCallbacks) {
  Text promise;
  Listen(promise);
  // Runs after the success callback from Listen, in the middle of the delivery. Reset drops what
  // is still to come, so the first round has no "completed", and the new listeners hear nothing of
  // a.
  promise.Succeeded({&listener_, [&](const std::string&) {
                       promise.Reset();
                       Listen(promise);
                     }});
  // The promise is settled already, so AwaitFrameTask delivers at once, with no Run in between.
  promise.CompleteWith("a").AwaitFrameTask();
  EXPECT_EQ(Tell(), "succeeded a, ");
  EXPECT_FALSE(promise.IsCompleted());
  promise.CompleteWith("b").AwaitFrameTask();
  EXPECT_EQ(Tell(), "succeeded b, completed, ");
}

// The promise comes by value so that the coroutine holds a copy of its own. What heard points to
// has to outlive the task.
engine::FrameTask Await(Text promise, std::string* heard) {
  co_await promise;
  *heard = promise.Value();
}

TEST_F(PromiseTest, FrameTasksWaitForIt) {
  const Text promise;
  std::string heard;
  ActiveScene::FrameTasks().Run(Await(promise, &heard));
  Run();
  // A copy shares its state with the original, so completing it lets the waiting task go on,
  // though not before the next frame.
  Text(promise).CompleteWith("a");
  EXPECT_EQ(heard, "");
  Run();
  EXPECT_EQ(heard, "a");
}

}  // namespace
}  // namespace core
