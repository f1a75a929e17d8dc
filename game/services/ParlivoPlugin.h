#pragma once

#include <functional>
#include <string>

#include "engine/base/OrderedMap.h"

namespace game {

// The chat with the game's support, which lies over the game like another program.
class ParlivoPlugin {
 public:
  using Attributes = engine::OrderedMap<std::string, std::string>;

  // Once a run; most of the others wait for it.
  static void Init(const std::string& username, const std::string& profileId);
  static bool IsInit();
  // As this game wants it, while its switch is on: for whoever needs it now. False while there is none.
  static bool InitParlivo();

  static void OpenParlivo(std::function<void()> onCloseCallback = {});
  // The chat is open, or was a moment ago.
  static bool IsOpen();
  // The game was opened by a message of the support.
  static bool IsTapRemoteNotification();

  // ---- who the player is
  static std::string GetUDID();
  static void SetUsername(const std::string& username);
  static void SetProfileId(const std::string& profileId);
  static void SetVipStatus(const std::string& vipStatus);
  static void SetFirebaseToken(const std::string& firebaseToken);
  static void SetCustomMetaData(const Attributes& customMetaData);
  static void SetAdvertisingId(const std::string& advertisingId);

  // ---- what the chat is like
  static void SetInitMessage(const std::string& text, const std::string& customerSupportName);
  static void SetChatInputText(const std::string& inputText);
  static void SetCustomConversationTitleText(const std::string& conversationTitleText);
  static void SetCustomHeaderIconName(const std::string& headerIconName);
  static void SetCustomHeaderColor(int r, int g, int b);
  static void SetCustomHeaderColor(float r, float g, float b);
  static void SetDayNightMode(int mode);
  static void EnableFAQ(bool enable);
  static void EnableSavePhoto(bool enable);
  static void EnableSendingImage(bool enable);
  static void EnableSendingVideo(bool enable);
  static void EnableShakeScreenshot(bool enable);
  static void EnableShakeReportBug(bool enable);

  // ---- what the support shall know of
  static void TagEvent(const std::string& eventName, const Attributes& attributes);
  static void TagPurchased(const std::string& itemName, const std::string& itemId,
                           const std::string& itemType, const std::string& itemPrice,
                           const Attributes& attributes);

  static std::string GetJsonString(const Attributes& attributes);
};

}  // namespace game
