#pragma once

namespace engine {

// The programs that draw the world, in GLSL ES 3.00. Every one of them reads what it draws from Records.

// Put in front of each vertex program.
inline constexpr const char* kRecordReader = R"(
uniform highp usampler2D records;
uniform int first, stride;
uvec4 Row(int place) { return texelFetch(records, ivec2(place & 1023, place >> 10), 0); }
vec4 Numbers(int place) { return uintBitsToFloat(Row(place)); }
vec4 Paint(uint color) { return vec4(uvec4(color, color >> 8, color >> 16, color >> 24) & 255u) / 255.0; }
vec3 Linear(vec3 color) { return pow(color, vec3(2.2)); }
)";

// Where a model's corner is, with the parts that move and the leaves in the wind.
inline constexpr const char* kModelPlace = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 flatNormal;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec4 codes;  // slot, part, light, finish
layout(location = 4) in uint kind;
uniform float time;
// Has a row for each kind: where its first copies are, in shadows and in view, and how many rows a copy has.
uniform int table;
int Record(int pass) {
  uvec4 start = Row(table + int(kind));
  return int(start[pass]) + gl_InstanceID * int(start.z);
}
vec3 x, y, z;
vec3 World(int record) {
  int bone = record + 3 + 3 * int(codes.y);
  vec4 rows[3] = vec4[3](Numbers(bone), Numbers(bone + 1), Numbers(bone + 2));
  x = rows[0].xyz; y = rows[1].xyz; z = rows[2].xyz;
  vec4 local = vec4(position, 1.0);
  vec3 world = vec3(dot(rows[0], local), dot(rows[1], local), dot(rows[2], local));
  if (codes.w == 5u) {
    float bend = 0.018 * max(position.y, 0.0);
    world.xz += bend * vec2(sin(time * 1.3 + world.x * 0.7 + world.z * 0.4), sin(time * 1.7 + world.z * 0.8));
  }
  return world;
}
)";

inline constexpr const char* kModelVertex = R"(
uniform mat4 view, toShadow;
uniform vec3 toSun;
out vec3 world, normal, paint, shadowPlace;
out float openness;
flat out float alpha;
flat out uint finish;
void main() {
  int record = Record(1);
  world = World(record);
  vec3 n = flatNormal.xyz;
  normal = vec3(dot(cross(y, z), n), dot(cross(z, x), n), dot(cross(x, y), n));
  vec3 own = color.rgb;
  if (codes.x > 0u) {
    int slot = int(codes.x) - 1;
    own *= Paint(Row(record + (slot >> 2))[slot & 3]).rgb;
  }
  paint = Linear(min(own * color.a * 2.0, 1.0));
  alpha = Numbers(record + 2).x;
  openness = float(codes.z) / 255.0;
  finish = codes.w;
  // A little off the surface, so that it doesn't shade itself.
  shadowPlace = (toShadow * vec4(world + normalize(normal) * 0.04 + toSun * 0.02, 1.0)).xyz * 0.5 + 0.5;
  gl_Position = view * vec4(world, 1.0);
}
)";

// Sunshine's four weights add up to 16, hence the division; halfway between texels each look
// counts 4/16. Beyond the map's edge all is sunlit. Light from the sky depends on how far the
// normal points up, and openness dims it more than it dims the sun. Finish 2 takes no light or
// shadow, only its own colour times 1.15. Colours above 0.82 are pressed together before clamping,
// so 1.2 becomes about 0.99 and bright places keep some difference. The result is already
// multiplied by alpha, so the blend must not multiply it again.
inline constexpr const char* kModelFragment = R"(
in vec3 world, normal, paint, shadowPlace;
in float openness;
flat in float alpha;
flat in uint finish;
uniform vec3 toSun, toEye, sunLight, skyLight, groundLight;
uniform sampler2DShadow shadows;
uniform vec2 shadowPart;     // how much of the texture is in use
uniform float shadowTexels;  // 0 without shadows
uniform sampler2D patches;
uniform float time;
out vec4 result;

// A tent over three by three texels, read with four looks.
float Sunshine() {
  if (shadowTexels == 0.0) return 1.0;
  vec2 edge = abs(shadowPlace.xy - 0.5) * 2.0;
  if (max(edge.x, edge.y) > 0.999) return 1.0;
  vec2 place = shadowPlace.xy * shadowPart * shadowTexels + 0.5;
  vec2 base = floor(place), part = place - base;
  vec2 low = 3.0 - 2.0 * part, high = 1.0 + 2.0 * part;
  vec2 from = (base + (2.0 - part) / low - 1.5) / shadowTexels, to = (base + part / high + 0.5) / shadowTexels;
  float depth = shadowPlace.z;
  return (low.x * low.y * texture(shadows, vec3(from, depth)) +
          high.x * low.y * texture(shadows, vec3(to.x, from.y, depth)) +
          low.x * high.y * texture(shadows, vec3(from.x, to.y, depth)) +
          high.x * high.y * texture(shadows, vec3(to, depth))) / 16.0;
}

// Clouds that nobody sees drift over the town. Their way in the 1000 s after which the time begins anew is a
// whole number of repeats. Pale floors would look dirty under the shadow that becomes a meadow.
float ClearSky() {
  if (shadowTexels == 0.0) return 1.0;
  float cloud = texture(patches, world.xz * 0.009 + time * vec2(0.012, 0.005)).r;
  return 1.0 - (finish == 3u ? 0.34 : 0.1) * smoothstep(0.50, 0.70, cloud);
}

void main() {
  vec3 n = normalize(normal);
  vec3 own = paint;
  float open = 0.35 + 0.65 * openness;
  if (finish == 3u) {  // blades are lit like the ground that they grow on
    n = vec3(0.0, 1.0, 0.0);
    open = 1.0;
    float broad = texture(patches, world.xz * 0.021).r, fine = texture(patches, world.zx * 0.11).r;
    own *= 0.91 + 0.13 * smoothstep(0.36, 0.60, broad) + 0.04 * smoothstep(0.54, 0.64, fine);
  } else if (finish == 4u) {
    own *= 1.0 - 0.28 * smoothstep(0.72, 0.95, fract(world.y / 0.12)) * (1.0 - abs(n.y));
  }
  float facing = dot(n, toSun);
  float sunshine = facing > 0.0 ? facing * Sunshine() * ClearSky() : 0.0;
  vec3 light = mix(groundLight, skyLight, n.y * 0.5 + 0.5) * open + sunLight * sunshine * (0.6 + 0.4 * open);
  float rim = pow(1.0 - max(dot(n, toEye), 0.0), 3.0) * 0.16 * open;
  float shine = pow(max(dot(n, normalize(toEye + toSun)), 0.0), 40.0) * (finish == 1u ? 0.5 : 0.08) * sunshine;
  vec3 color = finish == 2u ? own * 1.15 : own * light + rim * vec3(0.9, 0.95, 1.0) + shine;
  color /= 1.0 + max(color - 0.82, 0.0) * 0.55;
  result = vec4(pow(clamp(color, 0.0, 1.0), vec3(1.0 / 2.2)) * alpha, alpha);
}
)";

// Pass 0 picks the copies listed for shadows, which may differ from those in view. Going through
// the same World keeps a shadow with its swaying leaves, as long as both programs get the same
// time. The matrix given as view here must be the one that kModelVertex gets as toShadow, or
// depths of different places would be compared.
inline constexpr const char* kShadowVertex = R"(
uniform mat4 view;
void main() { gl_Position = view * vec4(World(Record(0)), 1.0); }
)";

// Depth is written without any help from the program, and a shadow needs nothing else.
inline constexpr const char* kEmptyFragment = "void main() {}";

// A soft dark rim on the ground around whatever stands on it.
inline constexpr const char* kContactVertex = R"(
uniform mat4 view;
out vec2 place;
flat out vec2 half_;
flat out float reach, rounding, shade;
void main() {
  int record = first + gl_InstanceID * 3;
  vec4 middle = Numbers(record), axes = Numbers(record + 1);  // each axis as long as half the thing
  reach = middle.w;
  rounding = Numbers(record + 2).x + reach * 0.4;
  shade = Numbers(record + 2).y;
  half_ = vec2(length(axes.xy), length(axes.zw));
  vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
  place = corner * (half_ + reach);
  vec2 flat_ = middle.xz + axes.xy / half_.x * place.x + axes.zw / half_.y * place.y;
  gl_Position = view * vec4(flat_.x, middle.y, flat_.y, 1.0);
}
)";

inline constexpr const char* kContactFragment = R"(
in vec2 place;
flat in vec2 half_;
flat in float reach, rounding, shade;
out vec4 result;
void main() {
  vec2 beyond = abs(place) - half_ + rounding;
  float away = (length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - rounding) / reach + 0.2;
  float dark = 1.0 - clamp(away, 0.0, 1.0);
  result = vec4(mix(vec3(1.0), vec3(0.60, 0.56, 0.66), dark * dark * shade), 1.0);
}
)";

}  // namespace engine
