#pragma once

#include <glm/mat4x4.hpp>
#include <memory>
#include <vector>

#include "engine/picture/Picture.h"
#include "engine/picture/Shader.h"
#include "engine/picture/drawing/FlatPainter.h"
#include "engine/picture/drawing/JointCalls.h"
#include "engine/picture/drawing/ModelBatch.h"
#include "engine/picture/drawing/Records.h"
#include "engine/picture/drawing/ShadowMap.h"
#include "engine/picture/drawing/SmallShadows.h"

namespace engine {

class Model;
class Texture;

// Draws one camera's picture: shadows, solid things, see-through things, flat things.
class WorldPainter {
 public:
  WorldPainter();

  void Draw(Camera& camera, bool isSimple, Picture::Cost& cost);

 private:
  void Aim(Camera& camera);
  void BindTarget(Camera& camera, int samples);
  // Takes the picture from there to the screen or into the camera's texture.
  void Deliver(Camera& camera);
  void Collect(const Camera& camera, bool hasShadows);
  void Collect(const Model& model, bool isInView, bool hasShadows);
  void WriteRecords(const Camera& camera);
  void WriteContact(const Model& model);
  void DrawShadows(Picture::Cost& cost);
  void SetLight(const Shader& shader, const Camera& camera, bool hasShadows) const;
  void DrawModels(Picture::Cost& cost);
  void DrawContacts(Picture::Cost& cost);
  void DrawClearModels(Picture::Cost& cost);

  Shader model_;
  Shader shadow_;
  Shader contact_;
  std::unique_ptr<Texture> patches_;
  FlatPainter flat_;
  ShadowMap shadows_;
  SmallShadows smallShadows_;
  Records records_;
  JointCalls shadowCalls_;
  JointCalls viewCalls_;
  unsigned noVertices_ = 0;

  // Of the picture being drawn, kept for their memory only.
  glm::mat4 view_{1};
  glm::vec3 toSun_{0, 1, 0};
  Recipe::Level level_ = Recipe::Level::World;
  std::vector<ModelBatch*> batches_;
  std::vector<const Model*> standing_;
  std::vector<const Model*> clear_;
  int table_ = 0;
  int contactRecord_ = 0;
  int clearRecord_ = 0;
};

}  // namespace engine
