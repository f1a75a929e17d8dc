#pragma once

#include <vector>

#include "engine/base/DateTime.h"
#include "game/save/LevelValue.h"
#include "game/save/SavedValue.h"
#include "game/terms/NanoTokenShopItemType.h"

namespace game::PlayerPrefsProperties {

inline const SavedValue<bool> GemIsPurchased{"GemsIsPurchased"};
inline const SavedValue<bool> RvTicketIsPurchased{"RvTicketIsPurchased"};
inline const SavedValue<bool> ResourcePackIsPurchased{"ResourcePackIsPurchased"};
inline const SavedValue<bool> StarterPackIsPurchased{"StarterPackIsPurchased"};
inline const SavedValue<bool> EpicCatIsPurchased{"EpicCatIsPurchased"};
inline const SavedValue<engine::DateTime> StarterPackExpireTime{"StarterPackExpireTime"};
inline const SavedValue<bool> StarterPackHasExpired{"StarterPackHasExpired"};

// ---- rolling offer
inline const LevelValue CurrentFirstRollingOfferInfoIndex{"CurrentFirstRollingOfferInfoIndex"};
inline const SavedValue<bool> IsRollingOfferUnlocked{"IsRollingOfferUnlocked"};
// Under the daily spin's key: on a day on which one of them has opened by itself, the other doesn't.
inline const SavedValue<engine::DateTime> LastRollingOfferShowingDate{"LastDailySpinShowingDate"};

// ---- nano-token shop
inline const SavedValue<engine::DateTime> NanoTokenShopNextResetTime{"NanoTokenShopNextResetTime"};
inline const SavedValue<std::vector<NanoTokenShopItemType>> NanoTokenShopItemTypes{
    "NanoTokenShopItemTypes", [] { return std::vector(6, NanoTokenShopItemType::Head); }, SavedIn::OwnFile};
inline const SavedValue<std::vector<int>> NanoTokenItemIndices{
    "NanoTokenShopItemIndice", [] { return std::vector(6, 0); }, SavedIn::OwnFile};
inline const SavedValue<bool> IsNanoTokenInfoShown{"IsNanoTokenInfoShown"};

}  // namespace game::PlayerPrefsProperties
