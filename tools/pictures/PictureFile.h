#pragma once

#include <string>

#include "loading/ImageData.h"

namespace pictures {

// The encodings of a picture file. The game can read all of them.
enum class FileForm { Plain, Compressed, Scrambled };

std::string WritePicture(const vessa::ImageData& picture, FileForm form);

}  // namespace pictures
