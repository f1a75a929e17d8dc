/*
 * Pins down which instance of a singleton is in force, for components that live in a scene and for
 * settings that live in an asset. The fixture runs frames and enters scenes, and the tests watch
 * Current() and the life of the owning objects in between. Tracker and Sampler add next to
 * nothing, so what is seen here is the behaviour of their base classes.
 */
#include "core/AssetSingleton.h"
#include "core/SceneFixture.h"
#include "core/TomponentSingleton.h"
#include "engine/scene/Blueprint.h"

namespace core {
namespace {

class Tracker : public TomponentSingleton<Tracker> {};

class SingletonsTest : public SceneFixture {};

TEST_F(SingletonsTest, OneComponentIsInForce) {
  EXPECT_FALSE(Tracker::Current());
  // Makes the component on an object of its own when there is none, and afterwards hands out the
  // same one.
  Tracker& first = Tracker::Guarantee();
  EXPECT_EQ(first.Owner().Name, "[Tracker]");
  EXPECT_EQ(&Tracker::Guarantee(), &first);

  const engine::Ref<engine::SceneObject> second = &engine::SceneObject::Create("second");
  second->Add<Tracker>();
  Run();
  // The Ref turns false once its object is destroyed: the newcomer goes together with its object,
  // and the first stays.
  EXPECT_FALSE(second);
  EXPECT_EQ(Tracker::Current(), &first);

  // With this flag the holder gives way instead, so now the older object disappears.
  first.IsReplaceable = true;
  const engine::Ref<engine::SceneObject> replaced = &first.Owner();
  Tracker& third = engine::SceneObject::Create("third").Add<Tracker>();
  Run();
  EXPECT_FALSE(replaced);
  EXPECT_EQ(Tracker::Current(), &third);

  third.SetEnabled(false);
  EXPECT_FALSE(Tracker::Current());
  third.SetEnabled(true);
  third.IsValidWhileDisabled = true;
  third.SetEnabled(false);
  EXPECT_EQ(Tracker::Current(), &third);
  third.Owner().DestroyNow();
  EXPECT_FALSE(Tracker::Current());
}

TEST_F(SingletonsTest, OneCanOutliveItsScene) {
  Enter("Town");
  Tracker& tracker = Tracker::Guarantee();
  // False because one exists already.
  EXPECT_FALSE(Tracker::TryCreate());
  const engine::Object listener;
  int calls = 0;
  tracker.OnFirstInitialized.AddListener({&listener, [&] { ++calls; }});
  // An event tells nobody before it is enabled. Switching the component off and on twice must
  // still give a single call.
  tracker.OnFirstInitialized.IsEnabled = true;
  for (int i = 0; i < 2; ++i) {
    tracker.SetEnabled(false);
    tracker.SetEnabled(true);
    Run(2);
  }
  EXPECT_EQ(calls, 1);

  tracker.SetKeepAcrossSceneLoads(true);
  Enter("Farm");
  EXPECT_EQ(Tracker::Current(), &tracker);
  tracker.SetKeepAcrossSceneLoads(false);
  engine::Scene* scene = nullptr;
  EXPECT_TRUE(Tracker::TryGetScene(scene));
  EXPECT_EQ(scene->Name, "Farm");
  Enter("Town");
  EXPECT_FALSE(Tracker::IsActive());
  // False without a Tracker, yet `scene` is set, here to the scene just entered.
  EXPECT_FALSE(Tracker::TryGetScene(scene));
  EXPECT_EQ(scene->Name, "Town");
}

TEST_F(SingletonsTest, ComponentsSpawnWhereTheyStand) {
  Tracker& tracker = Tracker::Guarantee();
  tracker.Owner().SetPose({{1, 2, 3}, glm::angleAxis(glm::radians(90.0f), glm::vec3(0, 1, 0))});
  const auto blueprint = engine::Blueprint::Parse("object crate at 5 0 5 turn 90", "test");
  const engine::SceneObject& here = *tracker.SpawnLocal(blueprint.get());
  EXPECT_EQ(here.Position(), glm::vec3(1, 2, 3));
  // The place is the tracker's, not the blueprint's 5 0 5, but the turns add up: 90 + 90 = 180
  // degrees, which faces -z. Rounding in the rotation needs the tolerance.
  EXPECT_LT(glm::distance(here.Forward(), glm::vec3(0, 0, -1)), 1e-5f);
  EXPECT_EQ(tracker.SpawnWorld(blueprint.get())->Position(), glm::vec3(5, 0, 5));
  EXPECT_FALSE(tracker.SpawnWorld(nullptr));
}

class Sampler : public AssetSingleton<Sampler> {
 public:
  int Count = 3;
  static auto Fields() { return engine::Fields<&Sampler::Count>(); }
  static inline std::string story;

 protected:
  // Current() must be set before this call and cleared before OnDisabled, or the story would come
  // out differently.
  void OnEnabled() override { story += "enabled " + std::to_string(Current()->Count) + ", "; }
  void OnDisabled() override { story += Current() ? "" : "disabled, "; }
};

TEST_F(SingletonsTest, OneSetOfSettingsIsInForce) {
  EXPECT_FALSE(Sampler::Current());
  EXPECT_THROW(Sampler::Load(), engine::ContentError);
  engine::Files::Write((engine::Content::Folder() / "settings/Sampler.settings").string(), "Count: 5");
  Sampler::Load();
  // Refused, as the loaded one isn't replaceable; the story gets no entry for it.
  EXPECT_FALSE(Sampler::Enable(std::make_unique<Sampler>()));
  EXPECT_EQ(Sampler::Current()->Count, 5);
  Sampler::Disable();
  EXPECT_TRUE(Sampler::Enable(std::make_unique<Sampler>()));
  // Marks the one in force, so the next Enable disables it first and then takes its place.
  Sampler::Guarantee().IsReplaceable = true;
  EXPECT_TRUE(Sampler::Enable(std::make_unique<Sampler>()));
  EXPECT_EQ(Sampler::story, "enabled 5, disabled, enabled 3, disabled, enabled 3, ");
}

}  // namespace
}  // namespace core
