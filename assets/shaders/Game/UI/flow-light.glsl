// Slanted bands of light that cross an element from left to right.
#pragma keywords USE_LAYER2

uniform float _FlowLightTweenFactor;  // 0: still before the element, 1: past it
uniform vec4 _FlowLightColor;
uniform float _FlowLightRotateOffset;  // how far the upper end is ahead of the lower one
uniform float _FlowLightSmooth;
uniform float _FlowLightOffsetX_1;  // shares of the element's width
uniform float _FlowLightWidth_1;
uniform float _FlowLightOffsetX_2;
uniform float _FlowLightWidth_2;

#ifndef VERTEX
float CoverBand(float away, float offset, float width)
{
  return Cover(abs(away - offset) - width * 0.5, _FlowLightSmooth);
}

// Premultiplied.
vec4 FindFlowLight()
{
  float reach = abs(_FlowLightRotateOffset) * 0.5 + _FlowLightSmooth +
                max(abs(_FlowLightOffsetX_1) + _FlowLightWidth_1, abs(_FlowLightOffsetX_2) + _FlowLightWidth_2);
  float away = place.x - (place.y - 0.5) * _FlowLightRotateOffset - mix(-reach, 1.0 + reach, _FlowLightTweenFactor);
  float light = CoverBand(away, _FlowLightOffsetX_1, _FlowLightWidth_1);
#ifdef USE_LAYER2
  light = max(light, CoverBand(away, _FlowLightOffsetX_2, _FlowLightWidth_2));
#endif
  return vec4(_FlowLightColor.rgb * _FlowLightColor.a, _FlowLightColor.a) * light;
}
#endif
