#include "engine/picture/drawing/SmallShadows.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/picture/Model.h"
#include "engine/picture/drawing/Records.h"
#include "engine/picture/shapes/Recipe.h"

namespace engine {
namespace {

constexpr float kSmall = 2;
constexpr float kLift = 0.09f;  // clear of the ground below, which would flicker where they touch
constexpr int kStride = 6;      // three rows that shadows don't need, and where it is

}  // namespace

bool SmallShadows::Takes(const Model& model) {
  const glm::vec3 size = model.GetMesh()->bounds.Size();
  return std::max({size.x, size.y, size.z}) < kSmall;
}

void SmallShadows::Write(const glm::vec3& toSun, Records& records) {
  table_ = records.Count();
  records.Add(glm::uvec4(table_ + 1, 0, kStride, 0));
  for (const Model* model : models_) {
    const Bounds& bounds = model->GetMesh()->bounds;
    const glm::mat4 place =
        glm::translate(glm::mat4(1), toSun * kLift) * glm::translate(model->PartMatrix(0), bounds.Middle());
    for (int row = 0; row < 3; ++row) records.Add(glm::uvec4(0));
    records.Add(glm::scale(place, bounds.Size() * 0.52f));
  }
}

int SmallShadows::Draw() {
  if (!ball_.AreFilled()) {
    ball_.Fill(Recipe::Parse("ball 1 color white", "ball").Build(Recipe::Level::Shadow));
  }
  return ball_.Draw(static_cast<int>(models_.size()));
}

}  // namespace engine
