#pragma once

#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "game/shop/Product.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// The tiles of a card, one for each row of what it sells: the more there is in it, the larger its picture.
class ShopTiles : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> row;
  engine::TemplateRef tile;
  engine::IconName icon;
  std::string kind;  // of the products; none for money of the game, which costs gems

  static engine::FieldList<ShopTiles> Fields();
  // Whether there would be a tile at all.
  static bool HasAny(std::string_view kind);

  void OnCreated() override;

 private:
  engine::SceneObject& Add(int amount);
  void AddProduct(const Product& product);
  void AddMoney(int amount, int gems);
};

}  // namespace game
