/*
 * Films a hidden window at two moments a second apart, then reads the closed file as raw bytes and
 * follows its index to the pictures. The inner block matters: the film's end makes the file whole,
 * and only then can it be checked.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/picture/Film.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

namespace engine {
namespace {

// Lowest byte first, as AVI stores numbers: the bytes 10, 1, 0, 0 give 266.
uint32_t NumberAt(const std::string& bytes, size_t place) {
  uint32_t number = 0;
  for (size_t i = 4; i-- > 0;) number = number << 8 | static_cast<unsigned char>(bytes[place + i]);
  return number;
}

TEST(Film, HasAPictureForEachMomentAndAnIndexOfThem) {
  const ScratchFolders folders;
  Files::MakeFolder(folders.Path());
  const std::string file = folders.Path() + "/film.avi";
  Window::Open({.size = {60, 120}, .isHidden = true});
  {
    Film film(file);
    EXPECT_TRUE(film.IsDue(0));
    film.Take(0);
    EXPECT_FALSE(film.IsDue(0.01));
    film.Take(1);  // the game stood still meanwhile
  }
  Window::Close();
  Frame::End();

  const std::string film = Files::ReadBytes(file);
  EXPECT_EQ(NumberAt(film, 4) + 8, film.size());
  const size_t index = film.find("idx1");
  // The one at 0 and 15 for the second after it: 16 entries of 16 bytes.
  ASSERT_EQ(NumberAt(film, index + 4), (Film::kPicturesPerSecond + 1) * 16);
  int pictures = 0;
  for (size_t entry = index + 8; entry < film.size(); entry += 16) {
    const size_t place = film.find("movi") + NumberAt(film, entry + 8);
    ASSERT_EQ(film.substr(place, 4), "00dc");
    ASSERT_EQ(NumberAt(film, place + 4), NumberAt(film, entry + 12));
    // A repeated picture has length 0; JPEG data begins with FF D8.
    if (NumberAt(film, place + 4) > 0) pictures += film.substr(place + 8, 2) == "\xFF\xD8";
  }
  EXPECT_EQ(pictures, 2);
}

}  // namespace
}  // namespace engine
