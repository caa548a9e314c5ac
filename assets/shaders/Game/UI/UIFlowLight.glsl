// A picture of light that moves over another picture.
#include Game/UI/element

uniform sampler2D _FlowLightTex;
uniform float _FlowLightMultiplier;
uniform float _OffsetX;  // of the light, in widths of the element

#ifndef VERTEX
void main()
{
  result = ReadPicture(pixel_uv);
  vec2 at = vec2(place.x - _OffsetX, place.y);
  float inside = at.x >= 0.0 && at.x <= 1.0 ? 1.0 : 0.0;
  vec4 light = texture(_FlowLightTex, at);
  result.rgb += light.rgb * light.a * inside * _FlowLightMultiplier * result.a;
}
#endif
