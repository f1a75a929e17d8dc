/*
 * Pins down how EventCenter deals with order, changes during a post, exceptions and event types.
 * Listeners append their names to a shared story or to the event itself, so a string shows who was
 * called and in which order.
 */
#include <gtest/gtest.h>

#include "framework/EventCenter.h"

namespace framework {
namespace {

struct OnDoorEvent : IEvent {};
struct OnVisitorEvent : IEventWithData {
  int Change = 0;
  std::string Seen;
};
struct OnGuestEvent : OnVisitorEvent {};

struct Listener : engine::Object {
  explicit Listener(std::string& story, std::string name) : story(story), name(std::move(name)) {}
  void OnDoor() { story += name; }
  void OnVisitor(OnVisitorEvent& event) { event.Seen += name; }

  std::string& story;
  std::string name;
};

class EventCenterTest : public testing::Test {
 protected:
  // This runs before a, b and c are destroyed, so no list keeps a callback to a listener that is
  // gone.
  ~EventCenterTest() override { engine::ResetStatics(); }
  std::string Post() {
    story.clear();
    EventCenter::PostEvent<OnDoorEvent>();
    return story;
  }

  std::string story;
  Listener a{story, "a"}, b{story, "b"}, c{story, "c"};
};

TEST_F(EventCenterTest, ListenersComeAndGoWhileAPostRuns) {
  EXPECT_EQ(Post(), "");
  // The first post goes by the list as it was at the start: c is still heard and the new b isn't,
  // hence "a(ac". The second hears one b while another is added, and the third hears both.
  const engine::Callback<> change(&a, [this] {
    story += "(";
    EventCenter::UnregisterEvent<OnDoorEvent, &Listener::OnDoor>(&c);
    EventCenter::RegisterEvent<OnDoorEvent, &Listener::OnDoor>(&b);
  });
  EventCenter::RegisterEvent<OnDoorEvent, &Listener::OnDoor>(&a);
  EventCenter::RegisterEvent<OnDoorEvent>(change);
  EventCenter::RegisterEvent<OnDoorEvent, &Listener::OnDoor>(&a);
  EventCenter::RegisterEvent<OnDoorEvent, &Listener::OnDoor>(&c);
  EXPECT_EQ(Post(), "a(ac");
  EXPECT_EQ(Post(), "a(ab");
  EventCenter::UnregisterEvent<OnDoorEvent>(change);
  EventCenter::UnregisterEvent<OnDoorEvent, &Listener::OnDoor>(&a);
  EXPECT_EQ(Post(), "abb");
}

TEST_F(EventCenterTest, AFailingListenerEndsThePostOnly) {
  EventCenter::RegisterEvent<OnDoorEvent, &Listener::OnDoor>(&a);
  EventCenter::RegisterEvent<OnDoorEvent>(engine::Callback<>(&b, [] { throw std::runtime_error("no"); }));
  EventCenter::RegisterEvent<OnDoorEvent, &Listener::OnDoor>(&c);
  EXPECT_THROW(Post(), std::runtime_error);
  // The exception reaches the poster before c is called, and the story keeps what was written
  // until then.
  EXPECT_EQ(story, "a");
  EXPECT_THROW(Post(), std::runtime_error);
}

TEST_F(EventCenterTest, EveryListenerOfThatVeryTypeGetsTheSameObject) {
  EventCenter::RegisterEvent<OnVisitorEvent, &Listener::OnVisitor>(&a);
  EventCenter::RegisterEvent<OnVisitorEvent, &Listener::OnVisitor>(&b);
  EventCenter::RegisterEvent<OnGuestEvent, &Listener::OnVisitor>(&c);
  OnVisitorEvent event{.Change = 1};
  EventCenter::PostEvent(event);
  EXPECT_EQ(event.Seen, "ab");
  OnGuestEvent guest;
  EventCenter::PostEvent(guest);
  EXPECT_EQ(guest.Seen, "c");
  // The type named in the call picks the list, not the type of the object: a and b add to the "c"
  // already there.
  EventCenter::PostEvent<OnVisitorEvent>(guest);
  EXPECT_EQ(guest.Seen, "cab");
  EventCenter::PostEvent(OnVisitorEvent{.Change = -1});
}

}  // namespace
}  // namespace framework
