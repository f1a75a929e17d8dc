#include "game/tables/GameItem.h"

#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

const engine::RegisteredAsset<HeadItem> head;
const engine::RegisteredAsset<OutfitItem> outfit;
const engine::RegisteredAsset<PetItem> pet;
const engine::RegisteredAsset<ResourceItem> resource;

using Place = ResourcePlacementInContainer::Place;

// A layout without an end never wraps, and one without columns has a single one.
int Remainder(int number, int divisor) {
  return divisor == 0 ? number : number % divisor;
}
int Quotient(int number, int divisor) {
  return divisor == 0 ? 0 : number / divisor;
}

std::string NameOf(std::string_view kind, int id) {
  return LocalizationHelperBase::GetText(engine::Format("{0}_{1}", kind, id));
}

}  // namespace

std::string HeadItem::LocalizedNmae() const {
  return NameOf("Hat", id);
}
std::string OutfitItem::LocalizedNmae() const {
  return NameOf("Outfit", id);
}
std::string PetItem::LocalizedNmae() const {
  return NameOf("Pet", id);
}

engine::FieldList<ResourcePlacementInContainer> ResourcePlacementInContainer::Fields() {
  using P = ResourcePlacementInContainer;
  return engine::Fields<&P::EulerAngles, &P::StartPos, &P::Scale, &P::MaxRow, &P::MaxCol, &P::MaxHeight,
                        &P::XIncrement, &P::YIncrement, &P::ZIncrement>();
}

Place ResourcePlacementInContainer::GetCurrentPosAndAngles(int currNum) const {
  const int perLayer = MaxRow * MaxCol;
  const int number = Remainder(currNum, perLayer * MaxHeight);
  const int inLayer = Remainder(number, perLayer);
  const glm::vec3 steps(Remainder(inLayer, MaxCol), Quotient(number, perLayer), Quotient(inLayer, MaxCol));
  return {StartPos + steps * glm::vec3(XIncrement, YIncrement, ZIncrement), EulerAngles, Scale};
}

Place ResourceItem::GetCurrentPosAndAnglesInBox(int currNum) const {
  return placementInBox ? placementInBox->GetCurrentPosAndAngles(currNum) : Place();
}
Place ResourceItem::GetCurrentPosAndAnglesInCar(int currNum) const {
  return placementInCar ? placementInCar->GetCurrentPosAndAngles(currNum) : Place();
}

}  // namespace game
