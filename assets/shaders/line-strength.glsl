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
