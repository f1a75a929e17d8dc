#include "engine/picture/shapes/Recipe.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <unordered_map>

#include "engine/base/Angles.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "engine/scene/Content.h"
#include "engine/scene/FieldReader.h"
#include "engine/scene/Outline.h"

namespace engine {
namespace {

PerRun<std::unordered_map<std::string, std::shared_ptr<const Recipe>>> known;

constexpr float kMostPieces = 10'000;  // far more than any device could draw

// The words of a line, taken one option after the other; what nobody takes is an error.
class Options {
 public:
  Options(const OutlineNode& line, const std::string& file)
      : line_(line), file_(file), isTaken_(line.words.size()) {}

  [[noreturn]] void Fail(const std::string& sentence) const {
    throw ContentError(file_, line_.line, sentence);
  }

  // The next word that nobody took.
  std::string Next(const std::string& what) {
    size_t i = 0;
    while (i < isTaken_.size() && isTaken_[i]) ++i;
    if (i == isTaken_.size()) Fail("a " + line_.name + " needs " + what);
    isTaken_[i] = true;
    return line_.words[i];
  }

  // Those that follow the word, or the line's name when none is given.
  std::vector<float> Numbers(std::string_view after = {}) {
    size_t i = after.empty() ? 0 : Find(after) + 1;
    std::vector<float> numbers;
    float number = 0;
    for (; i < line_.words.size() && ReadText(TypeOf<float>(), line_.words[i], &number); ++i) {
      isTaken_[i] = true;
      numbers.push_back(number);
    }
    return numbers;
  }

  float Number(std::string_view after, float otherwise) {
    if (!Has(after)) return otherwise;
    const auto numbers = Numbers(after);
    if (numbers.size() != 1) Fail("\"" + std::string(after) + "\" is followed by one number");
    return numbers[0];
  }

  // One number stands for `single` of them.
  glm::vec3 Vector(std::string_view after, const glm::vec3& otherwise, glm::vec3 (*single)(float)) {
    if (!Has(after)) return otherwise;
    const auto numbers = Numbers(after);
    if (numbers.size() == 3) return {numbers[0], numbers[1], numbers[2]};
    if (numbers.size() == 1 && single) return single(numbers[0]);
    Fail("\"" + std::string(after) + "\" is followed by " +
         (single ? "one number or three" : "three numbers"));
  }

  std::string Text(std::string_view after) {
    const size_t i = Find(after) + 1;
    if (i >= line_.words.size() || isTaken_[i]) Fail("\"" + std::string(after) + "\" is followed by a name");
    isTaken_[i] = true;
    return line_.words[i];
  }

  bool Has(std::string_view word) {
    for (size_t i = 0; i < line_.words.size(); ++i) {
      if (!isTaken_[i] && line_.words[i] == word) return true;
    }
    return false;
  }

  bool Take(std::string_view word) {
    if (!Has(word)) return false;
    Find(word);
    return true;
  }

  void Finish() const {
    for (size_t i = 0; i < line_.words.size(); ++i) {
      if (!isTaken_[i]) Fail("\"" + line_.words[i] + "\" says nothing about a " + line_.name);
    }
  }

 private:
  size_t Find(std::string_view word) {
    size_t i = 0;
    while (isTaken_[i] || line_.words[i] != word) ++i;
    isTaken_[i] = true;
    return i;
  }

  const OutlineNode& line_;
  const std::string& file_;
  std::vector<bool> isTaken_;
};

class Reader {
 public:
  Reader(Recipe& recipe, const std::string& file) : recipe_(recipe), file_(file) {}

  void Read(const std::vector<OutlineNode>& lines) { ReadAll(lines, {}); }

 private:
  struct Context {
    glm::mat4 place{1};
    int part = 0;
    std::optional<Recipe::Tone> tone;
    float shade = 1;
    float detail = 1;
  };

  void ReadAll(const std::vector<OutlineNode>& lines, const Context& context) {
    for (const OutlineNode& line : lines) {
      Options options(line, file_);
      if (line.form != OutlineNode::Form::Statement) {
        options.Fail("a model is made of solids: \"" + line.name + "\" is a setting");
      }
      ReadLine(line, options, context);
    }
  }

  void ReadLine(const OutlineNode& line, Options& options, const Context& context) {
    if (line.name == "slot") return ReadSlot(options);
    if (line.name == "part") return ReadPart(line, options, context);
    const std::string model = line.name == "use" ? options.Next("a model's name") : "";
    Context own = context;
    if (options.Has("on")) own.part = FindPart(options, options.Text("on"));
    if (line.name != "use" && options.Has("color")) own.tone = ToneOf(options, options.Text("color"));
    SolidPtr solid;
    if (line.name != "use" && line.name != "group") solid = ReadSolid(line, options);
    const auto copies = Copies(line, options, own);
    options.Finish();
    if (solid && !own.tone) options.Fail("this " + line.name + " has no color");
    for (const Context& copy : copies) {
      if (solid) {
        Recipe::Tone tone = *copy.tone;
        tone.shade *= copy.shade;
        AddPiece(options, {solid, copy.place, copy.part, tone, copy.detail});
      } else if (line.name == "group") {
        ReadAll(line.children, copy);
      } else {
        Use(model, line, options, copy);
      }
    }
  }

  void AddPiece(const Options& options, Recipe::Piece piece) {
    RequireRoomFor(options, static_cast<float>(recipe_.pieces.size() + 1));
    recipe_.pieces.push_back(std::move(piece));
  }
  static void RequireRoomFor(const Options& options, float pieces) {
    if (!(pieces <= kMostPieces)) options.Fail(Format("a model has at most {0:N0} pieces", kMostPieces));
  }

  void ReadSlot(Options& options) {
    const std::string name = options.Next("a name");
    if (FindSlot(name) >= 0) options.Fail("there is a slot \"" + name + "\" above");
    if (recipe_.slots.size() == Mesh::kMostSlots) options.Fail("a model has at most 8 slots");
    recipe_.slots.push_back({name, PaintOf(options, options.Next("a colour"))});
    options.Finish();
  }

  void ReadPart(const OutlineNode& line, Options& options, const Context& context) {
    const std::string name = options.Next("a name");
    Context own = context;
    own.place = PlaceOf(options, context.place);
    own.part = AddPart(options, name, context.part, own.place);
    options.Finish();
    ReadAll(line.children, own);
  }

  int AddPart(const Options& options, const std::string& name, int parent, const glm::mat4& rest) {
    if (std::ranges::find(recipe_.parts, name, &Mesh::Part::name) != recipe_.parts.end()) {
      options.Fail("there are two parts \"" + name + "\"");
    }
    recipe_.parts.push_back({name, parent, rest});
    return static_cast<int>(recipe_.parts.size()) - 1;
  }

  int FindPart(const Options& options, const std::string& name) const {
    const auto found = std::ranges::find(recipe_.parts, name, &Mesh::Part::name);
    if (found == recipe_.parts.end()) options.Fail("there is no part \"" + name + "\" above");
    return static_cast<int>(found - recipe_.parts.begin());
  }

  SolidPtr ReadSolid(const OutlineNode& line, Options& options) {
    const std::vector<float> n = options.Numbers();
    const auto rounding = [&](float smallest) {
      return options.Number("round", std::min(0.08f, smallest * 0.25f));
    };
    if (line.name == "box") {
      if (n.size() != 3) options.Fail("a box has a width, a height and a depth");
      return MakeBox({n[0], n[1], n[2]}, rounding(std::min({n[0], n[1], n[2]})));
    }
    if (line.name == "ball") {
      if (n.size() != 1 && n.size() != 3) options.Fail("a ball has one radius, or three");
      return MakeBall(n.size() == 1 ? glm::vec3(n[0]) : glm::vec3(n[0], n[1], n[2]));
    }
    if (line.name == "cylinder" || line.name == "cone") {
      if (n.size() != 2) options.Fail("a " + line.name + " has a radius and a height");
      const float top = options.Number("top", line.name == "cone" ? 0 : n[0]);
      return MakeCylinder(n[0], top, n[1], rounding(std::min(n[0], n[1])));
    }
    if (line.name == "lathe") {
      if (n.size() < 4 || n.size() % 2) options.Fail("a lathe has pairs of radius and height");
      return MakeLathe(Points<glm::vec2>(n, 0), options.Take("smooth"));
    }
    if (line.name == "slab") {
      if (n.size() < 7 || n.size() % 2 == 0) options.Fail("a slab has a thickness, then pairs of x and y");
      return MakeSlab(Points<glm::vec2>(n, 1), n[0], rounding(n[0]), options.Take("smooth"));
    }
    if (line.name == "tube") {
      if (n.size() < 7 || n.size() % 3 != 1) options.Fail("a tube has a radius, then triples of x, y and z");
      return MakeTube(Points<glm::vec3>(n, 1), n[0]);
    }
    options.Fail(
        "there is no \"" + line.name +
        "\": a model is made of box, ball, cylinder, cone, lathe, slab, tube, group, part, slot and use");
  }

  template <class Point>
  static std::vector<Point> Points(const std::vector<float>& numbers, size_t from) {
    std::vector<Point> points;
    for (size_t i = from; i < numbers.size(); i += Point::length()) {
      Point& point = points.emplace_back();
      for (int axis = 0; axis < Point::length(); ++axis) point[axis] = numbers[i + static_cast<size_t>(axis)];
    }
    return points;
  }

  static glm::mat4 PlaceOf(Options& options, const glm::mat4& outer) {
    const glm::vec3 at = options.Vector("at", glm::vec3(0), nullptr);
    const glm::vec3 turn = options.Vector("turn", glm::vec3(0), [](float y) { return glm::vec3(0, y, 0); });
    return glm::translate(outer, at) * glm::mat4_cast(RotationFromAngles(turn));
  }

  std::vector<Context> Copies(const OutlineNode& line, Options& options, const Context& context) {
    std::vector<Context> copies;
    Random random(static_cast<uint64_t>(line.line));
    const bool isMirrored = options.Take("mirror");
    const glm::vec3 size = options.Vector("size", glm::vec3(1), [](float all) { return glm::vec3(all); });
    const glm::vec3 step = options.Vector("step", glm::vec3(0), nullptr);
    const float spin = options.Number("spin", 0);
    const float vary = options.Number("vary", 0);
    const float shade = options.Number("shade", 1);
    const float detail = options.Number("detail", 1);
    const auto scatter = options.Has("scatter") ? options.Numbers("scatter") : std::vector<float>();
    if (!scatter.empty() && scatter.size() != 3) {
      options.Fail("\"scatter\" is followed by a number of copies, a width and a depth");
    }
    const auto clear = options.Has("clear") ? options.Numbers("clear") : std::vector<float>{0, 0};
    if (clear.size() != 2) options.Fail("\"clear\" is followed by a width and a depth");
    if (!scatter.empty() && clear[0] >= scatter[1] && clear[1] >= scatter[2]) {
      options.Fail("\"clear\" leaves no room within the width and depth of \"scatter\"");
    }
    const float count = scatter.empty() ? options.Number("repeat", 1) : scatter[0];
    RequireRoomFor(options, count);
    const glm::mat4 own = PlaceOf(options, glm::mat4(1));
    for (float i = 0; i < count; ++i) {
      glm::mat4 place = own;
      if (scatter.empty()) {
        place = glm::translate(place, step * i);
        place = glm::rotate(place, glm::radians(spin * i), glm::vec3(0, 1, 0));
      } else {
        glm::vec2 at;
        do {
          at = {random.Range(-0.5f, 0.5f) * scatter[1], random.Range(-0.5f, 0.5f) * scatter[2]};
        } while (std::abs(at.x) < clear[0] / 2 && std::abs(at.y) < clear[1] / 2);
        place = glm::translate(place, glm::vec3(at.x, 0, at.y));
        place = glm::rotate(place, random.Range(0.0f, 6.28f), glm::vec3(0, 1, 0));
        place = glm::scale(place, glm::vec3(random.Range(0.75f, 1.25f)));
      }
      place = glm::scale(place, size);
      Context copy = context;
      copy.detail *= detail;
      copy.shade *= shade * (1 + random.Range(-vary, vary));
      copy.place = context.place * place;
      copies.push_back(copy);
      if (!isMirrored) continue;
      copy.place = context.place * glm::scale(glm::mat4(1), glm::vec3(-1, 1, 1)) * place;
      copies.push_back(copy);
    }
    return copies;
  }

  // Slots of the same name are one; others are filled on the line, or keep their own colour.
  void Use(const std::string& model, const OutlineNode& line, const Options& options,
           const Context& context) {
    if (!Content::Exists(Recipe::FileOf(model))) options.Fail("there is no model \"" + model + "\"");
    const auto used = Recipe::Get(model);
    std::vector<Recipe::Tone> tones;
    for (const Mesh::Slot& slot : used->slots) {
      const OutlineNode* given = line.FindField(slot.name);
      const int own = FindSlot(slot.name);
      tones.push_back(given      ? ToneOf(options, given->text)
                      : own >= 0 ? Recipe::Tone{own, recipe_.slots[static_cast<size_t>(own)].paint}
                                 : Recipe::Tone{-1, slot.paint});
    }
    for (const OutlineNode& given : line.children) {
      if (std::ranges::find(used->slots, given.name, &Mesh::Slot::name) == used->slots.end()) {
        options.Fail("the model \"" + model + "\" has no slot \"" + given.name + "\"");
      }
    }
    std::vector<int> parts{context.part};
    for (size_t i = 1; i < used->parts.size(); ++i) {
      const Mesh::Part& part = used->parts[i];
      parts.push_back(
          AddPart(options, part.name, parts[static_cast<size_t>(part.parent)], context.place * part.rest));
    }
    for (const Recipe::Piece& piece : used->pieces) {
      Recipe::Tone tone = piece.tone;
      if (tone.slot >= 0) tone = tones[static_cast<size_t>(tone.slot)];
      tone.shade *= piece.tone.shade * context.shade;
      AddPiece(options, {piece.solid, context.place * piece.place, parts[static_cast<size_t>(piece.part)],
                         tone, piece.detail * context.detail});
    }
  }

  int FindSlot(std::string_view name) const {
    const auto found = std::ranges::find(recipe_.slots, name, &Mesh::Slot::name);
    return found == recipe_.slots.end() ? -1 : static_cast<int>(found - recipe_.slots.begin());
  }

  Recipe::Tone ToneOf(const Options& options, const std::string& name) const {
    const int slot = FindSlot(name);
    if (slot >= 0) return {slot, recipe_.slots[static_cast<size_t>(slot)].paint};
    return {-1, PaintOf(options, name)};
  }

  static Paint PaintOf(const Options& options, const std::string& name) {
    const auto paint = Palette::Find(name);
    if (!paint) options.Fail("there is no colour \"" + name + "\" in the palette");
    return *paint;
  }

  Recipe& recipe_;
  const std::string& file_;
};

}  // namespace

std::shared_ptr<const Recipe> Recipe::Get(const std::string& model) {
  const std::string file = FileOf(model);
  const auto found = known->find(file);
  if (found != known->end()) {
    if (!found->second) throw ContentError(file, 1, "this model is made from itself");
    return found->second;
  }
  known->emplace(file, nullptr);
  try {
    const auto recipe = std::make_shared<const Recipe>(Parse(Content::Read(file), file));
    (*known)[file] = recipe;
    return recipe;
  } catch (...) {
    known->erase(file);
    throw;
  }
}

Recipe Recipe::Parse(std::string_view text, const std::string& file) {
  Recipe recipe;
  Reader(recipe, file).Read(ParseOutline(text, file));
  return recipe;
}

}  // namespace engine
