#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shop/Product.h"

namespace game {

// A pack that is bought as a whole: what is in it, and what it costs.
class PackCard : public engine::Component {
 public:
  std::string kind;
  std::string source;  // where it is sold, for the analytics
  engine::Ref<engine::Label> cash;
  engine::Ref<engine::Label> tickets;
  engine::Ref<engine::Label> gems;
  engine::Ref<engine::Image> pet;
  engine::Ref<engine::SceneObject> noAds;  // hidden from whoever has them no more
  engine::Ref<engine::Label> price;

  static engine::FieldList<PackCard> Fields();
  static engine::HandlerList Handlers() { return engine::Handlers<&PackCard::OnClickBuy>(); }

  void OnClickBuy();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Refresh();
  std::optional<Product> Offered() const;
};

}  // namespace game
