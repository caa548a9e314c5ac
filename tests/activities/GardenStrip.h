#pragma once

#include <cstdlib>

#include "config/UIConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/kit/FilmStrip.h"
#include "framework/Engine.h"

// How the strips of the garden's games are taken: on a light English phone, a dark German tall one and a
// light Japanese tablet.
namespace vessa::GardenStrip {

inline int Count()
{
  return std::getenv("FULL_TESTS") ? 3 : 1;
}

inline RunOptions GetOptions(int strip)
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
