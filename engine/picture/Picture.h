#pragma once

#include <vector>

namespace engine {

class Camera;
class Particles;
class Sun;
class Visual;

// Draws what the cameras see, once a frame, and tells who came into view. Without a window it still does the
// second.
class Picture {
 public:
  struct Cost {
    int drawCalls = 0;
    int triangles = 0;
    double milliseconds = 0;  // to see what is to be drawn; the drawing itself comes on top
  };
  // Of everything in the last frame.
  static const Cost& LastCost();

  // For slow phones: no shadows, no smooth edges.
  static void SetSimple(bool isSimple);

  // Visuals, cameras and suns make themselves known while they run.
  static void Add(Visual& visual);
  static void Remove(Visual& visual);
  static void Add(Camera& camera);
  static void Remove(Camera& camera);
  static void Add(Particles& particles);
  static void Remove(Particles& particles);
  static const std::vector<Camera*>& Cameras();
  static const std::vector<Visual*>& Visuals();
  static const std::vector<Particles*>& AllParticles();
  static void SetSun(Sun* sun);
  static Sun* GetSun();

  // What one camera sees, at once.
  static void Draw(Camera& camera);

 private:
  static void DrawAll();
  static void UpdateVisibility();
};

}  // namespace engine
