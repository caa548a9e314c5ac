// The lines of a picture as they are seen here. Between far apart pixels the graphics chip draws straight on, which
// gives nearly level lines steps; there the neighbours count, too.
vec4 ReadLines(sampler2D lines, vec2 at)
{
  vec4 plain = texture(lines, at);
  vec2 size = vec2(textureSize(lines, 0));
  float magnified = 1.0 / max(length(fwidth(at) * size) * 0.7071, 1e-4);
  if (magnified < 1.5)
    return plain;
  // A cubic spline out of four readings, each between two pixels of both directions.
  vec2 place = at * size - 0.5;
  vec2 f = fract(place);
  vec2 f2 = f * f, f3 = f2 * f;
  vec2 first = (1.0 - 3.0 * f + 3.0 * f2 - f3) / 6.0, second = (4.0 - 6.0 * f2 + 3.0 * f3) / 6.0;
  vec2 fourth = f3 / 6.0, third = 1.0 - first - second - fourth;
  vec2 left = first + second, right = third + fourth;
  vec2 low = (place - f - 0.5 + second / left) / size, high = (place - f + 1.5 + fourth / right) / size;
  vec4 smooth_lines = left.y * (left.x * textureLod(lines, low, 0.0) + right.x * textureLod(lines, vec2(high.x, low.y), 0.0)) +
                      right.y * (left.x * textureLod(lines, vec2(low.x, high.y), 0.0) + right.x * textureLod(lines, high, 0.0));
  return mix(plain, smooth_lines, smoothstep(1.5, 3.0, magnified));
}

uniform float _UseLineCutout;
uniform float _LineCutoutThreshold;

float LineStrength(float strength)
{
  if (_UseLineCutout < 0.5)
    return strength;
  // Sharp at every zoom: the edge is as wide as a pixel of the screen.
  float width = max(fwidth(strength), 0.02);
  return smoothstep(_LineCutoutThreshold - width, _LineCutoutThreshold + width, strength);
}
