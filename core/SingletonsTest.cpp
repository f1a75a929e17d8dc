#include "core/AssetSingleton.h"
#include "core/SceneFixture.h"
#include "core/TomponentSingleton.h"

namespace core {
namespace {

class Tracker : public TomponentSingleton<Tracker> {};

class SingletonsTest : public SceneFixture {};

TEST_F(SingletonsTest, OneComponentIsInForce) {
  EXPECT_FALSE(Tracker::Current());
  Tracker& first = Tracker::Guarantee();
  EXPECT_EQ(first.Owner().Name, "[Tracker]");
  EXPECT_EQ(&Tracker::Guarantee(), &first);

  const engine::Ref<engine::SceneObject> second = &engine::SceneObject::Create("second");
  second->Add<Tracker>();
  Run();
  EXPECT_FALSE(second);
  EXPECT_EQ(Tracker::Current(), &first);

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

class Sampler : public AssetSingleton<Sampler> {
 public:
  int Count = 3;
  static auto Fields() { return engine::Fields<&Sampler::Count>(); }
  static inline std::string story;

 protected:
  void OnEnabled() override { story += "enabled " + std::to_string(Current()->Count) + ", "; }
  void OnDisabled() override { story += Current() ? "" : "disabled, "; }
};

TEST_F(SingletonsTest, OneSetOfSettingsIsInForce) {
  EXPECT_FALSE(Sampler::Current());
  EXPECT_THROW(Sampler::Load(), engine::ContentError);
  engine::Files::Write((engine::Content::Folder() / "settings/Sampler.settings").string(), "Count: 5");
  Sampler::Load();
  EXPECT_FALSE(Sampler::Enable(std::make_unique<Sampler>()));
  EXPECT_EQ(Sampler::Current()->Count, 5);
  Sampler::Disable();
  EXPECT_TRUE(Sampler::Enable(std::make_unique<Sampler>()));
  EXPECT_EQ(Sampler::story, "enabled 5, disabled, enabled 3, ");
}

}  // namespace
}  // namespace core
