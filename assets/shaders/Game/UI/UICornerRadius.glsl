#include Game/UI/corners
#include Game/UI/color-replacement
#pragma keywords USE_OUTLINE USE_CIRCLE_MASK

uniform float _OutlineSize;
uniform vec4 _OutlineColor;
uniform float _MaskAmount;  // the radius of the circle that stays clear
uniform float _MaskSmooth;
uniform vec4 _MaskColor;

#ifndef VERTEX
vec4 Over(vec4 color, float share, vec4 below)
{
  vec4 top = vec4(color.rgb * color.a, color.a) * share * pixel_color.a;
  return top + below * (1.0 - color.a * share);
}

void main()
{
  float outside = FindOutside();
  result = ReplaceColors(ReadPicture(pixel_uv * _TexSampleST.xy + _TexSampleST.zw));
#ifdef USE_CIRCLE_MASK
  result = Over(_MaskColor, 1.0 - Cover(length(place - 0.5) - _MaskAmount, _MaskSmooth), result);
#endif
#ifdef USE_OUTLINE
  result = Over(_OutlineColor, 1.0 - Cover(outside + _OutlineSize, _CornerSmooth), result);
#endif
  result *= CoverCorners(outside);
}
#endif
