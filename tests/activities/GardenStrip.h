#pragma once

#include <cstdlib>

#include "data/UIConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/kit/FilmStrip.h"
#include "framework/Engine.h"
#include "tests/play/Player.h"

// Settings for the film strips of the garden's games. Strip 0 is a phone in English, strip 1 a tall phone in
// German with dark colours, strip 2 a tablet in Japanese.
namespace vessa::GardenStrip {

inline int Count()
{
  return std::getenv("FULL_TESTS") ? 3 : 1;
}

inline PlayerOptions GetOptions(int strip)
{
  constexpr Vec2Int screens[] = {{1080, 1920}, {1080, 2400}, {1536, 2048}};
  return {.drawing = Drawing::Headless, .size = screens[strip], .pixelScale = 0.5f};
}

inline void Prepare(int strip)
{
  constexpr const char* languages[] = {"en", "de", "ja"};
  Settings::Set("language", languages[strip]);
  UIConfigHelper::SetDarkSwitch(strip == 1);
}

}  // namespace vessa::GardenStrip
