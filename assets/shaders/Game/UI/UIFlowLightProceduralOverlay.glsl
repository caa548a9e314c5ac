// Only the bands of light, within round corners.
#include Game/UI/corners
#include Game/UI/flow-light

#ifndef VERTEX
void main()
{
  result = FindFlowLight() * ReadPicture(pixel_uv).a * CoverCorners(FindOutside());
}
#endif
