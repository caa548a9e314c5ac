// A piece of a living picture: its colours, and its lines on top. They have a texture each, laid out alike.
#pragma blend premultiplied
#pragma keywords SWAYS PAPER

uniform sampler2D _MainTex;
uniform sampler2D _LineTex;
uniform vec4 _LineColor;
uniform float _GroupAlpha;
uniform float _APTime;  // in seconds, since it came to life
uniform vec4 _Sway;     // how far, at which height, for how long, and when it begins
uniform float _Waves;   // within that height; 0: it leans

#ifdef VERTEX
out vec2 pixel_uv;
out vec4 pixel_color;

const float turn = 6.2831853;

// The farther from its root, the more it gives way.
vec2 Sway(vec2 place)
{
  float since = max(0.0, _APTime - _Sway.w);
  float far = max(0.0, place.y / _Sway.y);
  if (_Waves > 0.0) {
    float wakes = smoothstep(0.0, 2.0, since);
    return vec2(_Sway.x * far * wakes * sin(turn * (since / _Sway.z - far * _Waves)), 0.0);
  }
  float lean = _Sway.x * 0.5 * (1.0 - cos(turn * since / _Sway.z)) * far * far;
  return vec2(lean, -0.15 * abs(lean));
}

void main()
{
  pixel_uv = uv;
  pixel_color = vec4(color.rgb * color.a, color.a) * _GroupAlpha;
  vec3 place = position;
#ifdef SWAYS
  place.xy += Sway(place.xy);
#endif
  gl_Position = ToClip(place);
}

#else
#include line-strength

in vec2 pixel_uv;
in vec4 pixel_color;
out vec4 result;

void main()
{
  vec4 paint = texture(_MainTex, pixel_uv);
#ifdef PAPER  // nothing is painted yet
  paint.rgb = vec3(paint.a);
#endif
  result = mix(paint, vec4(_LineColor.rgb, 1.0), LineStrength(ReadLines(_LineTex, pixel_uv).a)) * pixel_color;
}
#endif
