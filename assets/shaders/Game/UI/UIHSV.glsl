// Turned round the grey axis, so that lightness stays as it is.
#include Game/UI/element

uniform float _H;
uniform float _S;
uniform float _V;
uniform float _ColorAddition;

#ifndef VERTEX
void main()
{
  result = ReadPicture(pixel_uv);
  float angle = _H * 6.2831853;
  vec3 axis = vec3(0.57735027);
  vec3 turned = result.rgb * cos(angle) + cross(axis, result.rgb) * sin(angle) +
                axis * dot(axis, result.rgb) * (1.0 - cos(angle));
  vec3 grey = vec3(dot(turned, vec3(0.299, 0.587, 0.114)));
  result.rgb = clamp(mix(grey, turned, _S) * _V + _ColorAddition * result.a, 0.0, result.a);
}
#endif
