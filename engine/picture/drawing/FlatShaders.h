#pragma once

namespace engine {

// The programs for flat things, in GLSL ES 3.00. WorldShaders.h has what they read their records with.

inline constexpr const char* kSpriteVertex = R"(
uniform mat4 view;
out vec2 place, source;  // from the middle, in the world's measure; in the texture
flat out vec2 half_;
flat out vec4 tint;
flat out float rounding, softness;
flat out uint hasPicture;
void main() {
  int record = first + gl_InstanceID * stride;
  vec4 x = Numbers(record), y = Numbers(record + 1), z = Numbers(record + 2), size = Numbers(record + 3);
  vec4 area = Numbers(record + 4);
  uvec4 more = Row(record + 5);
  vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
  vec4 local = vec4((corner - size.zw) * size.xy, 0.0, 1.0);
  vec2 stretch = vec2(length(vec3(x.x, y.x, z.x)), length(vec3(x.y, y.y, z.y)));
  half_ = size.xy * stretch * 0.5;
  place = (corner * 2.0 - 1.0) * half_;
  source = mix(area.xy, area.zw, vec2(corner.x, 1.0 - corner.y));
  tint = Paint(more.x);
  vec2 edge = unpackHalf2x16(more.y);
  rounding = min(edge.x, min(half_.x, half_.y));
  softness = edge.y;
  hasPicture = more.z;
  gl_Position = view * vec4(dot(x, local), dot(y, local), dot(z, local), 1.0);
}
)";

inline constexpr const char* kSpriteFragment = R"(
in vec2 place, source;
flat in vec2 half_;
flat in vec4 tint;
flat in float rounding, softness;
flat in uint hasPicture;
uniform sampler2D picture;
out vec4 result;
void main() {
  vec2 beyond = abs(place) - half_ + rounding;
  float away = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - rounding;
  float soft = max(fwidth(away), 1e-5);
  float inside = rounding > 0.0 ? clamp(0.5 - away / soft, 0.0, 1.0) : 1.0;
  if (softness > 0.0) inside = smoothstep(0.0, softness, -away);
  vec4 own = hasPicture == 1u ? texture(picture, source) : vec4(1.0);
  result = own * vec4(tint.rgb * tint.a, tint.a) * inside;
}
)";

inline constexpr const char* kParticleVertex = R"(
uniform mat4 view;
uniform vec3 right, up;
out vec2 place;
flat out vec3 paint;
flat out uint look;
flat out float angle, shown;
void main() {
  int record = first + gl_InstanceID * stride;
  vec4 where = Numbers(record);
  uvec4 more = Row(record + 1);
  place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
  paint = Linear(Paint(more.x).rgb);
  look = more.y;
  angle = uintBitsToFloat(more.z);
  shown = uintBitsToFloat(more.w);
  gl_Position = view * vec4(where.xyz + (right * place.x + up * place.y) * where.w * 0.5, 1.0);
}
)";

inline constexpr const char* kParticleFragment = R"(
in vec2 place;
flat in vec3 paint;
flat in uint look;
flat in float angle, shown;
uniform vec3 right, up, toSun, toEye, sunLight, skyLight, groundLight;
out vec4 result;

vec2 Turned(float by) { return vec2(place.x * cos(by) + place.y * sin(by), place.y * cos(by) - place.x * sin(by)); }

void main() {
  float inside = 0.0, bright = 0.0, shade = 1.0;
  vec3 n = toEye;
  if (look == 0u) {  // a small cloud: a ball that the sun shines on
    float away = length(place);
    n = normalize(right * place.x + up * place.y + toEye * sqrt(max(1.0 - away * away, 0.0)));
    inside = smoothstep(1.0, 0.75, away);
  } else if (look == 1u) {  // four rays
    vec2 ray = abs(Turned(angle * 0.1));
    inside = smoothstep(0.5, 0.3, pow(ray.x, 0.5) + pow(ray.y, 0.5) - 0.45);
    bright = 1.0;
  } else if (look == 2u) {  // turns as it flies
    float thin = max(abs(cos(angle)), 0.12);
    float away = length(place / vec2(thin, 1.0));
    inside = smoothstep(1.0, 0.9, away);
    shade = mix(1.0, 0.72, smoothstep(0.62, 0.7, away));
  } else if (look == 3u) {
    vec2 at = Turned(angle * 0.4);
    at.y /= max(abs(cos(angle)), 0.2);
    inside = smoothstep(0.0, 0.08, 0.95 - length(vec2(at.x, abs(at.y) + 0.5) / vec2(0.9, 1.0)) );
  } else if (look == 4u) {
    vec2 at = abs(Turned(angle * 0.5)) / vec2(0.75, 0.5 * max(abs(cos(angle)), 0.15));
    inside = smoothstep(1.0, 0.92, max(at.x, at.y));
  } else if (look == 5u) {
    vec2 at = vec2(abs(place.x), place.y + 0.15) * 1.25;
    at.y -= at.x * (1.1 - at.x) * 0.9;
    inside = smoothstep(0.95, 0.85, length(at));
  } else {  // a drop, drawn long by its fall
    inside = smoothstep(0.06, 0.03, abs(place.x)) * smoothstep(1.0, 0.5, abs(place.y)) * 0.6;
    bright = 1.0;
  }
  float facing = max(dot(n, toSun), 0.0);
  vec3 light = mix(groundLight, skyLight, n.y * 0.5 + 0.5) + sunLight * facing * 0.8;
  vec3 color = paint * shade * mix(light, vec3(1.35), bright);
  float alpha = inside * shown;
  result = vec4(pow(clamp(color, 0.0, 1.0), vec3(1.0 / 2.2)) * alpha, alpha);
}
)";

}  // namespace engine
