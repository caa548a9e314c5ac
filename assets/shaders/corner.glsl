// For what covers its whole target: each pixel knows where it lies, from 0 to 1.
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
#endif
