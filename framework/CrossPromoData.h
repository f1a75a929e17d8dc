#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/FrameTask.h"
#include "framework/FlightTableData.h"

namespace framework {

enum class CrossPromoDevice { GooglePlay = 0, iPhone = 1, iPod = 2, iPad = 3, Amazon = 4 };
enum class CrossPromoType { TitleScreen = 0, WinScreen = 1, Other = 2, Interstitial = 3, Banner = 4 };

// Another application of the same maker, to be shown inside this one, with a video and a picture that are
// fetched into the folder for disposable files.
class CrossPromoData : public engine::Object, public std::enable_shared_from_this<CrossPromoData> {
 public:
  using GetFileCallback = std::function<void(bool isReady, const std::string& filePath)>;

  explicit CrossPromoData(const FlightRowData& rowData);
  // The same one, to be reached by another address.
  CrossPromoData(const CrossPromoData& other, std::string clickUrl);

  const std::string appName;
  const std::string title;
  const int priority;
  const int frequency;
  const std::vector<CrossPromoDevice> device;
  const std::string tagline;
  const std::string videoUrl;
  const std::string clickUrl;
  const std::string verifySchema;  // tells whether the application is on the device already
  const CrossPromoType type;
  const std::string imageUrl;

  const std::string& VideoFilePath() const { return video_.path; }
  const std::string& ImageFilePath() const { return image_.path; }
  bool IsVideoReady() const { return video_.isReady; }
  bool IsImageReady() const { return image_.isReady; }

  // Answer at once when the file is there, else when it has come or failed. Only the last one who asked is
  // answered.
  void GetVideoFilePath(GetFileCallback callback) { GetFilePath(video_, std::move(callback)); }
  void GetImageFilePath(GetFileCallback callback) { GetFilePath(image_, std::move(callback)); }
  void DownloadFile();

 private:
  struct Medium {
    std::string url;
    std::string path;  // empty without an address
    bool isReady = false;
    GetFileCallback callback;
    engine::TaskHandle download;
  };

  static Medium MakeMedium(const std::string& url, std::string_view ending);
  static void GetFilePath(Medium& medium, GetFileCallback callback);
  static engine::FrameTask Download(std::shared_ptr<CrossPromoData> self, Medium& medium);
  void Start(Medium& medium);

  Medium video_;
  Medium image_;
};

}  // namespace framework
