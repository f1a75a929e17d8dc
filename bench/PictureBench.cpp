// What the picture of a full store costs: 16 customers, 12 workers, 3 cars and 40 stations with their goods.

#include <epoxy/gl.h>

#include <chrono>
#include <cstdio>
#include <ctime>

#include "engine/picture/Model.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"

namespace {

// The model's name also names the new object, which stands on the ground at height 0 and is turned
// about the vertical axis only. The result lets the caller pose the model or hang children on its
// owner.
engine::Model& Put(const char* model, float x, float z, float turn) {
  engine::SceneObject& object = engine::SceneObject::Create(model);
  object.SetPosition({x, 0, z});
  object.SetAngles({0, turn, 0});
  return object.Add<engine::Model>([&](engine::Model& added) { added.Name.text = model; });
}

// The hair is an object of its own below the person's, and On ties it to the part "head".
void Dress(engine::Model& person, const char* hair) {
  engine::SceneObject& head = engine::SceneObject::Create(hair, &person.Owner());
  head.SetLocalPosition({0, 1.84f, 0});
  head.Add<engine::Model>([&](engine::Model& worn) {
    worn.Name.text = hair;
    worn.On = "head";
  });
}

// The showcase has some of each; these make it as full as a store ever is, five stations side by side.
void Fill() {
  const char* hair[] = {"hair-short", "hair-bob", "hair-bun", "hair-curly", "hair-tail", "cap", "hat-chef"};
  for (int i = 0; i < 24; ++i) {
    const auto place = static_cast<float>(i);
    // The remainders scatter people without chance, so each run measures the same picture: x stays
    // from -7 to below 7, z from -7 to below 2. Person 4 gets x = -7 + 14.8 mod 14 = -6.2 and z =
    // -7 + 9.2 mod 9 = -6.8.
    engine::Model& person =
        Put("person", -7 + std::fmod(place * 3.7f, 14.0f), -7 + std::fmod(place * 2.3f, 9.0f), place * 77);
    Dress(person, hair[i % 7]);
    person.PosePart(person.FindPart("leg-left"), {.rotation = glm::angleAxis(0.4f, glm::vec3(1, 0, 0))});
  }
  const char* stations[] = {"shelf", "stall", "plot", "register"};
  const char* goods[] = {"tomato", "apple", "milk", "egg", "wheat", "sugarcane"};
  for (int i = 0; i < 36; ++i) {
    // Columns run from -2 to 2 and rows from -3 to 4, each 4.6 apart. Station 7 is a register in
    // column 0, row -2, so at x = 0, z = -9.2. The eighth row holds only station 35.
    engine::Model& station =
        Put(stations[i % 4], 4.6f * static_cast<float>(i % 5 - 2), 4.6f * static_cast<float>(i / 5 - 3), 180);
    for (int good = 0; good < 6; ++good) {
      engine::SceneObject& object = engine::SceneObject::Create("good", &station.Owner());
      object.SetLocalPosition({-1.5f + 0.6f * static_cast<float>(good), 0.95f, 0.4f});
      // The kind follows the station, not the place on it, so all six goods of a station are
      // alike.
      object.Add<engine::Model>([&](engine::Model& added) { added.Name.text = goods[i % 6]; });
    }
  }
  Put("car", -6, -12.1f, 90);
  Put("car", 10, -13, 270);
}

// Prints averages for each picture, so pictures must be above zero. Draw calls and triangles are
// those of the last picture alone.
void Measure(const char* what, int pictures) {
  double own = 0;
  const std::clock_t busy = std::clock();
  const auto start = std::chrono::steady_clock::now();
  for (int i = 0; i < pictures; ++i) {
    engine::Frame::Run(1.0 / 60);
    engine::Window::Draw();
    own += engine::Picture::LastCost().milliseconds;
    // Waits until the graphics commands are carried out. Without it the passed time could end
    // while pictures are still being drawn.
    glFinish();
  }
  const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
  const auto& cost = engine::Picture::LastCost();
  std::printf(
      "%-24s %3d draw calls, %6d triangles, %6.2f ms of our own, %6.1f ms until it is drawn, %6.1f ms on one "
      "core\n",
      what, cost.drawCalls, cost.triangles, own / pictures, passed.count() / pictures,
      1000.0 * static_cast<double>(std::clock() - busy) / CLOCKS_PER_SEC / pictures);
}

}  // namespace

int main() {
  engine::Window::Open({.size = {1080, 1920}, .isHidden = true});
  engine::Scenes::Load("Showcase");
  // These frames run before the clock starts, so what only the first ones do is not measured. The
  // same holds for the single frames after Fill and SetSimple.
  for (int i = 0; i < 3; ++i) engine::Frame::Run(1.0 / 60);
  Measure("a small store", 10);
  Fill();
  engine::Frame::Run(1.0 / 60);
  Measure("a full store", 10);
  engine::Picture::SetSimple(true);
  engine::Frame::Run(1.0 / 60);
  Measure("a full store, simple", 10);
  engine::Frame::End();
  engine::Window::Close();
}
