// The texture's pixels as they are.
#pragma blend opaque

uniform sampler2D _MainTex;

#include corner

#ifndef VERTEX
void main()
{
  result = texture(_MainTex, corner_uv);
}
#endif
