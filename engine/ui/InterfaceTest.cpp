/*
 * Tests the interface as a player meets it: scenes written as template text are copied, a frame is
 * run so that widgets get their places, and then presses, drags and taps by name are sent through
 * Input. What components and callbacks do is added to one shared string, which Tell hands over and
 * empties, so that an expectation covers what happened since the last one. Changes to a scene have
 * to be laid out, by Interface::Update or a frame, before a press can meet them. Later tests put
 * signs into the world before a camera and read their opacity from the last layout.
 */
#include <SDL.h>
#include <epoxy/gl.h>
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/picture/Window.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Arrangements.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Clearing.h"
#include "engine/ui/Group.h"
#include "engine/ui/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Joystick.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

// Shared by Scribe, Guest and the callbacks of the tests, so that the order in which they are
// called can be compared. Each entry ends with a space, hence expected texts such as "back ".
std::string story;

// Writes down what content has it do.
class Scribe : public Component {
 public:
  static auto Fields() { return NoFields<Scribe>(); }
  // Makes Write callable by name, so that templates can say Do=Write; With gives the text.
  static HandlerList Handlers() { return engine::Handlers<&Scribe::Write>(); }
  void Write(const std::string& text) { story += text + " "; }
};
// Templates name Scribe, so it's registered; Guest further down is only added from code.
const Registered<Scribe> registeredScribe;

class InterfaceTest : public testing::Test {
 protected:
  // The size is shared by the tests and some of them change it, so each begins anew with 1080 by
  // 1920, where a canvas has scale 1 and its units are pixels.
  void SetUp() override { Screen::SetSize({1080, 1920}); }
  void TearDown() override {
    // The scene ends first: whatever its components still write on their way out is then cleared
    // too and doesn't get into the next test.
    Frame::End();
    story.clear();
  }

  // Runs one frame after the copy, so that the object returned has its places already and can be
  // pressed without an Update.
  static SceneObject& Make(const std::string& text) {
    SceneObject& made = Blueprint::Parse(text, "test")->Copy();
    Frame::Run(1.0 / 60);
    return made;
  }
  // The path must lead to an object with a Rect, since both results are dereferenced as they are.
  static Rect& RectOf(SceneObject& root, std::string_view path) { return *Rect::Find(*root.FindChild(path)); }
  static std::string Tell() { return std::exchange(story, {}); }
};

// Places and directions come out of float arithmetic, so each coordinate may be off by 0.01.
void ExpectNear(const glm::vec2& actual, const glm::vec2& expected) {
  EXPECT_NEAR(actual.x, expected.x, 0.01f);
  EXPECT_NEAR(actual.y, expected.y, 0.01f);
}

// Corners()[0] is the lower left and [2] the upper right, while the object's position is the
// pivot. A named anchor takes the pivot along unless one is given: TopRight at -10 -20 puts the
// upper right corner at 1080 - 10, 1920 - 20. Between spread anchors Size is added to the span, so
// Fill with -40 gives 1080 - 40 = 1040, from 20 to 1060.
TEST_F(InterfaceTest, AnchorsPlaceWidgetsOnTheScreen) {
  const struct {
    const char* rect;
    glm::vec2 lowerLeft, upperRight, pivot;
  } cases[] = {
      {"Size=\"100 50\"", {490, 935}, {590, 985}, {540, 960}},
      {"Anchor=TopRight Position=\"-10 -20\" Size=\"100 50\"", {970, 1850}, {1070, 1900}, {1070, 1900}},
      {"Anchor=TopRight Pivot=\"0.5 0.5\" Size=\"100 50\"", {1030, 1895}, {1130, 1945}, {1080, 1920}},
      {"Anchor=Fill Size=\"-40 -80\"", {20, 40}, {1060, 1880}, {540, 960}},
      {"Anchor=AlongBottom Size=\"0 100\"", {0, 0}, {1080, 100}, {540, 0}},
      {"Anchor=\"0.25 0.5 0.75 1\" Size=\"0 0\"", {270, 960}, {810, 1920}, {540, 1440}},
  };
  for (const auto& [rect, lowerLeft, upperRight, pivot] : cases) {
    SCOPED_TRACE(rect);
    SceneObject& canvas = Make("object Canvas\n  Canvas\n  object A\n    Rect " + std::string(rect));
    const auto corners = RectOf(canvas, "A").Corners();
    ExpectNear(corners[0], lowerLeft);
    ExpectNear(corners[2], upperRight);
    ExpectNear(glm::vec2(canvas.FindChild("A")->Position()), pivot);
    // Gone at once, so that the next case doesn't share the screen with this canvas.
    canvas.DestroyNow();
  }
}

TEST_F(InterfaceTest, TheCanvasGrowsWithTheScreen) {
  SceneObject& object =
      Make("object Canvas\n  Canvas Match=0.25\n  object A\n    Rect Anchor=Top Size=\"100 50\"");
  const Canvas& canvas = *object.Find<Canvas>();
  Screen::SetSize({540, 1200});
  // Match weighs height against width: 0.25 * 0.625 + 0.75 * 0.5 = 0.53125. The canvas is then
  // about 1016 units wide, and half of A reaches 26.6 pixels to the right of the middle.
  EXPECT_NEAR(canvas.ScaleFactor(), 0.25f * 1200 / 1920 + 0.75f * 540 / 1080, 1e-5f);
  EXPECT_NEAR(Rect::Find(object)->Width(), 540 / canvas.ScaleFactor(), 0.01f);
  ExpectNear(RectOf(object, "A").Corners()[2], {270 + 50 * canvas.ScaleFactor(), 1200});
}

// At 480 by 960 the height asks for 0.5, which would leave 480 / 0.5 = 960 units of width, less
// than LeastWidth, so 480 / 1000 = 0.48 is taken. At 540 there are 1080 units and 0.5 stands.
TEST_F(InterfaceTest, ANarrowCanvasShrinksBeforeItsSidesAreCut) {
  SceneObject& object = Make("object Canvas\n  Canvas Match=1 LeastWidth=1000");
  Screen::SetSize({480, 960});
  EXPECT_NEAR(object.Find<Canvas>()->ScaleFactor(), 0.48f, 1e-5f);
  Screen::SetSize({540, 960});
  EXPECT_NEAR(object.Find<Canvas>()->ScaleFactor(), 0.5f, 1e-5f);
}

TEST_F(InterfaceTest, FieldsAndMovesOfTheObjectFollowEachOther) {
  SceneObject& canvas =
      Make("object Canvas\n  Canvas\n  object A\n    Rect\n    object B\n      Rect Size=\"20 20\"");
  SceneObject& widget = *canvas.FindChild("A/B");
  Rect& rect = *Rect::Find(widget);
  // Moving the object reaches the Rect's field with the next frame: 600, 1000 lies 60, 40 from the
  // parent's middle at 540, 960.
  widget.SetPosition({600, 1000, 0});
  Frame::Run(1.0 / 60);
  ExpectNear(rect.Position, {60, 40});
  // A change of parent keeps the place on the screen, also through the layout that follows.
  widget.SetParent(&canvas);
  Frame::Run(1.0 / 60);
  ExpectNear(glm::vec2(widget.Position()), {600, 1000});
  rect.Position = {-40, 0};
  rect.SetWidth(80);
  // The middle is now at 500, 960 and the size 80 by 20, so this corner is at 460, 950. Corners
  // knows it without a frame in between.
  ExpectNear(rect.Corners()[0], {460, 950});
  // Puts the upper right corner at 540 + 100, 960 + 10 and leaves the lower left where it was: the
  // widget grows instead of moving.
  rect.SetMaxOffset({100, 10});
  ExpectNear(rect.Corners()[2], {640, 970});
  ExpectNear(rect.Corners()[0], {460, 950});
}

TEST_F(InterfaceTest, TheFrontMostWidgetTakesThePress) {
  SceneObject& canvas = Make(R"(
object Canvas
  Canvas
  Scribe
  object Back
    Panel
    Button
      Clicked:
        - On=Canvas Do=Write With=back
    object Word
      Label Text=Back
  object Lifted
    Rect Anchor=Top Size="100 100"
    Panel
    Button
      Clicked:
        - On=Canvas Do=Write With=lifted
  object Dim off
    Group
    object Plate
      Panel
)");
  const auto tap = [](const glm::vec2& place) {
    Input::Press(place);
    Input::Release();
    return Tell();
  };
  const glm::vec2 middle(540, 960), top(540, 1870);
  // The label in Word lies in front of the button but takes no touches, so the press goes through
  // to Back.
  EXPECT_EQ(tap(middle), "back ");
  EXPECT_EQ(tap(top), "lifted ");

  SceneObject& dim = *canvas.FindChild("Dim");
  dim.SetActive(true);
  Interface::Update();
  // Dim comes last and so lies in front; its Plate takes the press and has no button to answer it.
  EXPECT_EQ(tap(middle), "");
  // A canvas of its own with a higher Order lifts the widget over Dim, though it's an earlier
  // sibling. Destroying only that component puts it back below.
  Canvas& lift = canvas.FindChild("Lifted")->Add<Canvas>([](Canvas& added) { added.Order = 1; });
  Interface::Update();
  EXPECT_EQ(tap(top), "lifted ");
  SceneObject::DestroyNow(lift);
  dim.Find<Group>()->Alpha = 0;  // what can't be seen still takes touches
  Interface::Update();
  EXPECT_EQ(tap(top), "");
  dim.Find<Group>()->BlocksTouches = false;
  Interface::Update();
  EXPECT_EQ(tap(middle), "back ");
}

TEST_F(InterfaceTest, ThreeThingsSwitchAButtonOff) {
  SceneObject& canvas = Make(R"(
object Canvas
  Canvas
  Scribe
  Group
  object Buy
    Rect Size="200 100"
    Panel
    Button
      Clicked:
        - On=Canvas Do=Write With=template
)");
  SceneObject& object = *canvas.FindChild("Buy");
  Button& button = *object.Find<Button>();
  Callback<> once;
  // Takes itself off the list while the list is being called, and the callback behind it must
  // still get its turn. It's captured by reference because it is assigned only after the lambda
  // has been made.
  once = Callback<>(&button, [&] {
    story += "once ";
    button.OnClick() -= once;
  });
  button.OnClick() += once;
  button.OnClick() += Callback<>(&button, [] { story += "code "; });
  EXPECT_EQ(Input::Tap("Buy"), "");
  // Handlers of the template come before those added in code, which follow in the order they were
  // added.
  EXPECT_EQ(Tell(), "template once code ");
  EXPECT_EQ(Input::Tap("Canvas/Buy"), "");
  EXPECT_EQ(Tell(), "template code ");

  // Lays out first, since a button that was pressed answers again only after a new layout, as the
  // end of this test shows.
  const auto press = [] {
    Interface::Update();
    Input::Press({540, 960});
    Input::Release();
    return Tell();
  };
  button.Interactable = false;
  EXPECT_EQ(press(), "");
  // A press on a button that is switched off is simply lost, but Tap returns the reason; an empty
  // text means that it worked.
  EXPECT_EQ(Input::Tap("Buy"), "Buy doesn't answer now");
  button.Interactable = true;
  // The group switches off what is below it without touching the button's own field, so both have
  // to be true.
  canvas.Find<Group>()->Interactable = false;
  EXPECT_EQ(press(), "");
  EXPECT_TRUE(button.Interactable);
  canvas.Find<Group>()->Interactable = true;
  button.SetEnabled(false);
  EXPECT_EQ(press(), "");
  button.SetEnabled(true);
  object.SetActive(false);
  EXPECT_EQ(press(), "");
  EXPECT_EQ(Input::Tap("Buy"), "there is no Buy to be seen now");
  object.SetActive(true);
  EXPECT_EQ(press(), "template code ");
  Input::Press({540, 960});
  Input::Release();
  EXPECT_EQ(Tell(), "") << "he can't have seen yet that he had pressed it";
  EXPECT_EQ(press(), "template code ");
}

TEST_F(InterfaceTest, AButtonThatCantBePressedShakesItsHead) {
  SceneObject& canvas = Make(R"(
object Canvas
  Canvas
  Group
  object Buy
    Rect Size="200 100"
    Panel
    Button Interactable=false
)");
  // Runs a frame before it looks, because the shake is a sideways Shift that changes with time.
  const auto isShakenBy = [&](double seconds) {
    Frame::Run(seconds);
    return RectOf(canvas, "Buy").Shift.x != 0;
  };
  const auto press = [] {
    Interface::Update();
    Input::Press({540, 960});
    Input::Release();
  };
  press();
  EXPECT_TRUE(isShakenBy(0.02));
  // These frames make 60 * 0.03 = 1.8 seconds, by which the shake has to be over.
  for (int i = 0; i < 60; ++i) Frame::Run(0.03);
  EXPECT_FALSE(isShakenBy(0.02));

  canvas.Find<Group>()->Interactable = false;  // the whole popup is busy: that is no answer about a price
  press();
  EXPECT_FALSE(isShakenBy(0.02));
}

TEST_F(InterfaceTest, ATapThatCantBeSaysWhy) {
  Make(R"(
object Canvas
  Canvas
  object Shop
    Rect Size="100 100"
    Panel
    Button
  object Cover
    Panel
  object Away
    Rect Position="5000 0"
    Panel
)");
  // Cover has no Rect line and comes later, so it fills the canvas in front of Shop.
  EXPECT_EQ(Input::Tap("Shop"), "Shop is covered by Canvas/Cover");
  EXPECT_EQ(Input::Tap("Away"), "Away is off the screen, or takes no touches");
  EXPECT_EQ(Input::Tap("Nobody"), "there is no Nobody to be seen now");
}

// A's handler has no With and writes the new value, while B's writes 7 whichever way it changes.
// The toggle that goes off reports first: tapping B gives "false 7 ", setting A gives "7 true ".
TEST_F(InterfaceTest, OneToggleOfAGroupIsOn) {
  SceneObject& canvas = Make(R"(
object Canvas
  Canvas
  Scribe
  ToggleGroup
  object A
    Rect Position="-200 0"
    Panel
    Toggle IsOn=true Group=Canvas
      Changed:
        - On=Canvas Do=Write
  object B
    Rect Position="200 0"
    Panel
    Toggle Group=Canvas Mark=Mark
      Changed:
        - On=Canvas Do=Write With=7
    object Mark
)");
  SceneObject& mark = *canvas.FindChild("B/Mark");
  EXPECT_FALSE(mark.IsActive());
  EXPECT_EQ(Input::Tap("B"), "");
  EXPECT_EQ(Tell(), "false 7 ");
  EXPECT_TRUE(mark.IsActive());
  EXPECT_EQ(Input::Tap("B"), "");  // the last one stays on
  EXPECT_EQ(Tell(), "");
  canvas.FindChild("A")->Find<Toggle>()->Set(true);
  EXPECT_EQ(Tell(), "7 true ");
}

TEST_F(InterfaceTest, ADragScrollsAndPressesNothing) {
  SceneObject& canvas = Make(R"(
object Canvas
  Canvas
  Scribe
  object List
    Rect Size="400 400"
    Panel
    ScrollView
    object Content
      Rect Anchor=AlongTop Size="0 0"
      Column Spacing=20
      SizeFitter FitsWidth=false
      object First
        Rect Size="300 290"
        Panel
        Button
          Clicked:
            - On=Canvas Do=Write With=first
      object Second
        Rect Size="300 290"
        Panel
      object Third
        Rect Size="300 180"
        Panel
        Button
          Clicked:
            - On=Canvas Do=Write With=third
)");
  ScrollView& list = *canvas.FindChild("List")->Find<ScrollView>();
  // 290 + 20 + 290 + 20 + 180 = 800 in height; the view shows 400 of it, so 400 are left to
  // scroll.
  ExpectNear(list.ContentSize(), {400, 800});
  // 1 is the top of the content and 0 its end.
  EXPECT_NEAR(list.Position().y, 1, 1e-3f);
  // The view's top is at 960 + 200 = 1160; less the 290 of First and the spacing of 20, Second
  // begins at 850.
  ExpectNear(RectOf(canvas, "List/Content/Second").Corners()[2], {690, 850});

  // Comes down on First's button. The finger then goes up by 200, half of what can be scrolled, so
  // the position falls from 1 to 0.5 and the release is no click.
  Input::Press({540, 1000});
  Input::MoveTo({540, 1100});
  Input::MoveTo({540, 1200});
  Input::Release();
  EXPECT_EQ(Tell(), "");
  EXPECT_NEAR(list.Position().y, 0.5f, 0.01f);
  // Five seconds for the content to come to rest, which may not be beyond its end.
  for (int i = 0; i < 300; ++i) Frame::Run(1.0 / 60);
  EXPECT_GE(list.Position().y, -1e-3f);
  list.ScrollToTop();
  EXPECT_NEAR(list.Position().y, 1, 1e-3f);
  // The content has moved, so a press needs a new layout to meet it where it is now.
  Interface::Update();
  Input::Press({540, 700});  // outside the view, where the content goes on
  Input::Release();
  EXPECT_EQ(Tell(), "");
  EXPECT_EQ(Input::Tap("First"), "");
  EXPECT_EQ(Tell(), "first ");
  EXPECT_EQ(Input::Tap("Third"), "");  // which it scrolls to
  EXPECT_EQ(Tell(), "third ");
}

TEST_F(InterfaceTest, AListBeginsWhereItWasPutBeforeItsFirstFrame) {
  const auto content = Blueprint::Parse(R"(
object Canvas
  Canvas
  object List
    Rect Size="400 400"
    ScrollView
    object Content
      Rect Anchor=AlongTop Size="0 1000"
)",
                                        "test");
  for (const float place : {0.3f, 1.0f}) {
    ScrollView& list = *content->Copy().FindBelow<ScrollView>();
    // A place given before anything was laid out has to survive the first frame. The second copy
    // is given none and begins at the top, which is 1.
    if (place < 1) list.SetPosition({0, place});
    Frame::Run(1.0 / 60);
    EXPECT_NEAR(list.Position().y, place, 1e-3f);
  }
}

TEST_F(InterfaceTest, RowsAndGridsShareTheRoom) {
  SceneObject& canvas = Make(R"(
object Canvas
  Canvas
  object Row
    Rect Anchor=BottomLeft Size="500 100"
    Row Spacing=10 Padding="5 0" Along=Start
    object A
      Rect Size="100 50"
    object Gone off
      Rect Size="100 50"
    object B
      Rect Size="50 50"
      LayoutElement Flexible=1
    object C
      LayoutElement PreferredWidth=60 PreferredHeight=20
  object Grid
    Rect Anchor=TopLeft Size="330 500"
    Grid Cell="100 40" Spacing="10 5" Along=Start
    object D
    object E
    object F
    object G
)");
  // Of the 500, the padding leaves 490. A, B, C and two gaps take 100 + 50 + 60 + 20 = 230, and B
  // as the only flexible one gets the remaining 260: it goes from 115 to 425, and C from 435 to
  // 495. Gone is off and takes neither room nor a gap. Across, each is centred: A with 50 of 100
  // begins at 25.
  ExpectNear(RectOf(canvas, "Row/A").Corners()[0], {5, 25});
  ExpectNear(RectOf(canvas, "Row/B").Corners()[0], {115, 25});
  ExpectNear(RectOf(canvas, "Row/B").Corners()[2], {425, 75});
  ExpectNear(RectOf(canvas, "Row/C").Corners()[2], {495, 60});
  // Three cells and two gaps make 320, which fits into 330, so G begins the second row: 1920 - 40
  // - 5 - 40 = 1835.
  ExpectNear(RectOf(canvas, "Grid/F").Corners()[2], {320, 1920});
  ExpectNear(RectOf(canvas, "Grid/G").Corners()[0], {0, 1835});
}

TEST_F(InterfaceTest, TheJoystickIsWhereTheFingerComesDown) {
  SceneObject& canvas = Make(
      "object Canvas\n  Canvas\n  object Joystick from ui/joystick\n    Joystick Ring=Ring Knob=Ring/Knob\n  "
      "object A\n    Panel\n    Rect");
  const Joystick& stick = *canvas.FindChild("Joystick")->Find<Joystick>();
  const SceneObject& ring = *canvas.FindChild("Joystick/Ring");
  Input::Press({540, 960});  // on a widget
  Input::MoveTo({740, 960});
  // The finger came down on A, so the stick isn't held and the move doesn't count.
  EXPECT_EQ(stick.Value(), glm::vec2(0));
  Input::Release();
  Input::Press({300, 400});
  EXPECT_TRUE(ring.IsActive());
  Input::MoveTo({300, 400 + stick.Radius / 2});
  ExpectNear(stick.Value(), {0, 0.5f});
  // 1000 to the right is far more than Radius, so the value stops at length 1.
  Input::MoveTo({1300, 400});
  ExpectNear(stick.Value(), {1, 0});
  Frame::Run(1.0 / 60);
  ExpectNear(glm::vec2(ring.Position()), {300, 400});
  Input::Release();
  EXPECT_FALSE(ring.IsActive());
  // The finger has let go, so Value comes from Input, which brings 3, 4 to length 1 by dividing by
  // 5.
  Input::HoldStick({3, 4});
  ExpectNear(stick.Value(), {0.6f, 0.8f});
}

TEST_F(InterfaceTest, AllTemplatesCanBeMadeAndDrawnAtOnce) {
  Window::Open({.size = {540, 960}, .isHidden = true});
  // Without round corners or a raised edge, the pixel read near the corner has the plain tint.
  SceneObject& canvas =
      Make("object Canvas\n  Canvas\n  object Back\n    Panel Tint=#0000FF Radius=0 Raised=0");
  for (const std::string& file : Content::List("templates/ui", ".template")) {
    // Cuts "templates/" (10) and ".template" (9) off the path: "templates/ui/joystick.template"
    // becomes "ui/joystick".
    Blueprint::GetTemplate(file.substr(10, file.size() - 19))->Copy(&canvas);
  }
  // Made after the copies, so it holds what is logged while drawing.
  const LogCapture log;
  Window::Draw();
  // The widgets of all templates have to fit into a single draw call; one that needs a call of its
  // own fails here.
  EXPECT_EQ(Interface::DrawCallCount(), 1);
  EXPECT_EQ(log.Text(LogLevel::Error), "");
  glm::u8vec4 corner;
  glReadPixels(2, 2, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &corner);
  EXPECT_EQ(corner, glm::u8vec4(0, 0, 255, 255));
  EXPECT_EQ(glGetError(), GL_NO_ERROR);
  Window::Close();
}

class Guest : public Component {
 public:
  void OnFocus(bool hasFocus) override { story += hasFocus ? "focus " : "no-focus "; }
  void OnPause(bool isPaused) override { story += isPaused ? "pause " : "resume "; }
};

TEST_F(InterfaceTest, NoticesOfTheDeviceComeOnceAndInTheirOrder) {
  Input::Listen();
  Frame::Run(1.0 / 60);
  SceneObject::Create("a").Add<Guest>();
  for (int i = 0; i < 3; ++i) Frame::Run(1.0 / 60);
  // A component that is added late hears the present state once, however many frames follow.
  EXPECT_EQ(Tell(), "focus resume ");
  Input::SetPaused(true);
  Input::SetFocus(false);
  // The pause is set first, yet the loss of focus is told before it.
  EXPECT_EQ(Tell(), "no-focus pause ");
  EXPECT_FALSE(Input::IsBackPressed());
  // Seen from the next frame on, and for that frame alone.
  Input::PressBack();
  Frame::Run(1.0 / 60);
  EXPECT_TRUE(Input::IsBackPressed());
  Frame::Run(1.0 / 60);
  EXPECT_FALSE(Input::IsBackPressed());
}

TEST_F(InterfaceTest, NothingRunsInTheBackgroundUntilSomethingHappens) {
  Window::Open({.size = {100, 100}, .isHidden = true});
  Input::Listen();
  Input::WaitWhilePaused([] {});  // isn't paused
  Input::SetPaused(true);
  SDL_Event event{.type = SDL_APP_DIDENTERFOREGROUND};
  // Pushed before the wait begins, since nothing else would wake this thread.
  SDL_PushEvent(&event);
  Input::WaitWhilePaused([] {});
  EXPECT_FALSE(Input::IsQuitAsked());
  // Paused anew, or the next wait could return without having taken the quit event.
  Input::SetPaused(true);
  event.type = SDL_QUIT;
  SDL_PushEvent(&event);
  Input::WaitWhilePaused([] {});
  EXPECT_TRUE(Input::IsQuitAsked());
  Window::Close();
}

// In the next pictures, when all has found its place.
float OpacityOf(const SceneObject& sign) {
  Frame::Run(1.0 / 60);
  Frame::Run(1.0 / 60);
  const auto& all = Interface::All();
  // The object itself must hold a widget that has been laid out, as the result is used directly.
  // With several widgets on it, the back-most one counts.
  return std::ranges::find(all, &sign, [](const auto& shown) { return &shown.widget->Owner(); })
      ->scope.opacity;
}

TEST_F(InterfaceTest, SignsOfTheWorldFadeBeforeTheyGetBelowAButton) {
  Make("object View at 0 0 -10\n  Camera\n");
  const std::string sign = "object Sign\n  Rect Size=\"100 50\"\n  WorldCanvas\n";
  const SceneObject& panel = Make(sign + "  Panel\n");
  const SceneObject& letter = Make(sign + "  Label Text=I\n");
  SceneObject& canvas = Make("object Canvas\n  Canvas\n  object A\n    Rect\n    Clearing\n    Panel\n");
  // Both signs stand in the middle of the screen and only the button moves, so distance is how far
  // its middle is from theirs.
  const auto opacityBeside = [&](float distance, const SceneObject& of) {
    RectOf(canvas, "A").Position.x = distance;
    return OpacityOf(of);
  };
  EXPECT_EQ(opacityBeside(200, panel), 1);
  EXPECT_GT(opacityBeside(95, panel), 0);
  EXPECT_LT(opacityBeside(95, panel), 1);
  EXPECT_EQ(opacityBeside(0, panel), 0);
  EXPECT_EQ(opacityBeside(85, letter), 1) << "only the room around it is below the button";
  EXPECT_EQ(opacityBeside(0, letter), 0);
}

// With FadesByLine each part is judged by itself: Name lies under the button in the middle and
// goes, Price stands 100 higher and stays.
TEST_F(InterfaceTest, APriceStaysWhereOnlyTheNameBelowItHasToFade) {
  Make("object View at 0 0 -10\n  Camera\n");
  const SceneObject& sign = Make(R"(
object Sign
  Rect Size="100 50"
  WorldCanvas FadesByLine=true
  object Price
    Rect Position="0 100" Size="100 50"
    Panel
  object Name
    Rect Size="100 50"
    Panel
)");
  Make("object Canvas\n  Canvas\n  object Button\n    Rect\n    Clearing\n    Panel\n");
  EXPECT_EQ(OpacityOf(*sign.FindChild("Name")), 0);
  EXPECT_EQ(OpacityOf(*sign.FindChild("Price")), 1);
}

TEST_F(InterfaceTest, APriceStepsAsideFromAButtonAtTheEdgeOfTheScreen) {
  Make("object View at 0 0 -10\n  Camera\n");
  const SceneObject& price =
      Make("object Price\n  Rect Size=\"100 50\"\n  WorldCanvas FadesByLine=true\n  Panel\n");
  SceneObject& canvas = Make("object Canvas\n  Canvas\n  object A\n    Rect\n    Clearing\n    Panel\n");
  // The button covers one side of the price and then the other. Full opacity both times means that
  // the price moved away instead of fading.
  for (const float side : {70.0f, -70.0f}) {
    RectOf(canvas, "A").Position.x = side;
    EXPECT_EQ(OpacityOf(price), 1) << side;
  }
}

// Part reaches from -90 to -50 and the price from -50 to 50, so they only meet once the button at
// 70 drives the price to the left. The offer's low Order puts it below the price, and it fades;
// the wish keeps the usual one and stays.
TEST_F(InterfaceTest, WhatLiesBelowAllSignsLeavesItsPlaceToAPriceThatStepsThere) {
  Make("object View at 0 0 -10\n  Camera\n");
  const std::string part = "\n  object Part\n    Rect Position=\"-70 0\" Size=\"40 40\"\n    Panel\n";
  const SceneObject& offer = *Make("object Offer\n  WorldCanvas Order=-1001" + part).FindChild("Part");
  const SceneObject& wish = *Make("object Wish\n  WorldCanvas" + part).FindChild("Part");
  Make("object Price\n  Rect Size=\"100 50\"\n  WorldCanvas FadesByLine=true\n  Panel\n");
  SceneObject& canvas = Make("object Canvas\n  Canvas\n  object A\n    Rect\n    Clearing\n    Panel\n");
  RectOf(canvas, "A").Position.x = 400;
  EXPECT_EQ(OpacityOf(offer), 1);
  RectOf(canvas, "A").Position.x = 70;
  EXPECT_EQ(OpacityOf(offer), 0);
  EXPECT_EQ(OpacityOf(wish), 1) << "it lies above the price";
}

// Both have the same Clearing at the same place. It takes effect only above the scale in Outgrows:
// at 1 nobody fades, at 1.3 the grown sign clears the other, whose own Clearing is still idle.
TEST_F(InterfaceTest, ASignThatHasGrownFadesThoseBesideItAndNotItself) {
  Make("object View at 0 0 -10\n  Camera\n");
  const std::string look = "\n  Rect Size=\"100 50\"\n  WorldCanvas\n  Clearing Outgrows=1.25\n  Panel\n";
  const SceneObject& other = Make("object Other" + look);
  SceneObject& sign = Make("object Sign" + look);
  EXPECT_EQ(OpacityOf(other), 1);
  sign.SetLocalScale(glm::vec3(1.3f));
  EXPECT_EQ(OpacityOf(other), 0);
  EXPECT_EQ(OpacityOf(sign), 1);
}

// Nothing is laid out meanwhile, and what is off the screen rarely.
TEST_F(InterfaceTest, SignsAreReadableWhenSomebodyLooksAfterLong) {
  SceneObject& view = Make("object View at 0 0 -10\n  Camera\n");
  const SceneObject& sign = Make("object Sign at 0 0 500\n  Rect Size=\"100 50\"\n  WorldCanvas\n  Panel\n");
  Make("object Other\n  Rect Size=\"100 50\"\n  WorldCanvas\n  Clearing\n");
  // Other stands with its Clearing between the view and the far sign, which therefore fades.
  EXPECT_EQ(OpacityOf(sign), 0);
  Frame::SetWatched(false);
  // The view has now passed Other, so nothing covers the sign, and it must be back at full opacity
  // though the frames weren't watched.
  view.SetPosition({0, 0, 400});
  EXPECT_EQ(OpacityOf(sign), 1);
  Frame::SetWatched(true);
}

TEST_F(InterfaceTest, SignsCanMakeWayForThingsThatTheyOnlyLetThrough) {
  Make("object View at 0 0 -10\n  Camera\n");
  Make("object Canvas\n  Canvas\n  object Button\n    Rect\n    Clearing\n    Panel\n");
  Make("object Face\n  Rect Size=\"76 76\"\n  WorldCanvas\n  Clearing Leaves=0.4\n");
  // Only Face counts, being a sign in the world. It stands straight before the camera, so its
  // window is around the middle of the screen.
  const std::vector<Region> windows = Clearing::Windows();
  ASSERT_EQ(windows.size(), 1) << "a button isn't in the world";
  EXPECT_EQ(windows[0].Middle(), Screen::Size() / 2.0f);
}

}  // namespace
}  // namespace engine
