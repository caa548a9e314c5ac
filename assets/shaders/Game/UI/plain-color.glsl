// For shaders that compute with the colour of their element as it stands. They apply its alpha and that of its groups.
#pragma blend premultiplied

uniform sampler2D _MainTex;
uniform float _GroupAlpha;

#ifdef VERTEX
out vec2 pixel_uv;
out vec4 pixel_color;

void main()
{
  pixel_uv = uv;
  pixel_color = color;
  gl_Position = ToClip(position);
}

#else
in vec2 pixel_uv;
in vec4 pixel_color;
out vec4 result;
#endif
