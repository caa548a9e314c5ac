#include "data/PurifierManager.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <optional>
#include <span>
#include <unordered_set>

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr std::int64_t GiB = 1 << 30;
static constexpr int remainDataCount = 10;

bool PurifierManager::CheckStorage()
{
  SDKManager* const phone = SDKManager::Instance();
  return phone && phone->GetTotalStorageSpace() > 50 * GiB;
}

bool PurifierManager::CheckIfNeedCleanWhenPreloading()
{
  if (!CheckStorage())
    return true;
  const std::int64_t free = SDKManager::Instance()->GetFreeStorageSpace();
  return free >= 0 && free < 10 * GiB;
}

namespace {

struct DownloadedFile {
  std::string path;
  std::string picName;
  std::int64_t size = 0;
};
using DownloadedFiles = std::vector<DownloadedFile>;

// Where one kind of downloaded files is stored, and how the files are named.
struct FileKind {
  std::string folder;
  std::string beginning;  // part of the file name before the picture's name
  std::string ending;
};
const std::vector<FileKind> pictureFiles = {{"PicRaw/", "", ".npic"}, {"pAB/", "", ".aba"}};
const std::vector<FileKind> allFiles = {{"PicRaw/", "", ".npic"},      {"pAB/", "", ".aba"},
                                        {"faAB/", "fa_line_", ".aba"}, {"faAB/", "fa_color_", ".aba"},
                                        {"PicTex/", "", "_W.png"},     {"PicTex/", "", ".png"}};

// Lists the downloaded files with their sizes. Called on a background thread.
DownloadedFiles ListDownloads(const std::vector<FileKind>& kinds)
{
  DownloadedFiles files;
  for (const auto& [folder, beginning, ending] : kinds) {
    for (const std::string& name : Files::List(folder, ending)) {
      if (!name.starts_with(beginning))
        continue;
      const std::string path = folder + name;
      files.push_back({path, name.substr(beginning.size(), name.size() - beginning.size() - ending.size()),
                       Files::GetSize(path)});
    }
  }
  return files;
}

// Whether both painted thumbnails are on disk. Files::Exists() isn't enough, because it also finds files that
// are only held in memory after a failed write.
bool IsDrawn(const std::string& picName)
{
  const PicAspectType aspect = ToAspect(DataHelper::IsWallpaperPic(picName));
  return std::ranges::all_of(
      std::array{PicTextureType::Paint_Low, PicTextureType::Paint_High}, [&](PicTextureType type) {
        std::error_code unknown;
        return std::filesystem::exists(
            Files::DataFolder() + PathDefine::GetPicTexturePath(picName, type, aspect), unknown);
      });
}

// Whether a file belongs to a finished picture and can be deleted. Painted thumbnails never match, because
// their file names contain more than the picture's name. If a painted thumbnail is still missing, the files
// needed to draw it are kept.
bool IsOfFinished(const DownloadedFile& file)
{
  return DataHelper::IsPictureHasFinished(file.picName) &&
         (!file.path.ends_with("_W.png") || DataHelper::IsWallpaperPic(file.picName)) &&
         IsDrawn(file.picName);
}

// Returns the total size of the files that no longer exist. Call it when the disk is idle.
std::int64_t CountDeleted(const DownloadedFiles& files)
{
  std::int64_t sum = 0;
  for (const DownloadedFile& file : files)
    sum += Files::Exists(file.path) ? 0 : file.size;
  return sum;
}

// Deletes the downloaded files of finished pictures, in portions, so that no frame takes long.
Routine Delete(const std::vector<FileKind>* kinds, std::unordered_set<std::string> kept,
               std::function<void(std::int64_t bytes, const std::string& lastPath)> onProgress)
{
  constexpr std::size_t filesInFrame = 150;
  const auto found = std::make_shared<std::optional<DownloadedFiles>>();
  Pool::Run(
      PurifierManager::Instance(), [kinds] { return ListDownloads(*kinds); },
      [found](DownloadedFiles files) { *found = std::move(files); });
  co_yield Until{[&found] { return found->has_value(); }};
  DownloadedFiles files = std::move(**found);
  std::erase_if(files, [&](const auto& file) { return !IsOfFinished(file) || kept.contains(file.picName); });
  std::int64_t deleted = 0;
  for (std::size_t i = 0; i < files.size(); i += filesInFrame) {
    const DownloadedFiles part(files.begin() + i, files.begin() + std::min(i + filesInFrame, files.size()));
    for (const DownloadedFile& file : part)
      Files::Delete(file.path);
    co_yield Until{&Files::IsIdle};
    deleted += CountDeleted(part);
    onProgress(deleted, part.back().path);
  }
}

Routine DeleteFinished(std::function<void(const CleanInfoArg&)> action)
{
  CleanInfoArg info;
  const Routine clean = Delete(&allFiles, {}, [&](std::int64_t bytes, const std::string& path) {
    info.CleanSizeValue = bytes;
    info.TargetPathName = path;
    action(info);
  });
  try {
    co_yield clean;
  } catch (const std::exception& error) {
    Log::Error(std::string("The cache can't be cleared: ") + error.what());
  }
  info.IsFinished = true;
  info.TargetPathName.clear();
  action(info);
}

}  // namespace

Routine PurifierManager::CleanWhenDataLoading(std::function<void(float)> onProgress,
                                              std::function<void(std::int64_t)> onFinished)
{
  onProgress(0);
  std::int64_t deleted = 0;
  if (DataHelper::GetAllFinishPicCount() > remainDataCount && CheckIfNeedCleanWhenPreloading()) {
    std::unordered_set<std::string> newest;
    for (const MyPictureInfo* const picture : DataHelper::GetAllFinishPic()) {
      newest.insert(picture->picNameID);
      if (newest.size() == remainDataCount)
        break;
    }
    const Routine clean =
        Delete(&pictureFiles, newest, [&](std::int64_t bytes, const std::string&) { deleted = bytes; });
    co_yield clean;
  }
  onProgress(1);
  onFinished(deleted);
}

void PurifierManager::CleanFinshedData(std::function<void(const CleanInfoArg&)> action)
{
  m_routine.Stop();
  m_routine = Run(DeleteFinished(std::move(action)));
}

}  // namespace vessa
