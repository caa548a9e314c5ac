#include "picture/OutgoingPictures.h"

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/files/Files.h"
#include "picture/PaintRecoverTools.h"
#include "picture/PaintWaterMarker.h"
#include "picture/PicComposer.h"
#include "sdk/SDKManager.h"

namespace vessa {

static std::string FindPainting(const std::string& picName)
{
  return PathDefine::GetPicTexturePath(picName, PicTextureType::Paint_High,
                                       ToAspect(DataHelper::IsWallpaperPic(picName)));
}

static std::string Stamp(Pixels picture)
{
  PaintWaterMarker::Paint(picture, PaintWaterMarker::ReadForPicture(picture.width));
  return EncodePng(picture);
}

static const char* GetEnding(ScreenOpeners::ImagePlace place, bool useWaterMark)
{
  return place == ScreenOpeners::ImagePlace::Album && useWaterMark ? "_wm" : "";
}

void OutgoingPictures::Send(const Tracked* owner, ImagePlace place, const std::string& picName,
                            const Answer& onFinish)
{
  const bool useWaterMark = !DataHelper::IsPicRemoveWatermark(picName);
  const auto make = [path = FindPainting(picName), useWaterMark] {
    std::string file = Files::Read(path);
    std::optional<Pixels> picture = useWaterMark ? DecodeImage(file) : std::nullopt;
    return picture ? Stamp(std::move(*picture)) : file;
  };
  const std::string name = picName + GetEnding(place, useWaterMark);
  PaintRecoverTools::MendPics(owner, {picName}, [=] {
    ScreenOpeners::SendImage(owner, place, {name, make}, onFinish);
  });
}

void OutgoingPictures::SendJigsaw(const Tracked* owner, ImagePlace place,
                                  const std::vector<std::string>& picNames, bool useWaterMark,
                                  const Answer& onFinish)
{
  if (!PicComposer::CanCompose(picNames.size()))
    return ScreenOpeners::AnswerFalse(owner, onFinish);
  std::vector<std::string> paths;
  for (const std::string& picName : picNames)
    paths.push_back(FindPainting(picName));
  const bool isForAlbum = place == ImagePlace::Album;
  const bool useHighResolution = isForAlbum && !SDKManager::Instance()->IsLowDevice();
  const auto make = [=]() -> std::string {
    std::optional<Pixels> picture = PicComposer::Compose(paths, useHighResolution);
    if (!picture)
      return {};
    return useWaterMark ? Stamp(std::move(*picture)) : EncodePng(*picture);
  };
  const std::string name =
      Format(isForAlbum ? "{0}_{1}" : "{0}_(composed{1})", picNames[0], picNames.size()) +
      GetEnding(place, useWaterMark);
  PaintRecoverTools::MendPics(owner, picNames, [=] {
    ScreenOpeners::SendImage(owner, place, {name, make}, onFinish);
  });
}

}  // namespace vessa
