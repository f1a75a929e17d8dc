#pragma once

#include "engine/base/Files.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/UnlockManager.h"
#include "game/progression/UnlockNode.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/store/goods/UnlockObject.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/ConfigTest.h"

namespace game {

// The player's cash, and all that he has paid for nodes.
inline int CountMoney() {
  const SaveDataManager& player = SaveDataManager::Instance();
  int sum = player.CurrentMoney();
  for (const auto& row : MapUnlockConfigTable::Instance().DataList()) {
    const int* rest = player.RemainAmountOnNodes().Find(row->NodeKey);
    const bool isOwned = std::ranges::count(player.PlayerPropertiesSaveData(), row->NodeKey) > 0;
    sum += isOwned ? row->Price() : rest ? row->Price() - *rest : 0;
  }
  return sum;
}

// How often the menu is locked more than it was released.
struct LockCount : engine::Object {
  LockCount() { framework::EventCenter::RegisterEvent<LockMainMenuEvent, &LockCount::OnLock>(this); }
  void OnLock(LockMainMenuEvent& event) { count += event.IsLock ? 1 : -1; }
  int count = 0;
};

// A small store without a look, whose graph a test writes. Nodes stand ten units apart in the order of the
// table, and what they reveal is called by their key.
class StoreTest : public ConfigTest {
 protected:
  StoreTest() {
    for (const char* settings : {"EnvironmentVariables", "AdUnitIds", "AdBidSlots"}) {
      const std::string file = engine::Format("settings/{0}.settings", settings);
      Write(file, engine::Content::Read(file));
    }
    engine::Content::SetFolder(engine::Folders::Data());
    Write("templates/pad.template", "object Pad\n  UnlockPlot\n  UnlockPlotView\n  Area Radius=1.5\n");
    Write("templates/shop-pad.template",
          "object Pad\n  StoreUnlockPlot\n  UnlockPlotView\n  Area Radius=1.5\n");
    Write("texts/localization.csv", "key,English\nOk,Ok\n");
    Write("templates/thing.template", "object Thing\n  UnlockObject\n");
    Write("templates/bill.template", "object Bill\n");
    Write("assets/Resource_1000.asset", "ResourceItem\n  id: 1000\n  modelRef: bill\n");
  }
  ~StoreTest() override { engine::Content::SetFolder(built_); }

  // "1_2 Building 25 1_1": key, what it is, its price, and what it requires ("-" for the root). One more
  // number asks for so many videos instead of the price. The view rides to new stores.
  void WriteGraph(const std::vector<std::string>& rows) {
    std::string table =
        "pk_key,node_key,buy_item_type,price,required_node,is_next_required_node,node_unlock_method,rv_"
        "rquired_num,pan_camera_on_reveal_node\n";
    nodes_.clear();
    for (const std::string& row : rows) {
      const auto cells = engine::Split(row, ' ');
      nodes_.emplace_back(cells[0]);
      table += engine::Format("{0},{1},{2},{3},\"{4}\",1,{5},{6},{7}\n", nodes_.size(), cells[0], cells[1],
                              cells[2], cells[3], cells.size() > 4 ? 1 : 0, cells.size() > 4 ? cells[4] : "0",
                              cells[1] == "Store" ? 1 : 0);
    }
    Write("tables/Map1UnlockConfig.csv", table);
  }
  void WriteTable(const std::string& name, const std::string& csv) { Write("tables/" + name + ".csv", csv); }
  void SwitchOn(const std::string& feature) {
    WriteTable("EnableFeature", "pk_key,value\n" + feature + ",2\n");
  }
  void WriteTemplate(const std::string& name, const std::string& text) {
    Write("templates/" + name + ".template", text);
  }

  // What content says of the steps in which the store grows.
  std::string expansions = "        - UnlockParticleTransform=none\n";

  void Open() {
    framework::SaveDataHelper::Instance().InitSingleSaveKeys(PlayerPrefsProperties::SINGLE_SAVE_DATA_KEYS());
    Start();
    std::string store = R"(
object Store
  object Managers
    StoreManager
      managers:
        - Managers:ProcessorsManager
        - Managers:UnlockManager
    ProcessorsManager
    UnlockManager
    MartExpansionManager
      expansionInfos:
)" + expansions + R"(
    UnlockPlotPool
      unlockPlotRefs:
        - UnlockPlotType=Building Ref=pad
        - UnlockPlotType=MartExpansion Ref=pad
        - UnlockPlotType=Store Ref=shop-pad
    ValueManager
    ResourceItemManager
    ResourceObjectPool
  object Player at -10 0
    Body
    InHandItemsController startTransform=self
    ResourceItemTransformer
    ResourceProcesserHandler _inHandItemsController=self _resourceItemTransformer=self
    MainPlayerController _inHandItemsController=self resourceProcesserHandler=self
      playerModel: self
      followCamera: self
    VirtualCamera
)";
    for (size_t i = 0; i < nodes_.size(); ++i) {
      store += engine::Format(
          "  object Node{0} at {1} 0\n"
          "    UnlockNode Key={2} unlockObjectTransform=self unlockPlotTransform=self "
          "unlockObjectTemplateRef=thing\n",
          i, PlaceOf(i).x, nodes_[i]);
    }
    engine::Blueprint::Parse(store, "store")->Copy();
    Wait(0.5);
  }
  // As if it were killed: whatever still waits to be saved is lost.
  void OpenAgain() {
    End();
    Open();
  }

  static void Wait(double seconds) {
    for (double passed = 0; passed < seconds - 1e-6; passed += 1.0 / 60) engine::Frame::Run(1.0 / 60);
  }

  static SaveDataManager& Player() { return SaveDataManager::Instance(); }
  static glm::vec3 PlaceOf(size_t node) { return {10.0f * static_cast<float>(node), 0, 0}; }
  static void StandOn(size_t node) { MainPlayerController::Instance()->Owner().SetPosition(PlaceOf(node)); }
  static void StepOff() { MainPlayerController::Instance()->Owner().SetPosition({-10, 0, 0}); }

  // What lies or stands in the store, by the keys of the nodes: "1_2 1_3".
  static std::string Pads() {
    std::string keys;
    for (const UnlockPlot* pad : UnlockPlot::UnlockPlots()) keys += (keys.empty() ? "" : " ") + pad->Key;
    return keys;
  }
  static std::string Things() {
    std::string keys;
    for (UnlockNode* node : UnlockNode::UnlockNodeList()) {
      for (const auto* thing : node->Owner().FindAll<UnlockObject>())
        keys += (keys.empty() ? "" : " ") + thing->Key;
    }
    return keys;
  }
  static UnlockPlot* Pad(const std::string& key) {
    for (UnlockPlot* pad : UnlockPlot::UnlockPlots()) {
      if (pad->Key == key) return pad;
    }
    return nullptr;
  }

 private:
  static void Write(const std::string& name, const std::string& text) {
    engine::Files::Write(engine::Files::Join(engine::Folders::Data(), name), text);
  }

  const std::filesystem::path built_ = engine::Content::Folder();
  std::vector<std::string> nodes_;
};

}  // namespace game
