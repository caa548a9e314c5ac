#pragma once

#include "engine/app/Application.h"

namespace engine {

// Lets so much time pass, to the nearest frame.
inline void StepFor(Application& app, float seconds)
{
  app.StepUntil([] { return false; }, seconds - Application::frameLength / 2);
}

}  // namespace engine
