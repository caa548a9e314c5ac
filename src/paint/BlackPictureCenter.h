#pragma once

#include <string_view>

// Decides whether picture textures get mipmaps. On some older graphics chips, pictures with mipmaps turn
// black.
namespace vessa::BlackPictureCenter {

bool CheckIsSetMipmap(std::string_view graphicsName);
bool IsSetMipmap();  // whether pictures get mipmaps on this device; main thread only

}  // namespace vessa::BlackPictureCenter
