#include "engine/kit/LastingFolder.h"

#include <sys/stat.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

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

// Lists all files with their inode, size and time of change. Two equal lists mean that nothing has changed.
static std::vector<std::string> Describe(const std::string& folder)
{
  std::vector<std::string> files;
  std::error_code error;
  for (fs::recursive_directory_iterator file(folder, error), end; file != end; file.increment(error)) {
    struct stat state {};
    lstat(file->path().c_str(), &state);
    const timespec& time = state.st_ctim;
    files.push_back(file->path().string());
    for (const auto number : {long(state.st_ino), long(state.st_size), time.tv_sec, time.tv_nsec})
      files.back() += "/" + std::to_string(number);
  }
  std::ranges::sort(files);
  return files;
}

static void Empty(const std::string& folder)
{
  for (const auto& file : fs::directory_iterator(folder))
    fs::remove_all(file);
}

LastingFolder::LastingFolder(const std::string& original) : LastingFolder()
{
  // Copies again if a file has changed during the copying. Otherwise the copy could mix old and new files in
  // a way that never existed in the folder.
  std::error_code error;
  std::vector<std::string> copied;
  do {
    Empty(path);
    copied = Describe(original);
    fs::copy(original, path, fs::copy_options::recursive, error);
  } while (copied != Describe(original));
  if (error)
    throw fs::filesystem_error("The folder can't be copied", original, error);
}

LastingFolder::~LastingFolder()
{
  std::error_code error;
  fs::remove_all(path, error);
}

}  // namespace engine
