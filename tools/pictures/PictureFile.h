#pragma once

#include <string>

#include "paint/ImageData.h"

namespace pictures {

// Ways to store the same picture; the game reads them all.
enum class FileForm { Plain, Compressed, Scrambled };

std::string WritePicture(const vessa::ImageData& picture, FileForm form);

}  // namespace pictures
