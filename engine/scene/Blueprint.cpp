/*
 * Turns the outline text of a scene or template into a flat list of nodes, and makes scene objects
 * from that list as often as asked. Get keeps one parsed blueprint per file; Parse hands the
 * outline to a Reader, which adds nodes, copies in those of templates and resolves references
 * last. Nodes and references name each other by index, and Build makes object i from node i, so
 * the order of the list must hold. PlaceIn and Copy build everything first, then set lasting marks
 * and the place, and call UpdateActivity at the end.
 */
#include "engine/scene/Blueprint.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/PerRun.h"
#include "engine/scene/Action.h"
#include "engine/scene/Component.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

using Known = std::unordered_map<std::string, std::shared_ptr<const Blueprint>>;
void ForgetUnused();
PerRun<Known> known([] {
  Content::OnUnload() += Callback<>::To<&ForgetUnused>();
  return Known();
});

void ForgetUnused() {
  // A count of 1 means that the cache alone holds the blueprint. The null entry of a file still
  // being parsed counts 0, so it stays and goes on marking that file.
  std::erase_if(*known, [](const auto& entry) { return entry.second.use_count() == 1; });
}

// The start of the component within its most derived object, where its fields are counted from.
void* RecordOf(Component& component) {
  // Component need not be the first base of its class, so its own address can lie some bytes after
  // the start, and field offsets counted from there would hit the wrong memory.
  return dynamic_cast<void*>(&component);
}

}  // namespace

// Fills the nodes of one blueprint in one Read. Between calls it names nodes and parts by index,
// not by pointer, since an added object or component may move the lists in memory.
class Blueprint::Reader {
 public:
  Reader(Blueprint& blueprint, const std::string& file) : blueprint_(blueprint), file_(file), fields_(file) {}

  void Read(const std::vector<OutlineNode>& lines) {
    for (const OutlineNode& line : lines) {
      if (line.name != "object") Fail(line, "a scene or template is made of objects: \"object NAME ...\"");
      ReadObject(line, -1);
    }
    // Only now do all objects and components of the file stand, so a reference may name an object
    // written further down, and an action is checked against all components of its target.
    for (const Unresolved& unresolved : unresolved_) Resolve(unresolved);
  }

 private:
  struct Unresolved {
    int node;
    size_t part;
    const Field* field;
    PendingReference pending;
  };

  [[noreturn]] void Fail(const OutlineNode& line, const std::string& sentence) const {
    throw ContentError(file_, line.line, sentence);
  }

  std::vector<Node>& Nodes() { return blueprint_.nodes_; }

  void ReadObject(const OutlineNode& line, int parent) {
    if (line.words.empty()) Fail(line, "an object needs a name");
    const int index = FindOrAdd(line, parent);
    ReadPlace(line, Nodes()[index]);
    for (const OutlineNode& child : line.children) {
      if (child.form != OutlineNode::Form::Statement) {
        Fail(child, "settings belong to a component: \"" + child.name + "\" stands alone");
      }
      if (child.name == "object") {
        ReadObject(child, index);
      } else {
        ReadComponent(child, index);
      }
    }
  }

  // An object of a template that the line stands in is changed, not made again.
  int FindOrAdd(const OutlineNode& line, int parent) {
    // An object with "from" is a new one, even beside a copied one of the same name. Without it,
    // the name is compared only with copied objects under the same parent, so two plain objects of
    // one name both stand.
    const std::string& name = line.words.front();
    const auto from = std::ranges::find(line.words, "from");
    if (from == line.words.end()) {
      for (const CopiedNode& copied : copied_) {
        const Node& node = Nodes()[copied.index];
        if (node.parent == parent && node.name == name) return copied.index;
      }
    }
    const int index = static_cast<int>(Nodes().size());
    if (from == line.words.end()) {
      Nodes().push_back({.name = name, .parent = parent});
      return index;
    }
    if (from + 1 == line.words.end()) Fail(line, "\"from\" is followed by a template's name");
    const auto base = FindTemplate(line, *(from + 1));
    // The indices in the template's nodes move along with them. With 3 nodes present, its root 0
    // becomes 3 and its child 1 becomes 4, with parent 0 + 3 = 3; a reference to target 1 then
    // names 4.
    for (Node node : base->nodes_) {
      node.parent = node.parent < 0 ? parent : node.parent + index;
      for (Part& part : node.parts) {
        for (Reference& reference : part.references) reference.target += index;
      }
      // Noted before the node is moved from, while its parts can still be counted.
      copied_.push_back({static_cast<int>(Nodes().size()), node.parts.size()});
      Nodes().push_back(std::move(node));
    }
    // GetTemplate has made sure of a single root, and parents come before children, so the root
    // stands at `index`.
    Nodes()[index].name = name;
    return index;
  }

  std::shared_ptr<const Blueprint> FindTemplate(const OutlineNode& line, const std::string& name) const {
    if (!Content::Exists("templates/" + name + ".template")) {
      Fail(line, "there is no template \"" + name + "\"");
    }
    return GetTemplate(name);
  }

  // Changes only what the line mentions, so a copied object keeps the rest of what its template
  // says. Word 0 is the name and is passed over.
  void ReadPlace(const OutlineNode& line, Node& node) {
    const auto& words = line.words;
    for (size_t i = 1; i < words.size(); ++i) {
      const std::string& word = words[i];
      if (word == "from") {
        ++i;
      } else if (word == "off") {
        node.isActive = false;
      } else if (word == "on") {
        node.isActive = true;
      } else if (word == "lasting") {
        node.isLasting = true;
      } else if (word == "tag" && i + 1 < words.size()) {
        node.tag = words[++i];
      } else if (word == "at") {
        node.position =
            TakeVector(line, i, "X Z or X Y Z", 2, [](const auto& n) { return glm::vec3(n[0], 0, n[1]); });
      } else if (word == "turn") {
        node.angles =
            TakeVector(line, i, "one angle or three", 1, [](const auto& n) { return glm::vec3(0, n[0], 0); });
      } else if (word == "size") {
        node.scale =
            TakeVector(line, i, "one factor or three", 1, [](const auto& n) { return glm::vec3(n[0]); });
      } else {
        Fail(line,
             "\"" + word + "\" says nothing about an object: use from, at, turn, size, tag, off, lasting");
      }
    }
  }

  // The numbers that follow a word: all three, or so few that `complete` makes a vector of them.
  template <class Complete>
  glm::vec3 TakeVector(const OutlineNode& line, size_t& at, std::string_view wanted, size_t few,
                       Complete complete) const {
    const std::string& word = line.words[at];
    std::vector<float> numbers;
    float number = 0;
    // `at` ends on the last number taken, so the caller's ++i goes on with the next word. "at 4 1"
    // becomes (4, 0, 1), "turn 90" becomes (0, 90, 0) and "size 2" becomes (2, 2, 2).
    while (at + 1 < line.words.size() && ReadText(TypeOf<float>(), line.words[at + 1], &number)) {
      numbers.push_back(number);
      ++at;
    }
    if (numbers.size() == few) return complete(numbers);
    if (numbers.size() != 3) Fail(line, "\"" + word + "\" is followed by " + std::string(wanted));
    return {numbers[0], numbers[1], numbers[2]};
  }

  void ReadComponent(const OutlineNode& line, int index) {
    const ComponentType* type = ComponentType::Find(line.name);
    if (!type) Fail(line, "there is no component \"" + line.name + "\"");
    if (!type->make) Fail(line, line.name + " is a base of other components and none itself");
    if (!line.words.empty()) Fail(line, "\"" + line.words.front() + "\" is no setting: write Name=value");
    const size_t partIndex = FindOrAddPart(index, *type);
    for (const OutlineNode& setting : line.children) {
      const Field* field = type->type.FindField(setting.name);
      if (!field) Fail(setting, line.name + " has no field \"" + setting.name + "\"");
      Part& part = Nodes()[index].parts[partIndex];
      // What a template set is changed, not replaced, where the field is a record.
      auto value = field->type().make();
      // Copied nodes share their values with the template's blueprint, which must stay as it was.
      // So the present value is copied into a new one and the changes go there.
      for (const Value& present : part.values) {
        if (present.field == field && field->type().form == Form::Record) {
          field->type().assign(value.get(), present.value.get());
        }
      }
      // Build sets references after values, so one left from the template would still be put into
      // the new value.
      std::erase_if(part.references, [&](const Reference& old) { return old.field == field; });
      fields_.Read(field->type(), setting, value.get());
      RefuseLostActions(field->type(), setting);
      for (PendingReference& pending : fields_.TakeReferences()) {
        unresolved_.push_back({index, partIndex, field, std::move(pending)});
      }
      // An older value of the field stays in front of this one; Build assigns them in order, so
      // the last one counts.
      part.values.push_back({field, std::move(value)});
    }
  }

  void RefuseLostActions(const Type& type, const OutlineNode& setting) const {
    if (type.form != Form::List || &type.element() != &TypeOf<Action>()) return;
    for (const OutlineNode& action : setting.children) {
      if (!action.FindField("On")) Fail(action, "an action says on which object: On=NAME, or On=self");
    }
  }

  // A second component of the same kind is one more, unless the first came with a template.
  size_t FindOrAddPart(int index, const ComponentType& type) {
    auto& parts = Nodes()[index].parts;
    // Components from the template come first, so the search ends at copiedCount. If the template
    // gave 2, neither of them a Picture, a first Picture line adds part 2 and a second one adds
    // part 3.
    const auto copied = std::ranges::find(copied_, index, &CopiedNode::index);
    const size_t copiedCount = copied == copied_.end() ? 0 : copied->partCount;
    for (size_t i = 0; i < copiedCount; ++i) {
      if (parts[i].type == &type) return i;
    }
    parts.push_back({.type = &type});
    return parts.size() - 1;
  }

  // "Door/Panel:Shelf": looked for below the object itself, then below the ones above it, then from the root.
  void Resolve(const Unresolved& unresolved) {
    std::string path = unresolved.pending.path;
    std::string component;
    // "Door/Panel:Shelf" splits into the path "Door/Panel" and the component "Shelf". ":Shelf"
    // leaves an empty path, which means the object itself, as "self" does.
    if (const size_t colon = path.find(':'); colon != std::string::npos) {
      component = path.substr(colon + 1);
      path.resize(colon);
    }
    int target = path == "self" || path.empty() ? unresolved.node : -1;
    // For object 5 under root object 2, the search goes below 5, then below 2, then with -1 among
    // the roots, so the nearest match wins. The break comes after that last search, before a
    // parent of node -1 would be read.
    for (int from = unresolved.node; target < 0; from = Nodes()[from].parent) {
      target = FindBelow(from, path);
      if (from < 0) break;
    }
    if (target < 0) {
      throw ContentError(file_, unresolved.pending.line, "there is no object \"" + path + "\"");
    }
    Part& part = Nodes()[unresolved.node].parts[unresolved.part];
    part.references.push_back({unresolved.field, unresolved.pending, target, component});
    const auto& steps = unresolved.pending.steps;
    if (!steps.empty() && steps.back().in == &TypeOf<Action>()) CheckAction(part, part.references.back());
  }

  // What an action is to do must be something that a component of its object can.
  void CheckAction(const Part& part, const Reference& reference) const {
    // Without its last step, the way through the value ends at the action that holds the
    // reference, not at the reference itself.
    PendingReference within = reference.pending;
    within.steps.pop_back();
    // Searched from the back because the value set last is the one that counts. There is one, as
    // ReadComponent adds a value for the field of each reference it collects.
    const auto value = std::find_if(part.values.rbegin(), part.values.rend(),
                                    [&](const Value& set) { return set.field == reference.field; });
    const auto& action = *static_cast<const Action*>(within.Find(value->value.get()));
    const Node& target = blueprint_.nodes_[static_cast<size_t>(reference.target)];
    const bool isKnown = std::ranges::any_of(
        target.parts, [&](const Part& present) { return present.type->FindHandler(action.Do); });
    if (!isKnown) {
      throw ContentError(file_, within.line,
                         "nothing on \"" + target.name + "\" can do \"" + action.Do + "\"");
    }
  }

  // Gives the first match in list order, or -1. If only the second of two objects named "Door" has
  // a "Panel", "Door/Panel" finds nothing below the first and goes on to the second.
  int FindBelow(int parent, std::string_view path) {
    const std::string_view name = path.substr(0, path.find('/'));
    for (size_t i = 0; i < Nodes().size(); ++i) {
      if (Nodes()[i].parent != parent || Nodes()[i].name != name) continue;
      if (name.size() == path.size()) return static_cast<int>(i);
      const int found = FindBelow(static_cast<int>(i), path.substr(name.size() + 1));
      if (found >= 0) return found;
    }
    return -1;
  }

  Blueprint& blueprint_;
  const std::string& file_;
  FieldReader fields_;
  struct CopiedNode {
    int index;
    size_t partCount;
  };
  std::vector<CopiedNode> copied_;  // those that came with a template, and with how many components
  std::vector<Unresolved> unresolved_;
};

std::shared_ptr<const Blueprint> Blueprint::Get(const std::string& file) {
  const auto found = known->find(file);
  if (found != known->end()) {
    if (!found->second) throw ContentError(file, 1, "this template is made from itself");
    return found->second;
  }
  // The null marks a file whose parsing has begun. If template A contains B and B contains A, the
  // inner Get of A finds the null and fails instead of going round without end.
  known->emplace(file, nullptr);
  try {
    // Parsing may call Get for other templates and so grow the map, which can invalidate
    // iterators; the entry is therefore looked up again afterwards.
    const auto blueprint = Parse(Content::Read(file), file);
    (*known)[file] = blueprint;
    return blueprint;
  } catch (...) {
    // If the mark stayed, the next Get would report a template made from itself, whatever the real
    // error was.
    known->erase(file);
    throw;
  }
}

std::shared_ptr<const Blueprint> Blueprint::GetTemplate(const std::string& name) {
  const std::string file = "templates/" + name + ".template";
  const auto blueprint = Get(file);
  // Checked here and not in Get, which also serves files with several roots.
  const auto roots = std::ranges::count(blueprint->nodes_, -1, &Node::parent);
  if (roots != 1) throw ContentError(file, 1, "a template has one object at its root, with the others below");
  return blueprint;
}

std::shared_ptr<const Blueprint> Blueprint::Parse(std::string_view text, const std::string& file) {
  auto blueprint = std::make_shared<Blueprint>();
  blueprint->file_ = file;
  Reader(*blueprint, file).Read(ParseOutline(text, file));
  return blueprint;
}

// Everything stands, with its fields and references set, before the first created step runs.
std::vector<SceneObject*> Blueprint::Build(Scene* scene, SceneObject* parent) const {
  std::vector<SceneObject*> objects;
  for (const Node& node : nodes_) {
    auto* object = new SceneObject(node.name);
    objects.push_back(object);
    object->Tag = node.tag;
    object->isActiveSelf_ = node.isActive;
    // Parents stand before their children in nodes_, so objects[node.parent] is already filled.
    // The given parent and scene matter only to nodes at the root.
    object->parent_ = node.parent < 0 ? parent : objects[node.parent];
    if (!object->parent_) object->scene_ = scene;
    object->Siblings().push_back(object);
    object->SetLocalPosition(node.position);
    object->SetLocalAngles(node.angles);
    object->SetLocalScale(node.scale);
    for (const Part& part : node.parts) {
      // ReferAll pairs parts[j] with components_[j], so the components have to be attached in the
      // order of the parts.
      Component& component = object->Attach(*part.type);
      for (const Value& value : part.values) {
        value.field->type().assign(value.field->At(RecordOf(component)), value.value.get());
      }
    }
  }
  try {
    ReferAll(objects);
  } catch (...) {
    // The new objects already stand among their siblings, in the scene or below the given parent,
    // so a failed build must take them away again. Only this blueprint's own roots are told to go.
    for (size_t i = 0; i < nodes_.size(); ++i) {
      if (nodes_[i].parent < 0) objects[i]->DestroyNow();
    }
    throw;
  }
  return objects;
}

void Blueprint::ReferAll(const std::vector<SceneObject*>& objects) const {
  for (size_t i = 0; i < nodes_.size(); ++i) {
    for (size_t j = 0; j < nodes_[i].parts.size(); ++j) {
      for (const Reference& reference : nodes_[i].parts[j].references) {
        Refer(objects, *objects[i]->components_[j], reference);
      }
    }
  }
}

void Blueprint::Refer(const std::vector<SceneObject*>& objects, Component& component,
                      const Reference& reference) const {
  SceneObject& target = *objects[reference.target];
  const Type& type = *reference.pending.type;
  // Leads from the start of the field to the spot inside it that holds the reference.
  void* place = reference.pending.Find(reference.field->At(RecordOf(component)));
  // Unless a component was named, the object itself is tried first, then its components in order,
  // and the first that fits the type is taken. With a name, only components of exactly that class
  // are tried.
  if (reference.component.empty() && type.refer(place, &target)) return;
  for (Component* candidate : target.components_) {
    const bool isMeant = reference.component.empty() || candidate->GetType().type.name == reference.component;
    if (isMeant && type.refer(place, candidate)) return;
  }
  // A target of the wrong type comes to light here, when objects are built, not when the file is
  // parsed.
  throw ContentError(file_, reference.pending.line,
                     "\"" + reference.pending.path + "\" is no " + type.name + ", which " +
                         component.GetType().type.name + "." + reference.field->name + " asks for");
}

void Blueprint::PlaceIn(Scene& scene) const {
  const auto objects = Build(&scene, nullptr);
  for (size_t i = 0; i < nodes_.size(); ++i) {
    if (nodes_[i].isLasting) objects[i]->SurviveSceneLoads();
  }
  for (size_t i = 0; i < nodes_.size(); ++i) {
    // The steps that one root sets off may destroy a later root, which is then passed over.
    if (nodes_[i].parent < 0 && !objects[i]->isDestroyed_) objects[i]->UpdateActivity();
  }
}

SceneObject& Blueprint::Copy(SceneObject* parent, const std::function<void(SceneObject&)>& place) const {
  // With a parent no scene is needed, as Build gives it only to objects that have none. The front
  // object is made from node 0, the root.
  SceneObject& root = *Build(parent ? nullptr : &Scenes::Active(), parent).front();
  if (place) place(root);
  // One lasting node anywhere in the template makes the whole copy last, through its root. Below a
  // parent the mark has no effect.
  if (!parent && std::ranges::any_of(nodes_, &Node::isLasting)) root.SurviveSceneLoads();
  root.UpdateActivity();
  return root;
}

SceneObject& Blueprint::Copy(const Pose& pose, SceneObject* parent) const {
  return Copy(parent, [&](SceneObject& copy) { copy.SetPose(pose); });
}

}  // namespace engine
