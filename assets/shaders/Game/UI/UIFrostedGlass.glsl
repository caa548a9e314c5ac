// A small picture, smoothed to the size of the screen.
#include Game/UI/element

#ifndef VERTEX
void main()
{
  const int reach = 3;
  vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
  vec4 sum = vec4(0.0);
  float weights = 0.0;
  for (int y = -reach; y <= reach; ++y) {
    for (int x = -reach; x <= reach; ++x) {
      float weight = exp(-float(x * x + y * y) / 6.0);
      sum += texture(_MainTex, pixel_uv + vec2(x, y) * pixel) * weight;
      weights += weight;
    }
  }
  result = sum / weights * pixel_color;
}
#endif
