/*
 * Turns the price text from the game's function into a number.
 */
#include "platform/PriceList.h"

#include "engine/base/PerRun.h"

namespace platform {
namespace {

engine::PerRun<PriceList::Find> prices;

}  // namespace

void PriceList::Set(Find find) {
  *prices = std::move(find);
}

std::optional<double> PriceList::PriceOf(const std::string& product) {
  const std::string text = *prices ? (*prices)(product) : "";
  // "$1.99" gives 1.99; text without the dollar sign, also the empty one before Set, gives none.
  return text.starts_with('$') ? engine::ParseNumber<double>(std::string_view(text).substr(1)) : std::nullopt;
}

}  // namespace platform
