#include "engine/kit/LastingFolder.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

namespace engine {

namespace fs = std::filesystem;

static std::string MakeFolder()
{
  std::string path = fs::temp_directory_path() / "lasting-XXXXXX";
  if (!mkdtemp(path.data()))
    throw std::runtime_error("No folder can be made in " + fs::temp_directory_path().string());
  return path;
}

LastingFolder::LastingFolder() : path(MakeFolder()) {}

LastingFolder::LastingFolder(const std::string& original) : LastingFolder()
{
  fs::copy(original, path, fs::copy_options::recursive);
}

LastingFolder::~LastingFolder()
{
  std::error_code error;
  fs::remove_all(path, error);
}

}  // namespace engine
