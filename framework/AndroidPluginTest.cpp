#include "engine/base/Device.h"
#include "framework/AndroidPlugin.h"
#include "framework/CorvexApi.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/FrameworkTest.h"
#include "framework/PermissionHelper.h"
#include "framework/PermissionReceiver.h"
#include "framework/PrivacyHelper.h"

namespace framework {
namespace {

using platform::AndroidBridge;

using AndroidPluginTest = FrameworkTest;

std::string DescribeDevice() {
  const DeviceInfoUtility& device = DeviceInfoUtility::Instance();
  CorvexApi& api = CorvexApi::Instance();
  const PermissionHelper& permissions = PermissionHelper::Instance();
  permissions.CheckStoragePermission();
  permissions.CheckAudioPermission();
  return engine::Format("{0};{1};{2};{3};{4};{5};{6}", device.GetAndroidId(), device.GetRegion(),
                        engine::Join(device.GetDeviceSpace(), "|"), device.GetMemoryUsed(),
                        api.IsAppInstalled("com.shop"), api.AppElapsedTime(), api.Browser()) +
         engine::Format(";{0};{1};{2}", api.GetRefreshRate(), permissions.IsStoragePermissionAllowed(),
                        permissions.IsAudioRecordingPermissionAllowed());
}

TEST_F(AndroidPluginTest, TheGameGoesOnWithoutIt) {
  AndroidBridge::Define("com.brimvel.corvex.utils.Utilities")
      .On("getAndroidId", [] { return "id"; })
      .On("getRegion", [] { return "DE"; })
      .On("getDeviceSpace", [] { return "1,2,"; })
      .On("getMemoryUsed", [] { return int64_t{9}; })
      .On("isPackageInstalled", [](const std::string& id) { return id == "com.shop"; })
      .On("getAppElapsedTime", [] { return int64_t{12345}; })
      .On("getAndroidBrowser", [] { return "web"; });
  EXPECT_EQ(DescribeDevice(), "id;DE;1|2|;9;True;12.345;web;60;True;True");
  EXPECT_EQ(TakeLog(), "");

  End();
  AndroidBridge::Remove("com.brimvel.corvex.utils.Utilities");
  AndroidBridge::Remove("com.brimvel.corvex.utils.PermissionHelper");
  EXPECT_EQ(DescribeDevice(), ";US;|;0;False;-1;unknown;0;True;True");
  const std::string log = TakeLog();
  for (const char* line :
       {"DeviceInfoUtility: GetAndroidId failed!", "CheckAudioPermission: PermissionPlugin=null",
        "CorvexApi: Can not get the Browser property!"}) {
    EXPECT_NE(log.find(line), std::string::npos) << line;
  }

  // An older plugin that lacks an operation is no plugin for that operation.
  AndroidBridge::Define("com.brimvel.corvex.utils.Utilities");
  EXPECT_EQ(DeviceInfoUtility::Instance().GetLanguageCode(), "en");
}

struct Answers : engine::Object {
  std::string story;
  void OnStorage(OnStoragePermissionGrantedEvent& event) {
    story += event.isSuccess ? "storage " : "no storage ";
  }
  void OnAudio(OnAudioRecordingPermissionGrantedEvent& event) {
    story += event.isSuccess ? "audio " : "no audio ";
  }
  void OnOptOut() { story += "opt-out "; }
};

TEST_F(AndroidPluginTest, WhatThePlayerAnswersBecomesAnEvent) {
  Start();
  Answers answers;
  EventCenter::RegisterEvent<OnStoragePermissionGrantedEvent, &Answers::OnStorage>(&answers);
  EventCenter::RegisterEvent<OnAudioRecordingPermissionGrantedEvent, &Answers::OnAudio>(&answers);
  EventCenter::RegisterEvent<OnOptOutEvent, &Answers::OnOptOut>(&answers);
  PermissionHelper::Instance().CheckStoragePermission();
  RunFrames();  // nobody hears it, and nothing breaks
  GlobalContext::Instance()->ReceiverAnchor().Add<PermissionReceiver>();
  PermissionHelper::Instance().CheckStoragePermission();
  PermissionHelper::Instance().CheckAudioPermission();
  for (const char* text : {"TRUE", "yes", "true"}) {
    AndroidBridge::SendMessage("CorvexReceiver", "OnStoragePermissionGranted", text);
  }
  RunFrames();
  EXPECT_EQ(std::exchange(answers.story, {}), "storage audio no storage no storage storage ");

  for (const bool isOptOut : {true, true, false}) PrivacyHelper::Instance().SetOptOut(isOptOut);
  EXPECT_EQ(answers.story, "opt-out opt-out ");
}

TEST_F(AndroidPluginTest, KnowsTheDevice) {
  using Type = DeviceInfoUtility::DeviceType;
  DeviceInfoUtility& device = DeviceInfoUtility::Instance();
  AndroidBridge::Define("android.os.Build$VERSION").Set("SDK_INT", 21);
  EXPECT_TRUE(device.IsOsVersionGreaterThanOrEqual("21"));
  EXPECT_FALSE(device.IsOsVersionGreaterThanOrEqual("21.5"));
  EXPECT_EQ(device.GetDeviceType(), Type::Editor);
  engine::Device::Current().system = engine::Device::System::iPhone;
  engine::Device::Current().model = "An iPAD4,1";
  EXPECT_EQ(device.GetDeviceType(), Type::iPad);

  Start();
  device.StartCalculateFPS();
  device.StartCalculateFPS();
  for (int i = 0; i < 12; ++i) engine::Frame::Run(0.3);
  EXPECT_NEAR(device.CurrentFPS(), 3.33, 0.01);
  device.StopCalculateFPS();
  for (int i = 0; i < 100; ++i) engine::Frame::Run(1.0 / 60);
  EXPECT_NEAR(device.CurrentFPS(), 3.33, 0.01);
}

}  // namespace
}  // namespace framework
