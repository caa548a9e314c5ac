// GREY takes the colours out, PALE does so and leaves little contrast.
#pragma keywords GREY PALE

#ifndef VERTEX
vec4 TakeColors(vec4 pixel)
{
#if defined(GREY) || defined(PALE)
  pixel.rgb = vec3(dot(pixel.rgb, vec3(0.299, 0.587, 0.114)));
#endif
#ifdef PALE
  pixel.rgb = mix(pixel.rgb, vec3(0.85 * pixel.a), 0.6);
#endif
  return pixel;
}
#endif
