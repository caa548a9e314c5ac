// Bands of light over a picture, wherever there is something of it.
#include Game/UI/element
#include Game/UI/flow-light
#pragma keywords USE_BLEND_ADD

#ifndef VERTEX
void main()
{
  vec4 picture = ReadPicture(pixel_uv), light = FindFlowLight();
#ifdef USE_BLEND_ADD
  result = picture + vec4(light.rgb * picture.a, 0.0);
#else
  result = picture * (1.0 - light.a) + light * picture.a;
#endif
}
#endif
