#include "picture/StoryPage.h"

#include "net/NetDataHelper.h"
#include "picture/DetailViewLayoutUtil.h"
#include "ui/screen/StoryBgComp.h"

namespace vessa {

void StoryPage::OnCreated()
{
  KeepClearOfNotch(*m_rect_topContent);
}

void StoryPage::Show(const std::string& picName, bool isWallpaper)
{
  const FeaturePicInfo* const story = NetDataHelper::GetPicFeaturePicInfo(picName);
  m_picTitle->SetImageText(story ? story->featurePicTile : "", true);
  m_finishDes->SetImageText(story ? story->featureStoryDesc : "", true);
  m_desPanel->SetActive(story && !story->featureStoryDesc.empty());
  m_desScroll->StopMovement();
  m_desScroll->SetContentPosition({});

  const float picture = DetailViewLayoutUtil::GetTotalNormalSize(isWallpaper).y;
  const float middle = DetailViewLayoutUtil::GetNormalPicLayOut(isWallpaper).picture;
  const float rest = GetObject().GetRect().height - picture;
  m_rect_bottomPanel->SetHeight(rest / 2 + middle);
  m_rect_topPanel->SetHeight(rest / 2 - middle);
}

void StoryPage::OnLateFrame()
{
  m_lowerEdge->SetActive(m_desScroll->CanMove() && m_desScroll->GetNormalizedPosition().y > 0.01f);
}

}  // namespace vessa
