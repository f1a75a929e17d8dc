/*
 * Plays the game's start against the local backend on the direct road and checks which tables
 * arrive. Downloads gathers the events of a start into one text, which shows their order, their
 * flight number and their errors. The runs build on each other: what one leaves in the files is
 * there for the next.
 */
#include "engine/base/Files.h"
#include "framework/CrossPromoFlightTable.h"
#include "framework/FlightHelper.h"
#include "framework/FlightWriter.h"
#include "framework/FrameworkTest.h"
#include "framework/LocalBackend.h"

namespace framework {
namespace {

struct Downloads : engine::Object {
  std::string story;
  Downloads() {
    EventCenter::RegisterEvent<OnFlightDownloadedEvent, &Downloads::OnFlight>(this);
    EventCenter::RegisterEvent<OnCrossPromoDownloadedEvent, &Downloads::OnPromotion>(this);
  }
  void OnFlight(OnFlightDownloadedEvent& event) {
    story += event.isSuccess ? std::to_string(event.flightNumber) + event.error + " " : "none ";
  }
  void OnPromotion(OnCrossPromoDownloadedEvent& event) {
    story += event.isSuccess ? "games" + event.error + " " : "no games ";
  }
};

using LocalBackendTest = FrameworkTest;

TEST_F(LocalBackendTest, ServesTheTablesOfTheGameUntilThereAreOthers) {
  const auto play = [&] {
    GlobalContext::Environment().enableCrossPromoHelper = true;
    LocalBackend::Start(LocalBackend::Road::Direct);
    // Has to listen before Start, since its story is read right after it.
    const Downloads downloads;
    Start();
    return downloads.story;
  };
  // An empty error adds nothing: "1" and a space, then "games" and a space. In the second run the
  // texts of the skipped downloads stand right behind "1" and "games".
  EXPECT_EQ(play(), "1 games ");
  End();
  EXPECT_EQ(play(), "1Flight skip download gamesCross Promo flight skip download ");

  FlightWriter newer;
  newer.AddTable("GameConfig", "pk_key,value\nstartMoney,70\n", "test");
  engine::Files::Write(LocalBackend::Get().PathOf("flight.txt"), newer.Write(2));
  End();
  play();
  // The -1 would show that the value is missing; 70 comes from the file written above.
  EXPECT_EQ(FlightHelper::GetValue<int>("GameConfig", "startMoney", "value", -1), 70);
}

}  // namespace
}  // namespace framework
