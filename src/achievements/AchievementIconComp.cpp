#include "achievements/AchievementIconComp.h"

#include "engine/base/Format.h"
#include "ui/effects/UIGray.h"

namespace vessa {

static constexpr int mostGrowth = 4;

void AchievementIconComp::Show(const AchievementUIData& data)
{
  if (std::exchange(m_picName, data.picName) != data.picName) {
    ReleaseTexture(true);
    TryAgain();
  }
  m_numTxt->SetText(std::to_string(data.needFinishCount));
  for (UIGray* const part : GetObject().GetAllBelow<UIGray>())
    part->SetUseGray(data.IsGray());
  // A reached badge is decorated from the second tier on, more richly for higher tiers.
  const bool hasGrown = data.IsReached() && data.rewardId > 0;
  m_growth->GetObject().SetActive(hasGrown);
  if (hasGrown)
    m_growth->SetSprite(Format("badge/growth-{0}", std::min(data.rewardId, mostGrowth)));
}

void AchievementIconComp::Clear()
{
  m_picName.clear();
  ReleaseTexture(true);
}

void AchievementIconComp::TryAgain()
{
  if (!m_picName.empty() && !TextureIsReady())
    LoadPicture("v725_" + m_picName);
}

void AchievementIconComp::Ask(TextureImage& element, PictureRequest request,
                              CacheExtension::OnFinish onFinish)
{
  request.source = PicSourceType::Album;
  BaseNetPictureComp::Ask(element, request, std::move(onFinish));
}

}  // namespace vessa
