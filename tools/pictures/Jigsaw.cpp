#include "pictures/Jigsaw.h"

#include <algorithm>

#include "paint/JigsawPiece.h"
#include "pictures/BadArt.h"
#include "pictures/Checks.h"
#include "pictures/Division.h"

namespace pictures {

namespace {

constexpr int columns = 2, pieces = columns * columns;
constexpr int pieceSize = 2048;
// Width in pixels of the space for the line around a piece. The finished jigsaw doesn't show this space.
// Neighbouring pieces show the same content there.
constexpr int overlap = int(pieceSize * vessa::lineAroundPiece);
constexpr int step = pieceSize - 2 * overlap, pageSize = columns * step;
// Minimum size of a room in pixels, unless Wishes::fineRooms is set. The page is drawn for a picture of half
// its size, so smaller areas aren't objects, but gaps that other shapes have left.
constexpr int smallestOfPage = 1000;

}  // namespace

// Divides the whole page into rooms and chooses their colours.
static Partition SettlePage(const Drawing& art, const Wishes& wishes)
{
  std::vector<LostShape> lost;  // small shapes are merged into their neighbours, so the list isn't used
  Partition partition = DividePicture(art, pageSize, pageSize, true, lost);
  if (!wishes.fineRooms)
    partition.smallest = smallestOfPage;
  Layout page = LayOut(std::move(partition), 255 - wishes.lineFactorDiff);
  const Description description = Describe(page, wishes);
  for (std::size_t room = 1; room < description.colours.size(); room++)
    if (description.colours[room].a > 0)
      page.partition.parts[page.rooms.list[room].part].colour = description.colours[room];
  return std::move(page.partition);
}

// Cuts one piece out of the page. Beyond the edge of the page, the piece repeats the page's last pixels.
static Partition Cut(const Partition& page, int piece)
{
  const int left = (piece % columns * step - overlap) * finePerPixel;
  const int bottom = ((columns - 1 - piece / columns) * step - overlap) * finePerPixel;
  const int size = pieceSize * finePerPixel, last = page.map.width - 1;
  Partition cut{AreaMap(size, size), page.parts, page.smallest, true};
  for (int y = 0; y < size; y++) {
    const std::uint16_t* from = page.map.Row(std::clamp(bottom + y, 0, last));
    std::uint16_t* to = cut.map.Row(y);
    for (int x = 0; x < size; x++)
      to[x] = from[std::clamp(left + x, 0, last)];
  }
  return cut;
}

void MakeJigsaw(const std::string& svg, const Wishes& wishes,
                const std::function<void(int piece, const Picture& picture)>& take)
{
  CheckWords(wishes);
  if (wishes.KeepsArt())
    throw BadArt("A jigsaw needs \"paint\": \"flat\"");
  const Partition page = SettlePage(Drawing(svg), wishes);
  Wishes own = wishes;
  own.joinColours = false;
  for (int piece = 0; piece < pieces; piece++) {
    const Picture picture = MakePicture(Cut(page, piece), own);
    RefuseFaults(picture.layout, picture.description, {}, own, picture.looks.paint);
    take(piece, picture);
  }
}

}  // namespace pictures
