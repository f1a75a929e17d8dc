#include "game/services/IapHelper.h"

#include "framework/AndroidPlugin.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/services/IapEvents.h"
#include "game/services/IapPluginReceiver.h"

namespace game {
namespace {

using namespace std::string_literals;

constexpr const char* kClass = "com.brimvel.corvex.iap.IapPlugin";
constexpr framework::AndroidPlugin kIapPlugin(kClass);

constexpr const char* INIT_ERROR_MESSAGE =
    "IapHelper is not initialized. If you already invoked the init function, please wait until the IsInit "
    "property becomes true.";

void Post(const std::string& productId, const std::string& source, IapState state,
          const std::string& error = {}) {
  OnIapEvent event;
  event.productId = productId;
  event.currencyCode = "N/A";
  event.state = state;
  event.error = error;
  event.source = source;
  framework::EventCenter::PostEvent(event);
}

}  // namespace

void IapHelper::Init(const std::vector<std::string>& consumable,
                     const std::vector<std::string>& nonConsumable) {
  if (std::exchange(isRunInit_, true)) return;
  framework::GlobalContext::Instance()->ReceiverAnchor().Add<IapPluginReceiver>();
  kIapPlugin.Tell("initBilling", "IapHelper: Initialize IAP failed!", engine::Join(consumable, ","),
                  engine::Join(nonConsumable, ","), ""s, ""s, ""s);
}

void IapHelper::BuyProduct(const std::string& productId, const std::string& source) {
  if (!IsInit() || !platform::AndroidBridge::FindClass(kClass)) {
    framework::BvDebug::LogError(INIT_ERROR_MESSAGE);
    return Post(productId, source, IapState::Failed, INIT_ERROR_MESSAGE);
  }
  Post(productId, source, IapState::Attempt);
  kIapPlugin.Tell("buyProduct", "IapHelper.BuyProduct: Plugin=null", productId);
}

void IapHelper::ForceConsumeProduct(const std::string& productId) {
  kIapPlugin.Tell("consumeOwnerItem", "IapHelper: ForceConsumeProduct failed!", productId);
}

std::string IapHelper::GetLocalizedPriceText(const std::string& productId,
                                             const std::string& defaultText) const {
  if (!IsInit()) return defaultText;
  const std::string price = kIapPlugin.Ask("getLocalizedPriceText", defaultText,
                                           "IapHelper.GetLocalizedPriceText: Plugin=null", productId);
  return price.empty() || price == "none" ? defaultText : price;
}

}  // namespace game
