#pragma once

#include <functional>
#include <memory>
#include <string>

namespace platform {

// Films what the player sees, from when it is made until it goes.
class IScreenCamera {
 public:
  virtual ~IScreenCamera() = default;
  virtual void SetRunning(bool isRunning) = 0;
};

class AndroidRecorder {
 public:
  // Throws a std::exception when it can't write the file.
  using MakeCamera = std::function<std::unique_ptr<IScreenCamera>(const std::string& file)>;

  // Until there is one, the device says that it can't film.
  static void SetCamera(MakeCamera make);
};

}  // namespace platform
