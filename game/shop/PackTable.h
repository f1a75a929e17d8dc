#pragma once

#include "framework/EventCenter.h"
#include "game/ads/AdsEvents.h"
#include "game/tables/RowTable.h"

namespace game {

bool OwnsNoAds();

// A pack with another version for players who have bought the game free of advertisements. Posts its event
// when such a purchase changes what is on offer.
template <class T, class Pack, class ChangeEvent>
class PackTable : public RowTable<T, Pack> {
 public:
  using typename RowTable<T, Pack>::Row;

 protected:
  void Initialize() override {
    RowTable<T, Pack>::Initialize();
    framework::EventCenter::RegisterEvent<NoAdsEvent, &PackTable::OnNoAds>(this);
  }

  // None when there is none.
  Row CurrentPack() const {
    const auto& packs = this->DataList();
    if (packs.empty()) return nullptr;
    return packs.size() > 1 && OwnsNoAds() && T::HasOtherVersions() ? packs[1] : packs[0];
  }

 private:
  void OnNoAds(NoAdsEvent&) { framework::EventCenter::PostEvent<ChangeEvent>(); }
};

}  // namespace game
