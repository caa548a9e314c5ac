#include "phone/PhoneFilm.h"

#include <algorithm>
#include <stdexcept>

#include "engine/files/Files.h"

namespace vessa {

namespace {

struct Shot {
  std::string path;
  double seconds;
};

}  // namespace

static std::vector<Shot> ListShots(const std::string& folder, const std::string& prefix, int fps)
{
  std::vector<Shot> shots;
  for (const std::string& name : Files::List(folder, ".jpg")) {
    if (name.starts_with(prefix))
      shots.push_back({folder + "/" + name, 1.0 / std::max(fps, 1)});
  }
  return shots;
}

PhoneFilm MakePhoneFilm(const std::string& folder, const std::string& path, int fps,
                        const PhoneFilmOptions& options)
{
  std::vector<Shot> shots = ListShots(folder, "", fps);
  if (shots.empty())
    return {};
  const Vec2Int size = ReadImageSize(Files::Read(shots[0].path));
  shots.back().seconds += options.LastFrameStayTime;
  if (!options.EndingImageFolder.empty())
    std::ranges::move(ListShots(options.EndingImageFolder, options.EndingImageNamePrefix, options.EndingFPS),
                      std::back_inserter(shots));
  const auto next = [shots, i = std::size_t()]() mutable -> std::optional<VideoWriter::Picture> {
    if (i == shots.size())
      return std::nullopt;
    const Shot& shot = shots[i++];
    std::optional<Pixels> pixels = DecodeImage(Files::Read(shot.path));
    if (!pixels)
      throw std::runtime_error(shot.path + " is no picture");
    return VideoWriter::Picture{std::move(*pixels), shot.seconds};
  };
  return {std::make_unique<VideoWriter>(path, size, next), int(shots.size())};
}

}  // namespace vessa
