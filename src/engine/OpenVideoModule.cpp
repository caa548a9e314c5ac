#include "engine/OpenVideoModule.h"

#include <SDL_filesystem.h>
#include <dlfcn.h>

#include <stdexcept>

namespace engine {

// It stays open: what tools tell about its memory would lose its names.
const video::Module& OpenVideoModule()
{
  static const video::Module* const module = [] {
    char* const folder = SDL_GetBasePath();
    const std::string path = (folder ? folder : std::string("./")) + video::moduleFile;
    SDL_free(folder);
    void* const library = dlopen(path.c_str(), RTLD_NOW | RTLD_LOCAL);
    void* const function = library ? dlsym(library, video::moduleFunction) : nullptr;
    if (!function)
      throw std::runtime_error(std::string("There are no videos: ") + dlerror());
    return reinterpret_cast<const video::Module* (*)()>(function)();
  }();
  return *module;
}

}  // namespace engine
