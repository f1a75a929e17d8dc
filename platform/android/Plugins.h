#pragma once

namespace platform {

// The Android classes that the game calls, by subject: each function describes some with
// AndroidBridge::Define. A new one is a file beside these and its name in the list of AndroidBridge.cpp.
void AddSystemClasses();
void AddDeviceServices();
void AddUtilities();
void AddPermissions();
void AddAlerts();
void AddExitInfo();
void AddPurchasePrices();
void AddMail();
void AddSharing();
void AddRecording();
void AddNotifications();
void AddSupportChat();
void AddVibration();
void AddVideos();
void AddReviews();
void AddBilling();
void AddCrashLogger();
void AddConsentSync();
void AddConsentForm();

// The object below the root object whose components hear the plugins.
inline constexpr const char* kReceiver = "CorvexReceiver";
// The object in the first scene that hears of purchases.
inline constexpr const char* kPurchaseLogger = "IAPLogger";

}  // namespace platform
