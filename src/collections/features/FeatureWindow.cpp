#include "collections/features/FeatureWindow.h"

#include <algorithm>

#include "analytics/PictureEvents.h"
#include "app/PopUITaskMananger.h"
#include "collections/CollectionCard.h"
#include "collections/features/FeaturePresent.h"
#include "collections/features/RewardWindow_Feature.h"
#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/events/Data.h"
#include "framework/events/Opening.h"
#include "framework/events/Rewards.h"
#include "framework/events/Screens.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "ui/texts/Localization.h"

namespace vessa {

using namespace StatisticsHelper;
using Sizes = ScrollViewItemSizeUtil;

void FeatureDetailBadgeComp::OnCreated()
{
  Subscribe(m_badgeBtn->onClick, &FeatureDetailBadgeComp::OnClick);
  Subscribe(m_progressBtn->onClick, &FeatureDetailBadgeComp::OnClick);
  Subscribe(GameResponse::Data::onFeatureRewardInfoChanged, &FeatureDetailBadgeComp::Refresh);
}

void FeatureDetailBadgeComp::SetConfigData(const NetFeatureConfig& config, bool isSame)
{
  m_featureId = config.featureId;
  if (!isSame)
    m_icon->LoadPicture(config.badgePic);
  Refresh();
}

void FeatureDetailBadgeComp::Refresh()
{
  const NetFeatureConfig* const config = NetDataHelper::GetNetFeatureConfig(m_featureId);
  if (!config)
    return;
  const Vec2Int progress = NetDataHelper::GetFeatureFinishProgress(config, true);
  m_txt_progress->SetText(Format("{0}/{1}", progress.x, progress.y));
  m_progressBar->SetFill(GetShare(progress));
  const FeatureRewardStatus status = DataHelper::GetFeatureRewardType(m_featureId);
  m_obj_haveReward->SetActive(status != FeatureRewardStatus::Got);
  m_obj_noReward->SetActive(status == FeatureRewardStatus::Got);
  m_iconGray->SetUseGray(status == FeatureRewardStatus::UnFinish);
}

void FeatureDetailBadgeComp::OnClick()
{
  RewardWindow_Feature::ShowView(m_featureId);
}

// Windows of collections and stories share this record of what was opened last.
static PerRun<CollectionWindow::Last> lastFeature;

CollectionWindow::Last& FeatureWindow::GetLast() const
{
  return *lastFeature;
}

IPictureWindowAgent* FeatureWindow::Open(const std::string& className, const CollectionRequest& request)
{
  IPictureWindowAgent* const window = CollectionWindow::Open(className, *lastFeature, request);
  if (window) {
    SetShownFeature(lastFeature->source);
    FeatureAndEventRedPointCheckCtrl::Instance()->ShowFeatureDetail(lastFeature->id);
  }
  return window;
}

const NetFeatureConfig* FeatureWindow::GetConfig() const
{
  return NetDataHelper::GetNetFeatureConfig(GetId());
}

std::optional<CollectionHead::Info> FeatureWindow::GetInfo() const
{
  const NetFeatureConfig* const config = GetConfig();
  if (!config)
    return {};
  return CollectionHead::Info{.detailPic = config->detailPic,
                              .title = config->title,
                              .describe = config->describe,
                              .authorPic = config->authorPic,
                              .authorName = config->authorName,
                              .share = GetShare(NetDataHelper::GetFeatureFinishProgress(config, true))};
}

void FeatureWindow::Load(Answer onFinish)
{
  NetConfigDataLoadHelper::LoadTargetFeatureConfig(this, GetId(), std::move(onFinish));
}

void FeatureWindow::RaiseShown() const
{
  UIBridge::onFeatureThemeDetailViewAfterShow.Raise({});
}

void FeatureWindow::RaiseLeft() const
{
  UIBridge::onFeatureThemeDetailViewHandHide.Raise({.featureId = GetId(), .openSource = GetLast().source});
}

void FeatureWindow::OnRefreshed(bool isSame)
{
  m_badge->SetConfigData(*GetConfig(), isSame);
}

PictureRowPtr FeatureWindow::MakeFeatureRow(const std::string& picName)
{
  constexpr auto type = DataHelper::PicTypeInUI::feature;
  return MakeRow(DataHelper::GetPicDataWithType(picName, type), type,
                 [id = GetId(), source = GetLast().source] {
                   SendFeatureFunnelStatistics(Action_FeatureFunner::start, source, id);
                 });
}

void FeatureWindow::OnInit()
{
  CollectionWindow::OnInit();
  Subscribe(UIBridge::onRewardAniWindowClose, &FeatureWindow::OnRewardFlown);
}

void FeatureWindow::OnAfterShow(UIWindowContextData* showData)
{
  const auto* const request = OpenedWith<CollectionRequest>(showData);
  if (request && request->autoGetReward)
    CheckToGetReward();
  CollectionWindow::OnAfterShow(showData);
}

void FeatureWindow::OnBeforeHide(UIWindowContextData* hideData)
{
  m_waitForScrollToRewardItem = false;
  CollectionWindow::OnBeforeHide(hideData);
}

void FeatureWindow::PlayFinishFeature(IPictureWindowAgent* window, const Tracked*, ScreenOpeners::Done done)
{
  auto* const feature = dynamic_cast<FeatureWindow*>(window);
  if (feature && feature->IsShown()) {
    feature->Refresh();
    feature->CheckToGetReward();
  }
  ScreenOpeners::CallNow(done);
}

void FeatureWindow::CheckToGetReward()
{
  if (DataHelper::GetFeatureRewardType(GetId()) != FeatureRewardStatus::NoGet)
    return;
  if (!GetConfig())
    return Log::Error("Feature Reward is NoGet,but FeatureConfig is null, featureId:" + GetId());
  HideRewardPicture();
  const Ref<FeatureWindow> self(this);
  const auto isDue = [self, id = GetId()] {
    return self && self->IsShown() && self->GetId() == id &&
           DataHelper::GetFeatureRewardType(id) == FeatureRewardStatus::NoGet;
  };
  PopUITaskMananger::Instance()->AddWindow<RewardWindow_Feature>(
      PopWindowScene::Feature, isDue, [self] { return self->ShowReward(); }, PopUpKind::Earned);
}

BaseWindow* FeatureWindow::ShowReward()
{
  SendFeatureFunnelStatistics(Action_FeatureFunner::get_reward, GetLast().source, GetId());
  m_waitForScrollToRewardItem = true;
  return RewardWindow_Feature::ShowView(GetId());
}

int FeatureWindow::FindRewardPicture() const
{
  const PicDataPtr picture = NetDataHelper::GetFreatureStoryRewardPicData(GetConfig());
  return picture ? GetList().FindEntry(picture->GetPicNameID(), 0) : -1;
}

// Scrolls past the reward picture, which is the first in the list. It comes into view after the other rewards
// have flown to their counters.
void FeatureWindow::HideRewardPicture()
{
  GridView& list = GetList();
  const ScrollViewItemData* const reward = list.GetDataByIndex(FindRewardPicture());
  const float hidden = reward ? reward->GetSize().y - reward->GetPresetPos().y - barHeight : 0;
  if (hidden <= list.GetContentPosition().y)
    return;
  list.StopMovement();
  list.SetContentPosition({0, hidden}, true);
  list.Refresh(true);
  FollowList();
}

void FeatureWindow::OnRewardFlown()
{
  const bool hasWaited = std::exchange(m_waitForScrollToRewardItem, false);
  if (!hasWaited || !IsShown())
    return;
  if (const int reward = FindRewardPicture(); reward >= 0)
    GetList().ScrollToItem(reward, 1);
}

std::vector<FeatureWindow::Section> FeatureWindow::ListSections(bool (*isListed)(const PicDataPtr&)) const
{
  std::vector<Section> sections;
  const NetFeatureConfig& config = *GetConfig();
  std::vector<std::string> rest;
  for (const std::string& name : config.picList) {
    const PicDataPtr picture = DataHelper::GetPicDataWithType(name, DataHelper::PicTypeInUI::feature);
    if (picture && isListed(picture))
      rest.push_back(name);
  }
  for (const FeatureGroupInfo& group : config.groupInfos) {
    Section section{.title = group.desc_key};
    for (const std::string& name : group.images) {
      if (std::erase(rest, name) > 0)
        section.pictures.push_back(name);
    }
    if (!section.pictures.empty())
      sections.push_back(std::move(section));
  }
  const bool hasTitles = !sections.empty();
  if (!rest.empty())
    sections.push_back({.pictures = std::move(rest)});
  const PicDataPtr reward = NetDataHelper::GetFreatureStoryRewardPicData(&config);
  // An earned picture stays if the server adds more pictures to the collection later.
  const bool isEarned = DataHelper::GetFeatureRewardType(config.featureId) != FeatureRewardStatus::UnFinish ||
                        NetDataHelper::IsFeatureAllFinished(&config, true);
  if (reward && !sections.empty() && isEarned) {
    // false if the player already had the picture
    const bool isPresent = FeaturePresent::HasPicture(config.featureId);
    sections.insert(sections.begin(), {.title = hasTitles && isPresent ? "Reward" : "",
                                       .pictures = {reward->GetPicNameID()},
                                       .isReward = true});
  }
  return sections;
}

static bool IsShownToday(const PicDataPtr& picture)
{
  const auto* const own = dynamic_cast<const FeaturePicture*>(picture.get());
  return !own || own->CanShow();
}

CollectionWindow::Entries Panel_FeatureThemeDetailView_New::MakeEntries()
{
  const float width = Sizes::Get_Real_OneRawItemWidth(Sizes::GetListAdaptType());
  Entries entries;
  for (const Section& section : ListSections(&IsShownToday)) {
    if (!section.title.empty())
      entries.push_back(std::make_shared<ScrollViewItemData>(
          "SectorTitleDetailListItem", section.title, Vec2{width, entries.empty() ? 100.0f : 130.0f}, true));
    for (const std::string& name : section.pictures)
      entries.push_back(MakeEntry(MakeFeatureRow(name), section.isReward));
  }
  return entries;
}

void SectorTitleDetailListItem::OnRefreshData(int, const std::any& data)
{
  SetLocalizationText(m_text, std::any_cast<const std::string&>(data));
}

}  // namespace vessa
