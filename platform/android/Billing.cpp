#include <algorithm>

#include "engine/base/Cipher.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/Text.h"
#include "platform/AndroidAlerts.h"
#include "platform/AndroidBridge.h"
#include "platform/EditedFile.h"
#include "platform/PriceList.h"
#include "platform/android/Plugins.h"

// A store that takes play money. What it remembers is `billing.json` in the data folder, which may be edited
// while the game runs. `answer` there says how the next purchases end:
//
//   ask       the player is asked; nothing else is the usual one
//   buy       he has paid
//   cancel    he didn't want to
//   fail      the store refuses
//   pending   he pays later: after `pendingDays`
//   silent    he has paid, and the game learns of it when it starts again
//
// A payment is told at every start until the game has used it up, as for things that can be bought again.

namespace platform {
namespace {

struct Payment {
  std::string product;
  std::string token;
  engine::DateTime time;  // still to come while it is pending

  static auto Fields() { return engine::Fields<&Payment::product, &Payment::token, &Payment::time>(); }
  bool IsPaid() const { return time <= engine::Clock::UtcNow(); }
  int64_t Milliseconds() const {
    return static_cast<int64_t>((time - engine::DateTime::UnixEpoch()).TotalMilliseconds());
  }
};

struct Book {
  std::string answer = "ask";
  double pendingDays = 3;
  int count = 0;  // of all payments on this device
  std::vector<Payment> payments;

  static auto Fields() {
    return engine::Fields<&Book::answer, &Book::pendingDays, &Book::count, &Book::payments>();
  }

  static std::string Path() { return engine::Files::Join(engine::Folders::Data(), "billing.json"); }
  static Book Read() {
    Book book;
    engine::FromValue(ReadEditedFile(Path(), engine::Value::Map()), book);
    return book;
  }
  void Write() const { engine::Files::Write(Path(), engine::ToJson(*this)); }
};

std::string ReceiptOf(const Payment& payment) {
  if (payment.token.empty()) return {};
  return engine::WriteJson(engine::Value::Map{{"orderId", payment.token},
                                              {"packageName", engine::Device::Current().applicationId},
                                              {"productId", payment.product},
                                              {"purchaseTime", payment.Milliseconds()},
                                              {"purchaseToken", payment.token}});
}

void Tell(const char* handler, const Payment& payment, const std::string& error = {}) {
  const auto price = PriceList::PriceOf(payment.product);
  AndroidBridge::SendMessage(kReceiver, handler,
                             engine::WriteJson(engine::Value::Map{
                                 {"SkuID", payment.product},
                                 {"PurchaseTime", payment.Milliseconds()},
                                 {"PurchaseToken", payment.token},
                                 {"OrderID", payment.token},
                                 {"PriceLocalized", price.value_or(0)},
                                 {"PriceCurrencyCode", price ? PriceList::kCurrency : "N/A"},
                                 {"Receipt", ReceiptOf(payment)},
                                 {"Error", error},
                                 {"ErrorCodeString", error},
                             }));
}

// The analytics of purchases hear of them from a plugin of their own, and tell each once.
void TellLogger(const Payment& payment) {
  AndroidBridge::SendMessage(
      kPurchaseLogger, "OnSuccessfulPurchase",
      engine::WriteJson(engine::Value::Map{{"receipt", ReceiptOf(payment)}, {"signature", ""}}));
}

void Refuse(const std::string& product, const char* reason, const char* handler = "OnTransactionFailed") {
  AndroidBridge::SendMessage(kPurchaseLogger, "OnFailedPurchase", engine::Format("[{0}]", reason));
  Tell(handler, {.product = product, .time = engine::Clock::UtcNow()}, reason);
}

void TellPaid(const Payment& payment) {
  TellLogger(payment);
  Tell("OnTransactionComplete", payment);
}

void TellOncePaid(const std::shared_ptr<const Payment>& payment) {
  if (payment->IsPaid()) return TellPaid(*payment);
  AndroidBridge::Later([payment] { TellOncePaid(payment); });
}

// Never the same again, on whichever device: a save remembers what it has granted, and goes from one to
// another. Nor does it come back once this file is gone.
std::string NewToken(int number) {
  const std::string place =
      engine::Device::Id() + "/" + std::to_string(engine::Clock::UtcNow().Ticks());  // the id is a secret
  return "PLAY-" + engine::Sha256(place).substr(0, 16) + "-" + std::to_string(number);
}

Payment Pay(const std::string& product, double days = 0) {
  Book book = Book::Read();
  book.payments.push_back({.product = product,
                           .token = NewToken(++book.count),
                           .time = engine::Clock::UtcNow() + engine::TimeSpan::FromDays(days)});
  book.Write();
  return book.payments.back();
}

void End(const std::string& product, const std::string& answer) {
  if (answer == "buy") {
    TellPaid(Pay(product));
  } else if (answer == "silent") {
    Pay(product);
  } else if (answer == "fail") {
    Refuse(product, "refused");
  } else if (answer == "pending") {
    TellOncePaid(std::make_shared<Payment>(Pay(product, Book::Read().pendingDays)));
    Tell("OnTransactionCancelled", {.product = product, .time = engine::Clock::UtcNow()}, "pending");
  } else {
    Refuse(product, "User canceled", "OnTransactionCancelled");
  }
}

// The store knows its wares by more than their ids: "com.brimvel.pebbleford.gems.p2" is a gems pack.
std::string NameOf(const std::string& product) {
  static const std::pair<const char*, const char*> kNames[] = {
      {".gems.", "Gems"},
      {".rvtickets.", "Tickets"},
      {".starterpack.", "Starter pack"},
      {".resourcepack.", "Supply pack"},
      {".noads.", "No ads"},
      {".battlepass.", "Gold pass"},
      {".energy.", "Energy"},
  };
  for (const auto& [part, name] : kNames) {
    if (product.find(part) != std::string::npos) return name;
  }
  return product;
}

void Ask(const std::string& product) {
  AndroidAlerts::Show({.title = "Play money",
                       .message = NameOf(product) + "\n\nThis is play money: nothing is charged.",
                       .acceptButtonText = "Buy",
                       .cancelButtonText = "Cancel"},
                      [product](bool isAccepted) { End(product, isAccepted ? "buy" : "cancel"); });
}

void Buy(const std::string& product) {
  const Book book = Book::Read();
  const auto open = std::ranges::find(book.payments, product, &Payment::product);
  if (open != book.payments.end()) {  // nobody pays twice for what he hasn't got yet
    return open->IsPaid() ? TellPaid(*open) : Refuse(product, "pending");
  }
  book.answer == "ask" ? Ask(product) : End(product, book.answer);
}

template <class Which>
void UseUpAll(Which isMeant) {
  Book book = Book::Read();
  const auto isUsed = [&](const Payment& payment) { return payment.IsPaid() && isMeant(payment); };
  if (std::erase_if(book.payments, isUsed)) book.Write();
}

void UseUp(const std::string& product) {
  UseUpAll([&](const Payment& payment) { return payment.product == product; });
}

void Describe(const std::string& product) {
  AndroidBridge::SendMessage(
      kReceiver, "OnQueryProductDetail",
      engine::WriteJson(engine::Value::Map{{"SkuID", product},
                                           {"Title", NameOf(product)},
                                           {"PriceLocalized", PriceList::PriceOf(product).value_or(0)},
                                           {"PriceCurrencyCode", PriceList::kCurrency}}));
}

void Begin(const std::string&, const std::string&, const std::string&, const std::string&,
           const std::string&) {
  AndroidBridge::SendMessage(kReceiver, "OnInitSuccess");
  for (const Payment& payment : Book::Read().payments) TellOncePaid(std::make_shared<Payment>(payment));
}

}  // namespace

void AddBilling() {
  AndroidBridge::Define("com.brimvel.corvex.iap.IapPlugin")
      .On("initBilling", &Begin)
      .On("buyProduct", &Buy)
      .On("subscribe", &Buy)
      .On("upgradeSubscription",
          [](const std::string& before, const std::string& product) {
            UseUp(before);
            Buy(product);
          })
      .On("consumeOwnerItem", &UseUp)
      .On("consumeOwnerItems", [] { UseUpAll([](const Payment&) { return true; }); })
      .On("engineQueryProductDetail", &Describe)
      .On("isPriceReady", [] { return true; })
      .On("getLocalizedPrice",
          [](const std::string& product) { return PriceList::PriceOf(product).value_or(-1); })
      // It writes no prices: those of the game's own tables hold.
      .On("getLocalizedPriceText", [](const std::string&) { return std::string(); });
}

}  // namespace platform
