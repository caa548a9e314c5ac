// A ring with round ends, clockwise from the top.
#include Game/UI/element

uniform float _StartAmount;  // shares of the whole way round
uniform float _FillAmount;
uniform float _OuterRadius;  // shares of half the element
uniform float _InnerRadius;
uniform float _EPS;

#ifndef VERTEX
vec2 PointAt(float share, float radius)
{
  float angle = share * 6.2831853;
  return vec2(sin(angle), cos(angle)) * radius;
}

void main()
{
  vec2 away = place * 2.0 - 1.0;
  float middle = (_OuterRadius + _InnerRadius) * 0.5, half_width = (_OuterRadius - _InnerRadius) * 0.5;
  float turn = fract(atan(away.x, away.y) / 6.2831853 - _StartAmount);
  float to_ends = min(distance(away, PointAt(_StartAmount, middle)),
                      distance(away, PointAt(_StartAmount + _FillAmount, middle)));
  float to_line = turn <= _FillAmount || _FillAmount >= 1.0 ? abs(length(away) - middle) : to_ends;
  float there = _FillAmount > 0.0 && half_width > 0.0 ? 1.0 : 0.0;
  // By the distance from the centre, whose change from pixel to pixel is even.
  float pixel = length(vec2(dFdx(away.x), dFdy(away.x)));
  result = ReadPicture(pixel_uv) * there *
           clamp(0.5 - (to_line - half_width) / max(pixel, _EPS), 0.0, 1.0);
}
#endif
