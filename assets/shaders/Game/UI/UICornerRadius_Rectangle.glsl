#include Game/UI/corners

#ifndef VERTEX
void main()
{
  result = ReadPicture(pixel_uv * _TexSampleST.xy + _TexSampleST.zw) * CoverCorners(FindOutside());
}
#endif
