/*
 * Orders the close-up level from ModelBatch for each model found on the stage that has a name.
 */
#include "engine/picture/CloseUps.h"

#include "engine/picture/Model.h"
#include "engine/picture/drawing/ModelBatch.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void OrderCloseUps(const SceneObject& stage) {
  for (const Model* model : stage.FindAll<Model>(true)) {
    if (!model->Name.text.empty()) ModelBatch::Order(model->Name.text, Recipe::Level::CloseUp);
  }
}

}  // namespace engine
