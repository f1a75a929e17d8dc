/*
 * Checks recipes, drawing, visibility, poses, the camera rig and particles through the engine's
 * public calls. Tests that look at colours open a hidden window, draw, and read single pixels back
 * at places found with Camera::ToScreen. Light changes the shades, so lit surfaces are compared by
 * channel with a margin, and only unlit ones exactly. The other tests open no window and just run
 * frames of 0.1 seconds. Each test starts from an empty scene, because TearDown ends the run and
 * counts the objects left over.
 */
#include <epoxy/gl.h>
#include <gtest/gtest.h>

#include <fstream>
#include <glm/gtc/quaternion.hpp>

#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/picture/Camera.h"
#include "engine/picture/CameraRig.h"
#include "engine/picture/Model.h"
#include "engine/picture/ModelIcon.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/Window.h"
#include "engine/picture/shapes/Recipe.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

class PictureTest : public testing::Test {
 protected:
  // The run ends before the count, so any object still alive then is a leak, and the window closes
  // last. This also runs after tests that opened no window.
  void TearDown() override {
    Frame::End();
    EXPECT_EQ(Object::CountAlive(), 0);
    Window::Close();
  }

  // Looks along z from a little above the ground, at what stands at the origin.
  static Camera& AddCamera() {
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.Owner().SetPosition({0, 1, -20});
    return camera;
  }

  // Builds the mesh from recipe text, so that a test can have its own shape without a model file.
  static Model& AddModel(const std::string& recipe) {
    Model& model = SceneObject::Create("Model").Add<Model>();
    model.Edit() = Recipe::Parse(recipe, "test").Build();
    model.Rewrite();
    return model;
  }

  // Of the picture drawn last, counted from its lower left corner.
  static glm::ivec3 ColorAt(const glm::vec3& place) {
    // Reads from whichever framebuffer is bound; DrawAll leaves the window's bound when it has
    // drawn. The alpha is dropped in the conversion to three numbers.
    glm::u8vec4 color;
    glReadPixels(static_cast<int>(place.x), static_cast<int>(place.y), 1, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                 &color);
    return color;
  }

  // Counted from its upper left corner.
  static glm::u8vec4 ColorIn(const Texture& texture, int x, int y) {
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Id(), 0);
    glm::u8vec4 color;
    glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &color);
    // Deleting the bound framebuffer sets the binding back to 0. The texture itself stays.
    glDeleteFramebuffers(1, &framebuffer);
    return color;
  }
};

TEST_F(PictureTest, ARecipeThatIsWrongSaysWhereAndWhy) {
  // Each text is paired with the whole message, including the name "t" and the line at fault. The
  // limit on pieces holds for nested repeats too: 200 groups of 60 balls make 12,000, though
  // neither number alone is over 10,000.
  const std::pair<const char*, const char*> cases[] = {
      {"box 1 1 1 color red\nbax 1 1 1 color red",
       "t:2: there is no \"bax\": a model is made of box, ball, cylinder, cone, lathe, slab, tube, group, "
       "part, slot "
       "and use"},
      {"box 1 1 1", "t:1: this box has no color"},
      {"box 1 1 color red", "t:1: a box has a width, a height and a depth"},
      {"box 1 1 1 color reddish", "t:1: there is no colour \"reddish\" in the palette"},
      {"box 1 1 1 colour red", "t:1: \"colour\" says nothing about a box"},
      {"ball 1 round 0.1 color red", "t:1: \"round\" says nothing about a ball"},
      {"group at 1\n  ball 1 color red", "t:1: \"at\" is followed by three numbers"},
      {"part lid\n  ball 1 color red\npart lid", "t:3: there are two parts \"lid\""},
      {"ball 1 color red scatter 5 2 2 clear 3 3",
       "t:1: \"clear\" leaves no room within the width and depth of \"scatter\""},
      {"ball 1 color red scatter 2000000000 2 2", "t:1: a model has at most 10,000 pieces"},
      {"group repeat 200\n  ball 1 color red repeat 60", "t:2: a model has at most 10,000 pieces"},
      {"use nothing", "t:1: there is no model \"nothing\""},
      {"use person hat=red", "t:1: the model \"person\" has no slot \"hat\""},
  };
  for (const auto& [text, sentence] : cases) {
    try {
      Recipe::Parse(text, "t");
      // Reached only when Parse accepts the text.
      ADD_FAILURE() << text;
    } catch (const ContentError& error) {
      EXPECT_STREQ(error.what(), sentence);
    }
  }
  // Models and colours named in a blueprint are checked while it is parsed, before any object is
  // made.
  EXPECT_THROW(Blueprint::Parse("object a\n  Model Name=nothing", "t"), ContentError);
  EXPECT_THROW(Blueprint::Parse("object a\n  Model Colors=\"top reddish\"", "t"), ContentError);
}

TEST_F(PictureTest, AllModelsCanBeBuiltAndAreCheap) {
  for (const std::string& file : Content::List("models", ".model")) {
    // Cuts off "models/" with 7 characters and ".model" with 6: "models/cap.model" has 16, so 3
    // are left from the seventh on, "cap".
    const Mesh mesh = Recipe::Get(file.substr(7, file.size() - 13))->Build();
    EXPECT_GT(mesh.CountTriangles(), 0) << file;
    EXPECT_LT(mesh.CountTriangles(), 12000) << file;
  }
}

TEST_F(PictureTest, SurfacesAreClosedAndFaceOutward) {
  for (const char* solid :
       {"box 1 2 3", "box 1 1 1 round 0", "ball 0.5 1 0.7", "cylinder 0.5 1 top 0.2", "cone 1 2",
        "lathe 0.5 0 0.7 0.5 0 1 smooth", "slab 0.4 0 0 1 0 1 1 0.5 0.4 0 1", "tube 0.1 0 0 0 0 1 0 1 1 0"}) {
    const Mesh mesh = Recipe::Parse(std::string(solid) + " color red", "t").Build(Recipe::Level::CloseUp);
    float volume = 0;
    for (size_t i = 0; i < mesh.indices.size(); i += 3) {
      const auto at = [&](size_t corner) { return mesh.vertices[mesh.indices[i + corner]].position; };
      // Each triangle spans a tetrahedron with the origin, and the signed volumes add up to that
      // of the closed body. The minus fits the winding of outward faces here; a body turned inside
      // out would come out negative.
      volume -= glm::dot(at(0), glm::cross(at(1), at(2))) / 6;
    }
    const glm::vec3 size = mesh.bounds.Size();
    // A body can't fill more than its bounds: for "box 1 2 3" that is 6, with a thousandth added
    // for rounding. The lower limit is small because a bent tube fills little of its box.
    EXPECT_GT(volume, 0.02f * size.x * size.y * size.z) << solid;
    EXPECT_LT(volume, size.x * size.y * size.z * 1.001f) << solid;
  }
}

TEST_F(PictureTest, APictureShowsWhatStandsThere) {
  Window::Open({.size = {200, 300}, .isHidden = true});
  Camera& camera = AddCamera();
  camera.Background = {0, 0, 1, 1};
  Model& box = AddModel("slot side green\nbox 2 2 2 color side");
  Window::Draw();
  // The middle of the side at z -1, which faces the camera at z -20. The place three up, read
  // below, lies above the box and shows the bare background.
  const glm::ivec3 green = ColorAt(camera.ToScreen({0, 1, -1}));
  EXPECT_GT(green.y, green.x + 40);
  EXPECT_GT(green.y, green.z + 40);
  EXPECT_EQ(ColorAt(camera.ToScreen({0, 3, 0})), glm::ivec3(0, 0, 255));

  box.SetColor("side", {1, 0, 0, 1});
  box.Alpha = 0.5f;
  Window::Draw();
  const glm::ivec3 mixed = ColorAt(camera.ToScreen({0, 1, -1}));
  // At half alpha both must show: red from the box, and about half of the blue 255 from the
  // background, hence more than 100.
  EXPECT_GT(mixed.x, 60);
  EXPECT_GT(mixed.z, 100);

  box.Alpha = 1;
  Sprite& plate = SceneObject::Create("Plate").Add<Sprite>();
  plate.Tint = {1, 1, 0, 1};
  // Nearer to the camera than the box. Its colour is compared exactly, since a sprite shows its
  // tint without light.
  plate.Owner().SetPosition({0, 0, -3});
  Window::Draw();
  EXPECT_EQ(ColorAt(camera.ToScreen({0, 0, -3})), glm::ivec3(255, 255, 0));
}

TEST_F(PictureTest, ASchemePaintsWhatChoosesNoColorItself) {
  Window::Open({.size = {300, 200}, .isHidden = true});
  const Camera& camera = AddCamera();
  // Three walls, three cases: Plain takes red from the scheme of the house, Own keeps the blue it
  // names itself, and the wall in the annex follows the nearer scheme, green.
  Blueprint::Parse(R"(object House
  ColorScheme Colors="wall red, sail green"
  object Plain at -5 0
    Model Name=wall
  object Own at 0 0
    Model Name=wall Colors="wall blue"
  object Annex
    ColorScheme Colors="wall green"
    object Wall at 5 0
      Model Name=wall)",
                   "t")
      ->PlaceIn(Scenes::Active());
  Frame::Run(0.1);
  Window::Draw();
  const auto strongest = [&](float x) {
    const glm::ivec3 color = ColorAt(camera.ToScreen({x, 1.2f, 0}));
    // Pairs compare by their first value, so the largest one carries the letter of the strongest
    // channel.
    return std::max({std::pair(color.r, 'r'), std::pair(color.g, 'g'), std::pair(color.b, 'b')}).second;
  };
  EXPECT_EQ(strongest(-5), 'r');
  EXPECT_EQ(strongest(0), 'b');
  EXPECT_EQ(strongest(5), 'g');
}

TEST_F(PictureTest, ShadowsFallAwayFromTheSun) {
  Window::Open({.size = {200, 200}, .isHidden = true});
  Camera& camera = AddCamera();
  // 20 up and 20 back, turned down by 45 degrees, the camera looks straight at the origin.
  camera.Owner().SetPosition({0, 20, -20});
  camera.Owner().SetAngles({45, 0, 0});
  AddModel("box 40 1 40 at 0 -1 0 color white\nbox 0.6 3 0.6 color white");
  Window::Draw();
  const auto sum = [](const glm::ivec3& color) { return color.x + color.y + color.z; };
  // Both places lie on the floor outside the post, which reaches 0.3 to each side. The second is
  // on the far side from the sun, in the post's shadow, and must be clearly darker.
  const int inSun = sum(ColorAt(camera.ToScreen({1, 0, -0.9f})));
  EXPECT_GT(inSun, sum(ColorAt(camera.ToScreen({-0.8f, 0, 0.7f}))) + 60);
}

TEST_F(PictureTest, APortraitShowsItsFigureAlone) {
  Window::Open({.size = {100, 100}, .isHidden = true});
  AddCamera();
  Camera& portrait = AddCamera();
  AddModel("box 9 9 0.1 at 0 0 5 color red");
  // The red wall stands behind the ball, but Only leaves it out of this camera's picture. The
  // corner therefore keeps the background with its alpha of 0, while the ball is opaque.
  portrait.Only = &AddModel("ball 1 at 0 1 0 color green").Owner();
  portrait.Background = {0, 0, 0, 0};
  const auto texture = portrait.FillTexture({64, 64});
  Window::Draw();
  const glm::u8vec4 middle = ColorIn(*texture, 32, 32);
  EXPECT_EQ(ColorIn(*texture, 2, 2), glm::u8vec4(0));
  EXPECT_GT(middle.g, middle.r + 40);
  EXPECT_EQ(middle.a, 255);
}

// Counts how often its game code was started; making a portrait must leave that at zero.
class Busybody : public Component {
 public:
  static inline int Started = 0;
  void OnCreated() override { ++Started; }
};
// Registered, so that the template text below can name it.
const Registered<Busybody> registeredBusybody;

TEST_F(PictureTest, WhoeverSitsForAPortraitWearsHisClothesAndDoesNothing) {
  const ScratchFolders folders;
  const std::filesystem::path content = Content::Folder();
  const std::filesystem::path scratch = folders.Path();
  // Links to the real models and palette, so that only the templates are the test's own.
  for (const char* name : {"models", "palette"})
    std::filesystem::create_symlink(content / name, scratch / name);
  std::filesystem::create_directory(scratch / "templates");
  // The stream is a temporary: it is closed at the end of this statement, before GetPortrait reads
  // the file.
  std::ofstream(scratch / "templates/somebody.template") << R"(
object Somebody
  Busybody
  object Figure
    Model Name=person Colors="top green"
    object Hat at 0 1.84 0
      Model Name=cap On=head Colors="cap blue"
)";
  Content::SetFolder(scratch);
  Window::Open({.size = {100, 100}, .isHidden = true});
  const auto portrait = GetPortrait("somebody", 64);
  // Rows count from the top, so 50 of 64 is low in the picture, at the chest, and 10 is near the
  // top, at the cap.
  const glm::u8vec4 chest = ColorIn(*portrait, 32, 50);
  const glm::u8vec4 cap = ColorIn(*portrait, 32, 10);
  EXPECT_GT(chest.g, chest.b + 40);
  EXPECT_GT(cap.b, cap.r + 40);
  EXPECT_EQ(Busybody::Started, 0);
  // The folder is a setting that outlasts the test, so the following ones need the real one back.
  Content::SetFolder(content);
}

// Seen is a balance: 1 in view and 0 out of it. A notice sent twice would show as 2 or -1.
class Observer : public Component {
 public:
  int Seen = 0;
  void OnBecameVisible() override { ++Seen; }
  void OnBecameInvisible() override { --Seen; }
};

TEST_F(PictureTest, ComponentsHearWhenTheirObjectComesIntoView) {
  AddCamera();
  Model& model = AddModel("ball 1 color red");
  Observer& observer = model.Owner().Add<Observer>();
  // One frame is enough, because so few visuals are all looked at every time.
  Frame::Run(0.1);
  EXPECT_EQ(observer.Seen, 1);
  EXPECT_TRUE(model.IsOnScreen());
  // 50 to the side at a distance of 20 is about 68 degrees off the camera's axis.
  model.Owner().SetPosition({50, 0, 0});
  Frame::Run(0.1);
  EXPECT_EQ(observer.Seen, 0);
  // Back at the origin, it can now be out of view only because it is inactive.
  model.Owner().SetPosition({});
  model.Owner().SetActive(false);
  Frame::Run(0.1);
  EXPECT_FALSE(model.IsOnScreen());
  model.Owner().SetActive(true);
  Frame::Run(0.1);
  EXPECT_EQ(observer.Seen, 1);
  model.SetEnabled(false);
  // No frame runs in between: disabling a visual tells its object at once.
  EXPECT_EQ(observer.Seen, 0);
}

TEST_F(PictureTest, PartsTurnAroundTheirPivots) {
  const auto blueprint = Blueprint::Parse(R"(
object person at 5 0 0 turn 90
  Model Name=person
  object hat at 0 2 0
    Model Name=cap On=head
)",
                                          "test");
  SceneObject& person = blueprint->Copy();
  Frame::Run(0.1);
  Model& model = *person.Find<Model>();
  const int head = model.FindPart("head");
  EXPECT_EQ(model.FindPart("tail"), -1);
  // Turned upside down around the neck, which is 1.36 up, the top of the hat comes below it.
  model.PosePart(head, {.rotation = glm::angleAxis(glm::pi<float>(), glm::vec3(0, 0, 1))});
  // The place 2 up is 0.64 above the neck, so after half a turn it lies 0.64 below: 1.36 - 0.64 =
  // 0.72. The person's own quarter turn changes nothing, as the place is on the upright axis.
  const glm::vec3 top = glm::vec3(model.PartMatrix(head) * glm::vec4(0, 2, 0, 1));
  EXPECT_NEAR(glm::distance(top, glm::vec3(5, 0.72f, 0)), 0, 1e-4);
  Model& hat = *person.FindChild("hat")->Find<Model>();
  // The hat sits at 0 2 0 on the head, so its origin must follow the pose, without another frame.
  EXPECT_NEAR(glm::distance(glm::vec3(hat.PartMatrix(0)[3]), top), 0, 1e-4);
}

TEST_F(PictureTest, TheRigBlendsBetweenCamerasAndCutsToTheFirst) {
  SceneObject& eye = AddCamera().Owner();
  eye.Add<CameraRig>();
  const auto add = [](float x) -> VirtualCamera& {
    // The function fills in the fields before the component is enabled. Without lag, the eye
    // should stand exactly 10 behind its target.
    return SceneObject::Create("View").Add<VirtualCamera>([&](VirtualCamera& view) {
      view.Follow = &SceneObject::Create("Target");
      view.Follow->SetPosition({x, 0, 0});
      view.Distance = 10;
      view.Lag = 0;
    });
  };
  VirtualCamera& first = add(5);
  Frame::Run(0.1);
  EXPECT_EQ(eye.Position(), glm::vec3(5, 0, -10));
  VirtualCamera& second = add(15);
  for (int i = 0; i < 5; ++i) Frame::Run(0.1);
  // Half a second covers half the way from 5 to 15, so a blend takes about a second; the six
  // frames after it complete it.
  EXPECT_NEAR(eye.Position().x, 10, 0.1);
  for (int i = 0; i < 6; ++i) Frame::Run(0.1);
  EXPECT_NEAR(eye.Position().x, 15, 1e-4);
  second.SetEnabled(false);
  Frame::Run(0.1);
  // Going back is a blend as well: after one frame the eye has hardly left 15.
  EXPECT_GT(eye.Position().x, 14);
  first.SetEnabled(false);
  // A frame without any view makes the next one the first again, so the eye cuts to exactly 5
  // instead of blending.
  Frame::Run(0.1);
  first.SetEnabled(true);
  Frame::Run(0.1);
  EXPECT_EQ(eye.Position().x, 5);
}

TEST_F(PictureTest, ParticlesEndByThemselves) {
  Particles& particles = SceneObject::Create("Puff").Add<Particles>([](Particles& made) {
    made.Burst = 5;
    made.Life = 0.5f;
  });
  // Already there before any frame, because enabling plays the burst; Burst therefore has to be
  // set in the function above.
  EXPECT_EQ(particles.InTheAir().size(), 5);
  // The longest life is 0.5 * 1.25 = 0.625 seconds, and eight frames make 0.8.
  for (int i = 0; i < 8; ++i) Frame::Run(0.1);
  EXPECT_FALSE(particles.IsPlaying());
  particles.Play();
  EXPECT_TRUE(particles.IsPlaying());
}

}  // namespace
}  // namespace engine
