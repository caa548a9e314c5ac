// The pale egg of a scene that is still closed.
#include Game/UI/element

uniform float _DlyAlpha;

#ifndef VERTEX
void main()
{
  result = ReadPicture(pixel_uv) * _DlyAlpha;
}
#endif
