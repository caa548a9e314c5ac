#include "app/storage/Panel_ClearCache_Loading.h"

#include "config/Texts.h"
#include "data/PurifierManager.h"
#include "engine/base/Format.h"
#include "framework/events/Settings.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_ClearCache_Loading::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_ClearCache_Loading>();
}

void Panel_ClearCache_Loading::OnBeforeShow(UIWindowContextData*)
{
  m_loadingObj->SetActive(true);
  m_finishPanel->SetActive(false);
}

void Panel_ClearCache_Loading::OnAfterShow(UIWindowContextData*)
{
  PurifierManager::Instance()->CleanFinshedData(
      [self = Ref<Panel_ClearCache_Loading>(this)](const CleanInfoArg& info) {
        if (self)
          self->OnClean(info);
      });
}

void Panel_ClearCache_Loading::OnClean(const CleanInfoArg& info)
{
  if (info.IsFinished)
    ShowResult(info.CleanSizeValue);
  UIBridge::onClearCache.Raise({});
}

std::string Panel_ClearCache_Loading::DescribeSize(std::int64_t bytes)
{
  const std::int64_t kilobytes = bytes >> 10;
  return kilobytes > 1024 ? std::to_string(bytes >> 20) + "MB" : std::to_string(kilobytes) + "KB";
}

void Panel_ClearCache_Loading::ShowResult(std::int64_t bytes)
{
  m_loadingObj->SetActive(false);
  m_finishPanel->SetActive(true);
  const std::string size = "<color=#ff74a8>" + DescribeSize(bytes) + "</color>";
  m_finishTxt->SetText(Format(DataHelper::GetLocalizationText("Cleared"), size));
  m_finishPanel->SetSize(m_finishTxt->GetPreferredSize() + m_TxtOffset);
  m_autoHide.Stop();
  m_autoHide = Run(HideSoon(this));
}

Routine Panel_ClearCache_Loading::HideSoon(Ref<Panel_ClearCache_Loading> self)
{
  co_yield Seconds{1.5};
  self->Hide();
}

void Panel_ClearCache_Loading::HideWhenFinished()
{
  if (m_finishPanel->IsActive())
    Hide();
}

}  // namespace vessa
