// The open picture: unpainted rooms on white, painted ones in their colours, the selected colour's pattern, and the
// lines on top. Where the picture lives, its scene covers all that.
#pragma blend opaque
#pragma keywords PAINT_MASK PAINT_TWEEN PIC_USE_ORIGINAL_PIC_COLOR PIC_USE_ANIMATION_PIC _LINECOLORMODE_CUSTOM _LINECOLORMODE_ORIGINAL

uniform sampler2D _ColorTex;  // alpha: painted or not
uniform sampler2D _LineTex;
uniform sampler2D _OriginalColorTex;
uniform sampler2D _SpecialMaskTex;
uniform sampler2D _TweenMask;
uniform float _Highlight_TypeNumber;  // of the pattern
uniform float _Aspect;                // width of the picture by its height
uniform vec4 _Highlight_Color1;       // behind the pattern
uniform vec4 _Highlight_Color2;       // of the pattern
uniform vec4 _HighlightTintColor;     // over both
uniform float _HighlightBlinkFactor;
uniform float _GrayPicBgFactor;
uniform vec4 _LineColor;
uniform sampler2D _APSceneRT;   // premultiplied
uniform vec4 _APSceneRT_ST;     // from the picture to the part of it that the scene shows

#include corner

#ifndef VERTEX
#include line-strength

// How strong the pattern is here, in cells that are as large in every picture.
float Pattern(float type)
{
  vec2 at = corner_uv * vec2(_Aspect, 1.0) * 72.0;
  vec2 cell = fract(at) - 0.5;
  float edge = max(fwidth(at.x) + fwidth(at.y), 1e-4);
  float value = 1.0;
  if (type < 0.5)  // checks
    value = cell.x * cell.y / 0.25 * 2.0;
  else if (type < 1.5)  // dots
    value = 0.3 - length(cell);
  else if (type < 2.5)  // stripes
    value = abs(fract(at.x + at.y) - 0.5) - 0.25;
  else if (type < 3.5)  // grid
    value = max(abs(cell.x), abs(cell.y)) - 0.38;
  else if (type < 4.5)  // waves
    value = abs(fract(at.y + 0.25 * sin(at.x * 6.2832)) - 0.5) - 0.25;
  else if (type > 5.5) {  // scales: half circles, each row shifted by half a cell
    float row = floor(at.y * 2.0);
    float across = fract(at.x + 0.5 * mod(row, 2.0)) - 0.5;
    value = 0.075 - abs(length(vec2(across, 0.5 - 0.5 * fract(at.y * 2.0))) - 0.5);
  }
  // Where a cell is hardly a pixel wide, its average.
  return mix(smoothstep(-edge, edge, value), 0.5, smoothstep(0.5, 1.0, edge));
}

void main()
{
  vec4 paint = texture(_ColorTex, corner_uv);
#ifdef PIC_USE_ORIGINAL_PIC_COLOR
  vec3 color = texture(_OriginalColorTex, corner_uv).rgb;
#else
  vec3 color = paint.rgb;
#endif
  float painted = paint.a;
  float highlighted = 0.0;

#ifdef PAINT_MASK
  // Two bytes with four bits for each of B, A, R and G.
  vec2 bytes = floor(texture(_SpecialMaskTex, corner_uv).rg * 255.0 + 0.5);
  vec2 high = floor(bytes / 16.0);
  vec2 low = bytes - high * 16.0;
  highlighted = step(0.5, high.y);
#ifdef PAINT_TWEEN
  vec3 filling = step(0.5, vec3(low.y, high.x, low.x));
  if (dot(filling, vec3(1.0)) > 0.0)
    painted *= clamp(dot(filling, texture(_TweenMask, corner_uv).gba), 0.0, 1.0);
#endif
#endif

  vec3 unpainted = mix(vec3(1.0), vec3(dot(color, vec3(0.299, 0.587, 0.114))), _GrayPicBgFactor);
  vec4 mark = _HighlightTintColor * mix(_Highlight_Color1, _Highlight_Color2, Pattern(_Highlight_TypeNumber));
  unpainted = mix(unpainted, mark.rgb, mark.a * highlighted * _HighlightBlinkFactor);
  vec3 shown = mix(unpainted, color, painted);

  vec4 line = ReadLines(_LineTex, corner_uv);
#if defined(_LINECOLORMODE_ORIGINAL)
  vec3 line_color = line.rgb;
#elif defined(_LINECOLORMODE_CUSTOM)
  vec3 line_color = _LineColor.rgb;
#else
  vec3 line_color = vec3(0.0);
#endif
  result = vec4(mix(shown, line_color, LineStrength(line.a)), 1.0);

#ifdef PIC_USE_ANIMATION_PIC
  vec2 scene_uv = corner_uv * _APSceneRT_ST.xy + _APSceneRT_ST.zw;
  if (clamp(scene_uv, 0.0, 1.0) == scene_uv) {
    vec4 scene = texture(_APSceneRT, scene_uv);
    result.rgb = scene.rgb + result.rgb * (1.0 - scene.a);
  }
#endif
}
#endif
