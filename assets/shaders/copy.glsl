// The texture's pixels as they are.
#pragma blend opaque

uniform sampler2D _MainTex;

#ifdef VERTEX
out vec2 corner_uv;

void main()
{
  corner_uv = uv;
  gl_Position = ToClip(position);
}

#else
in vec2 corner_uv;
out vec4 result;

void main()
{
  result = texture(_MainTex, corner_uv);
}
#endif
