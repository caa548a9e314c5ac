// The circle of a spreading colour, in its own channel of the mask.
#pragma blend additive

uniform vec4 _Center;
uniform float _Aspect;
uniform float _CurRadius;
uniform vec4 _MaskChannelCol;

#include corner

#ifndef VERTEX
void main()
{
  vec2 away = (corner_uv - _Center.xy) * vec2(_Aspect, 1.0);
  float edge = max(fwidth(away.y) * 3.0, 1e-4);
  result = _MaskChannelCol * smoothstep(-edge, edge, _CurRadius + edge - length(away));
}
#endif
