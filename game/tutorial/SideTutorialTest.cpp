/*
 * Checks when the trash bin is shown and, above all, when it isn't. The fixture turns the hint on
 * in a table, then builds a player, a camera view and the hint itself. PickUp puts a thing in his
 * hands and posts the event that makes the hint look at them. Whether the view is running then
 * tells if the bin is being shown.
 */
#include "engine/ui/Button.h"
#include "game/stage/Occupation.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/goods/ResourceHandler.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"
#include "game/store/stations/TrashBin.h"
#include "game/tutorial/SideTutorial.h"
#include "game/tutorial/TutorialProperties.h"

namespace game {
namespace {

// The Occupation below reads this through its lambda, so a test makes the player busy by setting
// it. It outlives the test and has to be put back to false.
bool isPaying = false;
const Occupation paying{[] { return isPaying; }};

class SideTutorialTest : public StationTest {
 protected:
  SideTutorialTest() {
    // The table has to be there before the hint is added at the end, because the hint looks at it
    // on creation and would otherwise remove itself.
    Write("settings/EnvironmentVariables.settings", "enableFeatureFlightTable: EnableFeature\n");
    Write("tables/EnableFeature.csv", "pk_key,value\nEnableTrashCanTutorial,2\n");
    OpenAgain();
    hands = &AddPlayer();
    view = &engine::SceneObject::Create("View").Add<engine::VirtualCamera>();
    // Starts switched off, so that a running view can only mean a pan.
    view->Owner().SetActive(false);
    engine::SceneObject::Create("Pans").Add<CameraPanManager>([this](CameraPanManager& pans) {
      pans.panCamera = view;
      pans.speedUpButton = &engine::SceneObject::Create("Button").Add<engine::Button>();
    });
    engine::SceneObject::Create("Hint").Add<SideTutorial>();
  }

  void PickUp(int id) {
    hands->_inHandItemsController->SetItemInHand(Carried("thing"), id);
    framework::EventCenter::PostEvent<OnItemsPickedUp>();
    // Gives a pan that the event has set off the time to begin.
    RunFrames(3);
  }
  bool IsBinShown() const { return view->IsRunning(); }

  ResourceProcesserHandler* hands;
  engine::VirtualCamera* view;
};

TEST_F(SideTutorialTest, TheBinIsShownOnceToWhoCarriesWhatNobodyTakes) {
  auto& shelf = Add<Shelf>("object Shelf\n  Shelf ProduceItemId=10\n    _producedObjectParent: S1\n", 1);
  shelf.Init();
  PickUp(kCorn);
  EXPECT_FALSE(IsBinShown());
  PickUp(kEgg);
  EXPECT_FALSE(IsBinShown()) << "the corn below it still finds its shelf";

  // Takes the corn away, so that from here on both ends of the pile are eggs, which the shelf
  // doesn't take.
  hands->_inHandItemsController->ReturnItemsToPool();
  PickUp(kEgg);
  EXPECT_FALSE(IsBinShown()) << "there is no bin yet";
  // The new bin alone sets nothing off; the hint looks again only at the next event.
  Add<TrashBin>("object Bin\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  RunFrames();
  // Now there is a bin, and the payment is what holds the hint back.
  isPaying = true;
  PickUp(kEgg);
  EXPECT_FALSE(IsBinShown());
  isPaying = false;
  {
    // The handler belongs to this object and goes with it at the end of the block, so the next egg
    // finds no taker any more.
    engine::Object car;  // that has ordered some
    framework::EventCenter::RegisterEvent<OnGoodsOfferedEvent>(
        {&car, [this](OnGoodsOfferedEvent& offer) { offer.Taker = &view->Owner(); }});
    PickUp(kEgg);
    EXPECT_FALSE(IsBinShown());
  }
  PickUp(kEgg);
  EXPECT_TRUE(IsBinShown());
  // Long enough for the camera to come back, after which the hint counts as given.
  Wait(6);
  EXPECT_FALSE(IsBinShown());
  EXPECT_TRUE(PlayerPrefsProperties::IsTrashCanTutorialCompleted());
  // The hint is gone by now, so an egg that nobody takes no longer moves the camera.
  PickUp(kEgg);
  EXPECT_FALSE(IsBinShown());
}

// Brings corn, sooner or later.
class CornHelper : public ResourceHandler {
 public:
  static auto Fields() { return ResourceHandler::Fields(); }
  // Delivers nothing, so the shelf stays empty while the helper claims to be bringing corn.
  void HandleProcessor(ResourceProcessor&) override {}
  bool IsBringing(int itemId, const ResourceProcessor&) const override { return itemId == kCorn; }
};
const engine::Registered<CornHelper> registeredCornHelper;

TEST_F(SideTutorialTest, AShelfThatAHelperIsAboutToFillStillTakesWhatHeCarries) {
  Add<Shelf>("object Shelf\n  Shelf ProduceItemId=10\n    _producedObjectParent: S1\n", 1).Init();
  Add<TrashBin>("object Bin\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  AddCarrier().Owner().Add<CornHelper>();
  RunFrames();
  // There is a bin and nobody is paying, so the shelf's free place is what has to hold the hint
  // back.
  PickUp(kCorn);
  EXPECT_FALSE(IsBinShown());
}

}  // namespace
}  // namespace game
