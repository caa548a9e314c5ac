// Each lightness in a colour of its own.
#pragma keywords USE_COLOR_REPLACEMENT

uniform sampler2D _ColorReplacementTex;  // from the darkest to the lightest, side by side

#ifndef VERTEX
vec4 ReplaceColors(vec4 pixel)
{
#ifdef USE_COLOR_REPLACEMENT
  float lightness = dot(pixel.rgb, vec3(0.299, 0.587, 0.114)) / max(pixel.a, 1e-5);
  pixel.rgb = texture(_ColorReplacementTex, vec2(lightness, 0.5)).rgb * pixel.a;
#endif
  return pixel;
}
#endif
