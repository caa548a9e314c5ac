#pragma once

#include "video/VideoModule.h"

namespace engine {

// What reads and writes videos. The first call takes a while, so it belongs beside the main thread. Throws
// where there is no such module.
const video::Module& OpenVideoModule();
// The film at this path, with its first picture. Throws where there is none that can be played.
std::unique_ptr<video::Decoder> OpenVideo(const std::string& path);

}  // namespace engine
