#pragma once

#include <functional>
#include <string>

#include "net/NetLoadTypes.h"

// Loads the pages of the gallery's classes. If finished pictures are hidden, a call loads further pages, up
// to 100, until it has found 10 unfinished pictures or the list ends.
namespace vessa::NetPictureLoadManager {

using Answer = std::function<void(NetLoadResponseType result, int classId)>;

// PullDown loads the first page again, ScrollUp the next one. onFinish is called once, in a later frame.
// While a ScrollUp call is running for any class, other calls are answered with "Loading".
void LoadPictureListByPullDown(int classId, const std::string& className, Answer onFinish);
void LoadPictureListByScrollUp(int classId, const std::string& className, Answer onFinish);

}  // namespace vessa::NetPictureLoadManager
