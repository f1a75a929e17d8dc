/*
 * Tests delayed events, first as content attaches them to an object that is switched on and off,
 * then on their own. Whatever an event sets off adds a word to one shared story, and Run lets time
 * pass between the expectations. So the words and their order show what happened, and when.
 */
#include "core/OnEnableRunner.h"
#include "core/SceneFixture.h"
#include "engine/scene/Blueprint.h"

namespace core {
namespace {

std::string story;

class Lamp : public engine::Component {
 public:
  // Lets the blueprint below call Say by name, with the text after With as its word.
  static engine::HandlerList Handlers() { return engine::Handlers<&Lamp::Say>(); }
  void Say(const std::string& word) { story += word + " "; }
};
const engine::Registered<Lamp> registeredLamp;

class OnEnableRunnerTest : public SceneFixture {
 protected:
  OnEnableRunnerTest() {
    Enter("Town");
    Run(2);
    story.clear();
  }
  // Empties the story too, so each expectation sees only the words since the last one.
  static std::string Tell() { return std::exchange(story, {}); }
};

TEST_F(OnEnableRunnerTest, DoesWhatContentSays) {
  const auto blueprint = engine::Blueprint::Parse(R"(
object lamp
  Lamp
  object switch
    OnEnableRunner
      WhenEnabled:
        - IsEnabled=true Delay=0t
          Actions:
            - On=lamp Do=Say With=on
        - IsEnabled=true Delay=2f
          Actions:
            - On=lamp Do=Say With=later
        - IsEnabled=false
          Actions:
            - On=lamp Do=Say With=never
      WhenDisabled:
        - IsEnabled=true
          Actions:
            - On=lamp Do=Say With=never
        - IsEnabled=true RunsGlobally=true
          Actions:
            - On=lamp Do=Say With=off
)",
                                                  "test");
  engine::SceneObject& lamp = blueprint->Copy();
  engine::SceneObject& toggle = *lamp.FindChild("switch");
  // The event without delay has spoken during Copy already; the one with 2f needs two Runs.
  EXPECT_EQ(Tell(), "on ");
  Run();
  EXPECT_EQ(Tell(), "");
  Run();
  EXPECT_EQ(Tell(), "later ");
  toggle.SetActive(false);
  EXPECT_EQ(Tell(), "");
  Run();
  EXPECT_EQ(Tell(), "off ");
  // Each switching on says "on" at once. Switching off cancels the first "later", while the global
  // "off" still comes, one Run after.
  toggle.SetActive(true);
  toggle.SetActive(false);
  toggle.SetActive(true);
  Run(3);
  EXPECT_EQ(Tell(), "on on off later ");
}

TEST_F(OnEnableRunnerTest, AnEventComesOnceOrIsCancelled) {
  DelayedEvent event;
  const engine::Object listener;
  event.AddListener({&listener, [] { story += "now "; }});
  EXPECT_FALSE(event.TryInvokeOnActiveScene());
  event.IsEnabled = true;
  EXPECT_TRUE(event.TryInvokeOnActiveScene());
  // One call is still pending, so a second is refused.
  EXPECT_FALSE(event.TryInvokeOnActiveScene());
  Run(2);
  EXPECT_EQ(Tell(), "now ");
  EXPECT_FALSE(event.TryCancelInvoke());
  DelayedEvent slow(TimeInterval::OfSeconds(0.2), true);
  slow.AddListener({&listener, [] { story += "never "; }});
  slow.IsEnabled = true;
  EXPECT_TRUE(slow.TryInvokeOnActiveScene());
  Run();
  EXPECT_TRUE(slow.TryCancelInvoke());
  Run(2);
  EXPECT_EQ(Tell(), "");
}

TEST_F(OnEnableRunnerTest, AnEventTellsWhoeverListensByThen) {
  const engine::Object listener;
  const auto say = [&](std::string word) { return engine::Callback<>(&listener, [=] { story += word; }); };
  auto event = std::make_unique<DelayedEvent>();
  event->IsEnabled = true;
  // Without RunsGlobally the event has nothing here to run on.
  EXPECT_FALSE(event->TryInvoke());
  event->RunsGlobally = true;
  EXPECT_TRUE(event->TryInvoke());
  // Added after the call, yet heard. Disabling the event doesn't stop a call that is under way.
  event->AddListener(say("late "));
  event->IsEnabled = false;
  EXPECT_EQ(Tell(), "");
  Run(2);
  EXPECT_EQ(Tell(), "late ");

  event->IsEnabled = true;
  EXPECT_TRUE(event->TryInvoke());
  // The pending call outlives the event and still reaches its listener.
  event.reset();
  Run(2);
  EXPECT_EQ(Tell(), "late ");
}

}  // namespace
}  // namespace core
