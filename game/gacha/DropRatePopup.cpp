/*
 * Fills the popup with a line for each kind of prize that the box can give, with its chance in
 * percent. The kinds come from a fixed table, the chances from GachaBox, and the lines are copies
 * of one template put into the list.
 */
#include "game/gacha/DropRatePopup.h"

#include "engine/scene/Blueprint.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/gacha/GachaBox.h"
#include "game/gacha/RarityLooks.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

const engine::Registered<DropRatePopup> registeredDropRatePopup;

struct Kind {
  int first;  // of its categories, which follow by rarity
  const char* text;
  const char* icon;
  bool hasRarities = true;
};
// Where a kind has rarities, `first` is its common category, and the rarer ones lie just below it
// in the enumeration.
constexpr Kind kKinds[] = {
    {static_cast<int>(GachaItemCategory::Cash), "Cash", "cash", false},
    {static_cast<int>(GachaItemCategory::Gems), "Gems", "gem", false},
    {static_cast<int>(GachaItemCategory::SkipIts), "Tickets", "ticket", false},
    {static_cast<int>(GachaItemCategory::NanoToken), "Tokens", "star", false},
    {static_cast<int>(GachaItemCategory::CommonHead), "Head", "hat"},
    {static_cast<int>(GachaItemCategory::CommonOutfit), "Outfit", "person"},
    {static_cast<int>(GachaItemCategory::CommonPet), "Pet", "paw"},
};

}  // namespace

engine::FieldList<DropRatePopup> DropRatePopup::Fields() {
  return BaseFunctionPopup::Fields() +
         engine::Fields<&DropRatePopup::boxType, &DropRatePopup::list, &DropRatePopup::row>();
}

void DropRatePopup::OnStart() {
  const auto looks = engine::Blueprint::GetTemplate(row.Key);
  for (const Kind& kind : kKinds) {
    const int rarities = kind.hasRarities ? 4 : 1;
    for (int i = 0; i < rarities; ++i) {  // the most common first
      // For "Head", i = 0 asks for CommonHead and i = 3 for the category three below it.
      // ItemRarity is counted down in the same way, so both enumerations must keep this order.
      const float chance = GachaBox(boxType).GetChance(static_cast<GachaItemCategory>(kind.first - i));
      // Skipped before the template is copied, so that what the box can't give leaves no empty
      // line.
      if (chance <= 0) continue;
      const engine::SceneObject& line = looks->Copy(list.Get());
      const auto rarity = static_cast<ItemRarity>(static_cast<int>(ItemRarity::Common) - i);
      if (kind.hasRarities) {
        line.FindChild("Picture")->Find<engine::Panel>()->Tint = RarityLooks::ColorOf(rarity);
      }
      line.FindChild("Picture/Icon")->Find<engine::Image>()->Icon = {kind.icon};
      // The lambda holds copies of the kind and rarity, and so doesn't depend on the loop's
      // variables.
      Wording::Put(*line.FindChild("Name")->Find<engine::Label>(), [kind, rarity] {
        const std::string name = LocalizationHelperBase::GetText(kind.text);
        return kind.hasRarities ? name + " · " + RarityLooks::NameOf(rarity) : name;
      });
      line.FindChild("Rate")->Find<engine::Label>()->Text = engine::Format("{0:0.##}%", chance);
    }
  }
}

}  // namespace game
