// What all effects of single elements have in common. Their components write the element's own coordinates, 0 to 1
// from its lower left corner, into the corners.
#pragma blend premultiplied
#include grey

uniform sampler2D _MainTex;
uniform float _MainTexIsStraight;
uniform float _GroupAlpha;

#ifdef VERTEX
out vec2 pixel_uv;
out vec4 pixel_color;
out vec4 pixel_extra;

void main()
{
  pixel_uv = uv;
  pixel_color = vec4(color.rgb * color.a, color.a) * _GroupAlpha;
  pixel_extra = extra;
  gl_Position = ToClip(position);
}

#else
in vec2 pixel_uv;
in vec4 pixel_color;
in vec4 pixel_extra;
out vec4 result;

#define place pixel_extra.xy

vec4 ReadPicture(vec2 at)
{
  const float sharper = -0.5;  // of the smaller levels, the one that keeps thin lines clear
  vec4 pixel = texture(_MainTex, at, sharper);
  pixel.rgb *= mix(1.0, pixel.a, _MainTexIsStraight);
  return TakeColors(pixel * pixel_color);
}

// The share of the pixel that lies inside, from the distance to the edge. The edge is never harder than a pixel.
float Cover(float outside, float softness)
{
  float width = max(length(vec2(dFdx(outside), dFdy(outside))), softness);
  return clamp(0.5 - outside / max(width, 1e-5), 0.0, 1.0);
}
#endif
