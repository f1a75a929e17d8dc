#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Callback.h"
#include "platform/AndroidObject.h"

namespace platform {

// The way between the game and the Java side of an Android phone, with a stand-in for that side. The classes
// that the game knows are described in platform/android/; tests and debug tools may change them for their
// run.
//
//   if (const auto utilities = AndroidBridge::FindClass("com.brimvel.corvex.utils.Utilities")) {
//     utilities->Call<std::string>("getAndroidId");
//   }
class AndroidBridge {
 public:
  // None when the device has no such class.
  static AndroidHandle FindClass(std::string_view className);
  // A new object, made by the class's operation "new" if it has one. Raises an AndroidError without the
  // class.
  template <class... Args>
  static AndroidHandle New(std::string_view className, const Args&... arguments) {
    const AndroidHandle type = FindClass(className);
    if (!type) throw AndroidError("there is no class " + std::string(className));
    if (type->Has("new")) return type->Call<AndroidHandle>("new", arguments...);
    return std::make_shared<AndroidObject>(type->ClassName());
  }

  // ---- the Java side
  // The class of that name, made when it is missing.
  static AndroidObject& Define(std::string_view className);
  // From now on the device has no such class. Handles that the game holds stay what they are.
  static void Remove(std::string_view className);
  // Delivered in a later frame to the components of the object that have such a handler. Nobody has to hear.
  static void SendMessage(std::string objectName, std::string handler, std::string text = {});
  // Runs in a later frame, as all of Android's answers do.
  static void Later(std::function<void()> action);

 private:
  friend class AndroidObject;

  static void Note(const AndroidObject& target, std::string_view operation,
                   const AndroidObject::Arguments& arguments);
};

// Writes down what the game calls on Android, as long as it lives.
class AndroidRecord : public engine::Object {
 public:
  AndroidRecord();
  ~AndroidRecord() override;

  // The calls since the last time, a line each: "PermissionHelper.checkStoragePermission()".
  std::string Take() { return std::exchange(text_, {}); }

 private:
  void Add(const std::string& call) { text_ += call + "\n"; }

  std::string text_;
};

}  // namespace platform
