#include "analytics/AdEvents.h"
#include "analytics/Liquidity.h"
#include "analytics/PictureEvents.h"
#include "app/GameHelper.h"
#include "app/GameMainWindow.h"
#include "app/Panel_LoadingMask.h"
#include "app/TokenOrVideo.h"
#include "app/UILogicController.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "data/Props.h"
#include "data/ServerConfigHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "framework/AppConst.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Finish.h"
#include "framework/events/Screens.h"
#include "sdk/SDKManager.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/UIManager.h"

// Handles the buttons of the picture's large view and of the finish screens. Also hides and shows the main
// window for other screens.
namespace vessa {

using StatisticsHelper::Scenes_ShowAd;

static void ReportDetailBtn(const DetailViewBtnClickArgs& args)
{
  using namespace StatisticsHelper;
  const auto sendFunnel = [&](Action_ImageFunnel action, Action_LiquidityPicRecord record) {
    Send_ImageFunnel(action, args.picName);
    Liquidity::CheckPictureAction(record, args.picName);
    SendFacebookImageEvent(action, args.picName, args.roomCount);
  };
  switch (args.btnType) {
    case DetailBtnType::SharePhoto:
    case DetailBtnType::ShareVideo:
      SendRecommended_Share(args.btnType == DetailBtnType::SharePhoto ? Type_Recommended_Share::pic
                                                                      : Type_Recommended_Share::video,
                            args.picName);
      return sendFunnel(Action_ImageFunnel::share, Action_LiquidityPicRecord::share);
    case DetailBtnType::SavePhoto:
    case DetailBtnType::SaveVideo:
      return sendFunnel(Action_ImageFunnel::save, Action_LiquidityPicRecord::save);
    case DetailBtnType::Like:
      Send_ImageFunnel(Action_ImageFunnel::like, args.picName);
      return Liquidity::CheckPictureAction(Action_LiquidityPicRecord::like, args.picName);
    case DetailBtnType::MoreStories:
      return Send_ImageFunnel(Action_ImageFunnel::more_stories, args.picName);
    default:
      return;
  }
}

static void DeleteJigsaw(const std::string& jigsawId)
{
  const auto jigsaw = DataHelper::GetJigsawPictureByJigsawId(jigsawId);
  if (!jigsaw)
    return Log::Error("尝试删除拼图，但拼图数据为null");
  {
    const Files::Together together;  // deletes either all pieces of the jigsaw or none
    for (const PicDataPtr& piece : jigsaw->GetPicList())
      DataHelper::DeletePicSaveData(piece->GetPicNameID(), true);
  }
  UIBridge::onAfterDeletePictureGroup.Raise({.groupId = jigsawId, .groupType = PictureGroupType::Jigsaw});
}

void UILogicController::OnDetailViewBtnClick(const DetailViewBtnClickArgs& args)
{
  ReportDetailBtn(args);
  switch (args.btnType) {
    case DetailBtnType::Continue:
      return OpenPicture(args.picName, true);
    case DetailBtnType::Restart:
      ShowLoadingView(args.picName);
      return UIBridge::onClickRePaint.Raise({.isInGame = false, .nameId = args.picName});
    case DetailBtnType::Delete:
      UIBridge::onClickDeleteMyPaint.Raise({.picName = args.picName});
      return UIBridge::onAfterDeletePicture.Raise({.picName = args.picName});
    case DetailBtnType::DeleteJigsaw:
      return DeleteJigsaw(args.groupId);
    case DetailBtnType::SharePhoto:
      return SharePhoto(args.picName);
    case DetailBtnType::SavePhoto:
      return SavePicture(args.picName);
    case DetailBtnType::WallPaper:
      return SetWallPaper(args.picName);
    case DetailBtnType::shareJigsaw:
      return ShareJigsawPhoto(args.groupId);
    case DetailBtnType::saveJigsaw:
      return SaveJigsawPicture(args.groupId);
    case DetailBtnType::WaterMark:
      return RemoveWaterMark(args.picName, "");
    case DetailBtnType::waterMarkJigsaw:
      return RemoveWaterMark("", args.groupId);
    default:  // the window handles its other buttons itself
      return;
  }
}

// Blocks input until the returned function is called or the player returns to the game, but for 3 seconds at
// most. After one second, the player can also close the mask.
static ScreenOpeners::Answer ShowMask()
{
  const int mask = Panel_LoadingMask::ShowView(
      {.closeBtnInterval = 1, .closeViewInterval = 3, .closewhenAppResume = true});
  return [mask](bool) { Panel_LoadingMask::HideView(mask); };
}

void UILogicController::SharePhoto(const std::string& picName)
{
  GameHelper::SharePicToSocial(this, picName, ShowMask());
  GameResponse::Common::onSharePicture.Raise({.picName = picName, .isVideo = false});
}

void UILogicController::DOShareVideo(const std::string& picName)
{
  GameHelper::ShareVideoToSocial(this, picName, ShowMask());
  GameResponse::Common::onSharePicture.Raise({.picName = picName, .isVideo = true});
}

static void CountSavedPicture()
{
  DataHelper::AddAchievementFinishCount(1, AchievementRewardType::SavePicture, -1);
}

void UILogicController::SavePicture(const std::string& picName)
{
  CountSavedPicture();
  ScreenOpeners::SavePicture(picName, false);
}

void UILogicController::DoSaveVideo(const std::string& picName)
{
  GameHelper::TryToApplyStorageAccess(this, [picName](bool isAllowed) {
    if (!isAllowed)
      return;
    CountSavedPicture();
    ScreenOpeners::SaveVideo(picName);
  });
}

// Returns the pieces of a jigsaw, which are shared and saved as one large picture.
static std::vector<std::string> ListPieces(const std::string& jigsawId)
{
  std::vector<std::string> pieces;
  if (const auto jigsaw = DataHelper::GetJigsawPictureByJigsawId(jigsawId)) {
    for (const PicDataPtr& piece : jigsaw->GetPicList())
      pieces.push_back(piece->GetPicNameID());
  }
  return pieces;
}

static bool NeedsWaterMark(const std::string& jigsawId)
{
  return !UIConfigHelper::GetVipRemoveWatermarkSwitch() && !DataHelper::IsJigsawHasRemoveWatermark(jigsawId);
}

void UILogicController::ShareJigsawPhoto(const std::string& jigsawId)
{
  ScreenOpeners::ShareJigsaw(this, ListPieces(jigsawId), NeedsWaterMark(jigsawId), ShowMask());
}

void UILogicController::SaveJigsawPicture(const std::string& jigsawId)
{
  ScreenOpeners::SaveJigsaw(ListPieces(jigsawId), NeedsWaterMark(jigsawId));
}

void UILogicController::SetWallPaper(const std::string& picName)
{
  MessageBox::Show(this, DataHelper::GetLocalizationText("set confirm"),
                   [picName] { ScreenOpeners::SavePicture(picName, true); });
}

// Offers to remove the watermark, which is the game's name on a picture, for a token or a video. Either
// picName or jigsawId is empty.
void UILogicController::RemoveWaterMark(const std::string& picName, const std::string& jigsawId)
{
  const auto give = [=](TokenOrVideo::Paid) {
    return jigsawId.empty() ? DataHelper::RemovePictureWatermark(picName)
                            : DataHelper::RemoveJigsawWaterMark(jigsawId);
  };
  TokenOrVideo::Ask(this, {.label = "RemoveWaterMark",
                           .scene = Scenes_ShowAd::remove_waterMark,
                           .picName = picName,
                           .give = give,
                           .thing = picName.empty() ? "deal/eraser" : "",
                           .question = "Without the name?",
                           .sceneWithoutToken = Scenes_ShowAd::click_watermark});
}

// Hides the main window after a collection or set has covered it.
void UILogicController::HideMain()
{
  UIManager::Instance()->HideWindow<GameMainWindow>();
}

static void ShowInGallery(int classId, const std::string& id, void (*moveTo)(const std::string& id))
{
  GameMainWindow::instance->ShowPanelAtOnce(GameMainPanelType::Gallery);
  if (ScreenOpeners::GetGalleryClass() != classId)
    ScreenOpeners::ChangeGalleryClass(classId, false);
  if (!id.empty())
    moveTo(id);
}

// Returns from a collection to the main window. If the collection was opened neither from the gallery nor
// from the News tab, scrolls to its place in the gallery.
void UILogicController::OnFeatureThemeDetailHide(const FeatureThemeDetailViewHandHideArgs& args)
{
  ShowMain();
  using Source = StatisticsHelper::Sences_FeatureFunner;
  if (args.openSource != Source::gallery && args.openSource != Source::events)
    ShowInGallery(AppConst::kPicClassId_Feature, args.featureId,
                  [](const std::string& id) { ScreenOpeners::MoveToFeatureItem(id); });
}

void UILogicController::OnPictureSetDetailHide(const PictureSetDetailViewHandHideArgs& args)
{
  ShowMain();
  using Source = StatisticsHelper::Sences_SelectSetFunner;
  if (args.openSource != Source::gallery && args.openSource != Source::events)
    ShowInGallery(AppConst::kPicClassId_SelectSet, args.id,
                  [](const std::string& id) { ScreenOpeners::MoveToSelectSetItem(id); });
}

void UILogicController::OpenUmpConsentView()
{
  SDKManager& sdk = *SDKManager::Instance();
  if (!sdk.IsGDPRUser())
    return;
  m_consentMask = Panel_LoadingMask::ShowView({.closeViewInterval = 15});
  sdk.ShowUMPConsentView();
}

void UILogicController::UMPShowComplete(bool success)
{
  Log::Info(std::string("UMPShowComplete:") + (success ? "True" : "False"));
  Panel_LoadingMask::HideView(m_consentMask);
}

void UILogicController::OnRefreshNetGlobalConfig()
{
  if (ServerConfigHelper::CanShowADFailedInfo())
    SDKManager::Instance()->OpenSendAdFailInfoEvent();
}

}  // namespace vessa
