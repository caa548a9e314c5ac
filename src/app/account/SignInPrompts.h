#pragma once

// When the game asks by itself whether the player wants to sign in.
namespace vessa::SignInPrompts {

void CheckToShowFaceBookGateWindow();  // after so many finished pictures
void Check2ShowLoginView();            // on some days since the first one

}  // namespace vessa::SignInPrompts
