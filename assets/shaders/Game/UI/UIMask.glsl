// All but a hole.
#include Game/UI/element

uniform vec4 _RectMask;  // left, right, upper and lower edge of the hole

#ifndef VERTEX
void main()
{
  vec2 beyond = max(vec2(_RectMask.x, _RectMask.w) - place, place - vec2(_RectMask.y, _RectMask.z));
  result = ReadPicture(pixel_uv) * (1.0 - Cover(beyond.x, 0.0) * Cover(beyond.y, 0.0));
}
#endif
