#include "rewards/signin/Panel_ActivityReward_New.h"

#include "analytics/DialogEvents.h"
#include "app/InnerLinkHelper.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "engine/base/Log.h"
#include "engine/scene/Templates.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "rewards/RewardItem.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/Panel_TopMaskWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

Panel_ActivityReward_New* Panel_ActivityReward_New::ShowView(const std::string& eventId)
{
  return UIManager::Instance()->ShowWindow<Panel_ActivityReward_New>(
      std::make_shared<UIWindowContextData>("", eventId));
}

void Panel_ActivityReward_New::OnInit()
{
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadFacebookPicConfig,
            &Panel_ActivityReward_New::OnAfterFinishLoadFacebookPicConfig);
}

static BaseNetPictureComp& GetCover(const SceneObject& panel)
{
  return *panel.Find("stamp")->Get<BaseNetPictureComp>();
}

void Panel_ActivityReward_New::ReleaseCover()
{
  if (m_panel)
    GetCover(*m_panel).ReleaseTexture(false);
}

void Panel_ActivityReward_New::ShowPanel(SceneObject& panel)
{
  ReleaseCover();
  for (SceneObject* const other :
       {m_loadingObj.Get(), m_bonusObj.Get(), m_singlePicObj.Get(), m_featureObj.Get(), m_rewardObj.Get(),
        m_unknowObj.Get(), m_errorObj.Get(), m_protocolErrorObj.Get()})
    other->SetActive(other == &panel);
  m_panel = &panel;
}

void Panel_ActivityReward_New::OnBeforeShow(UIWindowContextData* showData)
{
  const std::string* const eventId = OpenedWith<std::string>(showData);
  m_visit = std::make_unique<Tracked>();
  m_isAnswered = false;
  if (!eventId || eventId->empty()) {
    Log::Error("Check your open params Panel_activityReward_New");
    return ShowPanel(*m_errorObj);
  }
  ShowPanel(*m_loadingObj);
  StatisticsHelper::Send_ClaimBonus(StatisticsHelper::Action_ClaimBonus::try_claim);
  NetConfigDataLoader::RequestFacebookPicConfig(m_visit.get(), *eventId,
                                                [this](NetLoadResponseType result) { OnAnswer(result); });
}

void Panel_ActivityReward_New::OnAnswer(NetLoadResponseType result)
{
  if (result == NetLoadResponseType::Success)
    m_isAnswered = true;
  else
    ShowFailure(result);
}

void Panel_ActivityReward_New::ShowFailure(NetLoadResponseType result)
{
  ShowPanel(result == NetLoadResponseType::JsonDataError ? *m_protocolErrorObj : *m_errorObj);
}

void Panel_ActivityReward_New::OnAfterFinishLoadFacebookPicConfig(const FinishLoadFacebookPicConfigArgs& args)
{
  const bool isAnswered = std::exchange(m_isAnswered, false);
  if (!isAnswered || !args.config || !IsShown())
    return;
  m_event = args.config;
  const std::string& type = m_event->eventTypeStr;
  const bool isReward = type == "reward";
  if (m_event->eventId.empty())
    ShowPanel(*m_protocolErrorObj);  // the reward can only be claimed with the event's ID
  else if (type.empty() || type == "bonus" || (isReward && m_event->picList.size() == 1))
    ShowCover(*m_bonusObj);
  else if (type == "picture" && !m_event->picList.empty())
    ShowPicture();
  else if (type == "feature" || type == "story")
    ShowCover(*m_featureObj);
  else if (isReward)
    ShowRewards();
  else
    ShowPanel(*m_unknowObj);
}

void Panel_ActivityReward_New::ShowCover(SceneObject& panel)
{
  ShowPanel(panel);
  GetCover(panel).LoadPicture(m_event->showPicId);
}

// Shows the picture of the event. The player may have painted it already if the link is old.
void Panel_ActivityReward_New::ShowPicture()
{
  ShowCover(*m_singlePicObj);
  const bool isPainted = DataHelper::IsPictureHasFinished(m_event->picList[0].picName);
  for (const auto& [label, fresh, painted] :
       {std::tuple("title", "Fresh from the easel", "You have painted this one"),
        {"des", "Nobody has painted this picture yet.", ""},
        {"btn/label", "Paint it", "Have a look"}})
    m_singlePicObj->Find(label)->Get<LocalizationAgent>()->SetText(isPainted ? painted : fresh);
}

void Panel_ActivityReward_New::ShowRewards()
{
  StatisticsHelper::Send_DeepLinkReward(m_event->eventId, StatisticsHelper::Action_DeepLinkReward::try_claim);
  ShowCover(*m_rewardObj);
  const auto& info = m_event->rewardInfo;
  m_rewardObj->Find("title")->Get<LocalizationAgent>()->SetText(info ? info->rewardTitleKey : "");
  m_rewardObj->Find("des")->Get<LocalizationAgent>()->SetText(info ? info->rewardDesKey : "");
  std::vector<AddPropInfo> rewards = info ? DataHelper::GetProps(*info) : std::vector<AddPropInfo>();
  if (!m_event->picList.empty())
    rewards.push_back({PropType::Pic, int(m_event->picList.size())});
  for (const AddPropInfo& reward : rewards) {
    RewardItem& item = *Templates::Make("ui/SmallRewardItem", *m_rewardObj->Find("items"))->Get<RewardItem>();
    item.Refresh({.ItemType = reward.type, .ItemNum = reward.count});
  }
}

SceneObject* Panel_ActivityReward_New::GetStartRect(PropType type)
{
  for (const RewardItem* const item : m_rewardObj->GetAllBelow<RewardItem>()) {
    if (item->GetData().ItemType == type)
      return &item->GetIcon();
  }
  return nullptr;
}

void Panel_ActivityReward_New::OnAfterHide(UIWindowContextData*)
{
  m_visit.reset();
  for (const auto& item : m_rewardObj->Find("items")->GetChildren())
    item->Destroy();
  ReleaseCover();
  m_event = nullptr;
}

void Panel_ActivityReward_New::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
  else if (m_panel == m_rewardObj)
    Claim();
  else if (m_panel == m_singlePicObj)
    OpenPicture();
  else if (m_panel == m_featureObj)
    OpenCollection();
  else if (m_panel == m_bonusObj)
    Finish();
  else
    Hide();
}

void Panel_ActivityReward_New::OpenPicture()
{
  const std::string picName = m_event->picList[0].picName;
  Hide();
  UIBridge::onPictureItemClick.Raise({.picName = picName,
                                      .extraData = std::make_shared<NormalPicClickExtraData>(
                                          PicViewType::DeepLink, DataHelper::PicTypeInUI::bonus)});
}

void Panel_ActivityReward_New::OpenCollection()
{
  const std::string link =
      "page:feature:" + m_event->objectId + (m_event->eventTypeStr == "story" ? ":story" : "");
  Hide();
  InnerLinkHelper::Open(link, InnerLinkSourceType::deeplink);
}

// Pays the hints, tokens and buckets of the event. Its pictures were already added when the server's answer
// arrived. If the reward is marked as private, the server must confirm the claim first.
void Panel_ActivityReward_New::Claim()
{
  const auto info = m_event->rewardInfo;
  if (info && info->isPrivate != 0) {
    NetConfigDataLoader::SendRedeemingRewardConfirmMsg(
        m_visit.get(), m_event->eventId, info,
        [this, mask = std::make_shared<TopMask>(true)](NetLoadResponseType result) mutable {
          mask.reset();
          if (result == NetLoadResponseType::Success)
            Finish();
          else
            ShowFailure(result);
        });
    return;
  }
  if (info)
    DataHelper::GatherRedeemingReward(m_event->eventId, *info);
  Finish();
}

void Panel_ActivityReward_New::Finish()
{
  const bool hasPictures = m_event && !m_event->picList.empty();
  Hide();
  if (hasPictures)
    InnerLinkHelper::JumpToBonus();
}

}  // namespace vessa
