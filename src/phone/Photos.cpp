#include "phone/Photos.h"

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "engine/files/Files.h"
#include "engine/pictures/DecodeSmall.h"

namespace vessa {

namespace fs = std::filesystem;

static bool IsPhoto(const fs::path& path)
{
  std::string ending = path.extension();
  std::ranges::transform(ending, ending.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return ending == ".jpg" || ending == ".jpeg" || ending == ".png";
}

std::vector<Photo> ListPhotos(const std::string& folder)
{
  constexpr int deepest = 6;
  std::vector<Photo> photos;
  std::error_code error;
  fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied, error);
  for (const auto end = fs::recursive_directory_iterator(); !error && entry != end; entry.increment(error)) {
    const bool isHidden = entry->path().filename().string().starts_with('.');
    if (entry->is_directory(error) && (isHidden || entry.depth() >= deepest))
      entry.disable_recursion_pending();
    if (isHidden || !IsPhoto(entry->path()) || !entry->is_regular_file(error))
      continue;
    const auto time = std::chrono::file_clock::to_sys(entry->last_write_time(error)).time_since_epoch();
    photos.push_back(
        {entry->path(), std::int64_t(entry->file_size(error)), std::chrono::duration<double>(time).count()});
  }
  std::ranges::sort(photos, std::greater(), &Photo::unixTime);
  return photos;
}

std::optional<Pixels> DrawPhoto(const std::string& path, Vec2Int size)
{
  const std::optional<Pixels> photo = DecodeSmall(Files::Read(path), std::max(size.x, size.y));
  if (!photo)
    return {};
  // Cuts off the invisible parts before scaling. They could be a thousand times as long as the visible part.
  const float scale = std::max(float(size.x) / photo->width, float(size.y) / photo->height);
  Pixels middle(std::clamp(int(size.x / scale + 0.5f), 1, photo->width),
                std::clamp(int(size.y / scale + 0.5f), 1, photo->height));
  for (int y = 0; y < middle.height; ++y)
    std::copy_n(photo->At((photo->width - middle.width) / 2, (photo->height - middle.height) / 2 + y),
                std::size_t(middle.width) * 4, middle.At(0, y));
  return Resize(middle, size.x, size.y);
}

}  // namespace vessa
