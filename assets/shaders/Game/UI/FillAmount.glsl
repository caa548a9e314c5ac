// A piece of a cake, clockwise from the top.
#include Game/UI/element

uniform float _StartAmount;  // shares of the whole way round
uniform float _FillAmount;

#ifndef VERTEX
void main()
{
  const float round = 6.2831853;
  vec2 away = place - 0.5;
  float turn = fract(atan(away.x, away.y) / round - _StartAmount);
  float to_edge = turn <= _FillAmount ? -min(turn, _FillAmount - turn) : min(turn - _FillAmount, 1.0 - turn);
  float pixel = length(vec2(dFdx(away.x), dFdy(away.x)));
  float cover = clamp(0.5 - to_edge * round * length(away) / max(pixel, 1e-5), 0.0, 1.0);
  result = ReadPicture(pixel_uv) * (_FillAmount >= 1.0 ? 1.0 : _FillAmount <= 0.0 ? 0.0 : cover);
}
#endif
