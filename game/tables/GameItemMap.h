#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Object.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/FrameTask.h"
#include "game/tables/GameItem.h"

namespace game {

// What GameItemMap does whatever its items are.
class GameItemLoader : public engine::Object {
 public:
  // Fetches what is listed and neither known nor asked for before, and calls back once all of it is there, at
  // once when there is nothing to fetch. Weak devices do without, and never call back.
  void CheckRemoteItems(const std::vector<int>& remoteItemList, std::function<void()> completeCallback = {});

 protected:
  explicit GameItemLoader(std::string fileHeader) : fileHeader_(std::move(fileHeader)) {}

  virtual bool IsKnown(int id) const = 0;
  // False when it is of another kind.
  virtual bool Keep(int id, std::shared_ptr<const engine::DataAsset> asset) = 0;
  // Those that came with the game, in the order of their names.
  static std::vector<std::shared_ptr<const engine::DataAsset>> ReadContent(const std::string& fileHeader);

 private:
  struct Batch {
    size_t left;
    std::function<void()> completeCallback;
  };

  static engine::FrameTask Load(engine::Ref<GameItemLoader> self, int id, std::shared_ptr<Batch> batch);

  const std::string fileHeader_;
  std::set<int> loadedItems_;
};

// Items by their ids: those that the game begins with, and others that come by and by. `fileHeader` and the
// id are the key of such an asset: "Head_7".
template <class T>
class GameItemMap : public GameItemLoader {
 public:
  using Item = std::shared_ptr<const T>;

  GameItemMap(const std::vector<Item>& defaultItems, std::string fileHeader)
      : GameItemLoader(std::move(fileHeader)) {
    for (const Item& item : defaultItems) itemMap_[item->Id()] = item;
  }

  // Begins with those of that name in the content.
  explicit GameItemMap(const std::string& fileHeader) : GameItemLoader(fileHeader) {
    for (const auto& asset : ReadContent(fileHeader)) {
      if (const Item item = std::dynamic_pointer_cast<const T>(asset)) itemMap_[item->Id()] = item;
    }
  }

  std::vector<int> ItemList() const {
    std::vector<int> ids;
    for (const auto& [id, item] : itemMap_) ids.push_back(id);
    return ids;
  }
  bool ContainsKey(int id) const { return itemMap_.Contains(id); }
  // None when it is not known.
  Item TryGetValue(int id) const {
    const Item* item = itemMap_.Find(id);
    return item ? *item : nullptr;
  }

 private:
  bool IsKnown(int id) const override { return ContainsKey(id); }
  bool Keep(int id, std::shared_ptr<const engine::DataAsset> asset) override {
    const Item item = std::dynamic_pointer_cast<const T>(asset);
    if (item) itemMap_[id] = item;
    return item != nullptr;
  }

  engine::OrderedMap<int, Item> itemMap_;
};

}  // namespace game
