#include Game/UI/element
#pragma keywords USE_CORNER_MASK

uniform vec4 _TexSampleST;  // the part of the picture that shows
uniform float _CornerRadius;  // lengths are shares of the shorter side; 0.5 is round
uniform float _CornerSmooth;
uniform float _InnerSize;     // above 0: only a frame of this width
uniform vec4 _Aspect;         // width by height
uniform vec4 _CornerMaskValue;  // lower left, upper left, upper right, lower right; 1: cut

#ifndef VERTEX
// How far outside of the rounded rect this pixel lies.
float FindOutside()
{
  vec2 size = max(vec2(_Aspect.x, 1.0 / max(_Aspect.x, 1e-5)), 1.0);
  vec2 away = (place - 0.5) * size;
  float radius = min(_CornerRadius, 0.5);
#ifdef USE_CORNER_MASK
  vec2 left = _CornerMaskValue.xy, right = _CornerMaskValue.wz;
  vec2 side = away.x < 0.0 ? left : right;
  vec2 level = away.y < 0.0 ? vec2(left.x, right.x) : vec2(left.y, right.y);
  radius *= away.y < 0.0 ? side.x : side.y;
  // Between two square corners is no edge: there the next picture goes on.
  away *= vec2(max(side.x, side.y), max(level.x, level.y));
#endif
  vec2 beyond = abs(away) - size * 0.5 + radius;
  return min(max(beyond.x, beyond.y), 0.0) + length(max(beyond, 0.0)) - radius;
}

float CoverCorners(float outside)
{
  float frame = _InnerSize > 0.0 ? Cover(-outside - _InnerSize, _CornerSmooth) : 1.0;
  return Cover(outside, _CornerSmooth) * frame;
}
#endif
