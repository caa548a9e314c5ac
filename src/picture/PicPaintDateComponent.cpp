#include "picture/PicPaintDateComponent.h"

#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/SceneObject.h"
#include "engine/Text.h"
#include "framework/GameUtil.h"

namespace vessa {

void PicPaintDateComponent::SetDateByPicName(const std::string& picName)
{
  const MyPictureInfo* const picture = DataHelper::GetMyPic(picName);
  if (!picture)
    return;
  DateTime date;
  if (!GameUtil::TryGetDateTimeFromTimestamp(picture->timestamp, date))
    date = GameUtil::GetDateTimeFromTimestamp(GameUtil::GetDateTimeNowTimestamp());
  const std::string key = date.ToString("MMMM");
  const std::string month = DataHelper::GetLocalizationText(key);
  GetObject().Get<Text>()->SetText(month + date.ToString(" dd, yyyy"));
}

}  // namespace vessa
