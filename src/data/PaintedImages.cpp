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

// In the form that the picture has. Empty: there is none.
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
    std::error_code unknown;  // then it is older than all others
    return std::filesystem::last_write_time(Files::DataFolder() + file, unknown);
  };
  return getTime(path) < getTime(other);
}

PaintedImages::Match PaintedImages::Compare(const std::string& picNameID, bool isFinished)
{
  PictureSaveData work;
  if (!isFinished && FileHelper::LoadPicSaveData(picNameID, work) == Files::Found::Unreadable)
    return Match::Right;  // as far as anybody can tell
  const std::string expected = DescribeWork(work.record.steps, isFinished);
  const auto compare = [&](PicTextureType type) {
    const std::string path = FindImage(picNameID, type);
    const auto note = path.empty() ? std::nullopt : ReadImageNote(Files::Open(path));
    if (!note || !note->empty())
      return note == expected ? Match::Right : Match::Wrong;
    // The server's images show finished works. So do those that an older version has written after the work.
    const bool isTrusted = isFinished && !IsOlder(path, PathDefine::GetPicSaveDataPath(picNameID));
    return isTrusted ? Match::Right : Match::Unknown;
  };
  return std::max(compare(PicTextureType::Paint_Low), compare(PicTextureType::Paint_High));
}

}  // namespace vessa
