/*
 * Loads the video library from the program's folder on first use and keeps the module it hands out
 * for later calls. OpenVideo() lets that module decode a file, whose bytes it fetches through a
 * callback.
 */
#include "engine/video/OpenVideoModule.h"

#include <SDL_filesystem.h>
#include <dlfcn.h>

#include <cstring>
#include <stdexcept>

#include "engine/files/ByteSource.h"
#include "engine/files/Files.h"

namespace engine {

// The module stays loaded until the program ends. Otherwise memory checkers couldn't name its functions.
const video::Module& OpenVideoModule()
{
  // A static local is initialised once, even if several threads arrive together. If loading
  // throws, the next call tries again.
  static const video::Module* const module = [] {
    char* const folder = SDL_GetBasePath();
    const std::string path = (folder ? folder : std::string("./")) + video::moduleFile;
    SDL_free(folder);
    void* const library = dlopen(path.c_str(), RTLD_NOW | RTLD_LOCAL);
    void* const function = library ? dlsym(library, video::moduleFunction) : nullptr;
    if (!function)
      throw std::runtime_error(std::string("The video library can't be loaded: ") + dlerror());
    return reinterpret_cast<const video::Module* (*)()>(function)();
  }();
  return *module;
}

std::unique_ptr<video::Decoder> OpenVideo(const std::string& path)
{
  const ByteSource file = Files::Open(path);
  if (!file.read)
    throw std::runtime_error("there is no such file");
  // The callback holds its own copy of the file, since the decoder can outlive this function.
  return OpenVideoModule().decode(file.size, [file](std::size_t place, std::uint8_t* to, std::size_t size) {
    std::string buffer;
    const std::string_view bytes = file.read(place, size, buffer);
    std::memcpy(to, bytes.data(), bytes.size());
    return bytes.size();
  });
}

}  // namespace engine
