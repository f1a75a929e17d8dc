#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/picture/Visual.h"
#include "engine/scene/IPosable.h"

namespace engine {

class ModelBatch;
struct Mesh;

// The name of a file in `content/models/`, without its ending. Content that names another is refused. What is
// named will be seen, as a picture by itself, and is made before that.
struct ModelName {
  std::string text;
};

// That of a model which will be seen where its object stands.
struct PlacedModelName : ModelName {};

// Colours of the palette for a model's slots: "top red, hair brown".
struct SlotColors {
  struct Entry {
    std::string slot;
    std::string color;
  };
  std::vector<Entry> entries;
};

template <>
struct TextForm<ModelName> {
  static std::string Write(const ModelName& name) { return name.text; }
  static bool Read(std::string_view text, ModelName& name);
};
template <>
struct TextForm<PlacedModelName> : TextForm<ModelName> {
  static bool Read(std::string_view text, PlacedModelName& name);
};
template <>
struct TextForm<SlotColors> {
  static std::string Write(const SlotColors& colors);
  static bool Read(std::string_view text, SlotColors& colors);
};

// Shows a model where its object stands. All that show the same one are drawn together.
class Model : public Visual, public IPosable {
 public:
  Model();
  ~Model() override;

  PlacedModelName Name;
  SlotColors Colors;
  bool CastsShadow = true;
  bool OnTop = false;  // never hidden by what stands before it
  // A part of the nearest model above that this one moves along with: a hat with the head.
  std::string On;

  static auto Fields() {
    return Visual::Fields() +
           engine::Fields<&Model::Name, &Model::Colors, &Model::CastsShadow, &Model::OnTop, &Model::On>();
  }

  // Another model in the same place. Throws a ContentError when there is none of that name.
  void Show(const std::string& name);
  void Paint(const SlotColors& colors);
  void SetColor(std::string_view slot, const Color& color);

  int FindPart(std::string_view name) const override;
  void PosePart(int part, const PartPose& pose) override;
  bool IsInSight() const override { return IsOnScreen(); }
  // Where a part is now, in the world.
  glm::mat4 PartMatrix(int part) const;

  // Once more, after it has come to somebody else.
  void FindWearer();

  // A mesh of its own that may be written: a pile that grows. Call Rewrite when that is done.
  Mesh& Edit();
  void Rewrite();

  const Mesh* GetMesh() const;
  ModelBatch& Batch() const { return *batch_; }
  Sphere Extent() const override;

  void OnCreated() override;
  void OnStart() override;

 private:
  friend class ModelBatch;

  // From the model's own space to the world's, the turn of the part it is worn on included.
  glm::mat4 Base() const;
  void WriteParts(std::vector<glm::mat4>& matrices) const;
  // With their own colours, where nobody chose one.
  void FillSlots();

  std::shared_ptr<ModelBatch> batch_;
  std::array<uint32_t, 8> colors_{};
  std::vector<glm::mat4> moved_;  // per part, how far it is from its rest place; none while all rest
  Ref<Model> wearer_;
  int wornOn_ = -1;
};

}  // namespace engine
