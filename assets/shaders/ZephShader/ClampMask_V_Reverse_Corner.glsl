// Fills the element from below up to a wave. The fill is a little lighter towards its surface.
#include Game/UI/element

uniform float _Top;   // 0.2: empty, 1.3: full
uniform float _Down;  // from where on it gets lighter

#ifndef VERTEX
void main()
{
  float surface = _Top - 0.25 + 0.035 * sin(place.x * 7.0 + _Top * 14.0);
  float light = smoothstep(_Down, max(surface, _Down + 0.01), place.y);
  result = ReadPicture(pixel_uv) * Cover(place.y - surface, 0.0) * mix(1.0, 0.8, light);
}
#endif
