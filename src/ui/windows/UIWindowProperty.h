#pragma once

#include <cstdint>

namespace vessa {

// The layers of windows. Each value is also the lowest draw order in its layer.
enum class UIWindowType : std::int32_t {
  Bottom = 2,
  Fixed = 10,
  Normal = 100,
  Normal2 = 200,
  Popup = 300,
  SpecialEffect = 400,
  Popup2 = 500,
  Top = 800,
  Top2 = 1000,
  Top3 = 2000,
  Debug = 5000
};

enum class UIWindowBgMaskMode : std::int32_t {
  None,
  Normal,  // transparent mask that still blocks touches
  Black
};

// How a window behaves. Each class of windows sets these properties in OnInitProperty().
struct UIWindowProperty {
  UIWindowType windowType = UIWindowType::Normal;
  UIWindowBgMaskMode bgMaskMode = UIWindowBgMaskMode::None;
  float bgMaskAlpha = 0.8f;
  // Whether the window fills the screen, so that its mask needn't cover the margins.
  bool isWholePage = false;
  // Whether DestroyAllWindow() and DestroyForgottenWindows() keep the window.
  bool dontDestroy = false;
  bool allowBecomeTopWindow = true;  // whether the window can be the top window, which receives the back key
  bool removeTemplateCacheOnDestroy = true;
};

}  // namespace vessa
