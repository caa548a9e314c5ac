#include <SDL_filesystem.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/base/Event.h"
#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "engine/drawing/Resources.h"
#include "engine/files/AssetFile.h"
#include "engine/files/Bundle.h"
#include "engine/files/Disk.h"

namespace engine {

// Returns the folders with shipped files. Files that the build has made are found first.
static const std::vector<std::string>& Folders()
{
  static const std::vector<std::string> folders = [] {
    char* const path = SDL_GetBasePath();
    const std::string program = path ? path : "./";
    SDL_free(path);
    return std::vector{program + "assets/", program + "shipped-assets/"};
  }();
  return folders;
}

std::string Resources::FindFile(const std::string& pathWithExtension)
{
  for (const std::string& folder : Folders()) {
    std::error_code error;
    if (std::filesystem::is_regular_file(folder + pathWithExtension, error))
      return folder + pathWithExtension;
  }
  return "";
}

namespace {

// The bundles that Resources::AddBundle has added. Any thread may call.
class Bundles {
public:
  void Add(std::shared_ptr<const Bundle> bundle)
  {
    const std::lock_guard lock(m_mutex);
    m_bundles.push_back(std::move(bundle));
  }

  bool Remove(const std::shared_ptr<const Bundle>& bundle)
  {
    const std::lock_guard lock(m_mutex);
    return std::erase(m_bundles, bundle) > 0;
  }

  void Clear()
  {
    const std::lock_guard lock(m_mutex);
    m_bundles.clear();
  }

  std::vector<std::shared_ptr<const Bundle>> GetAll()
  {
    const std::lock_guard lock(m_mutex);
    return m_bundles;
  }

  std::shared_ptr<const Bundle> Find(const std::string& file)
  {
    if (!IsOpen(file))
      return nullptr;
    const std::lock_guard lock(m_mutex);
    const auto found = std::ranges::find_if(m_bundles, [&](const auto& bundle) { return bundle->Has(file); });
    return found == m_bundles.end() ? nullptr : *found;
  }

  // Returns whether a bundle may contain this file. Settings, shaders, fonts and some others can only come
  // with the program.
  static bool IsOpen(std::string_view file)
  {
    constexpr std::string_view folders[] = {"ui/",         "art/",     "textures/", "materials/",
                                            "animations/", "effects/", "sounds/",   "tables/"};
    return std::ranges::any_of(folders, [&](std::string_view folder) { return file.starts_with(folder); });
  }

private:
  std::mutex m_mutex;
  std::vector<std::shared_ptr<const Bundle>> m_bundles;
};
Bundles bundles;

// Removes all bundles at the end of a run.
struct ClearBundles {
  ~ClearBundles() { bundles.Clear(); }
};
PerRun<ClearBundles> clearAtEnd;

}  // namespace

constinit Event<Bundle> Resources::onBundleChanged;

void Resources::AddBundle(std::shared_ptr<const Bundle> bundle)
{
  *clearAtEnd;
  bundles.Add(bundle);
  onBundleChanged.Raise(*bundle);
}

void Resources::RemoveBundle(const std::shared_ptr<const Bundle>& bundle)
{
  const std::shared_ptr<const Bundle> held = bundle;
  if (bundles.Remove(held))
    onBundleChanged.Raise(*held);
}

AssetFile AssetFile::Find(const std::string& path)
{
  const std::string shipped = Resources::FindFile(path);
  if (!shipped.empty())
    return {shipped, nullptr};
  const auto bundle = bundles.Find(path);
  return {bundle ? path : "", bundle};
}

std::size_t AssetFile::GetSize() const
{
  std::error_code error;
  return bundle ? bundle->GetSize(path) : std::filesystem::file_size(path, error);
}

std::optional<std::string> AssetFile::Read() const
{
  if (bundle)
    return bundle->ReadBytes(path);
  std::string bytes;
  return !path.empty() && Disk::Read(path, bytes) == 0 ? std::optional(std::move(bytes)) : std::nullopt;
}

std::string AssetFile::ReadStart(std::size_t size) const
{
  if (bundle)
    return bundle->ReadStart(path, size);
  std::string start(size, '\0');
  std::ifstream file(path, std::ios::binary);
  file.read(start.data(), std::streamsize(size));
  start.resize(std::size_t(file.gcount()));
  return start;
}

bool Resources::Exists(const std::string& path)
{
  return bool(AssetFile::Find(path));
}

std::optional<std::string> Resources::ReadBytes(const std::string& path)
{
  return AssetFile::Find(path).Read();
}

std::vector<std::string> Resources::List(const std::string& folder)
{
  std::vector<std::string> paths;
  const auto add = [&](const std::filesystem::path& name) {
    paths.push_back(folder + "/" + name.stem().string());
  };
  for (const std::string& top : Folders()) {
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(top + folder, error)) {
      if (!entry.is_directory(error))
        add(entry.path());
    }
  }
  for (const auto& bundle : bundles.GetAll()) {
    for (const std::string& file : bundle->ListFiles()) {
      if (Bundles::IsOpen(file) && file.substr(0, file.rfind('/')) == folder)
        add(file.substr(folder.size() + 1));
    }
  }
  std::ranges::sort(paths);
  paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
  return paths;
}

void Resources::LoadBytes(Ref<const Tracked> owner, const std::string& path,
                          std::function<void(std::optional<std::string>)> done)
{
  Pool::Run(
      std::move(owner), [path] { return ReadBytes(path); }, std::move(done));
}

}  // namespace engine
