#pragma once

#include "engine/base/Files.h"
#include "engine/picture/VirtualCamera.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/ConsumerManager.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/ResourceProcessor.h"

namespace game {

constexpr int kWheat = 2;
constexpr int kCorn = 10;  // looks different while it grows
constexpr int kFlour = 12;
constexpr int kEgg = 14;

// A store without a look: its managers, its goods, and the stations that a test puts there.
class StationTest : public framework::FrameworkTest {
 protected:
  StationTest() {
    engine::Content::SetFolder(engine::Folders::Data());
    Write("tables/ItemData.csv", "pk_key,price,generate_time\n10,5,2\n12,7,4\n");
    Write("templates/sprout.template", "object sprout\n");
    for (const auto& [id, name] :
         {std::pair(kWheat, "wheat"), {kCorn, "corn"}, {kFlour, "flour"}, {kEgg, "egg"}}) {
      const std::string model = name;
      Write("templates/" + model + ".template", "object " + model + "\n");
      Write("assets/Resource_" + std::to_string(id) + ".asset",
            "ResourceItem\n  id: " + std::to_string(id) + "\n  modelRef: " + model + "\n" +
                (id == kCorn ? "  naturalModelRef: sprout\n" : ""));
    }
    Open();
  }
  ~StationTest() override { engine::Content::SetFolder(built_); }

  void Open() {
    Start();
    Add<engine::Component>(R"(
object Managers
  ProcessorsManager
  ResourceItemManager
  ResourceObjectPool
)");
    RunFrames();
  }
  // Leaves the store, ends the run with what it has saved, and opens the same store again.
  void OpenAgain() {
    framework::EventCenter::PostEvent<OnEnterOverWorldEvent>();
    SaveDataManager::Instance().OnApplicationQuit();
    End();
    Open();
  }

  // A station as content describes it, with `slots` objects below it that are named 1, 2, 3 ...
  template <class T>
  static T& Add(std::string_view text, int slots = 0) {
    std::string whole(text);
    for (int i = 1; i <= slots; ++i) whole += "  object S" + std::to_string(i) + "\n";
    return *engine::Blueprint::Parse(whole, "station")->Copy().Find<T>();
  }

  // Somebody who can carry three things.
  ResourceProcesserHandler& AddCarrier() {
    return Add<ResourceProcesserHandler>(R"(
object Carrier
  InHandItemsController _type=Worker capacity=3 startTransform=Hands posIncrement="0 0.5 0"
  ResourceItemTransformer curve="0:0 0.5:1 1:0"
  ResourceProcesserHandler _inHandItemsController=self _resourceItemTransformer=self
  object Hands at 0 1 0.5
)");
  }
  // The same, steered by the player, and away from everything.
  ResourceProcesserHandler& AddPlayer() {
    ResourceProcesserHandler& hands = AddCarrier();
    hands._inHandItemsController->_type = CharacterType::Player;
    hands.Owner().SetPosition({50, 0, 50});
    hands.Owner().Add<MainPlayerController>([&](MainPlayerController& player) {
      player.playerModel = &hands.Owner();
      player.followCamera = &engine::SceneObject::Create("View").Add<engine::VirtualCamera>();
      player._inHandItemsController = hands._inHandItemsController;
    });
    return hands;
  }

  void Wait(double seconds) { RunFrames(static_cast<int>(std::lround(seconds * 10))); }

  // What lies on the slots of a station, by the names of the models: "corn corn - -".
  static std::string Lying(const ResourceProcessor& station) {
    std::string names;
    for (const auto& slot : station._producedObjectParent) {
      std::string name = "-";
      for (const engine::SceneObject* item : slot->Children()) {
        if (item->IsActive()) name = item->Name;
      }
      names += (names.empty() ? "" : " ") + name;
    }
    return names;
  }

  // Takes goods out, waits until they are there, and names them.
  std::string Take(ResourceProcessor& station, int num) {
    std::string names = "nothing came";
    station.ReturnProducedObjectList(num, {&station, [&](const std::vector<engine::SceneObject*>& items) {
                                             names.clear();
                                             for (engine::SceneObject* item : items) {
                                               names += (names.empty() ? "" : " ") + item->Name;
                                               item->SetParent(nullptr);
                                             }
                                           }});
    RunFrames(2);
    return names;
  }

  // Something that a carrier brings.
  static engine::SceneObject& Carried(const std::string& name) { return engine::SceneObject::Create(name); }

  // Into the content.
  static void Write(const std::string& name, const std::string& text) {
    engine::Files::Write(engine::Files::Join(engine::Folders::Data(), name), text);
  }

 private:
  const std::filesystem::path built_ = engine::Content::Folder();
};

}  // namespace game
