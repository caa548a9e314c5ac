#pragma once

#include "sample/SampleMethod.h"

// How the sample server's methods answer with pictures.
namespace vessa::SamplePages {

using Pictures = std::vector<const SamplePicture*>;

JsonValue MakePage(const SampleQuestion& question, const Pictures& pictures, bool isEnd);
JsonValue MakePage(JsonValue records, bool isEnd);

// Those of the lists, the newest first; those of one day as the content has them.
Pictures FindPictures(const SampleQuestion& question,
                      const std::function<bool(const SamplePicture& picture, DateTime date)>& filter);

}  // namespace vessa::SamplePages
