/*
 * Follows scenes through requests that come while another load is running, through plain adding
 * and through replacing. The fixture enters two scenes in turn, which leaves Town loaded and
 * active and both scene files on disk. Loads need frames, so the tests call Run before they look
 * at the result.
 */
#include "core/SceneFixture.h"
#include "core/SceneLord.h"

namespace core {
namespace {

class SceneLordTest : public SceneFixture {
 protected:
  SceneLordTest() {
    Enter("Farm");
    Enter("Town");
  }
  static std::string Loaded() {
    std::string names;
    for (const engine::Scene* scene : engine::Scenes::All()) names += scene->Name + " ";
    return names;
  }
};

TEST_F(SceneLordTest, LoadsOneSceneAtATime) {
  const engine::LogCapture log;
  SceneLord::AddActiveScene("Farm");
  // Asking again for the scene on its way is silent; only another name is refused with a warning.
  SceneLord::AddActiveScene("Farm");
  EXPECT_EQ(log.Text(), "");
  SceneLord::LoadScene("Cellar");
  EXPECT_EQ(log.Text(), "[Tonsole] Already loading scene #Farm, can't queue another one!\n");
  Run(2);
  EXPECT_EQ(Loaded(), "Town Farm ");
  EXPECT_EQ(engine::Scenes::Active().Name, "Farm");
}

TEST_F(SceneLordTest, AddsScenesBesideTheActiveOne) {
  SceneLord::AddScene("Farm");
  Run(2);
  EXPECT_EQ(Loaded(), "Town Farm ");
  EXPECT_EQ(engine::Scenes::Active().Name, "Town");
  SceneLord::AppQuit();
  EXPECT_TRUE(engine::Frame::IsQuitAsked());
}

TEST_F(SceneLordTest, AnotherSceneTakesTheActiveOnesPlace) {
  SceneLord::LoadScene("Farm");
  Run(2);
  EXPECT_EQ(Loaded(), "Farm ");
  const engine::LogCapture log;
  // No file was written for this scene, so the load fails and Farm has to stay.
  SceneLord::LoadScene("Nowhere");
  Run(2);
  EXPECT_EQ(Loaded(), "Farm ");
}

}  // namespace
}  // namespace core
