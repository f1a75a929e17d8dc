#pragma once

namespace engine {

// Each rectangle is one record; the kinds are those of Painter.cpp. Edges are smoothed over one pixel by
// their distance.

inline constexpr char kPainterVertex[] = R"(
layout(location = 0) in vec4 axes;
layout(location = 1) in vec4 cornerAndSize;
layout(location = 2) in vec4 source;
layout(location = 3) in vec4 colorIn;
layout(location = 4) in vec4 edgeColorIn;
layout(location = 5) in vec4 shapeIn;
layout(location = 6) in vec4 clipIn;
layout(location = 7) in float greynessIn;
uniform vec2 pictureSize;
out vec2 place;
out vec2 halfSize;
out vec2 texel;
flat out vec4 color;
flat out vec4 edgeColor;
flat out vec4 shape;
flat out vec4 clip;
flat out float greyness;
void main() {
  vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
  // Of a picture, `source` is the part of the texture; of a shape, the part of it that is drawn.
  vec2 part = shapeIn.x < 3.0 ? corner : mix(source.xy, source.zw, corner);
  halfSize = cornerAndSize.zw * 0.5;
  place = (part - 0.5) * (cornerAndSize.zw + 2.0 * shapeIn.w);
  texel = mix(source.xy, source.zw, corner);
  color = colorIn;
  edgeColor = edgeColorIn;
  shape = shapeIn;
  clip = clipIn;
  greyness = greynessIn;
  gl_Position = vec4((cornerAndSize.xy + axes.xy * part.x + axes.zw * part.y) / pictureSize * 2.0 - 1.0, 0.0, 1.0);
})";

inline constexpr char kPainterFragment[] = R"(
in vec2 place;
in vec2 halfSize;
in vec2 texel;
flat in vec4 color;
flat in vec4 edgeColor;
flat in vec4 shape;
flat in vec4 clip;
flat in float greyness;
uniform sampler2D letters;
uniform sampler2D icons;
uniform sampler2D picture;
out vec4 result;

const float kTurn = 6.2831853;

float Distance(vec2 p, vec2 reach, float radius) {
  vec2 q = abs(p) - reach + radius;
  return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
}

vec4 Solid(vec4 paint, float cover) { return vec4(paint.rgb, 1.0) * paint.a * clamp(cover, 0.0, 1.0); }

float Way(vec2 p) { return fract(atan(p.x, p.y) / kTurn); }

vec4 Picture(vec4 taken) {
  float rest = shape.y < 1.0 ? clamp((shape.y - Way(place)) * kTurn * length(place) + 0.5, 0.0, 1.0) : 1.0;
  return taken * vec4(color.rgb, 1.0) * color.a * rest;
}

vec4 Plate() {
  float lip = shape.z;
  float hull = Distance(place, halfSize, shape.y);
  float face = Distance(place - vec2(0.0, lip * 0.5), halfSize - vec2(0.0, lip * 0.5), shape.y);
  float side = clamp(face + 0.5, 0.0, 1.0) * clamp(face - hull, 0.0, 1.0);
  return Solid(mix(color, edgeColor, side), 0.5 - hull);
}

vec4 Ring() {
  float width = shape.y * 0.5;
  float radius = halfSize.x - width;
  float d = abs(length(place) - radius) - width;
  if (shape.z < 1.0 && Way(place) > shape.z) {
    vec2 end = vec2(sin(shape.z * kTurn), cos(shape.z * kTurn)) * radius;
    d = min(distance(place, end), distance(place, vec2(0.0, radius))) - width;
  }
  return Solid(color, 0.5 - d);
}

void main() {
  if (any(lessThan(gl_FragCoord.xy, clip.xy)) || any(greaterThan(gl_FragCoord.xy, clip.zw))) discard;
  int kind = int(shape.x);
  if (kind == 0) result = Solid(color, texture(letters, texel).r);
  else if (kind == 1) result = Picture(texture(icons, texel));
  else if (kind == 2) result = Picture(texture(picture, texel));
  else if (kind == 3) result = Plate();
  else if (kind == 4) result = Solid(color, smoothstep(shape.z, -shape.z, Distance(place, halfSize, shape.y)));
  else result = Ring();
  vec3 grey = dot(result.rgb, vec3(0.3, 0.55, 0.15)) * vec3(1.02, 0.98, 1.07);
  result.rgb = mix(result.rgb, grey, greyness);
})";

}  // namespace engine
