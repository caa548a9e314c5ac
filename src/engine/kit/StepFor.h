#pragma once

#include "engine/app/Application.h"

namespace engine {

// Steps the game by this much time, rounded to whole frames.
inline void StepFor(Application& app, float seconds)
{
  app.StepUntil([] { return false; }, seconds - Application::frameLength / 2);
}

}  // namespace engine
