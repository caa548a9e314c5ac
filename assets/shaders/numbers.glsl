// The numbers of the rooms, from a distance field. The last of a corner's extra values is the share of the zoom from
// which its number shows.
#pragma blend premultiplied

uniform sampler2D _MainTex;
uniform vec4 _PaintScaleParams;  // smallest, largest and present zoom

// The pixels get the same values as in the shader ui: software drivers build code for each new set of them.
#ifdef VERTEX
out vec2 pixel_uv;
out vec4 pixel_color;

void main()
{
  const vec3 ink = vec3(0.27, 0.25, 0.33);
  float range = max(_PaintScaleParams.y - _PaintScaleParams.x, 1e-4);
  float zoom = clamp((_PaintScaleParams.z - _PaintScaleParams.x) / range, 0.0, 1.0);
  float opacity = extra.w <= 0.0 ? 1.0 : smoothstep(extra.w - 0.02, extra.w + 0.02, zoom);
  pixel_uv = uv;
  pixel_color = vec4(ink, 1.0) * opacity;
  // What can't be seen isn't drawn at all.
  gl_Position = opacity > 0.0 ? ToClip(position) : vec4(2.0, 2.0, 2.0, 1.0);
}

#else
in vec2 pixel_uv;
in vec4 pixel_color;
out vec4 result;

void main()
{
  float field = texture(_MainTex, pixel_uv).a;
  float edge = max(fwidth(field) * 0.7, 1e-4);
  result = pixel_color * smoothstep(0.5 - edge, 0.5 + edge, field);
}
#endif
