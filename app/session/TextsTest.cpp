// Every popup in every language: what doesn't fit is a fault, wherever the text comes from.

#include <gtest/gtest.h>

#include <filesystem>

#include "app/session/PopupSamples.h"
#include "app/session/Session.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/popups/BasePopup.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/store/player/MainPlayerController.h"
#include "game/texts/LocalizationHelperBase.h"

namespace app {
namespace {

using engine::Region;

constexpr float kLeastReadable = 0.7f;  // of the size that its label has

bool IsWithin(const Region& inner, const Region& outer) {
  constexpr float kTolerance = 3;
  const Region room = outer.Grown(kTolerance);
  return inner.min.x >= room.min.x && inner.min.y >= room.min.y && inner.max.x <= room.max.x &&
         inner.max.y <= room.max.y;
}

// The button, bubble or popup that a text stands on; none for one that stands over the ground.
engine::Panel* PlateUnder(const engine::SceneObject& object) {
  for (const engine::SceneObject* above = &object; above; above = above->Parent()) {
    if (auto* plate = above->Find<engine::Panel>()) return plate;
  }
  return nullptr;
}

// The texts that reach over their own place, or over the edge of what they stand on.
std::string FindOverhangs() {
  std::string found;
  for (const auto& shown : engine::Interface::All()) {
    auto* label = dynamic_cast<engine::Label*>(shown.widget.Get());
    if (!label || label->Text.empty() || shown.scope.opacity == 0) continue;
    label->Least = kLeastReadable;
    const Region text = label->TextRegion();
    // Only a text that makes its own room can leave what it stands on.
    engine::Panel* plate = label->Place().IsImplied() ? PlateUnder(label->Owner()) : nullptr;
    const auto corners = plate ? plate->Place().Corners() : std::array<glm::vec2, 4>{};
    const bool isOnPlate = !plate || IsWithin(shown.scope.place.Around(text), {corners[0], corners[2]});
    if (IsWithin(text, shown.area) && isOnPlate) continue;
    found += "\n  " + label->Owner().Path() + ": " + label->Text;
  }
  return found;
}

void ExpectToFitInEveryLanguage(Session& session, const std::string& popup) {
  for (const std::string& language : game::LocalizationHelperBase::AvailableLanguageList()) {
    game::LocalizationHelperBase::SetCurrentLanguage(*engine::ParseEnum<game::BvLanguage>(language));
    session.Run(0.05);
    EXPECT_EQ(FindOverhangs(), "") << popup << " in " << language;
  }
}

TEST(Texts, FitTheirPlacesInEveryLanguage) {
  const auto folder = std::filesystem::path(testing::TempDir()) / "texts-test";
  std::filesystem::remove_all(folder);
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folder});
  session.Run(3);
  game::PlayerPrefsProperties::PlayerStackUpgradeLevel.Set(1);  // the first upgrade isn't to be refused
  game::PlayerPrefsProperties::IsNanoTokenInfoShown.Set(true);  // nor does it open behind its shop
  game::MainPlayerController::Instance()->SetPlayerInHandCapacity();
  session.Run(5);  // until the sign that says so has gone from over his head
  for (const std::string& name : PopupSamples::Names()) {
    ASSERT_TRUE(PopupSamples::Open(name));
    session.Run(1);
    EXPECT_TRUE(game::BasePopup::IsAnyPopupOpened()) << name;
    ExpectToFitInEveryLanguage(session, name);
    // A gift wants to be taken first, and one prize may follow another.
    for (int i = 0; i < 8 && game::BasePopup::IsAnyPopupOpened(); ++i) {
      game::BasePopup::LastOpened()->Call("OnClickClaimButton");
      session.Run(1);
      game::BasePopup::CloseLastPopup();
      session.Run(1);
    }
    EXPECT_FALSE(game::BasePopup::IsAnyPopupOpened()) << name;
  }
}

}  // namespace
}  // namespace app
