#pragma once

// Decides when the game offers to sign in without being asked.
namespace vessa::SignInPrompts {

void CheckToShowFaceBookGateWindow();  // asks after certain numbers of finished pictures
void Check2ShowLoginView();            // asks on certain days after the first start

}  // namespace vessa::SignInPrompts
