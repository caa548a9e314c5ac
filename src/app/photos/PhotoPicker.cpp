#include "app/photos/PhotoPicker.h"

#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"
#include "engine/base/Format.h"
#include "engine/base/Pool.h"

namespace vessa {

void PhotoPicker::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const folder = OpenedWith<std::string>(showData, "folder");
  const auto* const onChosen = OpenedWith<OnChosen>(showData, "onChosen");
  m_onChosen = onChosen ? *onChosen : nullptr;
  m_chosen.clear();
  m_empty->SetActive(false);
  m_loading->SetActive(true);
  if (!m_view->IsInit())
    m_view->Init();
  Pool::Run(
      this, [path = folder ? *folder : ""] { return ListPhotos(path); },
      [this](const std::vector<Photo>& photos) { ShowPhotos(photos); });
}

// Returns "Today" or a month such as "March 2025".
static std::string NameMonth(double unixTime)
{
  const DateTime day = DateTime::FromUnixSeconds(unixTime + Clock::UtcOffsetAt(unixTime)).Date();
  const DateTime today = DateTime::FromUnixSeconds(Clock::DeviceTime() + Clock::UtcOffset()).Date();
  if (day == today)
    return DataHelper::GetLocalizationText("Today");
  const std::string month = day.ToString("MMMM");
  return Format(DataHelper::GetLocalizationText("{0} {1}"), DataHelper::GetLocalizationText(month),
                std::to_string(day.Year()));
}

void PhotoPicker::ShowPhotos(const std::vector<Photo>& photos)
{
  constexpr Vec2 headingSize{990, 88};
  m_view->Clear();  // an earlier search may have ended late and filled the list
  m_loading->SetActive(false);
  m_empty->SetActive(photos.empty());
  std::string month;
  for (const Photo& photo : photos) {
    if (std::string next = NameMonth(photo.unixTime); next != month) {
      month = std::move(next);
      m_view->AddData(std::make_shared<ScrollViewItemData>("PhotoMonth", month, headingSize, true));
    }
    m_view->AddData(std::make_shared<ScrollViewItemData>("PhotoItem", photo));
  }
  m_view->Refresh(true);
}

void PhotoPicker::Choose(const std::string& path)
{
  if (IsLock())
    return;
  m_chosen = path;
  Leave();
}

void PhotoPicker::OnAfterHide(UIWindowContextData*)
{
  m_view->Clear();
  if (const OnChosen onChosen = std::exchange(m_onChosen, nullptr))
    onChosen(m_chosen);
}

}  // namespace vessa
