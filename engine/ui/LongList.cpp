/*
 * Shows a long list with a small stock of cell objects. Show keeps the count and the filler, frees
 * the cells and gives the rectangle the height of the whole list, so that the scroll view moves as
 * if every cell were there. Each late update works out from the scroll position which places are
 * in sight, frees the cells outside them and puts free or new ones into the gaps.
 */
#include "engine/ui/LongList.h"

#include <algorithm>

#include "engine/scene/Blueprint.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

const Registered<LongList> registeredLongList;

}  // namespace

void LongList::Show(size_t count, Fill fill) {
  count_ = count;
  fill_ = std::move(fill);
  isNew_ = true;
  for (Held& cell : cells_) cell.place = kNowhere;
  if (cells_.empty() && count > 0) Put(0);  // tells how large they are
  const auto rows =
      static_cast<float>((count + static_cast<size_t>(Columns) - 1) / static_cast<size_t>(Columns));
  // The last row has no gap below it: 400 rows of 108 with a spacing of 12 give 400 * 120 - 12 =
  // 47988.
  Place().SetHeight(rows > 0 ? rows * RowHeight() - Spacing.y + 2 * Padding : 0);
  if (auto* view = Owner().Parent()->Find<ScrollView>()) view->ScrollToTop();
  ShowInSight();
}

void LongList::OnLateUpdate() {
  if (count_ > 0) ShowInSight();
}

void LongList::ShowInSight() {
  auto* view = Owner().Parent()->Find<ScrollView>();
  if (!view) return;
  const float hidden = std::max(view->ContentSize().y - view->ViewSize().y, 0.0f);
  // How far the view's upper edge lies below that of the first row; less than 0 while the padding
  // is in sight, which rowAt turns into row 0.
  const float top = (1 - view->Position().y) * hidden - Padding;
  const auto rowAt = [&](float y) {
    return static_cast<size_t>(std::max(y / std::max(RowHeight(), 1.0f), 0.0f));
  };
  const auto columns = static_cast<size_t>(Columns);
  const size_t first = rowAt(top) * columns;
  const size_t end = std::min((rowAt(top + view->ViewSize().y) + 1) * columns, count_);
  for (Held& cell : cells_) {
    if (cell.place < first || cell.place >= end) cell.place = kNowhere;
  }
  int added = 0;
  for (size_t place = first; place < end; ++place) {
    if (std::ranges::find(cells_, place, &Held::place) != cells_.end()) continue;
    // A second gap ends the pass with `added` at 2, so the list stays new until a pass finds one
    // gap at most.
    if (isNew_ && added++ > 0) break;
    Put(place);
  }
  if (added < 2) isNew_ = false;
  for (const Held& cell : cells_) {
    if (cell.place == kNowhere) cell.object->SetActive(false);
  }
}

void LongList::Put(size_t place) {
  auto free = std::ranges::find(cells_, kNowhere, &Held::place);
  if (free == cells_.end()) {
    SceneObject& made = Blueprint::GetTemplate(Cell.Key)->Copy(&Owner());
    Rect::Of(made).Anchor = {{0.5f, 1}, {0.5f, 1}};
    Rect::Of(made).Pivot = {0.5f, 1};
    cellSize_ = Rect::Of(made).Extent();
    free = cells_.insert(cells_.end(), {&made});
  }
  free->place = place;
  const auto column = static_cast<float>(place % static_cast<size_t>(Columns));
  const auto row = static_cast<float>(place / static_cast<size_t>(Columns));
  // Counted from the middle column: three columns give -1, 0 and 1, two give -0.5 and 0.5.
  const float fromMiddle = column - static_cast<float>(Columns - 1) / 2;
  Rect::Of(*free->object).Position = {fromMiddle * (cellSize_.x + Spacing.x), -Padding - row * RowHeight()};
  free->object->SetActive(true);
  fill_(*free->object, place);
}

}  // namespace engine
