#pragma once

#include "video/VideoModule.h"

namespace engine {

// Returns the module that reads and writes videos. The first call takes a while, so it belongs on a
// background thread. Throws an exception if the module is missing.
const video::Module& OpenVideoModule();
// Opens the video at this path and decodes its first picture. Throws an exception if the file can't be
// played.
std::unique_ptr<video::Decoder> OpenVideo(const std::string& path);

}  // namespace engine
