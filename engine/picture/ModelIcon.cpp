/*
 * Draws small pictures of models and persons and keeps them by name and size. Draw does what both
 * kinds share: it looks for a kept picture, and otherwise builds a stage in the scene, lets `pose`
 * fill it, aims a camera at the room that takes, and removes the stage again. GetModelIcon shows
 * one model as it is, while GetPortrait strips a template down to its models, folds away what
 * isn't part of the upper body and frames the rest.
 */
#include "engine/picture/ModelIcon.h"

#include <map>

#include "engine/base/Angles.h"
#include "engine/base/PerRun.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Window.h"
#include "engine/picture/shapes/Mesh.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

constexpr float kFieldOfView = 12;
constexpr glm::vec3 kFromAbove{28, 160, 0};

using Icons = std::map<std::pair<std::string, int>, std::shared_ptr<const Texture>>;
void ForgetUnused();
PerRun<Icons> icons([] {
  Content::OnUnload() += Callback<>::To<&ForgetUnused>();
  return Icons();
});

void ForgetUnused() {
  // A count of 1 means that only this map still holds the picture.
  std::erase_if(*icons, [](const auto& entry) { return entry.second.use_count() == 1; });
}

// What the picture has room for.
struct Room {
  glm::vec3 middle;
  float radius;
};

void Aim(Camera& camera, const Room& room) {
  // The sine and not the tangent, because the edges of the view touch the ball in front of its
  // middle. A radius of 1 gives a distance of about 9.6.
  const float distance = room.radius / std::sin(glm::radians(kFieldOfView / 2));
  camera.FieldOfView = kFieldOfView;
  // The ball needs one radius to each side; the second one is to spare.
  camera.Near = distance - 2 * room.radius;
  camera.Far = distance + 2 * room.radius;
  camera.Background = {0, 0, 0, 0};
  SceneObject& eye = camera.Owner();
  eye.SetAngles(kFromAbove);
  eye.SetPosition(room.middle - eye.Forward() * distance);
}

// `pose` puts up on the stage what is to be seen, and says how much room it takes.
template <class Pose>
std::shared_ptr<const Texture> Draw(const std::string& name, int size, const Pose& pose) {
  if (!Window::IsOpen()) return nullptr;
  // A reference into the map: when `pose` throws on the first try, the entry stays empty and the
  // next call tries again.
  auto& icon = (*icons)[{name, size}];
  if (icon && icon->IsUsable()) return icon;
  SceneObject& stage = SceneObject::Create("Icon");
  try {
    const Room room = pose(stage);
    Camera& camera = SceneObject::Create("Camera", &stage).Add<Camera>();
    Aim(camera, room);
    camera.Only = &stage;
    icon = camera.FillTexture({size, size});
    Picture::Draw(camera);
  } catch (...) {
    // The stage stands in the scene itself, so it must go on this way out too.
    stage.DestroyNow();
    throw;
  }
  stage.DestroyNow();
  return icon;
}

// ---- portraits

// What a template shows, without what it does: nobody begins to work in his picture.
std::vector<Model*> PutUp(const std::string& person, SceneObject& stage) {
  stage.SetActive(false);
  Blueprint::GetTemplate(person)->Copy(&stage).Visit([](const SceneObject& object) {
    // Walks over a copy of the list, because destroying a component changes the list itself.
    for (Component* component : std::vector(object.Components())) {
      if (!dynamic_cast<Model*>(component)) SceneObject::DestroyNow(*component);
    }
  });
  stage.SetActive(true);
  const auto models = stage.FindAll<Model>();
  // OnStart would do this too, but the picture is drawn within the same call, and hats must follow
  // their heads by then.
  for (Model* model : models) model->FindWearer();
  return models;
}

// A face is to be as large as the picture allows.
Room Surround(std::vector<glm::vec3> points) {
  const glm::quat turn = RotationFromAngles(kFromAbove);
  // Into the camera's own axes, where x and y are what the picture shows and depth takes no room.
  for (glm::vec3& point : points) point = glm::inverse(turn) * point;
  const Bounds seen = Bounds::Around(points);
  // Half the longer side and 4 percent of margin: 2 wide and 3 high gives 1.56. The middle is
  // turned back into the world.
  return {turn * seen.Middle(), std::max(seen.Size().x, seen.Size().y) * 0.52f};
}

// Legs would take room from the face. Adds what is left of the model to `points`.
void Seat(Model& model, std::vector<glm::vec3>& points) {
  const Mesh& mesh = *model.GetMesh();
  const int body = mesh.FindPart("body");
  std::vector<bool> isSeen(mesh.parts.size(), true);
  // Of the parts right below the root only the body stays, and the others share the fate of their
  // parent: a head on the body stays, a foot on a leg goes with it. This needs parents to stand
  // before their children. Without a body below the root, nothing is hidden.
  for (size_t part = 1; part < mesh.parts.size() && body > 0; ++part) {
    const auto above = static_cast<size_t>(mesh.parts[part].parent);
    isSeen[part] = above == 0 ? static_cast<int>(part) == body : isSeen[above];
    // A scale of 0 draws the part together into a point, so nothing of it is seen.
    if (!isSeen[part]) model.PosePart(static_cast<int>(part), {.scale = glm::vec3(0)});
  }
  const glm::mat4& matrix = model.Owner().Matrix();
  for (const Mesh::Vertex& vertex : mesh.vertices) {
    // Hidden parts are left out, or the frame would still keep room for them.
    if (isSeen[vertex.part]) points.emplace_back(matrix * glm::vec4(vertex.position, 1));
  }
}

}  // namespace

std::shared_ptr<const Texture> GetModelIcon(const std::string& model, int size) {
  return Draw(model, size, [&](SceneObject& stage) {
    Model& shown = stage.Add<Model>();
    shown.Show(model);
    const Bounds& bounds = shown.GetMesh()->bounds;
    // The ball reaches the corners of the box, so 2 percent less brings the model a little closer.
    return Room{bounds.Middle(), bounds.Radius() * 0.98f};
  });
}

std::shared_ptr<const Texture> GetPortrait(const std::string& person, int size) {
  const std::string file = "templates/" + person + ".template";  // there may be a model of the same name
  return Draw(file, size, [&](SceneObject& stage) {
    std::vector<glm::vec3> points;
    for (Model* model : PutUp(person, stage)) Seat(*model, points);
    // Thrown within `pose`, so Draw still removes the stage.
    if (points.empty()) throw ContentError(file, 1, "nothing here can be seen, so there is no picture of it");
    return Surround(std::move(points));
  });
}

}  // namespace engine
