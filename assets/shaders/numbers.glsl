// The numbers of the rooms, from a distance field. The last of a corner's extra values is the share of the zoom from
// which its number shows.
#pragma blend premultiplied

uniform sampler2D _MainTex;
uniform vec4 _PaintScaleParams;  // smallest, largest and present zoom

#ifdef VERTEX
out vec2 corner_uv;
out float corner_opacity;

void main()
{
  float range = max(_PaintScaleParams.y - _PaintScaleParams.x, 1e-4);
  float zoom = clamp((_PaintScaleParams.z - _PaintScaleParams.x) / range, 0.0, 1.0);
  corner_opacity = extra.w <= 0.0 ? 1.0 : smoothstep(extra.w - 0.02, extra.w + 0.02, zoom);
  corner_uv = uv;
  // What can't be seen isn't drawn at all.
  gl_Position = corner_opacity > 0.0 ? ToClip(position) : vec4(2.0, 2.0, 2.0, 1.0);
}

#else
in vec2 corner_uv;
in float corner_opacity;
out vec4 result;

void main()
{
  float field = texture(_MainTex, corner_uv).a;
  float edge = max(fwidth(field) * 0.7, 1e-4);
  float inside = smoothstep(0.5 - edge, 0.5 + edge, field) * corner_opacity;
  result = vec4(vec3(0.27, 0.25, 0.33) * inside, inside);
}
#endif
