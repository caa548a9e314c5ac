#include "gallery/lists/ImageShowChecker.h"

#include <unordered_set>

#include "analytics/Liquidity.h"
#include "analytics/PictureEvents.h"
#include "analytics/StatisticsDataProxy.h"
#include "engine/base/PerRun.h"
#include "engine/scene/SceneObject.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"

namespace vessa {

using namespace StatisticsHelper;

static bool IsPictureList(PicViewType type)
{
  return type == PicViewType::Gallery || GetScenes(type) != Scenes_ImageFunnel::gallery;
}

void ImageShowChecker::Init()
{
  m_timer = &GetObject().GetOrAdd<FullViewTimer>();
  Subscribe(m_timer->onSeen, &ImageShowChecker::OnSeen);
}

void ImageShowChecker::SetPicName(const std::string& picName, ExtraDataPtr extraData, Rules rules)
{
  if (picName != m_picName)
    m_timer->Stop();
  m_picName = picName;
  m_extraData = std::move(extraData);
  m_rules = rules;
}

void ImageShowChecker::OnPicLoadFinish(bool isThere)
{
  const auto window = m_extraData ? m_extraData->windowAgent : Ref<IPictureWindowAgent>();
  if (!isThere || m_picName.empty() || !window || !IsPictureList(window->GetPicViewType()))
    return m_timer->Stop();
  std::vector<FullViewTimer::Rule> rules{{.seconds = 2}};  // The rules are in the order of the enum Rule.
  if (m_rules == Rules::All) {
    rules.push_back({.seconds = 2, .goesOn = true});
    if (window->GetPicViewType() == PicViewType::MyPaint)
      rules.push_back({.seconds = 2, .isMiddleLineEnough = true});
  }
  m_timer->Start(window, std::move(rules));
}

void ImageShowChecker::OnSeen(std::size_t rule)
{
  if (Rule(rule) == Rule::First)
    ReportFirst();
  else if (Rule(rule) == Rule::Cycle)
    DataHelper::RecordRecentPicDatas(RecentPicDataType::recentShow, m_picName);
  else
    ReportLike();
}

// Reports to analytics that the player has seen the picture. Each picture is reported only once, and each
// recommended picture once a day.
void ImageShowChecker::ReportFirst() const
{
  using namespace RecomImageFunnel;
  const bool isKnown = m_extraData->isRecommend ? IsPicActionHasSentToday(m_picName, EAction::show_pic)
                                                : DataHelper::IsExistPictureStatisticsAction(
                                                      m_picName, int(Action_ImageFunnel::show));
  if (isKnown)
    return;
  Send_ImageFunnel(Action_ImageFunnel::show, m_picName, m_extraData->GetPicClickExtraData(m_picName).get());
  Liquidity::CheckPictureAction(Action_LiquidityPicRecord::show, m_picName);
  if (m_extraData->isRecommend)
    CheckSend_ShowRecommendPic(m_picName);
}

void ImageShowChecker::ReportLike() const
{
  static PerRun<std::unordered_set<std::string>> showRecordList;
  if (ScreenOpeners::GetWorksTag() != PaintTagType::favorite)
    return;
  const bool isNew = showRecordList->insert(m_picName).second;
  if (isNew)
    Send_Act_Like_Pic_WithoutCheck(Action_Act_Like_Pic::show, m_picName);
}

}  // namespace vessa
