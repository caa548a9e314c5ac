#include "rewards/signin/SignIn.h"

#include "devtools/DebugOptions.h"

namespace vessa {

void AddSignInOptions()
{
  DebugOptions::Add(
      {{DebugCategory::Prop, 34, "Sign", "签到一天", DebugOption::Button{&DataHelper::TryToSignForTest}}});
}

}  // namespace vessa
