// Every popup in every language and on every screen: what can't be read or reached is a fault.

#include <gtest/gtest.h>

#include <array>

#include "app/session/InterfaceCheck.h"
#include "app/session/PopupSamples.h"
#include "app/session/Session.h"
#include "engine/base/Folders.h"
#include "engine/ui/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Screen.h"
#include "game/growth/GrowthProperties.h"
#include "game/popups/BasePopup.h"
#include "game/shop/ShopProperties.h"
#include "game/store/player/MainPlayerController.h"
#include "game/texts/LocalizationHelperBase.h"

namespace app {
namespace {

// From a small phone to a desktop's whole screen. An interface of the same shape is laid out once.
constexpr std::array kScreens{glm::ivec2(360, 640),   glm::ivec2(480, 960),   glm::ivec2(540, 960),
                              glm::ivec2(1080, 1920), glm::ivec2(1080, 2400), glm::ivec2(1280, 840),
                              glm::ivec2(1920, 1080)};

// This device can't share pictures, and says so.
void AnswerAlerts(Session& session) {
  if (engine::Input::Tap("Alert/Plate/Buttons/Accept").empty()) session.Run(0.1);
}

void ExpectToBeSound(Session& session, const std::string& popup) {
  AnswerAlerts(session);
  for (const glm::ivec2& screen : kScreens) {
    engine::Screen::SetSize(screen);
    session.RunFrame();
    engine::Interface::Update();  // letters that still grow or shrink are not measured
    session.RunFrame();
    for (const std::string& fault : InterfaceCheck::FindFaults()) {
      ADD_FAILURE() << popup << ", " << screen.x << " x " << screen.y << ": " << fault;
    }
  }
}

std::vector<std::string> Languages() {
  std::vector<std::string> names;
  for (const auto& language : engine::EnumerationOf<game::BvLanguage>().Members()) {
    names.push_back(language.name);
  }
  return names;
}

class Texts : public testing::TestWithParam<std::string> {};

// Each popup is opened in the language: what it was told in another one would say nothing about this one.
TEST_P(Texts, FitTheirPlaces) {
  const engine::ScratchFolders folders;
  Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  game::LocalizationHelperBase::SetCurrentLanguage(*engine::ParseEnum<game::BvLanguage>(GetParam()));
  session.Run(3);
  game::PlayerPrefsProperties::PlayerStackUpgradeLevel.Set(1);  // the first upgrade isn't to be refused
  game::PlayerPrefsProperties::IsNanoTokenInfoShown.Set(true);  // nor does it open behind its shop
  game::MainPlayerController::Instance()->SetPlayerInHandCapacity();
  session.Run(5);  // until the sign that says so has gone from over his head
  for (const std::string& name : PopupSamples::Names()) {
    ASSERT_TRUE(PopupSamples::Open(name));
    session.Run(1.5);  // with all that pops up in it
    EXPECT_TRUE(game::BasePopup::IsAnyPopupOpened()) << name;
    ExpectToBeSound(session, name);
    // A gift wants to be taken first, and one prize may follow another.
    for (int i = 0; i < 8 && game::BasePopup::IsAnyPopupOpened(); ++i) {
      game::BasePopup::LastOpened()->Call("OnClickClaimButton");
      session.Run(1);
      game::BasePopup::CloseLastPopup();
      session.Run(1);
      AnswerAlerts(session);
    }
    EXPECT_FALSE(game::BasePopup::IsAnyPopupOpened()) << name;
    while (engine::SceneObject::FindByName("Purchases/WelcomePack")) session.Run(0.5);
  }
}

INSTANTIATE_TEST_SUITE_P(, Texts, testing::ValuesIn(Languages()),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace app
