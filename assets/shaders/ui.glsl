// The common shader of canvases, and of whatever has no material. In "extra" a graphic can round a corner: the
// distances from the centre of the corner's circle, and its radius.
#pragma blend premultiplied
#pragma keywords GREY

uniform sampler2D _MainTex;
uniform float _MainTexIsStraight;

#ifdef VERTEX
out vec2 corner_uv;
out vec4 corner_color;
out vec4 corner_extra;

void main()
{
  corner_uv = uv;
  corner_color = vec4(color.rgb * color.a, color.a);
  corner_extra = extra;
  gl_Position = ToClip(position);
}

#else
in vec2 corner_uv;
in vec4 corner_color;
in vec4 corner_extra;
out vec4 result;

float InsideCorner(vec2 beyond, float radius)
{
  float outside = length(max(beyond, 0.0)) - radius;
  return clamp(0.5 - outside / max(fwidth(outside), 1e-6), 0.0, 1.0);
}

void main()
{
  vec4 pixel = texture(_MainTex, corner_uv);
  pixel.rgb *= mix(1.0, pixel.a, _MainTexIsStraight);
  result = pixel * corner_color;
  if (corner_extra.z > 0.0)
    result *= InsideCorner(corner_extra.xy, corner_extra.z);
#ifdef GREY
  result.rgb = vec3(dot(result.rgb, vec3(0.299, 0.587, 0.114)));
#endif
}
#endif
