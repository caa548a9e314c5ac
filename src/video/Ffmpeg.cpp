#include "video/Ffmpeg.h"

#include <stdexcept>
#include <string>

namespace video {

int Check(int result, const char* action)
{
  if (result >= 0)
    return result;
  char reason[AV_ERROR_MAX_STRING_SIZE] = "";
  av_strerror(result, reason, sizeof(reason));
  throw std::runtime_error(std::string(action) + ": " + reason);
}

}  // namespace video
