/*
 * Checks LongList within a ScrollView 596 high: how many cells it makes, which places they show as
 * the view moves, and that a shorter or an empty list leaves no old cells in sight. The filler
 * writes each place into its cell's label, so that InSight can read back from the active objects
 * what is shown.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/scene/Blueprint.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Label.h"
#include "engine/ui/LongList.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

class LongListTest : public testing::Test {
 protected:
  LongListTest() {
    Screen::SetSize({1080, 1920});
    canvas = &Blueprint::Parse(R"(
object Canvas
  Canvas
  object View
    Rect Size="1000 596"
    ScrollView
    object List
      Rect Anchor=AlongTop Size="0 0"
      LongList Cell=ui/button Spacing="20 12"
)",
                               "test")
                  ->Copy();
    list = canvas->FindChild("View/List")->Find<LongList>();
    view = canvas->FindChild("View")->Find<ScrollView>();
  }
  ~LongListTest() override { Frame::End(); }

  void Show(size_t count) {
    list->Show(count, [this](SceneObject& cell, size_t place) {
      ++filled;
      cell.FindChild("Text")->Find<Label>()->Text = std::to_string(place);
    });
    // A new list gains one cell a frame, and the largest case here needs 15.
    for (int i = 0; i < 20; ++i) Frame::Run(0.01);
  }
  // The numbers of the cells that lie in the view, even partly.
  std::set<int> InSight() {
    const auto edges = Rect::Of(view->Owner()).Corners();
    std::set<int> numbers;
    for (SceneObject* cell : list->Owner().Children()) {
      const auto corners = Rect::Of(*cell).Corners();
      // Corner 0 is the lower left and 2 the upper right. A cell that merely touches the view's
      // edge doesn't count.
      if (!cell->IsActive() || corners[2].y <= edges[0].y || corners[0].y >= edges[2].y) continue;
      // The insertion fails when two active cells show the same place.
      EXPECT_TRUE(numbers.insert(std::stoi(cell->FindChild("Text")->Find<Label>()->Text)).second);
    }
    return numbers;
  }

  Ref<SceneObject> canvas;
  Ref<LongList> list;
  Ref<ScrollView> view;
  int filled = 0;
};

TEST_F(LongListTest, MakesNoMoreCellsThanAreSeen) {
  Show(400);
  // Rows start every 120, so the fifth ends at 588 and a sixth would start at 600, just below the
  // view.
  EXPECT_EQ(InSight(), (std::set{0, 1, 2, 3, 4}));
  EXPECT_NEAR(view->ContentSize().y, 400 * 120 - 12, 0.1f);
  EXPECT_NEAR(Rect::Of(*list->Owner().Children().front()).Corners()[1].y,
              Rect::Of(view->Owner()).Corners()[1].y, 0.1f);
  for (const float position : {0.5f, 0.499f, 0.0f, 1.0f}) {
    view->SetPosition({0, position});
    Frame::Run(0.1);
    const auto seen = InSight();
    EXPECT_GE(seen.size(), 5u);
    // The numbers have no hole: 197 to 201 are five.
    EXPECT_EQ(*seen.rbegin() - *seen.begin() + 1, static_cast<int>(seen.size()));
    // At the bottom the first of the last five is 395.
    EXPECT_NEAR(*seen.begin(), (1 - position) * 395, 1);
  }
  EXPECT_LE(list->CountCells(), 8u);
  // Once all places in sight have cells, a further frame mustn't fill any again.
  const int before = filled;
  Frame::Run(0.1);
  EXPECT_EQ(filled, before);
}

TEST_F(LongListTest, ShowsAnotherListInTheSameCells) {
  list->Columns = 3;
  Show(400);
  EXPECT_EQ(InSight().size(), 15u);
  Show(4);
  EXPECT_EQ(InSight(), (std::set{0, 1, 2, 3}));
  Show(0);
  EXPECT_TRUE(InSight().empty());
}

}  // namespace
}  // namespace engine
