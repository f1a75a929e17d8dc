#include "engine/picture/ModelIcon.h"

#include <map>

#include "engine/base/PerRun.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Window.h"
#include "engine/picture/shapes/Mesh.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

constexpr float kFieldOfView = 12;

using Icons = std::map<std::pair<std::string, int>, std::shared_ptr<const Texture>>;
void ForgetUnused();
PerRun<Icons> icons([] {
  Content::OnUnload() += Callback<>::To<&ForgetUnused>();
  return Icons();
});

void ForgetUnused() {
  std::erase_if(*icons, [](const auto& entry) { return entry.second.use_count() == 1; });
}

// So that it fills the picture but for a narrow rim.
void Aim(Camera& camera, const Bounds& bounds) {
  const float distance = bounds.Radius() * 0.98f / std::sin(glm::radians(kFieldOfView / 2));
  camera.FieldOfView = kFieldOfView;
  camera.Near = distance - 2 * bounds.Radius();
  camera.Far = distance + 2 * bounds.Radius();
  camera.Background = {0, 0, 0, 0};
  SceneObject& eye = camera.Owner();
  eye.SetAngles({28, 160, 0});
  eye.SetPosition(bounds.Middle() - eye.Forward() * distance);
}

}  // namespace

std::shared_ptr<const Texture> GetModelIcon(const std::string& model, int size) {
  if (!Window::IsOpen()) return nullptr;
  auto& icon = (*icons)[{model, size}];
  if (icon && icon->IsUsable()) return icon;
  SceneObject& stage = SceneObject::Create("Icon");
  Model& shown = stage.Add<Model>();
  try {
    shown.Show(model);
    Camera& camera = SceneObject::Create("Camera", &stage).Add<Camera>();
    Aim(camera, shown.GetMesh()->bounds);
    camera.Only = &stage;
    icon = camera.FillTexture({size, size});
    Picture::Draw(camera);
  } catch (...) {
    stage.DestroyNow();
    throw;
  }
  stage.DestroyNow();
  return icon;
}

}  // namespace engine
