// What the player waits for in the wardrobe: until its first page is there, and in each frame while he
// scrolls.

#include <cstdio>
#include <filesystem>

#include "app/session/Session.h"
#include "bench/BusyTime.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/ui/ScrollView.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/terms/PopUpType.h"

namespace {

// Prints the sum and the longest of the frames, and each one by itself when there are at most 12.
void RunFrames(app::Session& session, const char* what, int count, engine::ScrollView* scrolled = nullptr) {
  double sum = 0;
  double longest = 0;
  for (int i = 1; i <= count; ++i) {
    const double begin = BusyMilliseconds();
    // Moved before the frame and within the timed span, in even steps: with 60 frames from about
    // 0.983 down to exactly 0.
    if (scrolled) scrolled->SetPosition({0, 1 - static_cast<float>(i) / static_cast<float>(count)});
    session.RunFrame();
    const double spent = BusyMilliseconds() - begin;
    if (count <= 12) std::printf("  frame %d: %.2f ms\n", i, spent);
    sum += spent;
    longest = std::max(longest, spent);
  }
  std::printf("%-22s %7.2f ms in %d frames, the longest %.2f ms\n", what, sum, count, longest);
}

}  // namespace

int main() {
  for (const bool hasWindow : {false, true}) {
    std::printf("%s\n", hasWindow ? "with a window" : "without a window");
    const auto folder = std::filesystem::temp_directory_path() / "pebbleford-wardrobe-bench";
    // Emptied for each pass, so that the one with a window doesn't start from the data of the one
    // without.
    std::filesystem::remove_all(folder);
    if (hasWindow) engine::Window::Open({.size = {540, 960}, .isHidden = true});
    app::Session session({.isHeadless = true, .seed = 1, .dataFolder = folder});
    session.Run(5);
    engine::Frame::SetWatched(true);
    RunFrames(session, "before", 60);
    // Opened twice in the same session, to tell what only the first opening costs from what comes
    // back each time.
    for (const char* time : {"first opening", "second opening"}) {
      game::UIManager::Instance()->OpenPopUp(game::PopUpType::Customization);
      // 12 is the most for which single frames are printed; the 30 after it give only their sum
      // and longest.
      RunFrames(session, time, 12);
      RunFrames(session, "the rest of its cells", 30);
      auto* list = engine::SceneObject::FindByName("Customization/Content/Items")->Find<engine::ScrollView>();
      RunFrames(session, "scrolled", 60, list);
      game::BasePopup::CloseLastPopup();
      // One frame between closing and the next opening, outside the measured ones.
      session.Run(1);
    }
  }
  engine::Window::Close();
}
