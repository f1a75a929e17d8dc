// Draws models side by side into a PNG, to be looked at while they are written.

#include <cstdio>

#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "engine/picture/ModelIcon.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/Window.h"
#include "engine/picture/shapes/Recipe.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

const char* const kHelp =
    "show-models FILE.png [--icons] [--true-size] [--turn DEGREES] [--pitch DEGREES] [--size W H] "
    "[MODEL...]\n"
    "show-models FILE.png --scene NAME [--at X Z] [--distance D] [...]\n"
    "Without names it draws all models there are.\n";

struct Wish {
  std::string file;
  std::vector<std::string> models;
  std::string scene;
  bool isTrueSize = false;
  bool isIcons = false;
  float turn = 25;
  float pitch = 40;
  // Zero or less lets AddCamera work it out from what it has to show.
  float distance = 0;
  glm::vec3 at{0};
  glm::ivec2 size{1200, 1200};
};

// The box stands on its origin, so with a height of 1 from -1.01 its top lies at -0.01, just below
// models that stand at 0.
void AddGround() {
  Model& ground = SceneObject::Create("Ground").Add<Model>();
  ground.Edit() = Recipe::Parse("box 200 1 200 at 0 -1.01 0 color cream", "ground").Build();
  ground.Rewrite();
}

// A model's own name may look like a path.
std::string ObjectOf(size_t model) {
  // The index keeps two objects of the same model apart, and PutUpIcons finds them again by it.
  return "Model" + std::to_string(model);
}

// In rows from the left, as big as they are or all equally big. Returns the sheet's size.
glm::vec2 Place(const Wish& wish) {
  glm::vec2 cell(2.6f, 3.4f);
  std::vector<Model*> models;
  for (const std::string& name : wish.models) {
    Model& model = SceneObject::Create(ObjectOf(models.size())).Add<Model>();
    model.Show(name);
    models.push_back(&model);
    const glm::vec3 size = model.GetMesh()->bounds.Size();
    const Mesh shadow = Recipe::Get(name)->Build(Recipe::Level::Shadow);
    std::printf("%-16s %5d triangles, %4d in its shadow; %5.2f wide, %5.2f high, %5.2f deep\n", name.c_str(),
                model.GetMesh()->CountTriangles(), shadow.CountTriangles(), size.x, size.y, size.z);
    // Seen from above at a slant, a tall model covers ground behind it, so height adds to the
    // depth of a cell. One 4 wide, 3 high and 2 deep needs 4.8 by 2 + 2.7 + 0.8 = 5.5.
    if (wish.isTrueSize) cell = glm::max(cell, glm::vec2(size.x + 0.8f, size.z + size.y * 0.9f + 0.8f));
  }
  // Chosen so that the sheet's width over its depth comes near 0.8 of the picture's aspect. Ten
  // models in the least cell on a square picture give sqrt(10 * 3.4 / 2.6 * 0.8) = 3.2, so 4
  // columns and, rounded up, 3 rows.
  const auto columns = static_cast<int>(
      std::ceil(std::sqrt(static_cast<float>(models.size()) * cell.y / cell.x *
                          static_cast<float>(wish.size.x) / static_cast<float>(wish.size.y) * 0.8f)));
  const int rows = (static_cast<int>(models.size()) + columns - 1) / columns;
  for (size_t i = 0; i < models.size(); ++i) {
    const auto column = static_cast<float>(static_cast<int>(i) % columns);
    const auto row = static_cast<float>(static_cast<int>(i) / columns);
    SceneObject& object = models[i]->Owner();
    // Centred on the origin: 4 columns of 2.6 run from -3.9 to 3.9. The first row gets the
    // greatest z.
    object.SetPosition({(column - static_cast<float>(columns - 1) / 2) * cell.x, 0,
                        (static_cast<float>(rows - 1) / 2 - row) * cell.y});
    object.SetAngles({0, 180 + wish.turn, 0});
    const glm::vec3 size = models[i]->GetMesh()->bounds.Size();
    if (!wish.isTrueSize) object.SetLocalScale(glm::vec3(2.1f / std::max({size.x, size.y, size.z})));
  }
  return {static_cast<float>(columns) * cell.x, static_cast<float>(rows) * cell.y};
}

void AddCamera(const Wish& wish, const glm::vec2& sheet) {
  Camera& camera = SceneObject::Create("Camera").Add<Camera>();
  const float sine = std::sin(glm::radians(wish.pitch));
  const float aspect = static_cast<float>(wish.size.x) / static_cast<float>(wish.size.y);
  // The height that must fit into view: either what the sheet's width asks for, or its depth
  // foreshortened by the pitch plus 1 for what stands on it. A sheet of 10.4 by 10.2 on a square
  // picture at 40 degrees needs max(10.4, 7.6) * 1.02 = 10.6.
  const float height = std::max(sheet.x / aspect, sheet.y * sine + 1) * 1.02f;
  // The 10 degrees are half of FieldOfView below and must change with it. A height of 10.6 gives a
  // distance of about 30.
  const float distance = wish.distance > 0 ? wish.distance : height / 2 / std::tan(glm::radians(10.0f));
  camera.FieldOfView = 20;
  camera.Near = distance * 0.3f;
  camera.Far = distance * 2;
  camera.Owner().SetAngles({wish.pitch, 0, 0});
  // Backs away from a point 0.7 above the target along the view, so the angles have to be set
  // first.
  camera.Owner().SetPosition(wish.at + glm::vec3(0, 0.7f, 0) - camera.Owner().Forward() * distance);
}

// Each model's icon in front of a plain ground, as the interface shows them.
void PutUpIcons(const Wish& wish) {
  const auto columns = static_cast<int>(std::ceil(std::sqrt(wish.models.size())));
  for (size_t i = 0; i < wish.models.size(); ++i) {
    SceneObject::FindByName(ObjectOf(i))->Destroy();
    Sprite& sprite = SceneObject::Create("Icon").Add<Sprite>();
    sprite.SetTexture(GetModelIcon(wish.models[i]));
    sprite.Faces = Facing::Camera;
    sprite.Size = glm::vec2(2);
    const auto column = static_cast<float>(static_cast<int>(i) % columns);
    const auto row = static_cast<float>(static_cast<int>(i) / columns);
    sprite.Owner().SetPosition({(column - static_cast<float>(columns - 1) / 2) * 2.2f, 2,
                                (static_cast<float>(columns - 1) / 2 - row) * 3.2f});
  }
}

void Run(const Wish& wish) {
  Window::Open({.size = wish.size, .isHidden = true});
  if (wish.scene.empty()) {
    AddGround();
    // Place runs before the camera is made, since its result is the size to be framed.
    AddCamera(wish, Place(wish));
  } else {
    Scenes::Load(wish.scene);
    Frame::Run(1.0 / 60);
    // A scene's own camera wins, and then --at, --pitch and --distance have no effect.
    if (!Camera::Main()) AddCamera(wish, {20, 20});
  }
  if (wish.isIcons) PutUpIcons(wish);
  // Lets 1.5 seconds of game time pass before the picture is taken.
  for (int i = 0; i < 90; ++i) Frame::Run(1.0 / 60);
  Window::SavePicture(wish.file);
  const Picture::Cost& cost = Picture::LastCost();
  std::printf("%d draw calls, %d triangles, %.1f ms\n", cost.drawCalls, cost.triangles, cost.milliseconds);
  Frame::End();
  Window::Close();
}

}  // namespace
}  // namespace engine

int main(int count, char** words) {
  engine::Wish wish;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    // Moves the loop on to the next word; without one, or when it isn't a number, the result is 0.
    // Where two are read, a comma operator keeps them in order, which arguments of a single call
    // would not.
    const auto number = [&] { return ++i < count ? std::strtof(words[i], nullptr) : 0; };
    if (word == "--icons")
      wish.isIcons = true;
    else if (word == "--true-size")
      wish.isTrueSize = true;
    else if (word == "--turn")
      wish.turn = number();
    else if (word == "--pitch")
      wish.pitch = number();
    else if (word == "--distance")
      wish.distance = number();
    else if (word == "--at")
      wish.at = glm::vec3(number(), 0, 0), wish.at.z = number();
    else if (word == "--scene" && i + 1 < count)
      wish.scene = words[++i];
    else if (word == "--size")
      wish.size.x = static_cast<int>(number()), wish.size.y = static_cast<int>(number());
    else if (wish.file.empty())
      wish.file = word;
    else
      wish.models.push_back(word);
  }
  // An unknown option that comes before any file name ends up as the file, so the dashes show the
  // mistake. After the file name it would count as a model.
  if (wish.file.empty() || wish.file.starts_with("--")) {
    std::fputs(engine::kHelp, stderr);
    return 2;
  }
  if (wish.models.empty() && wish.scene.empty()) {
    for (const std::string& file : engine::Content::List("models", ".model")) {
      // Cuts off the 7 characters of "models/" and the 6 of ".model": "models/chair.model" has 18,
      // which leaves the 5 of "chair".
      wish.models.push_back(file.substr(7, file.size() - 13));
    }
  }
  try {
    engine::Run(wish);
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}
