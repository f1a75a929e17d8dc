#include "game/save/PlayerPrefsProperties.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/NaturalProducer.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

class IdleAdviceTest : public StationTest {
 protected:
  template <class Station>
  static Station& Start(const std::string& text, int slots) {
    auto& station = Add<Station>(text, slots);
    station.Init();
    return station;
  }
};

TEST_F(IdleAdviceTest, LeadsToWhatLiesReadyBeforeWhatHasToBeMade) {
  Start<Shelf>("object CornShelf\n  Shelf Key=1_1 ProduceItemId=10 _producedObjectParent=S1\n", 1);
  Start<Shelf>("object FlourShelf\n  Shelf Key=1_2 ProduceItemId=12 _producedObjectParent=\"S1; S2\"\n", 2);
  Start<FoodProcessor>(R"(
object Mill
  ConsumeUIRequirements
  FoodProcessor Key=1_3 ProduceItemId=12 stackValue=4 _producedObjectParent=S1 consumeUiRequirements=self
    consumeObjectLists:
      - ItemId=2 ConsumeObjectTransforms=S1
)",
                       1);
  const std::string field = "  NaturalProducer Key=1_4 _producedObjectParent=S1 ProduceItemId=";
  Start<NaturalProducer>("object Wheat\n" + field + "2\n", 1).FillFullProducedItem();
  auto& corn = Start<NaturalProducer>("object Corn\n" + field + "10\n", 1);
  PlayerPrefsProperties::CurrentTutorialGuide.Set(TutorialGuideStep::Finished);
  AddPlayer();
  Wait(10);
  EXPECT_EQ(MainPlayerController::Instance()->PlaceShownByArrow(), &corn.Owner());
}

}  // namespace
}  // namespace game
