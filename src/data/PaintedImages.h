#pragma once

#include <string>
#include <vector>

#include "data/PictureSaveData.h"

// The two images of a work tell which state of it they show, each by a note within its file. So whatever has
// happened to one of them or to the work, the next start finds those that show something else.
namespace vessa::PaintedImages {

// The note: that the work is finished, or which of its rooms are painted.
std::string DescribeWork(const std::vector<StepInfo>& steps, bool isFinished);

// Unknown: they come from an older version, which wrote no notes.
enum class Match : std::uint8_t { Right, Unknown, Wrong };
// Of the stored images with the stored work. For a worker.
Match Compare(const std::string& picNameID, bool isFinished);

}  // namespace vessa::PaintedImages
