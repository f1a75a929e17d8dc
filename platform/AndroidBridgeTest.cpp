/*
 * Tests the bridge as the game uses it: values passed to and from an invented class, messages,
 * alerts and the opening of addresses. Messages and answers wait for a frame, so the tests run
 * frames by hand and check both before and after them.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "platform/AndroidAlerts.h"
#include "platform/AndroidBridge.h"
#include "platform/Browser.h"

namespace platform {
namespace {

class AndroidBridgeTest : public testing::Test {
 protected:
  // In the destructor, so that it happens after each test, also after one that failed.
  ~AndroidBridgeTest() override { engine::Frame::End(); }
  static void RunFrame() { engine::Frame::Run(0.1); }
};

TEST_F(AndroidBridgeTest, ValuesOfAllKindsPassInBothDirections) {
  AndroidBridge::Define("com.example.Shop")
      .On("new",
          [](const std::string& name) {
            // New calls this operation instead of making a plain object, so the shop comes with
            // its name already set.
            const auto shop = std::make_shared<AndroidObject>("com.example.Shop");
            shop->Set("name", name);
            return shop;
          })
      .On("sum",
          [](const std::vector<int64_t>& numbers, float factor) {
            // The start value decides the type in which accumulate adds. A plain 0 would add in
            // int, which is too small for the five billion below.
            return static_cast<double>(std::accumulate(numbers.begin(), numbers.end(), int64_t{0})) * factor;
          })
      .On("nameOf", [](const AndroidHandle& shop) { return shop ? shop->Get<std::string>("name") : "none"; })
      .On("isOpen", [](bool atNight) { return atNight ? "false" : "1"; })
      .Set("LEVEL", 7);
  // Made after the class is defined and before the first call, so that it notes the calls from
  // here on.
  AndroidRecord record;
  const AndroidHandle type = AndroidBridge::FindClass("com.example.Shop");
  EXPECT_EQ(type->Get<int>("LEVEL"), 7);
  // The sum is 5,000,000,003, and half of it 2,500,000,001.5. The third number doesn't fit in 32
  // bits, so this also shows that nothing is cut off on the way.
  EXPECT_EQ(type->Call<double>("sum", std::vector<int64_t>{1, 2, 5'000'000'000}, 0.5f), 2'500'000'001.5);
  EXPECT_EQ(type->Call<std::string>("nameOf", AndroidBridge::New("com.example.Shop", "Corn")), "Corn");
  EXPECT_EQ(type->Call<std::string>("nameOf", AndroidHandle()), "none");
  // The operation answers with a text, so "1" has to be read as true and, in the next line,
  // "false" as false.
  EXPECT_TRUE(type->Call<bool>("isOpen", false));
  EXPECT_FALSE(type->Call<bool>("isOpen", true));

  // Reading LEVEL leaves no line, since it isn't a call. Shop.new stands before the first nameOf
  // because the argument is made first, and an empty handle leaves nothing between the brackets.
  EXPECT_EQ(record.Take(),
            "Shop.sum([1,2,5000000000], 0.5)\nShop.new(Corn)\nShop.nameOf(Shop)\nShop.nameOf()\n"
            "Shop.isOpen(False)\nShop.isOpen(True)\n");

  // Three ways to fail: an operation that doesn't exist, a missing argument, and the answer
  // "none", which can't be read as a number.
  EXPECT_THROW(type->Call("close"), AndroidError);
  EXPECT_THROW(type->Call("isOpen"), AndroidError);
  EXPECT_THROW(type->Call<int>("nameOf", AndroidHandle()), AndroidError);
  AndroidBridge::Remove("com.example.Shop");
  EXPECT_FALSE(AndroidBridge::FindClass("com.example.Shop"));
  EXPECT_THROW(AndroidBridge::New("com.example.Shop"), AndroidError);
}

// Appends each text to the last, so that one string shows both how many messages came and in what
// order.
struct Receiver : engine::Component {
  std::string heard;
  static engine::FieldList<Receiver> Fields() { return {}; }
  static engine::HandlerList Handlers() { return engine::Handlers<&Receiver::OnNews>(); }
  void OnNews(const std::string& text) { heard += text; }
};

TEST_F(AndroidBridgeTest, MessagesArriveInALaterFrameInOrder) {
  auto& receiver = engine::SceneObject::Create("CorvexReceiver").Add<Receiver>();
  AndroidBridge::SendMessage("CorvexReceiver", "OnNews", "a");
  // Neither an unknown object nor an unknown handler may raise an error or hold up the messages
  // after it.
  AndroidBridge::SendMessage("Nobody", "OnNews", "x");
  AndroidBridge::SendMessage("CorvexReceiver", "OnOther", "x");
  AndroidBridge::SendMessage("CorvexReceiver", "OnNews", "b");
  EXPECT_EQ(receiver.heard, "");
  RunFrame();
  EXPECT_EQ(receiver.heard, "ab");
}

TEST_F(AndroidBridgeTest, AnAlertIsAnsweredOnce) {
  const engine::LogCapture log;
  std::string answers;
  const auto show = [&](const char* cancelText) {
    const auto data = AndroidBridge::New("com.brimvel.corvex.alertview.AlertViewPluginData");
    data->Set("title", "Hello");
    data->Set("cancelButtonText", cancelText);
    const auto listener = std::make_shared<AndroidObject>();
    listener->On("OnAccept", [&] { answers += "accept "; }).On("OnCancel", [&] { answers += "cancel "; });
    AndroidBridge::FindClass("com.brimvel.corvex.alertview.AlertViewPlugin")
        ->Call("showAlertView", data, listener);
  };
  // An empty cancel text means a single button, so this alert is accepted. The next one has two
  // buttons and is cancelled.
  show("");
  show("Later");
  EXPECT_EQ(answers, "");
  RunFrame();
  // Emptied at the same time, so that the second half starts from nothing.
  EXPECT_EQ(std::exchange(answers, {}), "accept cancel ");

  std::vector<AndroidAlerts::Answer> open;
  AndroidAlerts::SetPresenter([&](const AndroidAlert& alert, AndroidAlerts::Answer answer) {
    EXPECT_EQ(alert.title, "Hello");
    open.push_back(std::move(answer));
  });
  show("Later");
  show("Later");
  // The presenter only stores the answers, so this frame brings none.
  RunFrame();
  EXPECT_EQ(answers, "");
  // The second alert is answered before the first, and twice. Its later false is ignored, so the
  // result is one accept from the second alert and one cancel from the first.
  open[1](true);
  open[1](false);
  open[0](false);
  RunFrame();
  EXPECT_EQ(answers, "accept cancel ");
}

TEST_F(AndroidBridgeTest, OnlyPagesAndStoresAreOpened) {
  const engine::LogCapture log;
  std::string opened;
  Browser::SetOpener([&](const std::string& address) {
    opened += address + " ";
    return true;
  });
  // Of these seven only the web page and the store address may reach the opener. The file, the
  // flag, the script, the address with a space in it and the empty text must not.
  for (const char* address : {"https://a.example/b?c=d%20e", "market://details?id=x", "file:///etc/passwd",
                              "--help", "javascript:alert(1)", "https://a.example/ --flag", ""}) {
    Browser::Open(address);
  }
  EXPECT_EQ(opened, "https://a.example/b?c=d%20e market://details?id=x ");
}

}  // namespace
}  // namespace platform
