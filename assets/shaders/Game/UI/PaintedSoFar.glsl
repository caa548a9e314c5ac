// A picture that is painted from the left, as far as the red of its colour tells; the rest is a pale sketch. Green is
// 1 on light paper and 0 in the dark skin.
#include Game/UI/plain-color

#ifndef VERTEX
void main()
{
  vec3 paint = texture(_MainTex, pixel_uv, -0.5).rgb;
  // Lines are the only thing that is nearly black.
  float line = 1.0 - smoothstep(0.10, 0.42, max(paint.r, max(paint.g, paint.b)));
  float light = pixel_color.g;
  vec3 sketch = mix(mix(vec3(0.19, 0.18, 0.23), vec3(1.0), light), paint, mix(0.45, 0.30, light));
  sketch = mix(sketch, mix(vec3(0.60, 0.57, 0.68), vec3(0.30, 0.28, 0.33), light), line * 0.75);
  // The edge of a brush stroke; it leaves both ends whole.
  float share = pixel_color.r;
  float edge =
      share * 1.06 - 0.03 + 0.010 * sin(pixel_uv.y * 8.0 + share * 21.0) + 0.004 * sin(pixel_uv.y * 27.0);
  float painted = 1.0 - smoothstep(-0.0012, 0.0012, pixel_uv.x - edge);
  result = vec4(mix(sketch, paint, painted), 1.0) * pixel_color.a * _GroupAlpha;
}
#endif
