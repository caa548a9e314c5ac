#include "collections/sets/PictureSetDetailWindow.h"

#include "analytics/PictureEvents.h"
#include "collections/CollectionCard.h"
#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/base/PerRun.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetSelectSetConfig.h"

namespace vessa {

using namespace StatisticsHelper;

static PerRun<CollectionWindow::Last> lastSet;

static Sences_SelectSetFunner GetSource()
{
  using From = Sences_FeatureFunner;
  using To = Sences_SelectSetFunner;
  switch (lastSet->source) {
    case From::gallery:
      return To::gallery;
    case From::banner:
      return To::banner;
    case From::popup_tip:
    case From::popup_window:
      return To::popup_window;
    case From::events:
      return To::events;
    case From::deeplink:
      return To::deeplink;
    case From::notification:
      return To::notification;
  }
  return To::gallery;
}

CollectionWindow::Last& PictureSetDetailWindow::GetLast() const
{
  return *lastSet;
}

IPictureWindowAgent* PictureSetDetailWindow::ShowView(const CollectionRequest& request)
{
  IPictureWindowAgent* const window = Open(std::string(className), *lastSet, request);
  if (window) {
    SetShownSelectSet(lastSet->id, GetSource());
    FeatureAndEventRedPointCheckCtrl::Instance()->ShowSelectSetDetail(lastSet->id);
  }
  return window;
}

std::optional<CollectionHead::Info> PictureSetDetailWindow::GetInfo() const
{
  const NetSelectSetConfig* const config = NetDataHelper::GetSelectSetConfig(GetId());
  if (!config)
    return {};
  return CollectionHead::Info{.detailPic = config->detailPic,
                              .title = config->title,
                              .describe = config->des,
                              .share = GetShare(NetDataHelper::GetSelectSetFinishProgress(config, false))};
}

void PictureSetDetailWindow::Load(Answer onFinish)
{
  NetConfigDataLoadHelper::LoadTargetSelectSetConfig(this, GetId(), std::move(onFinish));
}

CollectionWindow::Entries PictureSetDetailWindow::MakeEntries()
{
  const auto report = [id = GetId(), source = GetSource()] {
    SendSelectSetFunnelStatistics(Action_SelectSetFunner::start, source, id);
  };
  Entries entries;
  for (const std::string& name : NetDataHelper::GetSelectSetConfig(GetId())->picList) {
    const PicDataPtr picture = NetDataHelper::GetSelectSetPictureData(name);
    if (picture && picture->GetUnlockDate() <= DataHelper::GetTime())
      entries.push_back(MakeEntry(MakeRow(picture, DataHelper::PicTypeInUI::selectSet, report)));
  }
  return entries;
}

// Counts all pictures of the set, including those that become available later.
void PictureSetDetailWindow::OnRefreshed(bool)
{
  const Vec2Int progress =
      NetDataHelper::GetSelectSetFinishProgress(NetDataHelper::GetSelectSetConfig(GetId()), false);
  m_t2dPicNum->SetText(Format("{0}/{1}", progress.x, progress.y));
  m_progressBar->SetFill(GetShare(progress));
}

void PictureSetDetailWindow::RaiseShown() const
{
  UIBridge::onPictureSetDetailViewAfterShow.Raise({});
}

void PictureSetDetailWindow::RaiseLeft() const
{
  UIBridge::onPictureSetDetailViewHandHide.Raise({.id = GetId(), .openSource = GetSource()});
}

}  // namespace vessa
