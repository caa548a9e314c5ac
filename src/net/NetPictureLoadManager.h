#pragma once

#include <functional>
#include <string>

#include "net/NetLoadTypes.h"

// Loads the pages of the gallery's classes. If finished pictures are hidden, further pages are loaded until
// there are at least 10 unfinished pictures.
namespace vessa::NetPictureLoadManager {

using Answer = std::function<void(NetLoadResponseType result, int classId)>;

// onFinish is called once, in a later frame. While a ScrollUp call is running, other calls are answered with
// "Loading".
void LoadPictureListByPullDown(int classId, const std::string& className, Answer onFinish);
void LoadPictureListByScrollUp(int classId, const std::string& className, Answer onFinish);

}  // namespace vessa::NetPictureLoadManager
