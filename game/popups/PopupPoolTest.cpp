/*
 * Plays popups through the real pool and writes what happens into one string, `events`, so that
 * each test checks the order of things as well as their number. Open asks the pool for a popup and
 * shows it, OnClosed notes how many are left, and frames are run by hand to let loading and fading
 * go on.
 */
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"
#include "framework/AlertViewHelper.h"
#include "framework/FrameworkTest.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/PopupPool.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StageEvents.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

using engine::SceneObject;
using framework::EventCenter;

// Presses the only button at once, and remembers what was said.
class Alerts : public engine::Object, public framework::IAlertView {
 public:
  void ShowAlertView(const std::string&, const std::string& message, const std::string&,
                     std::function<void()> accept, const std::string&, std::function<void()>) override {
    said += message;
    accept();
  }
  std::string said;
};

class Popups : public framework::FrameworkTest {
 protected:
  // The noted words stand for events: "refused" for a request turned down, "first" for a popup
  // where none was, "none" for the last one gone.
  Popups() {
    Start();
    framework::AlertViewHelper::Instance().SetAlertViewAdapter(&*alerts);
    pool = &SceneObject::Create("Pool").Add<PopupPool>();
    layer = &SceneObject::Create("Layer");
    Note<OnPopupRequestedTwiceEvent>("refused");
    Note<OnShowFirstPopupEvent>("first");
    Note<OnHideAllPopUpsEvent>("none");
  }
  ~Popups() override { End(); }

  template <class Event>
  void Note(const std::string& word) {
    EventCenter::RegisterEvent<Event>(engine::Callback<>(layer, [this, word] { events += word + " "; }));
  }
  void Open(PopUpType type) {
    pool->FetchPopupFromPool(type, layer,
                             {pool,
                              [this](BasePopup& popup) {
                                popup.ShowPopUp({}, {pool, [this] { OnClosed(); }});
                              },
                              [this] { events += "lost "; }});
  }
  void OnClosed() {
    events += engine::Format("closed({0}) ", BasePopup::PopupNum());
    // Holds even at closed(0): the one that closes still counts as opened while its callback runs.
    EXPECT_TRUE(BasePopup::IsAnyPopupOpened());
  }

  std::optional<Alerts> alerts{std::in_place};
  PopupPool* pool;
  SceneObject* layer;
  std::string events;
};

TEST_F(Popups, OpenOnceAndKeepThePlayerStill) {
  Open(PopUpType::Settings);
  Open(PopUpType::Settings);
  // The refusal comes within the call, before any frame has run, while the first request is still
  // loading.
  EXPECT_EQ(events, "refused ");
  RunFrames(3);
  Open(PopUpType::IdleIncome);
  RunFrames(3);
  // The second popup opens on top of another, so it adds no "first".
  EXPECT_EQ(events, "refused first ");
  EXPECT_TRUE(GameJoystick::LockMovementCondition());

  BasePopup::CloseLastPopup();
  // This must not fall through to the popup below, which is why one is left at closed(1).
  BasePopup::CloseLastPopup();  // it is still on its way out
  RunFrames(10);
  EXPECT_EQ(events, "refused first closed(1) ");
  BasePopup::CloseLastPopup();
  RunFrames(10);
  EXPECT_EQ(events, "refused first closed(1) none closed(0) ");
  EXPECT_FALSE(GameJoystick::LockMovementCondition());
  EXPECT_FALSE(BasePopup::IsAnyPopupOpened());

  // Closing has given the type back to the pool, so it opens again.
  Open(PopUpType::Settings);
  RunFrames(3);
  EXPECT_EQ(BasePopup::PopupNum(), 1);
}

// The one that closes still fades for half a second.
TEST_F(Popups, ThatOpenWhileTheLastOneClosesGetTheBackgroundOfTheirOwn) {
  Note<OnCloseAllPopupEvent>("bright");
  Open(PopUpType::Settings);
  RunFrames(3);
  BasePopup::CloseLastPopup();
  // "bright" comes as the closing begins, well before the closed callback.
  EXPECT_EQ(std::exchange(events, {}), "first bright ");
  Open(PopUpType::IdleIncome);
  RunFrames(2);
  // A popup that is only fading out no longer counts as one before it, so this is a "first" again.
  EXPECT_EQ(std::exchange(events, {}), "first ");
  RunFrames(10);
  EXPECT_EQ(events, "closed(1) ");
  EXPECT_TRUE(GameJoystick::LockMovementCondition());
}

// Both the one already closing and the one below it are gone after a single frame, each with its
// callback, and the pool has their types back.
TEST_F(Popups, AreGoneAtOnceWhenTheStoreIsLeft) {
  Open(PopUpType::Settings);
  Open(PopUpType::IdleIncome);
  RunFrames(3);
  BasePopup::CloseLastPopup();
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  RunFrames(1);
  EXPECT_EQ(events, "first closed(1) none closed(0) ");
  Open(PopUpType::Settings);
  RunFrames(3);
  EXPECT_EQ(BasePopup::PopupNum(), 1);
}

TEST_F(Popups, ThatCannotBeLoadedAreToldToThePlayer) {
  const engine::ScratchFolders folders;
  // The file exists, so the pool knows the type, but its content can't be loaded: that gives
  // "lost" and not "refused".
  engine::Files::Write(folders.Path() + "/templates/popups/store.template", "object Store from nowhere\n");
  const std::filesystem::path content = engine::Content::Folder();
  engine::Content::SetFolder(folders.Path());
  // The second round shows that a failed load leaves the type free.
  for (int i = 0; i < 2; ++i) Open(PopUpType::Store), RunFrames(3);
  engine::Content::SetFolder(content);
  EXPECT_EQ(events, "lost lost ");
  EXPECT_NE(alerts->said, "");
  TakeLog();
}

TEST_F(Popups, WithoutATemplateSaySo) {
  // Empties the log, so that the comparison below sees this request's line alone.
  TakeLog();
  Open(PopupPool::AddType("NeverDrawn"));
  EXPECT_EQ(events, "refused ");
  EXPECT_EQ(TakeLog(), "PopupPool> NeverDrawn can't open: there is no template \"popups/never-drawn\"\n");
}

TEST_F(Popups, DoNotOpenOnWhatIsGone) {
  Open(PopUpType::Settings);
  // The layer goes between the request and the end of loading. Place then drops the popup and
  // frees the type, so the same type opens on the new layer.
  layer->DestroyNow();
  RunFrames(3);
  EXPECT_EQ(BasePopup::PopupNum(), 0);
  layer = &SceneObject::Create("Layer");
  Open(PopUpType::Settings);
  RunFrames(3);
  EXPECT_EQ(BasePopup::PopupNum(), 1);
}

}  // namespace
}  // namespace game
