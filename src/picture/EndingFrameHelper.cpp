#include "picture/EndingFrameHelper.h"

#include <cstring>
#include <filesystem>
#include <fstream>

#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "engine/pictures/Pixels.h"
#include "framework/tasks/RoutineRunner.h"
#include "net/NetLoader.h"
#include "net/NetUrlDefine.h"

namespace vessa {

namespace fs = std::filesystem;

int EndingFrameHelper::GetVideoFrameSizeType()
{
  return Application::GetScreenSize().x > 1079 ? 1 : 0;
}

Vec2Int EndingFrameHelper::GetVideoFrameSize(bool isWallpaper, int sizeType)
{
  if (sizeType == 0)
    return isWallpaper ? Vec2Int{384, 768} : Vec2Int{512, 512};
  return isWallpaper ? Vec2Int{640, 1280} : Vec2Int{768, 768};
}

static std::string MakeName(int number)
{
  return Format("{0}{1:D5}.jpg", EndingFrameHelper::kVideoEnding_FrameFilePrefix, number);
}

std::string EndingFrameHelper::GetFolder(bool isWallpaper)
{
  const std::string first =
      Files::DataFolder() + PathDefine::GetNetVideoFrameEndingPath(MakeName(0), isWallpaper);
  return first.substr(0, first.rfind('/') + 1);
}

// Checks only whether the files exist and aren't empty. Their contents were checked before they were stored.
static bool IsComplete(const std::string& folder)
{
  for (int i = 0; i < EndingFrameHelper::kVideoEnding_FrameCount; ++i) {
    if (Files::GetSize(folder + MakeName(i)) <= 0)
      return false;
  }
  return true;
}

// Removes a number from the beginning of the bytes and returns it.
static std::optional<std::int32_t> TakeNumber(std::string_view& rest)
{
  std::int32_t number;
  if (rest.size() < sizeof number)
    return {};
  std::memcpy(&number, rest.data(), sizeof number);
  rest.remove_prefix(sizeof number);
  return number;
}

std::optional<std::vector<std::string_view>> EndingFrameHelper::Split(std::string_view file)
{
  const auto count = TakeNumber(file);
  if (!count || *count < kVideoEnding_FrameCount)
    return {};
  std::vector<std::string_view> pictures;
  for (std::int64_t i = 0; i < std::int64_t(*count) * 2; ++i) {
    const auto length = TakeNumber(file);
    if (!length || *length < 0 || std::size_t(*length) > file.size())
      return {};
    const std::string_view picture = file.substr(0, *length);
    file.remove_prefix(*length);
    if (ReadImageSize(picture) == Vec2Int())
      return {};
    pictures.push_back(picture);
  }
  return pictures;
}

// Writes the images into a temporary folder, then renames it. So the folder never contains only a part of
// them.
static bool Unpack(std::span<const std::string_view> pictures, const std::string& folder)
{
  const std::string beside = folder.substr(0, folder.size() - 1) + ".new/";
  std::error_code error;
  fs::remove_all(beside, error);
  fs::create_directories(beside, error);
  for (std::size_t i = 0; i < pictures.size(); ++i) {
    std::ofstream file(beside + MakeName(int(i)), std::ios::binary);
    if (!(file << pictures[i] << std::flush)) {
      fs::remove_all(beside, error);
      return false;
    }
  }
  fs::remove_all(folder, error);
  fs::rename(beside, folder, error);
  return !error;
}

static bool UnpackAll(std::string_view file)
{
  const auto pictures = EndingFrameHelper::Split(file);
  if (!pictures) {
    Log::Error("The server's closing frames for videos are damaged");
    return false;
  }
  const std::span all(*pictures);
  return Unpack(all.first(all.size() / 2), EndingFrameHelper::GetFolder(false)) &&
         Unpack(all.subspan(all.size() / 2), EndingFrameHelper::GetFolder(true));
}

void EndingFrameHelper::CheckLoadEndingFrame()
{
  const auto check = [] { return IsComplete(GetFolder(false)) && IsComplete(GetFolder(true)); };
  Pool::Run(this, check, [this](bool isComplete) {
    m_needLoad = !isComplete;
    if (m_needLoad)
      Load();
  });
}

void EndingFrameHelper::Load()
{
  NetLoader::Load_NotAbort(
      NetUrlDefine::GetEndingFrameUrl(GetVideoFrameSizeType()), LoadPriority::Background,
      {.owner = this, .onFinish = [this](const NetLoadRequest& answer, int, int) { OnLoaded(answer); }});
}

void EndingFrameHelper::OnLoaded(const NetLoadRequest& answer)
{
  constexpr float pause = 10;
  if (!answer.error.empty() || !answer.bytes) {
    RoutineRunner::DelayDoAction(this, pause, [this] { Load(); });
    return;
  }
  Pool::Run(
      this, [bytes = answer.bytes] { return UnpackAll(*bytes); },
      [this](bool isComplete) { m_needLoad = !isComplete; });
}

}  // namespace vessa
