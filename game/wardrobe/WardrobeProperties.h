/*
 * Keeps the outfit store's next refresh time and its daily items in the save, the items as one
 * list of types and one of indices.
 */
#pragma once

#include <vector>

#include "engine/base/DateTime.h"
#include "game/save/SavedValue.h"
#include "game/terms/NanoTokenShopItemType.h"

namespace game::PlayerPrefsProperties {

// The key differs from the name here. With another key, a time that is already saved would no
// longer be found.
inline const SavedValue<engine::DateTime> OutfitStoreNextRefreshTime{"OutfitStoreNextResetTime"};
// Both lists start with three entries, type Head and index 0, so they are equally long from the
// beginning.
inline const SavedValue<std::vector<NanoTokenShopItemType>> DailyOutfitStoreItemTypes{
    "DailyOutfitStoreItemTypes", [] { return std::vector(3, NanoTokenShopItemType::Head); }};
inline const SavedValue<std::vector<int>> DailyOutfitStoreItemIndex{"DailyOutfitStoreItemIndex",
                                                                    [] { return std::vector(3, 0); }};

}  // namespace game::PlayerPrefsProperties
