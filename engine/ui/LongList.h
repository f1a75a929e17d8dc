#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Assets.h"
#include "engine/ui/RectPart.h"

namespace engine {

class ScrollView;

// What a ScrollView shows when it is long: equal cells from the top down, of which only those in sight are
// made. They are used again for others while the player scrolls.
//
//   object Names
//     ScrollView
//     object List
//       Rect Anchor=AlongTop Size="0 0"
//       LongList Cell=popups/name Spacing=10
//
//   list->Show(names.size(), [this](SceneObject& cell, size_t place) { ... });
class LongList : public RectPart {
 public:
  using Fill = std::function<void(SceneObject& cell, size_t place)>;

  TemplateRef Cell;  // as large as its rectangle says
  int Columns = 1;
  glm::vec2 Spacing{0};
  float Padding = 0;  // above and below

  static auto Fields() {
    return engine::Fields<&LongList::Cell, &LongList::Columns, &LongList::Spacing, &LongList::Padding>();
  }

  // From the top. `fill` is called whenever a cell comes into sight, for as long as this list is there. The
  // first ones come one a frame, so that a popup that opens with many pictures doesn't halt.
  void Show(size_t count, Fill fill);
  size_t CountCells() const { return cells_.size(); }

  void OnLateUpdate() override;

 private:
  static constexpr size_t kNowhere = SIZE_MAX;
  struct Held {
    Ref<SceneObject> object;
    size_t place = kNowhere;
  };

  float RowHeight() const { return cellSize_.y + Spacing.y; }
  void ShowInSight();
  void Put(size_t place);

  size_t count_ = 0;
  bool isNew_ = false;
  Fill fill_;
  glm::vec2 cellSize_{0};
  std::vector<Held> cells_;
};

}  // namespace engine
