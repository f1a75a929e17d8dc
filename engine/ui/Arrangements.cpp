#include "engine/ui/Arrangements.h"

#include "engine/ui/Screen.h"

namespace engine {
namespace {

const Registered<LayoutElement> registeredElement;
const Registered<SizeFitter> registeredFitter;
const Registered<SafeArea> registeredSafeArea;
const Registered<LeastWidth> registeredLeastWidth;
const Registered<Row> registeredRow;
const Registered<Column> registeredColumn;
const Registered<Grid> registeredGrid;

// Nothing derives from it, so there is no need for a cast, which costs much more.
const LayoutElement* FindElement(const SceneObject& object) {
  static const ComponentType* const type = &ComponentTypeOf<LayoutElement>();
  for (const Component* component : object.Components()) {
    if (&component->GetType() == type) return static_cast<const LayoutElement*>(component);
  }
  return nullptr;
}

struct Member {
  Rect* rect;
  glm::vec2 size;
  float flexible = 0;
  bool isAsItShows = false;  // as large as what it shows, which can also be shown smaller
};

float PartOf(Gather gather) {
  return gather == Gather::Start ? 0 : gather == Gather::Middle ? 0.5f : 1;
}

// What the parts of a rectangle would like, the largest of each side; a layout element has the last word.
glm::vec2 WishOf(Rect& rect, float width, const RectPart* asking = nullptr) {
  glm::vec2 wish(-1);
  for (RectPart* part : rect.Parts()) {
    if (part != asking && part->IsRunning()) wish = glm::max(wish, part->Wish(width));
  }
  if (const auto* element = FindElement(rect.Owner())) {
    if (element->PreferredWidth >= 0) wish.x = element->PreferredWidth;
    if (element->PreferredHeight >= 0) wish.y = element->PreferredHeight;
  }
  return wish;
}

std::vector<Member> FindMembers(const SceneObject& object, float width) {
  std::vector<Member> members;
  for (SceneObject* child : object.Children()) {
    if (!child->IsActiveSelf()) continue;
    const auto* element = FindElement(*child);
    if (element && element->Ignored) continue;
    Rect& rect = Rect::Of(*child);
    for (RectPart* part : rect.Parts()) part->Fit(rect);
    Member member{&rect, rect.IsImplied() ? glm::max(WishOf(rect, width), glm::vec2(0)) : rect.Size};
    member.isAsItShows = rect.IsImplied() && !element;
    if (element) {
      if (element->PreferredWidth >= 0) member.size.x = element->PreferredWidth;
      if (element->PreferredHeight >= 0) member.size.y = element->PreferredHeight;
      member.flexible = element->Flexible;
    }
    members.push_back(member);
  }
  return members;
}

// `corner` is the upper left one, measured from that of the rectangle above, y down.
void Put(const Member& member, const glm::vec2& corner) {
  Rect& rect = *member.rect;
  rect.Anchor = {{0, 1}, {0, 1}};
  rect.Size = member.size;
  const glm::vec2 pivot = rect.PivotPoint();
  rect.Position = {corner.x + member.size.x * pivot.x, -corner.y - member.size.y * (1 - pivot.y)};
}

float Total(const std::vector<Member>& members, int axis, float spacing) {
  float total = spacing * static_cast<float>(std::max<size_t>(members.size(), 1) - 1);
  for (const Member& member : members) total += member.size[axis];
  return total;
}

// Where there is too little room for all, texts give way.
void Squeeze(std::vector<Member>& members, int axis, float missing) {
  float squeezable = 0;
  for (const Member& member : members) squeezable += member.isAsItShows ? member.size[axis] : 0;
  if (squeezable <= missing) return;
  for (Member& member : members) {
    if (member.isAsItShows) member.size[axis] *= 1 - missing / squeezable;
  }
}

}  // namespace

void SizeFitter::Fit(Rect& rect) {
  const glm::vec2 span = rect.Anchor.max - rect.Anchor.min;
  const bool isWidthGiven = !FitsWidth && span.x == 0;
  const glm::vec2 wish = WishOf(rect, isWidthGiven ? rect.Size.x - 2 * Margin.x : 0, this) + 2.0f * Margin;
  if (FitsWidth && wish.x >= 0) rect.Size.x = wish.x;
  if (FitsHeight && wish.y >= 0) rect.Size.y = wish.y;
}

void SafeArea::Fit(Rect& rect) {
  const Region safe = Screen::SafeArea();
  rect.Anchor = {safe.min / Screen::Size(), safe.max / Screen::Size()};
  rect.Position = {0, 0};
  rect.Size = {0, 0};
}

void LeastWidth::Fit(Rect& rect) {
  Rect* above = Owner().Parent() ? Rect::Find(*Owner().Parent()) : nullptr;
  if (!above) return;
  const glm::vec2 room = above->Own().Size();
  const float scale = std::min(1.0f, room.x / Width);
  rect.Anchor = Anchors::Fill();
  rect.Position = {0, 0};
  rect.Size = room / scale - room;
  if (Owner().LocalScale() != glm::vec3(scale)) Owner().SetLocalScale(glm::vec3(scale));
}

void Line::Arrange(Rect& rect) {
  const glm::vec2 room = rect.Own().Size() - 2.0f * Padding;
  std::vector<Member> members = FindMembers(Owner(), room.x);
  const int across = 1 - axis_;
  float rest = room[axis_] - Total(members, axis_, Spacing);
  if (axis_ == 0 && rest < 0 && room.x > 0) {
    Squeeze(members, axis_, -rest);
    rest = room[axis_] - Total(members, axis_, Spacing);
  }
  float flexible = 0;
  for (const Member& member : members) flexible += member.flexible;
  if (flexible > 0 && rest > 0) {
    for (Member& member : members) member.size[axis_] += rest * member.flexible / flexible;
    rest = 0;
  }
  glm::vec2 corner = Padding;
  corner[axis_] += rest * PartOf(Along);
  for (Member& member : members) {
    if (Stretches) member.size[across] = room[across];
    corner[across] = Padding[across] + (room[across] - member.size[across]) * PartOf(Across);
    Put(member, corner);
    corner[axis_] += member.size[axis_] + Spacing;
  }
}

glm::vec2 Line::Wish(float width) {
  const auto members = FindMembers(Owner(), width > 0 ? width - 2 * Padding.x : 0);
  glm::vec2 wish(0);
  wish[axis_] = Total(members, axis_, Spacing);
  for (const Member& member : members) wish[1 - axis_] = std::max(wish[1 - axis_], member.size[1 - axis_]);
  return wish + 2.0f * Padding;
}

int Grid::CountColumns(float width) const {
  if (Columns > 0) return Columns;
  return std::max(1, static_cast<int>((width - 2 * Padding.x + Spacing.x + 0.01f) / (Cell.x + Spacing.x)));
}

void Grid::Arrange(Rect& rect) {
  std::vector<Member> members = FindMembers(Owner(), 0);
  const float width = rect.Own().Size().x;
  const int columns = CountColumns(width);
  const int used = std::min(columns, static_cast<int>(members.size()));
  const float taken = static_cast<float>(used) * (Cell.x + Spacing.x) - Spacing.x;
  const float start = Padding.x + (width - 2 * Padding.x - taken) * PartOf(Along);
  for (size_t i = 0; i < members.size(); ++i) {
    members[i].size = Cell;
    const auto column = static_cast<float>(static_cast<int>(i) % columns);
    const auto row = static_cast<float>(static_cast<int>(i) / columns);
    Put(members[i], {start + column * (Cell.x + Spacing.x), Padding.y + row * (Cell.y + Spacing.y)});
  }
}

glm::vec2 Grid::Wish(float width) {
  const int count = static_cast<int>(FindMembers(Owner(), 0).size());
  const int columns = width > 0 || Columns > 0 ? CountColumns(width) : std::max(count, 1);
  const int rows = (count + columns - 1) / columns;
  const glm::vec2 cells(std::min(columns, count), rows);
  return glm::max(cells * (Cell + Spacing) - Spacing, glm::vec2(0)) + 2.0f * Padding;
}

}  // namespace engine
