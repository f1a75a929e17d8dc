/*
 * Gives an object its looks: a batch shared with others of the same name, colours for the slots,
 * and a matrix for each part. Show takes the batch and starts again with rest poses and fresh
 * colours. PosePart then stores how far a part has moved, and WriteParts and PartMatrix chain
 * these movements from the root down, on top of Base. Base is the object's own matrix, or follows
 * a part of the wearer once FindWearer has found one.
 */
#include "engine/picture/Model.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/picture/ColorScheme.h"
#include "engine/picture/drawing/ModelBatch.h"
#include "engine/picture/drawing/Records.h"
#include "engine/picture/shapes/Recipe.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

const Registered<Model> registeredModel;

}  // namespace

bool TextForm<ModelName>::Read(std::string_view text, ModelName& name) {
  if (!Content::Exists(Recipe::FileOf(std::string(text)))) return false;
  name.text = text;
  ModelBatch::Order(name.text, Recipe::Level::CloseUp);  // its own faults come to light here too
  return true;
}

bool TextForm<PlacedModelName>::Read(std::string_view text, PlacedModelName& name) {
  if (!Content::Exists(Recipe::FileOf(std::string(text)))) return false;
  name.text = text;
  ModelBatch::Order(name.text, Recipe::Level::World);
  ModelBatch::Order(name.text, Recipe::Level::Shadow);
  return true;
}

std::string TextForm<SlotColors>::Write(const SlotColors& colors) {
  std::string text;
  for (const SlotColors::Entry& entry : colors.entries) {
    text += (text.empty() ? "" : ", ") + entry.slot + " " + entry.color;
  }
  return text;
}

bool TextForm<SlotColors>::Read(std::string_view text, SlotColors& colors) {
  // Collected apart, so that a text that is refused leaves `colors` as it was.
  std::vector<SlotColors::Entry> entries;
  std::istringstream rest{std::string(text)};
  for (std::string pair; std::getline(rest, pair, ',');) {
    std::istringstream words(pair);
    SlotColors::Entry& entry = entries.emplace_back();
    std::string more;
    // Exactly two words to a pair: "top" alone, "top dark red" and a colour the palette lacks are
    // all refused.
    if (!(words >> entry.slot >> entry.color) || words >> more || !Palette::Find(entry.color)) return false;
  }
  colors.entries = std::move(entries);
  return true;
}

Model::Model() = default;
Model::~Model() = default;

void Model::OnCreated() {
  if (!Name.text.empty()) Show(Name.text);
}

void Model::OnStart() {
  FindWearer();
}

void Model::FindWearer() {
  // Forgotten first, so that a model taken off its wearer stands by itself again. An empty On ends
  // the search before it begins.
  wearer_ = {};
  for (SceneObject* above = Owner().Parent(); above && !On.empty() && !wearer_; above = above->Parent()) {
    wearer_ = above->Find<Model>();
  }
  if (!wearer_) return;
  wornOn_ = wearer_->FindPart(On);
  if (wornOn_ < 0)
    throw ContentError(Recipe::FileOf(wearer_->Name.text), 1, "there is no part \"" + On + "\"");
}

void Model::Show(const std::string& name) {
  // Get comes first because it may throw, and then the former model is still whole.
  batch_ = ModelBatch::Get(name);
  Name.text = name;
  moved_.clear();
  // 0 means that nobody chose a colour. The later steps overwrite the earlier ones: the recipe's
  // own colours, then the scheme, then those of this object.
  colors_ = {};
  FillSlots();
  ColorScheme::Paint(*this);
  Paint(Colors);
}

void Model::Paint(const SlotColors& colors) {
  for (const SlotColors::Entry& entry : colors.entries) {
    if (const auto paint = Palette::Find(entry.color)) SetColor(entry.slot, paint->color);
  }
}

void Model::FillSlots() {
  const auto& slots = GetMesh()->slots;
  for (size_t i = 0; i < slots.size(); ++i) {
    const Color& color = slots[i].paint.color;
    if (colors_[i] == 0) colors_[i] = PackColor(color.r, color.g, color.b, 1);
  }
}

void Model::SetColor(std::string_view slot, const Color& color) {
  const int index = batch_ ? GetMesh()->FindSlot(slot) : -1;
  if (index < 0) {
    throw ContentError(Recipe::FileOf(Name.text), 1, "there is no slot \"" + std::string(slot) + "\"");
  }
  colors_[static_cast<size_t>(index)] = PackColor(color.r, color.g, color.b, 1);
}

const Mesh* Model::GetMesh() const {
  return batch_ ? &batch_->GetMesh() : nullptr;
}

Mesh& Model::Edit() {
  // The list of named batches holds a share too, so a batch that came from Show is always copied
  // here. The copy has no other owner, and further calls write to the same one.
  if (!batch_ || batch_.use_count() > 1) {
    batch_ = std::make_shared<ModelBatch>(batch_ ? batch_->GetMesh() : Mesh{});
  }
  return batch_->Edit();
}

void Model::Rewrite() {
  // An edit may have brought new slots, whose colours are still 0.
  FillSlots();
  batch_->Rewrite();
}

int Model::FindPart(std::string_view name) const {
  return batch_ ? GetMesh()->FindPart(name) : -1;
}

void Model::PosePart(int part, const PartPose& pose) {
  if (!batch_ || part < 0 || part >= static_cast<int>(GetMesh()->parts.size())) return;
  // Starts with all parts at rest, since the chains read every entry from now on.
  if (moved_.empty()) moved_.assign(GetMesh()->parts.size(), glm::mat4(1));
  const glm::mat4& rest = GetMesh()->parts[static_cast<size_t>(part)].rest;
  const glm::mat3 turn = glm::mat3_cast(pose.rotation);
  glm::mat4 move(glm::vec4(turn[0] * pose.scale.x, 0), glm::vec4(turn[1] * pose.scale.y, 0),
                 glm::vec4(turn[2] * pose.scale.z, 0), glm::vec4(pose.position, 1));
  if (glm::mat3(rest) != glm::mat3(1)) {
    // Into the part's own rest space, moved there, and back, so that it turns about its own place
    // and along its own axes.
    move = rest * move * glm::inverse(rest);
  } else {  // as nearly all do, which spares most of the sums
    const glm::vec3 place(rest[3]);
    // The same product worked out by hand. With a rest place of (0, 2, 0) and a half turn about x,
    // the shift is 2 + 2 = 4, which leaves the rest place where it was.
    move[3] = glm::vec4(pose.position + place - glm::mat3(move) * place, 1);
  }
  moved_[static_cast<size_t>(part)] = move;
}

glm::mat4 Model::Base() const {
  if (!wearer_) return Owner().Matrix();
  // The object's own place below the wearer's counts from the part, where that rests.
  return wearer_->PartMatrix(wornOn_) * glm::inverse(wearer_->Owner().Matrix()) * Owner().Matrix();
}

glm::mat4 Model::PartMatrix(int part) const {
  glm::mat4 matrix(1);
  if (!moved_.empty()) {
    // Climbs to the root and puts each parent in front: part 3 below part 1 gives moved 0 * moved
    // 1 * moved 3.
    for (int i = part; i > 0; i = GetMesh()->parts[static_cast<size_t>(i)].parent) {
      matrix = moved_[static_cast<size_t>(i)] * matrix;
    }
    matrix = moved_[0] * matrix;
  }
  return Base() * matrix;
}

void Model::WriteParts(std::vector<glm::mat4>& matrices) const {
  const auto& parts = GetMesh()->parts;
  matrices.assign(parts.size(), Base());
  if (moved_.empty()) return;
  matrices[0] *= moved_[0];
  for (size_t i = 1; i < parts.size(); ++i) {
    // The parent's matrix is read as finished here, so a parent must stand before its children in
    // the list.
    matrices[i] = matrices[static_cast<size_t>(parts[i].parent)] * moved_[i];
  }
}

Visual::Sphere Model::Extent() const {
  if (!batch_) return {};
  const Bounds& bounds = GetMesh()->bounds;
  const glm::mat4& matrix = Owner().Matrix();
  // The length of a column is the scale along that axis. Squares are compared, so one root is
  // enough.
  const auto squareOf = [&](int axis) { return glm::dot(glm::vec3(matrix[axis]), glm::vec3(matrix[axis])); };
  const float scale = std::sqrt(std::max({squareOf(0), squareOf(1), squareOf(2)}));
  // Parts that move may reach beyond the place they rest in.
  const float reach = moved_.empty() && !wearer_ ? 1.0f : 1.3f;
  return {glm::vec3(matrix * glm::vec4(bounds.Middle(), 1)), bounds.Radius() * scale * reach};
}

}  // namespace engine
