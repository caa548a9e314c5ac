#include "engine/Files.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/Application.h"
#include "engine/PostToMain.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// The run's data folder; one that the run has made for itself goes with it.
struct Folder {
  std::string path = Application::GetOptions().dataFolder;
  bool isOwn = path.empty();

  Folder()
  {
    if (isOwn) {
      path = (fs::temp_directory_path() / "vessa-XXXXXX").string();
      if (!mkdtemp(path.data()))
        path = ".";
    }
    if (!path.ends_with('/'))
      path += '/';
    std::error_code error;
    fs::create_directories(path, error);
  }
  ~Folder()
  {
    std::error_code error;
    if (isOwn)
      fs::remove_all(path, error);
  }
};
PerRun<Folder> folder;

std::string FullPath(const std::string& path)
{
  return path.starts_with('/') ? path : folder->path + path;
}

}  // namespace

const std::string& Files::DataFolder()
{
  return folder->path;
}

std::string Files::Read(const std::string& path)
{
  std::string bytes;
  Read(path, bytes);
  return bytes;
}

bool Files::Read(const std::string& path, std::string& bytes)
{
  std::ifstream file(FullPath(path), std::ios::binary);
  if (!file)
    return false;
  bytes = std::string(std::istreambuf_iterator<char>(file), {});
  return true;
}

bool Files::Exists(const std::string& path)
{
  std::error_code error;
  return fs::exists(FullPath(path), error);
}

std::int64_t Files::GetSize(const std::string& path)
{
  std::error_code error;
  const auto size = fs::file_size(FullPath(path), error);
  return error ? -1 : std::int64_t(size);
}

static std::vector<std::string> ListNames(const std::string& path, bool folders, std::string_view ending)
{
  std::vector<std::string> names;
  std::error_code error;
  for (const auto& entry : fs::directory_iterator(FullPath(path), error)) {
    const std::string name = entry.path().filename().string();
    if (entry.is_directory(error) == folders && name.ends_with(ending))
      names.push_back(name);
  }
  std::ranges::sort(names);
  return names;
}

std::vector<std::string> Files::List(const std::string& folder, std::string_view ending)
{
  return ListNames(folder, false, ending);
}

std::vector<std::string> Files::ListFolders(const std::string& folder)
{
  return ListNames(folder, true, {});
}

static bool Write(const std::string& path, const std::string& bytes)
{
  std::error_code error;
  fs::create_directories(fs::path(path).parent_path(), error);
  std::ofstream file(path + ".tmp", std::ios::binary);
  file << bytes;
  file.close();
  if (!file)
    return false;
  fs::rename(path + ".tmp", path, error);
  return !error;
}

void Files::Save(const std::string& path, std::string bytes, Previous)
{
  Write(FullPath(path), bytes);
}

void Files::Save(const std::string& path, std::function<std::string()> make, Previous)
{
  Write(FullPath(path), make());
}

void Files::Save(Ref<const Tracked> owner, const std::string& path, std::function<std::string()> make,
                 Previous, std::function<void(bool)> done)
{
  const bool written = Write(FullPath(path), make());
  PostToMain(std::move(owner), [written, done] { done(written); });
}

bool Files::Load(const std::string& path, const std::function<bool(const std::string& bytes)>& use)
{
  std::string bytes;
  return Read(path, bytes) && use(bytes);
}

void Files::Delete(const std::string& path)
{
  std::error_code error;
  fs::remove_all(FullPath(path), error);
}

bool Files::IsIdle()
{
  return true;
}

void Files::WaitForAll() {}
void Files::SetDiskFullHook(std::function<void()>) {}
void Files::SetFault(std::function<int(Step, const std::string&)>) {}

std::string Files::SafeName(std::string_view name)
{
  const bool isPath = name.find_first_of("/\\:") != name.npos || name == "." || name == "..";
  const bool hasControl = std::ranges::any_of(name, [](unsigned char c) { return c < ' ' || c == 127; });
  const bool isTooLong = name.size() > 200;  // leaves room for endings
  return isPath || hasControl || isTooLong ? "" : std::string(name);
}

}  // namespace engine
