#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace framework {

// Whole text files, enciphered if wanted. The old content stays until the new one is safely on the disk.
class FileHelper {
 public:
  // False after a failure, which is logged and shown to the player.
  static bool SaveFile(std::string_view directory, std::string_view file, std::string_view content,
                       bool encrypt);
  // None when there is no such file. Other failures raise an engine::FileError.
  static std::optional<std::string> LoadFile(std::string_view directory, std::string_view file, bool decrypt);
  // A failure is logged.
  static void DeleteFile(std::string_view directory, std::string_view file);
  static bool IsFileExist(std::string_view directory, std::string_view file);
  // As the path of a web address, with "%20" for a blank.
  static std::string GetAbsolutePath(std::string_view directory, std::string_view file);
  static void ClearDocumentFolder();

  // Tells the player that the disk takes nothing, but not again and again while that lasts.
  static void ShowStorageAlert();
};

}  // namespace framework
