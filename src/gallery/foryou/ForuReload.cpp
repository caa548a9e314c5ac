#include "gallery/foryou/ForuReload.h"

#include "analytics/PictureEvents.h"
#include "data/GamePrefsKey.h"
#include "framework/tools/ParseHelper.h"
#include "gallery/DayRecord.h"

namespace vessa {

static constexpr float TopLoadingHeight = 100;

static int AddForuRefreshCount()
{
  constexpr auto& key = GamePrefsKey::ForUTListRefreshCountAndTime;
  const int count = ParseHelper::TryParseInt(DayRecord::Read(key), 0) + 1;
  DayRecord::Write(key, std::to_string(count));
  return count;
}

void ForuReload::Begin(GalleryScrollView& list, Source source, std::function<void()> load)
{
  if (m_list)
    return;
  using namespace StatisticsHelper;
  Send_Act_Foru(Action_Act_Foru::refresh,
                source == Source::top ? Source_Act_Foru::top : Source_Act_Foru::tap_here,
                AddForuRefreshCount());
  m_list = &list;
  m_padding_Top = list.GetPadding().top;
  m_obj_PullDownLoading->SetActive(true);
  list.SetEnabled(false);
  m_topMoveTween.Kill();
  list.AnimateTo({list.GetContentPosition().x, -TopLoadingHeight}, 0.2f, Ease::OutQuad,
                 [this] { SetTopPadding(TopLoadingHeight); });
  load();
}

void ForuReload::SetTopPadding(float extra)
{
  Padding padding = m_list->GetPadding();
  padding.top = m_padding_Top + extra;
  m_list->SetPadding(padding);
  m_list->Refresh(true);
}

void ForuReload::Finish()
{
  if (!m_list)
    return;
  m_list->StopScroll(true);
  m_list->SetEnabled(true);
  m_obj_PullDownLoading->SetActive(false);
  m_topMoveTween = Tween(TopLoadingHeight, 0, 0.5f, [this](float extra) { SetTopPadding(extra); });
  m_topMoveTween.OnComplete([this] { m_list = nullptr; });
}

void ForuReload::Stop()
{
  if (!m_list)
    return;
  m_topMoveTween.Kill();
  m_list->StopScroll();
  SetTopPadding(0);
  m_list->SetEnabled(true);
  m_list = nullptr;
  m_obj_PullDownLoading->SetActive(false);
}

}  // namespace vessa
