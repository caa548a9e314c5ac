#include "picture/PicComposer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "paint/JigsawPiece.h"

namespace vessa {

static constexpr int columns = 2;

Vec2Int PicComposer::GetSize(int count, bool highResolution)
{
  const int cell = (count <= 4 ? 1024 : 800) / (highResolution ? 1 : 2);
  return {cell * columns, cell * (count / columns)};
}

static Pixels CutToPiece(const Pixels& picture)
{
  const int line = int(picture.width * lineAroundPiece);
  Pixels piece(picture.width - 2 * line, picture.height - 2 * line);
  for (int y = 0; y < piece.height; ++y)
    std::copy_n(picture.At(line, line + y), std::size_t(piece.width) * 4, piece.At(0, y));
  return piece;
}

std::optional<Pixels> PicComposer::Compose(const std::vector<std::string>& paths, bool highResolution)
{
  const Vec2Int size = GetSize(int(paths.size()), highResolution);
  const int cell = size.x / columns;
  Pixels whole(size.x, size.y);
  for (std::size_t i = 0; i < paths.size(); ++i) {
    const std::optional<Pixels> picture = DecodeImage(Files::Read(paths[i]));
    if (!picture) {
      Log::Warning("The image of a jigsaw can't be composed without " + paths[i]);
      return {};
    }
    const Pixels piece = Resize(CutToPiece(*picture), cell, cell);
    const int x = int(i % columns) * cell, top = size.y - int(i / columns) * cell;
    for (int y = 0; y < cell; ++y)
      std::copy_n(piece.At(0, y), std::size_t(cell) * 4, whole.At(x, top - cell + y));
  }
  return whole;
}

}  // namespace vessa
