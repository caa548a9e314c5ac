#include "picture/PicPaintDateComponent.h"

#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/tools/GameUtil.h"

namespace vessa {

void PicPaintDateComponent::SetDateByPicName(const std::string& picName)
{
  const MyPictureInfo* const picture = DataHelper::GetMyPic(picName);
  if (!picture)
    return;
  DateTime date;
  if (!GameUtil::TryGetDateTimeFromTimestamp(picture->timestamp, date))
    date = GameUtil::GetDateTimeFromTimestamp(GameUtil::GetDateTimeNowTimestamp());
  const std::string month = date.ToString("MMMM");
  GetObject().Get<Text>()->SetText(Format(DataHelper::GetLocalizationText("{0} {1}, {2}"),
                                          DataHelper::GetLocalizationText(month), date.Day(), date.Year()));
}

}  // namespace vessa
