#pragma once

#include <string_view>

// Some older graphics chips show pictures black if they have mip levels.
namespace vessa::BlackPictureCenter {

bool CheckIsSetMipmap(std::string_view graphicsName);
bool IsSetMipmap();  // on this device; to be asked on the main thread

}  // namespace vessa::BlackPictureCenter
