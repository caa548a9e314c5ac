#include "gallery/lists/PicPaintStatusComp.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "framework/events/Opening.h"
#include "net/NetDataHelper.h"

namespace vessa {

using Tags = PicPaintStatusComp;

// Shows only the tag with this number. A number outside the list hides all tags.
template <class Value>
static void ShowOnly(std::initializer_list<const Maybe<SceneObject>*> tags, Value value)
{
  int number = 0;
  for (const Maybe<SceneObject>* const tag : tags) {
    if (*tag)
      (*tag)->SetActive(number == int(value));
    ++number;
  }
}

void Tags::SetRightUpFlag(RightUpFlagEnum value)
{
  ShowOnly({&m_newFlag, &m_finishedFlag, &m_hotFlag}, value);
}

void Tags::SetRightDownFlag(RightDownFlagEnum value)
{
  ShowOnly({&m_specialFlag, &m_animatedFlag, &m_jigsawFlag, &m_blendFlag, &m_wallpaperFlag, &m_featuredFlag},
           value);
}

void Tags::SetLeftDownFlag(LeftDownFlagEnum value)
{
  ShowOnly({&m_adFlag}, value);
}

static Tags::RightUpFlagEnum ChooseRightUp(const IPicData& picture, PicViewType viewType)
{
  using enum Tags::RightUpFlagEnum;
  const std::string name = picture.GetPicNameID();
  if (DataHelper::IsPictureHasFinished(name))
    return FinishedFlag;
  if (viewType == PicViewType::MyPaint)
    return NoFlag;
  const DateTime unlocked = picture.GetUnlockDate();
  if (unlocked.Date() == DataHelper::GetDate())
    return NewFlag;
  if (viewType != PicViewType::Gallery)
    return unlocked > DateTime(GlobalData::lastLoginDateTimeCache) ? NewFlag : NoFlag;
  const NetDataHelper::Names* const hot = NetDataHelper::GetGalleryRecomPicList();
  return hot && std::ranges::find(*hot, name) != hot->end() ? HotFlag : NoFlag;
}

static bool IsBlendClass(std::string className)
{
  std::ranges::transform(className, className.begin(), [](unsigned char c) { return char(std::tolower(c)); });
  return className.find("blend") != std::string::npos;
}

static Tags::RightDownFlagEnum ChooseRightDown(const IPicData& picture)
{
  using enum Tags::RightDownFlagEnum;
  if (picture.GetIsAPPic())
    return AnimatedFlag;
  if (picture.IsJigsawPic())
    return JigsawFlag;
  if (picture.IsSpecialPic())
    return SpecialFlag;
  if (picture.IsWallPaperPic())
    return wallPaperFlag;
  if (picture.GetPictureExtraType() == PictureExtraType::Featured)
    return featuredFlag;
  return IsBlendClass(picture.GetClassName()) ? blendFlag : NoFlag;
}

void Tags::SetLeftDownFlag(const PicDataPtr& picData)
{
  SetLeftDownFlag(DataHelper::GetPicUnlokData(picData) ? LeftDownFlagEnum::NoFlag : LeftDownFlagEnum::AdFlag);
}

void Tags::HideAllTag()
{
  SetRightUpFlag(RightUpFlagEnum::NoFlag);
  SetRightDownFlag(RightDownFlagEnum::NoFlag);
  SetLeftDownFlag(LeftDownFlagEnum::NoFlag);
}

void Tags::SetAllTag(const PicDataPtr& picData, PicViewType viewType)
{
  if (!picData)
    return HideAllTag();
  SetRightUpFlag(ChooseRightUp(*picData, viewType));
  SetRightDownFlag(ChooseRightDown(*picData));
  SetLeftDownFlag(picData);
}

}  // namespace vessa
