// A new colour rises on the shell as if the egg were dipped. Belongs on an image in the colour of the bath, with the
// sprite egg/depth, whose red tells how high on the shell, and its green how far to the right.
#include Game/UI/plain-color

uniform float _Progress;
uniform vec4 _DipColor;  // of the second bath, up to the middle; transparent: there is none

#ifndef VERTEX
void main()
{
  vec4 map = texture(_MainTex, pixel_uv);
  vec2 place = map.rg / max(map.a, 0.01);
  float calm = 1.0 - abs(_Progress * 2.0 - 1.0);
  float surface = _Progress * 1.1 - 0.05 + 0.014 * calm * sin(place.y * 11.0 + _Progress * 17.0);
  float above = place.x - surface;
  float cover = 1.0 - smoothstep(-0.004, 0.008, above);
  // A light line where the bath touches the shell, and wet colour just below it.
  float line = (1.0 - smoothstep(0.010, 0.024, abs(above + 0.012))) * 0.55;
  float wet = smoothstep(-0.16, -0.03, above) * 0.12;
  // The second bath has left a trace of its own above its edge.
  float second = mix(1.0, 0.45, smoothstep(0.438, 0.442, place.x)) * (1.0 - smoothstep(0.493, 0.497, place.x));
  vec3 dye = mix(pixel_color.rgb, _DipColor.rgb, second * _DipColor.a);
  dye = mix(dye * (1.0 - wet), vec3(1.0), line);
  result = vec4(dye, 1.0) * cover * map.a * pixel_color.a * _GroupAlpha;
}
#endif
