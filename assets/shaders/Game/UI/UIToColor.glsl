#include Game/UI/element

uniform vec4 _ToColor;
uniform float _ToColorAmount;

#ifndef VERTEX
void main()
{
  result = ReadPicture(pixel_uv);
  result = mix(result, vec4(_ToColor.rgb * _ToColor.a, _ToColor.a) * result.a, clamp(_ToColorAmount, 0.0, 1.0));
}
#endif
