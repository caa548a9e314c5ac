#pragma once

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "framework/Engine.h"

namespace vessa {

// Agrees to pay with a token if a dialog asks. Returns whether there was a dialog.
inline bool UseTokenIfAsked(Application& app)
{
  StepFor(app, 0.7f);  // waits until the dialog has opened and accepts touches
  const bool isAsked =
      app.Tap("Panel_UseVideoTokenTip_First/okBtn") || app.Tap("Panel_UseVideoTokenTip_New/okBtn");
  StepFor(app, 0.6f);
  return isAsked;
}

inline void UseToken(Application& app)
{
  EXPECT_TRUE(UseTokenIfAsked(app));
}

}  // namespace vessa
