#include "paintview/Panel_Guide_BucketCtrl.h"

#include "data/GamePrefs.h"
#include "framework/AppConst.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"
#include "paintview/PaintViewHost.h"
#include "paintview/ToolGuides.h"
#include "ui/windows/AfterQuiet.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static bool HasRecord(std::string_view key)
{
  return GamePrefs::GetBool(std::string(key));
}

void Panel_Guide_BucketCtrl::OnInit()
{
  Subscribe(GameResponse::Paint::onFinishAllPaint, &Panel_Guide_BucketCtrl::OnFinishAllPaint);
  Subscribe(UIBridge::onClickColorBlock, &Panel_Guide_BucketCtrl::CheckAll);
  Subscribe(UIBridge::onUseBucket, &Panel_Guide_BucketCtrl::OnUseBucket);
}

void Panel_Guide_BucketCtrl::OnUIBeforeShow()
{
  m_isPainting = true;
  m_isDue = PaintSetting::Get().AllowBucket && !HasRecord(AppConst::BucketGuideRecordKey) &&
            !HasRecord(AppConst::BucketHaveUseRecordKey) &&
            GamePrefs::GetBool(GamePrefsKey::HasTipHintToolSpecialAni);
  CheckAll();
}

void Panel_Guide_BucketCtrl::OnUIBeforeHide()
{
  m_isPainting = false;
  CheckAll();
}

void Panel_Guide_BucketCtrl::OnFinishAllPaint()
{
  m_isPainting = false;
  CheckAll();
}

void Panel_Guide_BucketCtrl::OnUseBucket()
{
  GamePrefs::SetBool(std::string(AppConst::BucketHaveUseRecordKey), true);
  m_isDue = false;
}

void Panel_Guide_BucketCtrl::CheckAll()
{
  m_check.Stop();
  if (m_isPainting && m_isDue)
    m_check = Run(AfterQuiet("Panel_PaintView", 10, [this] { ShowGuide(); }));
}

void Panel_Guide_BucketCtrl::ShowGuide()
{
  const PaintController* const controller = PaintController::InstanceNotAutoCreate();
  const PaintViewHost* const view = PaintViewHost::Instance();
  if (!m_isDue || !controller || controller->GetCurrentSelectedGroupID() < 0 || !view ||
      !view->IsBucketShow())
    return;
  m_isDue = false;
  GamePrefs::SetBool(std::string(AppConst::BucketGuideRecordKey), true);
  UIManager::Instance()->ShowWindow<Panel_Guide_Bucket>();
}

}  // namespace vessa
