/*
 * Turns an SVG drawing, or a partition that is already made, into a Picture: it lays out the
 * rooms, describes them, paints the looks and packs the result into the game's file. Each step
 * reads what earlier ones stored in the Picture, so their order is fixed. A drawing is also
 * checked and may be retouched before packing; a partition skips both.
 */
#include "pictures/PictureMaker.h"

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "pictures/BadArt.h"
#include "pictures/Checks.h"
#include "pictures/Division.h"
#include "pictures/PictureFile.h"

namespace pictures {

static std::pair<int, int> SizeFor(const Drawing& drawing)
{
  // The comparison is exact: 1000 by 2000 gives a wallpaper of 1440 by 2880, but 1000 by 1999 is
  // refused.
  if (drawing.GetWidth() == drawing.GetHeight())
    return {2048, 2048};
  if (drawing.GetWidth() * 2 == drawing.GetHeight())
    return {1440, 2880};
  throw BadArt("The drawing must be square, or twice as high as wide for a wallpaper");
}

static FileForm FormOf(const Wishes& wishes)
{
  return wishes.form == "plain"       ? FileForm::Plain
         : wishes.form == "scrambled" ? FileForm::Scrambled
                                      : FileForm::Compressed;
}

// Gives the room at the first pixel a lower id than the room at the second. The order of two rooms that begin
// at nearly the same height would otherwise depend on the version of librsvg.
static void OrderRooms(const std::vector<int>& pixels, Layout& layout)
{
  if (pixels.size() != 4)
    return;
  const std::uint16_t first = layout.rooms.map.At(pixels[0], pixels[1]),
                      second = layout.rooms.map.At(pixels[2], pixels[3]);
  // Nothing to do if the order is right already or the second pixel is on a line. A first pixel on
  // a line ends here too, as `noArea` is the lowest number.
  if (first < second || second == noArea)
    return;
  // If the rooms are 5 and 3, their list entries change places, and in both maps 5 becomes 3 and 3
  // becomes 5, so that list and maps still agree.
  std::swap(layout.rooms.list[first], layout.rooms.list[second]);
  for (AreaMap* const map : {&layout.rooms.map, &layout.owners})
    for (std::uint16_t& room : map->cells)
      room = room == first ? second : room == second ? first : room;
}

static void Pack(Picture& picture, const Wishes& wishes)
{
  const Looks& looks = picture.looks;
  vessa::ImageData data;
  data.metaData = picture.description.metaData;
  data.imageBytes = PackPng(looks.lines);
  data.imageIconBytes = picture.icon = MakeLineThumbnail(looks.unpainted);
  if (wishes.KeepsArt())
    data.imageOriginalColorBytes =
        wishes.paint == "jpeg" ? engine::EncodeJpeg(looks.paint) : PackPng(looks.paint);
  if (!picture.description.areas.datas.empty())
    data.roomAreaDataBytes = engine::Gzip::Pack(engine::ToJson(picture.description.areas));
  picture.file = WritePicture(data, FormOf(wishes));
}

Picture MakePicture(const std::string& svg, const Wishes& wishes, const Retouch& retouch)
{
  CheckWords(wishes);
  const Drawing art(svg);
  const auto [width, height] = SizeFor(art);
  std::vector<LostShape> lost;
  Picture picture;
  // If painting reveals the art itself, the game can't paint small details together with their room.
  picture.layout =
      LayOut(DividePicture(art, width, height, !wishes.KeepsArt(), lost), 255 - wishes.lineFactorDiff);
  OrderRooms(wishes.orderedRooms, picture.layout);
  picture.description = Describe(picture.layout, wishes);
  // With the list empty, RefuseFaults gets no lost shapes to object to.
  if (wishes.mend)
    lost.clear();
  picture.looks = ShowPicture(picture.layout, picture.description, &art, wishes);
  RefuseFaults(picture.layout, picture.description, lost, wishes, picture.looks.paint);
  if (retouch) {
    // Copied before the retouch, so that RefuseLosses can compare the painted picture before and
    // after it.
    const engine::Pixels drawn = picture.looks.painted;
    retouch(picture, art);
    PaintAnew(picture.looks);
    RefuseLosses(picture.layout, drawn, picture.looks.painted);
  }
  // Comes last, so that the file contains the retouched colours.
  Pack(picture, wishes);
  return picture;
}

Picture MakePicture(Partition partition, const Wishes& wishes)
{
  Picture picture;
  picture.layout = LayOut(std::move(partition), 255 - wishes.lineFactorDiff);
  picture.description = Describe(picture.layout, wishes);
  picture.looks = ShowPicture(picture.layout, picture.description, nullptr, wishes);
  Pack(picture, wishes);
  return picture;
}

static engine::Pixels ShrinkToThumbnail(const engine::Pixels& picture)
{
  const bool isSquare = picture.width == picture.height;
  return isSquare ? engine::Resize(picture, 400, 400) : engine::Resize(picture, 350, 700);
}

std::string MakeThumbnail(const engine::Pixels& painted)
{
  return PackPng(ShrinkToThumbnail(painted));
}

std::string MakeLineThumbnail(const engine::Pixels& unpainted)
{
  // Shades are reduced after shrinking, as shrinking can mix new ones.
  return PackPng(Coarsen(ShrinkToThumbnail(unpainted)));
}

}  // namespace pictures
