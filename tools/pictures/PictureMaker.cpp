#include "pictures/PictureMaker.h"

#include "engine/Codec.h"
#include "engine/Json.h"
#include "pictures/BadArt.h"
#include "pictures/Checks.h"
#include "pictures/PictureFile.h"

namespace pictures {

static std::pair<int, int> SizeFor(const Drawing& drawing)
{
  if (drawing.GetWidth() == drawing.GetHeight())
    return {2048, 2048};
  if (drawing.GetWidth() * 2 == drawing.GetHeight())
    return {1440, 2880};
  throw BadArt("A picture is square, or a wallpaper twice as high as wide");
}

static FileForm FormOf(const Wishes& wishes)
{
  return wishes.form == "plain"       ? FileForm::Plain
         : wishes.form == "scrambled" ? FileForm::Scrambled
                                      : FileForm::Compressed;
}

std::string PackPicture(const Picture& picture, const Wishes& wishes)
{
  vessa::ImageData data;
  data.metaData = picture.description.metaData;
  data.imageBytes =
      wishes.lines == "tinted" ? WritePng(picture.looks.lines) : EncodeLines(picture.layout.lines);
  data.imageIconBytes = MakeThumbnail(picture.looks.unpainted);
  if (wishes.KeepsArt())
    data.imageOriginalColorBytes = WritePng(picture.looks.paint);
  if (!picture.description.areas.datas.empty())
    data.roomAreaDataBytes = engine::Gzip::Pack(engine::ToJson(picture.description.areas));
  return WritePicture(data, FormOf(wishes));
}

static void Refuse(const std::vector<std::string>& faults)
{
  std::string text = "It would paint badly.";
  for (const std::string& fault : faults)
    text += "\n  " + fault;
  if (!faults.empty())
    throw BadArt(text);
}

Picture MakePicture(const std::string& svg, const Wishes& wishes)
{
  const Drawing art(svg);
  const auto [width, height] = SizeFor(art);
  std::vector<LostShape> lost;
  Picture picture;
  picture.layout = LayOut(DividePicture(art, width, height, lost), 255 - wishes.lineFactorDiff);
  picture.description = Describe(picture.layout, wishes);
  if (wishes.mend)
    lost.clear();
  Refuse(FindFaults(picture.layout, picture.description, lost));
  picture.looks = ShowPicture(picture.layout, picture.description, &art, wishes);
  picture.file = PackPicture(picture, wishes);
  return picture;
}

Picture MakePicture(Partition partition, const Wishes& wishes)
{
  Picture picture;
  picture.layout = LayOut(std::move(partition), 255 - wishes.lineFactorDiff);
  picture.description = Describe(picture.layout, wishes);
  picture.looks = ShowPicture(picture.layout, picture.description, nullptr, wishes);
  picture.file = PackPicture(picture, wishes);
  return picture;
}

std::string MakeThumbnail(const engine::Pixels& picture)
{
  return WritePng(picture.width == picture.height ? Shrink(picture, 400, 400) : Shrink(picture, 350, 700));
}

}  // namespace pictures
