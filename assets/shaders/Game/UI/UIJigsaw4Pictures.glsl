// Up to four pictures in two rows, as one with round corners.
#include Game/UI/element

uniform sampler2D _Tex0;  // the upper row, then the lower one
uniform sampler2D _Tex1;
uniform sampler2D _Tex2;
uniform sampler2D _Tex3;
uniform vec4 _TexShow;  // 1 for each that is there
uniform float _Radius;  // lengths are shares of the whole
uniform float _Smooth;

#ifndef VERTEX
vec4 Read(sampler2D picture, float isThere)
{
  return TakeColors(texture(picture, fract(place * 2.0)) * pixel_color) * isThere;
}

void main()
{
  vec4 upper = place.x < 0.5 ? Read(_Tex0, _TexShow.x) : Read(_Tex1, _TexShow.y);
  vec4 lower = place.x < 0.5 ? Read(_Tex2, _TexShow.z) : Read(_Tex3, _TexShow.w);
  vec2 beyond = max(abs(place - 0.5) - 0.5 + _Radius, 0.0);
  result = (place.y < 0.5 ? lower : upper) * Cover(length(beyond) - _Radius, _Smooth);
}
#endif
