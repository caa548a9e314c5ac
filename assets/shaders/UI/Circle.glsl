// A circle around the middle; with an inversion of 1 and an offset of 0, all but that.
#include Game/UI/element

uniform float _Radius;
uniform float _Smooth;
uniform float _Inversion;
uniform float _OffsetW;

#ifndef VERTEX
void main()
{
  float outside = 1.0 - Cover(length(place - 0.5) - _Radius, _Smooth);
  result = ReadPicture(pixel_uv) * (_OffsetW + _Inversion * outside);
}
#endif
