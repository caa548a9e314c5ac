#pragma once

#include <string_view>

// Decides whether picture textures get mipmaps. On some older graphics chips, pictures with mipmaps turn
// black.
namespace vessa::BlackPictureCenter {

bool CheckIsSetMipmap(std::string_view graphicsName);
bool IsSetMipmap();  // for this device; call it on the main thread

}  // namespace vessa::BlackPictureCenter
