/*
 * Plays the onboarding in a store of four nodes and reads the outcome from the saved step and from
 * what is seen in the scene. Play copies a scene with a manager, a pool and named targets, and
 * PlayAgain ends the session first, so that the manager starts over from the saved data. One test
 * follows the arrow to the end of the new onboarding, the other follows the signs with it switched
 * off.
 */
#include "game/progression/StoreTest.h"
#include "game/save/StateProperties.h"
#include "game/store/StoreEvents.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

using framework::EventCenter;
using Step = TutorialGuideStep;

class TutorialManagerTest : public StoreTest {
 protected:
  TutorialManagerTest() {
    SwitchOn("EnableNewOnboarding");
    WriteTemplate("arrow", "object Arrow\n  Model\n");
    WriteTemplate("sign", "object Sign\n");
    WriteGraph({"1_1 Building 5 -", "1_2 Building 5 1_1", "1_3 Building 5 1_2", "1_4 Building 95 1_3"});
  }

  // With a manager that can point to money, corn, booth, till and cash.
  void Play() {
    Open();
    engine::Blueprint::Parse(R"(
object Tutorial
  NormalObjectPool guideArrowRef=arrow
  TutorialManager
    guideArrowTransforms:
      - GuideStep=PickUpMoney ArrowTransform=Money
      - GuideStep=PickUpCorn ArrowTransform=Corn
      - GuideStep=MoveCornToBooth ArrowTransform=Booth
      - GuideStep=ServeCustomerInCashregister ArrowTransform=Till
      - GuideStep=CollectMoneyFromChasRegister ArrowTransform=Cash
    guidePanelTransforms:
      - GuideStep=PickUpMoney PanelTransform=Money PanelRef=sign
      - GuideStep=UnlockNode PanelTransform=Corn PanelRef=sign
  object Money
  object Corn
  object Booth
  object Till
  object Cash
)",
                             "tutorial")
        ->Copy();
    Wait(0.5);
  }
  void PlayAgain() {
    End();
    Play();
  }

  // The saved step and the place of the arrow that is seen: "PickUpCorn Corn".
  static std::string State() {
    std::string state = engine::EnumText(Saved::CurrentTutorialGuide());
    const auto* player = MainPlayerController::Instance();
    const engine::Visual* arrow = player->TargetGuideArrowRenderer();
    // A hidden arrow adds nothing, so a step name standing alone means that no arrow is seen.
    if (arrow && arrow->Owner().IsActive()) state += " " + arrow->Owner().Parent()->Name;
    return state;
  }
  static std::string Complete() {
    EventCenter::PostEvent<OnTutorialStepComplete>();
    return State();
  }
};

TEST_F(TutorialManagerTest, TheArrowLeadsToTheFirstIncomeAndGoesOnAfterARestart) {
  framework::SaveDataHelper::Instance().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
  Saved::CurrentTutorialGuide.Set(Step::PickUpMoney);
  std::vector<std::string> bills;
  // Ten bills are not yet the whole start money, so the saved PickUpMoney stays; with fifteen the
  // restart moves on to UnlockCashRegister.
  for (int i = 0; i < 10; ++i) bills.push_back(std::to_string(i));
  Saved::StartMoneyPackPickedList.Set(bills);
  PlayAgain();
  EXPECT_EQ(State(), "PickUpMoney Money") << "some of the money still lies there";

  for (int i = 10; i < 15; ++i) bills.push_back(std::to_string(i));
  Saved::StartMoneyPackPickedList.Set(bills);
  PlayAgain();
  // The unlocking steps have no entry among the arrow transforms, so TargetOf finds nothing and no
  // arrow shows.
  EXPECT_EQ(State(), "UnlockCashRegister");

  // Fifteen matches the three nodes written with 5 each. The loop buys two of them, which takes
  // the step from UnlockCashRegister to UnlockCornPlot.
  Player().ChangeMoneyAmount(15);
  for (int node = 0; node < 2; ++node) {
    StandOn(node);
    Wait(2.5);
  }
  StepOff();
  EXPECT_EQ(State(), "UnlockCornPlot");
  PlayAgain();
  EXPECT_EQ(State(), "UnlockCornPlot");
  StandOn(2);
  Wait(2.5);
  EXPECT_EQ(State(), "PickUpCorn Corn");

  EXPECT_EQ(Complete(), "MoveCornToBooth Booth");
  // Till is a target of this step, yet the arrow stays hidden until ShowGuideArrow tells that a
  // customer waits.
  EXPECT_EQ(Complete(), "ServeCustomerInCashregister");
  TutorialManager::Instance()->ShowGuideArrow();
  EXPECT_EQ(State(), "ServeCustomerInCashregister Till");
  EXPECT_EQ(Complete(), "CollectMoneyFromChasRegister Cash");
  // Without money on the register the restart would judge by what else the store holds, and could
  // set the step back.
  Player().DelaySaveMoneyOnCashRegister("1_1", 5);
  Wait(1.5);
  PlayAgain();
  EXPECT_EQ(State(), "CollectMoneyFromChasRegister Cash");
  TutorialManager::Instance()->ShowTutorialArrow(false);
  EXPECT_EQ(State(), "CollectMoneyFromChasRegister");
  EXPECT_EQ(Complete(), "Finished");
  Wait(0.5);
  PlayAgain();
  // With Finished saved, OnCreated destroys the manager's owner at the next start.
  EXPECT_EQ(TutorialManager::Instance(), nullptr);
}

TEST_F(TutorialManagerTest, WithoutTheNewOnboardingSignsLeadToTheFirstPurchase) {
  // Overrides the switch that the fixture has turned on, before the manager is created.
  WriteTable("EnableFeature", "pk_key,value\nEnableNewOnboarding,0\n");
  const auto signs = [] {
    std::string places;
    for (const char* place : {"Money", "Corn"}) {
      const engine::SceneObject* sign = engine::SceneObject::FindByName(std::string(place) + "/Sign");
      if (sign && sign->IsActive()) places += place;
    }
    return places;
  };
  framework::SaveDataHelper::Instance().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
  Saved::CurrentTutorialGuide.Set(Step::PickUpMoney);
  PlayAgain();
  EXPECT_EQ(signs(), "Money");
  TutorialManager::Instance()->VisiblePanel(Step::PickUpMoney, false);
  // Showing this sign also saves UnlockNode, which is why Corn still has its sign after the
  // restart.
  TutorialManager::Instance()->VisiblePanel(Step::UnlockNode, true);
  EXPECT_EQ(signs(), "Corn");
  Wait(1.5);
  PlayAgain();
  EXPECT_EQ(signs(), "Corn");
  // One completed step is enough here, and the manager takes its signs along when it goes.
  EXPECT_EQ(Complete(), "Finished");
  Wait(0.1);
  EXPECT_EQ(signs(), "");
  EXPECT_EQ(TutorialManager::Instance(), nullptr);
}

}  // namespace
}  // namespace game
