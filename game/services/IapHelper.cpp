/*
 * Sends purchase and price requests to the store plugin and reports how purchases start by
 * OnIapEvent. Init comes first, but requests that check IsInit() are turned away until the
 * plugin's own Init answer has arrived as an OnIapInfoEvent. Later results come through
 * IapPluginReceiver, not as return values.
 */
#include "game/services/IapHelper.h"

#include "framework/AndroidPlugin.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/UtilityApi.h"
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

// Builds an event for a purchase that has no answer from the store yet, so time, token, price and
// order keep their defaults.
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
  // The flag is set before anything else and stays set, so a second call does nothing even if the
  // first could not reach the plugin.
  if (std::exchange(isRunInit_, true)) return;
  // Listener and receiver are in place before the plugin is told to start, so an early answer
  // finds them.
  framework::EventCenter::RegisterEvent<OnIapInfoEvent, &IapHelper::OnIapInfo>(this);
  framework::GlobalContext::Instance()->ReceiverAnchor().Add<IapPluginReceiver>();
  // The ids travel as one text: "a" and "b" become "a,b". An id must therefore hold no comma.
  kIapPlugin.Tell("initBilling", "IapHelper: Initialize IAP failed!", engine::Join(consumable, ","),
                  engine::Join(nonConsumable, ","), ""s, ""s, ""s);
}

void IapHelper::OnIapInfo(OnIapInfoEvent& event) {
  if (event.infoType == IapInfoType::Init) isAndroidInit_ = true;
  if (event.infoType == IapInfoType::QueryProductDetail) {
    framework::UtilityApi::SafeCallback(queryProductDetailCallback_, event.responseText);
  }
}

// ---- purchases

template <class... Products>
void IapHelper::StartPurchase(const char* operation, const std::string& error, const std::string& source,
                              const std::string& productId, const Products&... products) {
  // Without the plugin a purchase ends here with Failed and no Attempt before it.
  if (!IsInit() || !platform::AndroidBridge::FindClass(kClass)) {
    framework::BvDebug::LogError(INIT_ERROR_MESSAGE);
    return Post(productId, source, IapState::Failed, INIT_ERROR_MESSAGE);
  }
  // Posted before the plugin is called, so that Attempt goes out ahead of the plugin's answer.
  Post(productId, source, IapState::Attempt);
  kIapPlugin.Tell(operation, error, products...);
}

void IapHelper::BuyProduct(const std::string& productId, const std::string& source) {
  StartPurchase("buyProduct", "IapHelper.BuyProduct: Plugin=null", source, productId, productId);
}
void IapHelper::SubscribeProduct(const std::string& productId, const std::string& source) {
  StartPurchase("subscribe", "IapHelper.SubscribeProduct: Plugin=null", source, productId, productId);
}
void IapHelper::UpgradeSubscription(const std::string& oldProductId, const std::string& newProductId,
                                    const std::string& source) {
  // The event names the new product alone, while the plugin gets the old one first and then the
  // new one.
  StartPurchase("upgradeSubscription", "IapHelper.UpgradeSubscription: Plugin=null", source, newProductId,
                oldProductId, newProductId);
}

void IapHelper::ForceConsumeProduct(const std::string& productId) {
  kIapPlugin.Tell("consumeOwnerItem", "IapHelper: ForceConsumeProduct failed!", productId);
}
void IapHelper::DebugForceConsumeAllProducts() {
  kIapPlugin.Tell("consumeOwnerItems", "IapHelper: DebugForceConsumeAllProducts failed!");
}

// ---- what it costs

bool IapHelper::IsPriceReady() const {
  return IsInit() && kIapPlugin.Ask("isPriceReady", false, "IapHelper.IsPriceReady: Plugin=null");
}

float IapHelper::GetLocalizedPrice(const std::string& productId, float defaultValue) const {
  if (!IsInit()) return defaultValue;
  const double price =
      kIapPlugin.Ask("getLocalizedPrice", -1.0, "IapHelper.GetLocalizedPrice: Plugin=null", productId);
  // -1 stands for no answer, so a negative price gives the default, while 0 is passed on as a real
  // price.
  return price < 0 ? defaultValue : static_cast<float>(price);
}

std::string IapHelper::GetLocalizedPriceText(const std::string& productId,
                                             const std::string& defaultText) const {
  if (!IsInit()) return defaultText;
  const std::string price = kIapPlugin.Ask("getLocalizedPriceText", defaultText,
                                           "IapHelper.GetLocalizedPriceText: Plugin=null", productId);
  return price.empty() || price == "none" ? defaultText : price;
}

void IapHelper::QueryProductDetail(const std::string& productId, engine::Callback<std::string> callback) {
  // Before the store is ready the new callback is dropped uncalled, and one stored earlier stays
  // in place.
  if (!IsInit()) return framework::BvDebug::LogError(INIT_ERROR_MESSAGE);
  queryProductDetailCallback_ = std::move(callback);
  kIapPlugin.Tell("engineQueryProductDetail", "IapHelper.QueryProductDetail: Plugin=null", productId);
}

}  // namespace game
