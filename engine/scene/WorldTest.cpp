#include <gtest/gtest.h>

#include <random>

#include "engine/base/Log.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

// Does anything that game code may do, from within every moment of its life.
class Mischief : public Component {
 public:
  static inline std::mt19937 chance;
  static inline std::vector<Ref<SceneObject>> objects;
  static inline int depth = 0;
  static inline int done = 0;

  void OnCreated() override { Act(); }
  void OnEnabled() override { Act(); }
  void OnStart() override {
    EXPECT_FALSE(std::exchange(isStarted_, true));
    Act();
  }
  void OnFixedUpdate() override { ActOnTime(); }
  void OnUpdate() override { ActOnTime(); }
  void OnLateUpdate() override { ActOnTime(); }
  void OnDisabled() override { Act(); }
  void OnDestroyed() override {
    EXPECT_FALSE(std::exchange(isDestroyed_, true));
    Act();
  }

  static int Roll(size_t sides) { return static_cast<int>(chance() % std::max<size_t>(sides, 1)); }
  static SceneObject* AnyObject() {
    return objects.empty() ? nullptr : objects[static_cast<size_t>(Roll(objects.size()))].Get();
  }

 private:
  void ActOnTime() {
    EXPECT_TRUE(isStarted_);
    EXPECT_FALSE(isDestroyed_);
    Act();
  }

  void Act() {
    constexpr int kDeepest = 6;
    if (depth >= kDeepest || Roll(3) == 0) return;
    ++depth;
    ++done;
    SceneObject* other = Roll(3) == 0 ? &Owner() : AnyObject();
    if (other) DoTo(*other);
    --depth;
  }

  void DoTo(SceneObject& object) {
    constexpr size_t kMostObjects = 60;
    switch (Roll(16)) {
      case 0:
      case 1:
        std::erase_if(objects, [](const auto& known) { return !known; });
        if (objects.size() < kMostObjects)
          objects.push_back(&SceneObject::Create("o", Roll(2) ? &object : nullptr));
        return;
      case 2:
      case 3: object.Add<Mischief>(); return;
      case 4: return object.DestroyNow();
      case 5: return object.Destroy();
      case 6: return SceneObject::DestroyNow(*this);
      case 7:
        if (auto* sibling = object.Find<Mischief>()) SceneObject::DestroyNow(*sibling);
        return;
      case 8: return object.SetParent(AnyObject(), Roll(2) == 0);
      case 9: return Owner().SetParent(&object);
      case 10: return object.SetActive(!object.IsActiveSelf());
      case 11:
        if (auto* sibling = object.Find<Mischief>()) sibling->SetEnabled(!sibling->IsEnabled());
        return;
      case 12: StartTask(task_, Run(Roll(5))); return;
      case 13: return StopTask(task_);
      case 14: return object.MoveTo(Scenes::Add("s"));
      default:
        if (Scene* scene = object.GetScene()) Scenes::Unload(*scene);
    }
  }

  FrameTask Run(int frames) {
    for (; frames > 0; --frames) {
      Act();
      co_await NextFrame();
    }
    Act();
  }

  TaskHandle task_;
  bool isStarted_ = false;
  bool isDestroyed_ = false;
};

// The tree is whole, and everything in it lives.
void Inspect(const SceneObject& object) {
  ASSERT_EQ(Object::Find(object.GetId()), &object);
  for (const Component* component : object.Components()) {
    ASSERT_EQ(Object::Find(component->GetId()), component);
    EXPECT_TRUE(object.IsActive() || !component->IsRunning());
  }
  for (const SceneObject* child : object.Children()) {
    ASSERT_EQ(child->Parent(), &object);
    EXPECT_EQ(child->IsActive(), object.IsActive() && child->IsActiveSelf());
    Inspect(*child);
  }
}

TEST(WorldTest, AnythingMayHappenWithinEveryMoment) {
  const LogCapture log;  // tasks that begin on what is switched off
  for (unsigned seed = 1; seed <= 60 && !testing::Test::HasFatalFailure(); ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    Mischief::chance.seed(seed);
    Mischief::done = 0;
    for (int frame = 0; frame < 60; ++frame) {
      SceneObject& fresh = SceneObject::Create("fresh");
      Mischief::objects.push_back(&fresh);
      fresh.Add<Mischief>();
      Frame::Run(1.0 / 20);
      for (const Scene* scene : Scenes::All()) {
        for (const SceneObject* root : scene->Roots()) Inspect(*root);
      }
    }
    EXPECT_GT(Mischief::done, 100);
    Frame::End();
    EXPECT_EQ(Object::CountAlive(), 0);
    Mischief::objects.clear();
  }
  EXPECT_EQ(log.Text(LogLevel::Exception), "");
}

}  // namespace
}  // namespace engine
