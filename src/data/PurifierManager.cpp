#include "data/PurifierManager.h"

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/Files.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr std::int64_t GiB = 1 << 30;
static constexpr std::size_t remainDataCount = 10;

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

// Files that are on their way off the disk.
class Deletion {
public:
  explicit Deletion(const std::vector<std::string>& paths)
  {
    for (const std::string& path : paths) {
      const std::int64_t size = path.empty() ? -1 : Files::GetSize(path);
      if (size >= 0)
        m_files.emplace_back(path, size);
    }
    for (const auto& [path, size] : m_files)
      Files::Delete(path);
  }
  // Once the disk is idle, without those that could not be deleted.
  std::int64_t GetSize() const
  {
    std::int64_t sum = 0;
    for (const auto& [path, size] : m_files)
      sum += Files::Exists(path) ? 0 : size;
    return sum;
  }

private:
  std::vector<std::pair<std::string, std::int64_t>> m_files;
};

}  // namespace

Routine PurifierManager::CleanWhenDataLoading(std::function<void(float)> onProgress,
                                              std::function<void(std::int64_t)> onFinished)
{
  onProgress(0);
  std::vector<std::string> paths;
  const auto finished = DataHelper::GetAllFinishPic();  // the newest first
  if (finished.size() > remainDataCount && CheckIfNeedCleanWhenPreloading()) {
    for (std::size_t i = remainDataCount; i < finished.size(); ++i)
      paths.push_back(PathDefine::GetDownloadedImageDataPath(finished[i]->picNameID));
  }
  const Deletion deletion(paths);
  if (!paths.empty())
    co_yield Until{&Files::IsIdle};
  onProgress(1);
  onFinished(deletion.GetSize());
}

void PurifierManager::CleanFinshedData(std::function<void(const CleanInfoArg&)> action)
{
  std::vector<std::string> picNames;
  for (const MyPictureInfo* const picture : DataHelper::GetAllFinishPic())
    picNames.push_back(picture->picNameID);
  m_routine.Stop();
  m_routine = Run(Clean(std::move(picNames), std::move(action)));
}

Routine PurifierManager::Clean(std::vector<std::string> picNames,
                               std::function<void(const CleanInfoArg&)> action)
{
  CleanInfoArg info;
  for (const std::string& picName : picNames) {
    info.TargetPathName = PathDefine::GetDownloadedImageDataPath(picName);
    const std::vector<std::string> paths = {
        info.TargetPathName,
        PathDefine::GetPicTexturePath(picName, PicTextureType::NoPaint_Low, PicAspectType::Normal)};
    const Deletion deletion(paths);
    co_yield Until{&Files::IsIdle};
    info.CleanSizeValue += deletion.GetSize();
    action(info);
    co_yield Frames{1};
  }
  info.IsFinished = true;
  info.TargetPathName.clear();
  action(info);
}

}  // namespace vessa
