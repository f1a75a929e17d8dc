#include "engine/picture/drawing/WorldPainter.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/picture/Camera.h"
#include "engine/picture/Model.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/Sun.h"
#include "engine/picture/Window.h"
#include "engine/picture/drawing/Frustum.h"
#include "engine/picture/drawing/ModelBatch.h"
#include "engine/picture/drawing/RenderTarget.h"
#include "engine/picture/drawing/WorldShaders.h"
#include "engine/scene/Time.h"

namespace engine {
namespace {

constexpr int kSamples = 4;
constexpr float kGroundHeight = 0.3f;    // floors included, but not the rough soil of beds
constexpr float kNearestDepths = 0.01f;  // nothing but what is on top comes so close
constexpr int kRecordsUnit = 1, kShadowUnit = 2, kPatchesUnit = 3;  // 0 is for making textures

std::string Program(std::initializer_list<const char*> pieces) {
  std::string text;
  for (const char* piece : pieces) text += piece;
  return text;
}

// Soft clouds that repeat without a seam; meadows take their patches from them.
std::unique_ptr<Texture> MakePatches() {
  constexpr int kSize = 512;
  std::vector<float> cloud(kSize * kSize, 0);
  uint32_t chance = 7;
  float weight = 0.5f;
  for (int cells = 5; cells <= 40; cells *= 2, weight *= 0.55f) {
    std::vector<float> grid(static_cast<size_t>(cells) * cells);
    for (float& height : grid) {
      chance = chance * 1664525 + 1013904223;
      height = static_cast<float>(chance >> 8) / 16777216.0f;
    }
    for (int y = 0; y < kSize; ++y) {
      for (int x = 0; x < kSize; ++x) {
        const glm::vec2 place = glm::vec2(x, y) * static_cast<float>(cells) / static_cast<float>(kSize);
        const glm::ivec2 cell(place);
        const glm::vec2 part = glm::smoothstep(glm::vec2(0), glm::vec2(1), place - glm::vec2(cell));
        const auto at = [&](int dx, int dy) {
          return grid[static_cast<size_t>((cell.y + dy) % cells * cells + (cell.x + dx) % cells)];
        };
        cloud[static_cast<size_t>(y) * kSize + x] +=
            weight *
            (glm::mix(glm::mix(at(0, 0), at(1, 0), part.x), glm::mix(at(0, 1), at(1, 1), part.x), part.y) -
             0.5f);
      }
    }
  }
  std::vector<uint8_t> pixels;
  for (const float height : cloud) {
    pixels.push_back(static_cast<uint8_t>(glm::clamp(height * 1.6f + 0.5f, 0.0f, 1.0f) * 255));
  }
  GLuint id = 0;
  glGenTextures(1, &id);
  glBindTexture(GL_TEXTURE_2D, id);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, kSize, kSize, 0, GL_RED, GL_UNSIGNED_BYTE, pixels.data());
  glGenerateMipmap(GL_TEXTURE_2D);
  return std::make_unique<Texture>(id, glm::ivec2(kSize));
}

glm::vec3 LightOf(const Color& color, float strength = 1) {
  const Color linear = color.ToLinear();
  return glm::vec3(linear.r, linear.g, linear.b) * strength;
}

bool IsPartOf(const Component& visual, const SceneObject* only) {
  return !only || &visual.Owner() == only || visual.Owner().IsBelow(*only);
}

}  // namespace

WorldPainter::WorldPainter()
    : model_(Program({kRecordReader, kModelPlace, kModelVertex}), kModelFragment),
      shadow_(Program({kRecordReader, kModelPlace, kShadowVertex}), kEmptyFragment),
      contact_(Program({kRecordReader, kContactVertex}), kContactFragment),
      patches_(MakePatches()) {
  glGenVertexArrays(1, &noVertices_);
}

void WorldPainter::Draw(Camera& camera, bool isSimple, Picture::Cost& cost) {
  const bool isPortrait = camera.HasTexture();
  const bool hasShadows = !isSimple && !isPortrait;
  const auto start = std::chrono::steady_clock::now();
  Aim(camera);
  if (hasShadows) shadows_.Fit(camera, -toSun_);
  Collect(camera, hasShadows);
  const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
  cost.milliseconds += passed.count();

  glEnable(GL_DEPTH_TEST);
  glEnable(GL_CULL_FACE);
  glDisable(GL_BLEND);
  records_.Bind(kRecordsUnit);
  if (hasShadows) DrawShadows(cost);
  BindTarget(camera, isSimple ? 1 : kSamples);
  glFrontFace(isPortrait ? GL_CW : GL_CCW);
  SetLight(model_, camera, hasShadows);
  DrawModels(cost);
  DrawContacts(cost);
  DrawClearModels(cost);
  SetLight(flat_.ParticleShader(), camera, false);
  flat_.Draw(view_, cost);
  glFrontFace(GL_CCW);
  glDisable(GL_CULL_FACE);
  glDisable(GL_DEPTH_TEST);
  glBindVertexArray(0);
  Deliver(camera);
}

void WorldPainter::Aim(Camera& camera) {
  const Sun* sun = Picture::GetSun();
  toSun_ = sun ? -sun->Owner().Forward() : glm::normalize(glm::vec3(0.42f, 1, -0.36f));
  view_ = camera.Projection() * camera.View();
  level_ = Recipe::Level::World;
  if (!camera.HasTexture()) return;
  level_ = Recipe::Level::CloseUp;
  // Whoever sits for a portrait has the light in the face.
  const SceneObject& eye = camera.Owner();
  toSun_ = glm::normalize(glm::vec3(0, 1.1f, 0) - eye.Right() * 0.5f - eye.Forward());
  // Textures have their first row on top, pictures that are drawn have it at the bottom.
  view_ = glm::scale(glm::mat4(1), glm::vec3(1, -1, 1)) * view_;
}

void WorldPainter::BindTarget(Camera& camera, int samples) {
  if (!camera.target_ || !camera.target_->Fits(camera.PictureSize(), samples)) {
    camera.target_ = std::make_unique<RenderTarget>(camera.PictureSize(), samples);
  }
  camera.target_->Bind();
  const Color& back = camera.Background;
  glClearColor(back.r * back.a, back.g * back.a, back.b * back.a, back.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void WorldPainter::Deliver(Camera& camera) {
  if (camera.HasTexture()) {
    camera.FillTexture(camera.PictureSize());  // made now if there was no window when it was asked for
    camera.target_->CopyTo(*camera.texture_);
    glBindTexture(GL_TEXTURE_2D, camera.texture_->Id());
    glGenerateMipmap(GL_TEXTURE_2D);
  } else {
    Window::Bind();
    camera.target_->Copy();
  }
  Window::Bind();
}

void WorldPainter::Collect(const Camera& camera, bool hasShadows) {
  const Frustum frustum(camera.Projection() * camera.View());
  const SceneObject* only = camera.Only.Get();
  for (ModelBatch* batch : ModelBatch::All()) batch->Clear();
  standing_.clear();
  clear_.clear();
  flat_.Clear();
  smallShadows_.Clear();
  for (const Visual* visual : Picture::Visuals()) {
    if (visual->Alpha <= 0 || !IsPartOf(*visual, only)) continue;
    const bool isInView = frustum.Sees(visual->Extent());
    if (const auto* model = dynamic_cast<const Model*>(visual)) {
      if (model->GetMesh()) Collect(*model, isInView, hasShadows);
    } else if (const auto* sprite = dynamic_cast<const Sprite*>(visual)) {
      if (isInView) flat_.Add(*sprite);
    }
  }
  for (Particles* particles : Picture::AllParticles()) {
    if (IsPartOf(*particles, only)) flat_.Add(*particles);
  }
  WriteRecords(camera);
}

void WorldPainter::Collect(const Model& model, bool isInView, bool hasShadows) {
  const bool isClear = model.Alpha < 1 || model.OnTop;
  const bool castsShadow =
      hasShadows && model.CastsShadow && model.Alpha > 0.5f && shadows_.Sees(model.Extent());
  if (isInView && isClear) clear_.push_back(&model);
  const bool isOnGround = model.Owner().Position().y < kGroundHeight && model.GetMesh()->footprint.z > 0;
  if (isInView && model.CastsShadow && isOnGround) standing_.push_back(&model);
  const bool isSmall = castsShadow && SmallShadows::Takes(model);
  if (isSmall) smallShadows_.Add(model);
  model.Batch().Add(model, isInView && !isClear, castsShadow && !isSmall);
}

void WorldPainter::WriteRecords(const Camera& camera) {
  records_.Clear();
  batches_.clear();
  table_ = records_.Count();
  records_.AddRows(ModelBatch::NumberEnd());
  for (ModelBatch* batch : ModelBatch::All()) {
    if (!batch->IsInView() && !batch->CastsShadow()) continue;
    batches_.push_back(batch);
    batch->Write(records_, table_);
  }
  // What is small stands in front of what is big more often than the other way round, and hidden surfaces
  // cost little when they come last.
  std::ranges::sort(batches_, {}, [](const ModelBatch* batch) { return batch->GetMesh().bounds.Radius(); });

  smallShadows_.Write(toSun_, records_);
  contactRecord_ = records_.Count();
  for (const Model* model : standing_) WriteContact(*model);
  clearRecord_ = records_.Count();
  for (const Model* model : clear_) {
    const int record = records_.Count() + 1;
    records_.Add(glm::uvec4(record, record, 0, 0));
    model->Batch().WriteRecord(*model, records_);
  }
  flat_.Write(camera, records_);
}

void WorldPainter::WriteContact(const Model& model) {
  const glm::vec4& footprint = model.GetMesh()->footprint;
  const glm::mat4 matrix = model.PartMatrix(0);
  const glm::vec3 middle = glm::vec3(matrix * glm::vec4(footprint.x, 0, footprint.y, 1));
  const float height = model.GetMesh()->bounds.greatest.y;
  const float reach = glm::clamp(height * 0.35f, 0.06f, 0.6f) * model.Alpha;
  const glm::vec3 across = glm::vec3(matrix[0]) * footprint.z, along = glm::vec3(matrix[2]) * footprint.w;
  const auto pack = [](const glm::vec4& numbers) { return std::bit_cast<glm::uvec4>(numbers); };
  records_.Add(pack({middle.x, middle.y + 0.02f, middle.z, reach}));
  records_.Add(pack({across.x, across.z, along.x, along.z}));
  const float scale = glm::length(across) / std::max(footprint.z, 1e-3f);
  records_.Add(pack({model.GetMesh()->footRounding * scale, model.GetMesh()->footShade, 0, 0}));
}

void WorldPainter::DrawShadows(Picture::Cost& cost) {
  shadows_.Begin();
  shadow_.Use();
  shadow_.Set("records", kRecordsUnit);
  shadow_.Set("view", shadows_.Matrix());
  shadow_.Set("time", static_cast<float>(std::fmod(Time::Now(), 1000)));
  // Their backs throw the shadow: then nothing that is lit can shade itself.
  glCullFace(GL_FRONT);
  shadow_.Set("table", table_);
  shadowCalls_.Clear();
  for (ModelBatch* batch : batches_) {
    if (batch->CastsShadow()) batch->DrawShadows(shadowCalls_, cost);
  }
  shadowCalls_.Draw(cost);
  if (!smallShadows_.IsEmpty()) {
    shadow_.Set("table", smallShadows_.Table());
    cost.triangles += smallShadows_.Draw();
    ++cost.drawCalls;
  }
  glCullFace(GL_BACK);
}

void WorldPainter::SetLight(const Shader& shader, const Camera& camera, bool hasShadows) const {
  static const Color noon[] = {{0.965f, 0.905f, 0.795f}, {0.735f, 0.775f, 0.88f}, {0.71f, 0.65f, 0.635f}};
  const Sun* sun = Picture::GetSun();
  shader.Use();
  shader.Set("records", kRecordsUnit);
  shader.Set("shadows", kShadowUnit);
  shader.Set("patches", kPatchesUnit);
  shader.Set("view", view_);
  shader.Set("time", static_cast<float>(std::fmod(Time::Now(), 1000)));
  shader.Set("toSun", toSun_);
  shader.Set("toEye", -camera.Owner().Forward());
  shader.Set("sunLight", LightOf(sun ? sun->Light : noon[0], sun ? sun->Strength : 1));
  shader.Set("skyLight", LightOf(sun ? sun->Sky : noon[1]));
  shader.Set("groundLight", LightOf(sun ? sun->Ground : noon[2]));
  shader.Set("toShadow", shadows_.Matrix());
  shader.Set("shadowPart", shadows_.Part());
  shader.Set("shadowTexels", hasShadows ? static_cast<float>(ShadowMap::kSize) : 0.0f);
  shadows_.BindTexture(kShadowUnit);
  glActiveTexture(GL_TEXTURE0 + kPatchesUnit);
  glBindTexture(GL_TEXTURE_2D, patches_->Id());
  glActiveTexture(GL_TEXTURE0);
}

void WorldPainter::DrawModels(Picture::Cost& cost) {
  model_.Set("table", table_);
  viewCalls_.Clear();
  for (ModelBatch* batch : batches_) {
    if (batch->IsInView()) batch->DrawView(level_, viewCalls_, cost);
  }
  viewCalls_.Draw(cost);
}

void WorldPainter::DrawContacts(Picture::Cost& cost) {
  if (standing_.empty()) return;
  contact_.Use();
  contact_.Set("records", kRecordsUnit);
  contact_.Set("view", view_);
  contact_.Set("first", contactRecord_);
  glBindVertexArray(noVertices_);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ZERO, GL_SRC_COLOR);
  glDepthMask(GL_FALSE);
  glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(standing_.size()));
  glDepthMask(GL_TRUE);
  glDisable(GL_BLEND);
  glEnable(GL_CULL_FACE);
  cost.triangles += 2 * static_cast<int>(standing_.size());
  ++cost.drawCalls;
}

// Each twice: its depth first, so that one doesn't see its insides through its front.
void WorldPainter::DrawClearModels(Picture::Cost& cost) {
  if (clear_.empty()) return;
  model_.Use();
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDepthFunc(GL_LEQUAL);
  int place = clearRecord_;
  for (const Model* model : clear_) {
    ModelBatch& batch = model->Batch();
    model_.Set("table", place - batch.Number());
    glDepthRangef(0, model->OnTop ? kNearestDepths : 1);
    for (const GLboolean isShown : {GL_FALSE, GL_TRUE}) {
      glColorMask(isShown, isShown, isShown, isShown);
      batch.Draw(level_, 1, cost);
    }
    place += 1 + batch.Stride();
  }
  glDepthRangef(0, 1);
  glDepthFunc(GL_LESS);
  glDisable(GL_BLEND);
}

}  // namespace engine
