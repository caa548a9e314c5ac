#pragma once

#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/kit/StepFor.h"

namespace vessa {

// Agrees to pay with a token, whichever dialog asks.
inline void UseToken(Application& app)
{
  StepFor(app, 0.5f);
  EXPECT_TRUE(app.Tap("Panel_UseVideoTokenTip_First/okBtn") || app.Tap("Panel_UseVideoTokenTip_New/okBtn"));
  StepFor(app, 0.6f);
}

}  // namespace vessa
