#pragma once

#include "framework/ScreenOpeners.h"

// The player's paintings on their way out of the game: just as they were painted. An image that is lost, or
// outdated, is drawn anew before.
namespace vessa::OutgoingPictures {

using ScreenOpeners::Answer;
using ScreenOpeners::ImagePlace;

void Send(const Tracked* owner, ImagePlace place, const std::string& picName, const Answer& onFinish);
// Put together into one image.
void SendJigsaw(const Tracked* owner, ImagePlace place, const std::vector<std::string>& picNames,
                bool useWaterMark, const Answer& onFinish);

}  // namespace vessa::OutgoingPictures
