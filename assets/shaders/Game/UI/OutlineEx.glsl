// Letters with a line around them. A corner's extra values are the letter's own box in the texture: what lies around
// that belongs to others.
#include Game/UI/element

uniform vec4 _OutlineColor;
uniform vec4 _OutlineWidth;  // in the texture

#ifndef VERTEX
float ReadGlyph(vec2 at)
{
  bool is_own = all(greaterThanEqual(at, pixel_extra.xy)) && all(lessThanEqual(at, pixel_extra.zw));
  return is_own ? texture(_MainTex, at).a : 0.0;
}

void main()
{
  const int directions = 16;
  float glyph = ReadGlyph(pixel_uv), around = glyph;
  for (int i = 0; i < directions; ++i) {
    float angle = float(i) * 6.2831853 / float(directions);
    vec2 step = vec2(cos(angle), sin(angle)) * _OutlineWidth.xy;
    around = max(around, max(ReadGlyph(pixel_uv + step), ReadGlyph(pixel_uv + step * 0.5)));
  }
  vec4 line = vec4(_OutlineColor.rgb * _OutlineColor.a, _OutlineColor.a) * pixel_color.a;
  result = TakeColors(pixel_color * glyph + line * around * (1.0 - glyph));
}
#endif
