// Checks a store, and lets the bot play it from the moment somebody comes there for the first time.

#include <cmath>
#include <cstdio>
#include <filesystem>

#include "app/session/EventArrival.h"
#include "app/session/PictureSheet.h"
#include "app/session/Playthrough.h"
#include "app/session/StoreArrival.h"
#include "app/session/StoreCheck.h"
#include "app/session/StoreComparison.h"
#include "app/session/Trial.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/picture/Picture.h"
#include "engine/picture/VirtualCamera.h"
#include "engine/picture/Window.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/WorldCanvas.h"
#include "game/growth/StoreConfigTable.h"
#include "game/progression/UnlockNode.h"
#include "game/stage/CanvasFader.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/tables/Constant.h"

namespace {

using app::Playthrough;
using engine::Window;

constexpr const char* kUsage =
    "store MAP [MINUTES [SEED [FOLDER]]]\n"
    "Plays the store of that number, of that name, or of the live event of that name, until all is\n"
    "bought, but for 50 minutes at most, 180 in an event; then the player stands still for 40. It tells\n"
    "each purchase, what is wrong, how the pace is and what a picture costs, and leaves pictures in\n"
    "FOLDER. It ends with 1 when something is wrong. 4*3 is the fourth store built anew for its third star.\n"
    "store alike\n"
    "Tells for each two stores of the town how much of their beginning and of their floor they share,\n"
    "and ends with 1 when it is too much.\n"
    "store town FILE.jpg\n"
    "Draws all stores of the town at work, with everything bought, into one picture.\n";

constexpr glm::ivec2 kPhone{540, 960};
constexpr glm::ivec2 kWide{1280, 840};

// "4*3" is store 4 with three stars.
std::pair<std::string, int> ReadStars(const std::string& word) {
  const size_t sign = word.find('*');
  return {word.substr(0, sign), sign == std::string::npos ? 0 : std::stoi(word.substr(sign + 1))};
}

// An event's store must do whatever the player has left behind: one with an office, one without, one for the
// rich.
game::MapName ChooseOrigin(uint64_t seed) {
  using enum game::MapName;
  constexpr game::MapName kOrigins[]{Map2_Bakery, Map4_Cafe, Map3_ClothingShop, Map9_JewelryStore};
  return kOrigins[seed % std::size(kOrigins)];
}

// Sees the whole store at once, from where the player sees a part of it; with less of `room` it is nearer.
class Overview {
 public:
  explicit Overview(float room = 0.82f) : place_(engine::SceneObject::Create("Overview")) {
    glm::vec3 least(1e9f);
    glm::vec3 greatest(-1e9f);
    engine::World::Visit<game::UnlockNode>([&](const game::UnlockNode& node) {
      least = glm::min(least, node.Owner().Position());
      greatest = glm::max(greatest, node.Owner().Position());
    });
    constexpr float kDistance = game::Constant::DEFAULT_ZOOM_DISTANCE;
    constexpr float kAround = 14;
    const float reach = glm::distance(least, greatest) / 2 + kAround;
    place_.SetAngles({40, game::Constant::EVENT_CAMERA_Y, 0});
    place_.SetPosition((least + greatest) * 0.5f - place_.Forward() * kDistance);
    place_.Add<engine::VirtualCamera>([&](engine::VirtualCamera& camera) {
      camera.FieldOfView = glm::degrees(2 * std::atan(room * reach / kDistance));
      camera.Near = game::Constant::NEAR_CLIP_PLANE;
      camera.Far = game::Constant::FAR_CLIP_PLANE;
    });
  }
  ~Overview() { place_.DestroyNow(); }
  Overview(const Overview&) = delete;
  Overview& operator=(const Overview&) = delete;

 private:
  engine::SceneObject& place_;
};

class Album {
 public:
  Album(std::string folder, Playthrough& game) : folder_(std::move(folder)), game_(game) {
    if (!folder_.empty()) std::filesystem::create_directories(folder_);
  }

  // As the player sees it on his phone, and all of it.
  void Take(const std::string& moment) {
    if (folder_.empty()) return;
    Save(phone_, moment + "-phone", kPhone);
    const Overview overview;
    game_.Run(1.5);
    Save(all_, moment + "-all", kWide);
    Window::SetSize(kPhone);
  }
  void Finish() const {
    if (!phone_.empty()) app::SaveSheet({phone_, all_}, folder_ + "/sheet.png");
  }

 private:
  void Save(std::vector<std::string>& row, const std::string& name, glm::ivec2 size) {
    Window::SetSize(size);
    game_.Run(0.1);  // the interface finds its new places
    Window::SavePicture(row.emplace_back(folder_ + "/" + name + ".png"));
  }

  std::string folder_;
  Playthrough& game_;
  std::vector<std::string> phone_;
  std::vector<std::string> all_;
};

constexpr double kBetweenLooks = 5;
constexpr double kRest = 40 * 60;
constexpr double kPatience = 60;  // of whoever is served by the staff alone

// Until all is bought, the way on to the next store too, or the time is over.
void Grow(Playthrough& game, app::StoreCheck& check, Album& album, double seconds) {
  bool isYoung = true;
  bool isGrowing = true;
  while (game.Now() < seconds && !game.IsWhole()) {
    // Some of the first pads are bought as soon as they are there.
    for (double time = 0; time < kBetweenLooks; ++time) {
      game.Run(1);
      check.LookAtFields();
    }
    check.Look();
    if (std::fmod(game.Now(), 60) < kBetweenLooks) {
      check.LookAtBins();
      const bool carriesHimself = game.BoughtNodeNum() * 4 < game.NodeNum();
      check.LookAtGoods(carriesHimself);
    }
    if (isYoung && game.Now() >= 60) {
      isYoung = false;
      album.Take("1-young");
    }
    if (isGrowing && game.BoughtNodeNum() >= game.NodeNum() / 2) {
      isGrowing = false;
      album.Take("2-growing");
    }
  }
}

// A full store, while its last things come to life: what its dearest picture costs.
engine::Picture::Cost WatchFull(Playthrough& game, app::StoreCheck& check) {
  constexpr int kLooks = 20;
  game.Run(20);
  engine::Picture::Cost most;
  for (int i = 0; i < kLooks; ++i) {
    game.Run(kBetweenLooks);
    check.Look();
    Window::Draw();
    most.drawCalls = std::max(most.drawCalls, engine::Picture::LastCost().drawCalls);
    most.triangles = std::max(most.triangles, engine::Picture::LastCost().triangles);
  }
  return most;
}

// Whoever comes back to a finished store finds nobody who has waited for long, though he was away.
double RestInFull(Playthrough& game, app::StoreCheck& check) {
  double longest = 0;
  for (const double end = game.Now() + kRest; game.Now() < end;) {
    longest = std::max(longest, game.Rest(kBetweenLooks));
    check.LookAtCustomers(kPatience);
  }
  return longest;
}

std::vector<std::string> FindFaults(const Playthrough& game, const app::StoreCheck& check,
                                    const engine::LogCapture& log) {
  std::vector<std::string> faults = check.Faults();
  if (!game.Stuck().empty()) faults.push_back("stuck:" + game.Stuck());
  const std::string errors = log.Faults();
  if (!errors.empty()) faults.push_back("in the log:\n" + errors);
  return faults;
}

// A store of the town is whole after half an hour. An event lasts for two weeks, and so does what it sells.
double UsualMinutes(const std::string& store) {
  return app::FindEventStart(store) ? 180 : 50;
}

// Where no store opens, the log tells why.
Playthrough Open(app::Session& session, const engine::LogCapture& log) {
  constexpr int kFramesASecond = 20;
  try {
    return Playthrough(session, kFramesASecond);
  } catch (const std::runtime_error&) {
    std::fputs(log.Faults().c_str(), stderr);
    throw;
  }
}

bool Play(const std::string& store, double minutes, uint64_t seed, const std::string& pictures) {
  const engine::ScratchFolders folders;
  const auto event = app::FindEventStart(store);
  const auto [name, stars] = ReadStars(store);
  if (stars > 0) {
    app::ArriveAtRemodel(folders.Path(), app::FindStore(name), stars);
  } else {
    app::ArriveAtStore(folders.Path(), event ? ChooseOrigin(seed) : app::FindStore(name));
  }

  Window::Open({.size = kPhone, .isHidden = true});
  const engine::LogCapture log;
  app::Session session({.isHeadless = true, .seed = seed, .date = event, .dataFolder = folders.Path()});
  if (event) app::GoToEvent(session);
  Playthrough game = Open(session, log);
  Album album(pictures, game);
  app::StoreCheck check;
  check.LookAtTables();
  check.LookAtPads();
  check.LookAtRooms();
  check.LookAtFront();
  Grow(game, check, album, minutes * 60);
  const engine::Picture::Cost most = WatchFull(game, check);
  album.Take("3-full");
  album.Finish();
  const std::string summary = game.Summary();
  const double waitAlone = game.IsWhole() ? RestInFull(game, check) : 0;

  game.Tell();
  std::printf("%s\n", summary.c_str());
  if (waitAlone > 0)
    std::printf("while the player stands still a customer waits for %.0f s at most\n", waitAlone);
  std::printf("at most %d draw calls, %d triangles in the end\n", most.drawCalls, most.triangles);
  std::vector<std::string> faults = FindFaults(game, check, log);
  if (waitAlone > kPatience) faults.emplace_back("customers wait too long for whoever stands still");
  for (const std::string& fault : faults) std::printf("wrong: %s\n", fault.c_str());
  return faults.empty();
}

// The signs over the goods, too: from afar they would be all that one sees.
void HideSigns() {
  game::CanvasFader::Instance()->SetAllUIVisible(false);
  engine::World::Visit<engine::WorldCanvas>(
      [](const engine::WorldCanvas& sign) { sign.Owner().SetActive(false); });
  engine::Interface::Update();
}

void DrawStore(game::MapName store, const std::string& file) {
  constexpr glm::ivec2 kPart{450, 322};
  constexpr float kRoom = 0.66f;
  constexpr double kSecondsToFill = 90;  // with customers
  const engine::ScratchFolders folders;
  const engine::LogCapture quiet;
  app::FinishStore(folders.Path(), store);
  app::Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path()});
  Playthrough game(session, 20);
  game.Run(kSecondsToFill);
  engine::World::Visit<game::ResourceProcessor>(
      [](game::ResourceProcessor& station) { station.FillFullProducedItem(); });
  const Overview overview(kRoom);
  game.Run(1.5);
  Window::SetSize(kPart);
  game.Run(0.1);
  HideSigns();
  Window::SavePicture(file);
}

bool DrawTown(const std::string& file) {
  constexpr size_t kColumns = 3;
  std::vector<game::MapName> stores;
  {
    const engine::ScratchFolders folders;
    const app::Session session({.isHeadless = true, .dataFolder = folders.Path()});
    stores = game::StoreConfigTable::Instance().AvailableStores();
  }
  Window::Open({.size = kPhone, .isHidden = true});
  const std::filesystem::path parts = file + ".parts";
  std::filesystem::create_directories(parts);
  std::vector<std::vector<std::string>> rows;
  for (const game::MapName store : stores) {
    if (rows.empty() || rows.back().size() == kColumns) rows.emplace_back();
    rows.back().push_back(parts / (engine::EnumText(store) + ".png"));
    DrawStore(store, rows.back().back());
  }
  app::SaveSheet(rows, file);
  std::filesystem::remove_all(parts);
  return true;
}

}  // namespace

int main(int count, char** words) {
  return app::RunTrial(kUsage, [&] {
    if (count < 2) throw std::invalid_argument("no store");
    if (words[1] == std::string("alike")) return app::CompareStores();
    if (words[1] == std::string("town")) return DrawTown(count > 2 ? words[2] : "town.jpg");
    return Play(words[1], count > 2 ? std::stod(words[2]) : UsualMinutes(words[1]),
                count > 3 ? std::stoull(words[3]) : 1, count > 4 ? words[4] : "");
  });
}
