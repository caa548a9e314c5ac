#include "data/PaintedImages.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Codec.h"
#include "engine/files/ByteSource.h"
#include "engine/pictures/Pixels.h"

namespace vessa {

std::string PaintedImages::DescribeWork(const std::vector<StepInfo>& steps, bool isFinished)
{
  if (isFinished)
    return "finished";
  std::set<int> rooms;
  for (const StepInfo& step : steps)
    rooms.insert(step.roomID);
  std::string names;
  for (const int room : rooms)
    names += std::to_string(room) + " ";
  return Md5::Hex(names);
}

// Returns the path of a painted thumbnail, square or as a wallpaper, or an empty text if there is none.
static std::string FindImage(const std::string& picNameID, PicTextureType type)
{
  for (const PicAspectType aspect : {PicAspectType::Normal, PicAspectType::Wallpaper}) {
    const std::string path = PathDefine::GetPicTexturePath(picNameID, type, aspect);
    if (!path.empty() && Files::Exists(path))
      return path;
  }
  return {};
}

static bool IsOlder(const std::string& path, const std::string& other)
{
  const auto getTime = [](const std::string& file) {
    std::error_code unknown;  // On an error the file counts as older than all others.
    return std::filesystem::last_write_time(Files::DataFolder() + file, unknown);
  };
  return getTime(path) < getTime(other);
}

PaintedImages::Match PaintedImages::Compare(const std::string& picNameID, bool isFinished)
{
  PictureSaveData work;
  if (!isFinished && FileHelper::LoadPicSaveData(picNameID, work) == Files::Found::Unreadable)
    return Match::Right;  // The painting can't be read, so its images can't be checked.
  const std::string expected = DescribeWork(work.record.steps, isFinished);
  const auto compare = [&](PicTextureType type) {
    const std::string path = FindImage(picNameID, type);
    const auto note = path.empty() ? std::nullopt : ReadImageNote(Files::Open(path));
    if (!note || !note->empty())
      return note == expected ? Match::Right : Match::Wrong;
    // An image without a note comes from the server or from an older version. It counts as correct if the
    // painting is finished and the image isn't older than the painting's file.
    const bool isTrusted = isFinished && !IsOlder(path, PathDefine::GetPicSaveDataPath(picNameID));
    return isTrusted ? Match::Right : Match::Unknown;
  };
  return std::max(compare(PicTextureType::Paint_Low), compare(PicTextureType::Paint_High));
}

}  // namespace vessa
