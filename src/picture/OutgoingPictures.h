#pragma once

#include "framework/ScreenOpeners.h"

// Saves, shares or sets as wallpaper the player's paintings, finished or not. Missing or outdated images are
// drawn again first.
namespace vessa::OutgoingPictures {

using ScreenOpeners::Answer;
using ScreenOpeners::ImagePlace;

void Send(const Tracked* owner, ImagePlace place, const std::string& picName, const Answer& onFinish);
// Sends the pictures of a jigsaw as one image. Fails if their number is odd.
void SendJigsaw(const Tracked* owner, ImagePlace place, const std::vector<std::string>& picNames,
                bool useWaterMark, const Answer& onFinish);

}  // namespace vessa::OutgoingPictures
