#include Game/UI/element
#include Game/UI/color-replacement

#ifndef VERTEX
void main()
{
  result = ReplaceColors(ReadPicture(pixel_uv));
}
#endif
