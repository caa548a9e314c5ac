// The common shader of canvases, and of whatever has no material.
#pragma blend premultiplied
#include grey

uniform sampler2D _MainTex;
uniform float _MainTexIsStraight;
uniform float _GroupAlpha;

#ifdef VERTEX
out vec2 pixel_uv;
out vec4 pixel_color;

void main()
{
  pixel_uv = uv;
  pixel_color = vec4(color.rgb * color.a, color.a) * _GroupAlpha;
  gl_Position = ToClip(position);
}

#else
in vec2 pixel_uv;
in vec4 pixel_color;
out vec4 result;

void main()
{
  const float sharper = -0.5;  // of the smaller levels, the one that keeps thin lines clear
  vec4 pixel = texture(_MainTex, pixel_uv, sharper);
  pixel.rgb *= mix(1.0, pixel.a, _MainTexIsStraight);
  result = TakeColors(pixel * pixel_color);
}
#endif
