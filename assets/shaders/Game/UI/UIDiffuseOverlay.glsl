// Another picture, as far as it has spread.
#include Game/UI/element

uniform sampler2D _OverlayTex;
uniform vec4 _CenterPos;
uniform float _Amount;

#ifndef VERTEX
void main()
{
  const float softness = 0.1;
  result = ReadPicture(pixel_uv);
  vec2 farthest = max(_CenterPos.xy, 1.0 - _CenterPos.xy);
  float away = length(place - _CenterPos.xy) / length(farthest);
  vec4 over = texture(_OverlayTex, place);
  over.rgb *= over.a;
  float share = clamp((_Amount * (1.0 + softness) - away) / softness, 0.0, 1.0);
  result = result * (1.0 - over.a * share) + over * result.a * share;
}
#endif
