#pragma once

#include <glm/glm.hpp>
#include <string>

namespace engine {

// The one window, with the OpenGL ES 3 context that all drawing needs. Without a display it is drawn all the
// same, out of sight, so that pictures can be taken.
class Window {
 public:
  struct Options {
    glm::ivec2 size{540, 960};
    bool isHidden = false;
    std::string title = "Pebbleford";
  };

  static bool HasDisplay();
  // Throws a std::runtime_error that says what is missing.
  static void Open(const Options& options);
  static void Close();
  static bool IsOpen();
  static bool IsHidden();
  // Grows with each opening; 0 while it is closed. What was made for the graphics processor goes with its
  // window.
  static int Life();

  // In pixels. A hidden window takes any size at once.
  static glm::ivec2 Size();
  static void SetSize(glm::ivec2 size);
  // Pixels a point of the desktop, for sharp letters on fine displays.
  static float Density();

  // False while nobody will see what is drawn: a hidden window is drawn only when its picture is saved, so
  // that scripts and tests run fast. Whoever draws asks first.
  static bool IsSeen();
  // What is drawn between these two is the next picture; nothing need be known of how it reaches the screen.
  static void Begin();
  // Back to it, for whoever drew something else in between.
  static void Bind();
  static void Present();
  // Draws everything as it is now, seen or not.
  static void Draw();
  // The picture that was drawn last as a JPEG file of that size; empty when that fails.
  static std::string Jpeg(glm::ivec2 size);
  // Draws it and writes it as PNG. Throws a std::runtime_error when that fails.
  static void SavePicture(const std::string& file);
};

}  // namespace engine
