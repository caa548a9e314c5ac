#pragma once

#include <functional>
#include <string>

#include "net/NetLoadTypes.h"

// Loads the pages of the gallery's classes. Where finished pictures are hidden, it goes on until there is
// something to see.
namespace vessa::NetPictureLoadManager {

using Answer = std::function<void(NetLoadResponseType result, int classId)>;

// Each answers once, in a later frame. While further pages are being loaded, the answer is "Loading".
void LoadPictureListByPullDown(int classId, const std::string& className, Answer onFinish);
void LoadPictureListByScrollUp(int classId, const std::string& className, Answer onFinish);

}  // namespace vessa::NetPictureLoadManager
