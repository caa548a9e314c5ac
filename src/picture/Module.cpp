#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "picture/EndingFrameHelper.h"
#include "picture/GameStartController.h"
#include "picture/ImageSender.h"
#include "picture/OutgoingPictures.h"
#include "picture/PaintRecoverTools.h"
#include "picture/Panel_DataRecovery.h"
#include "picture/Panel_FinishTransView.h"
#include "picture/Panel_FinishView.h"
#include "picture/Panel_PaintDetail.h"
#include "picture/Panel_PaintFinishTransition.h"
#include "picture/Panel_ShareAndSaveView.h"
#include "picture/Panel_StoryFinish.h"
#include "picture/Panel_WallPaperFullView.h"
#include "picture/PicPaintDateComponent.h"
#include "picture/PreloadPictureManager.h"
#include "picture/RecommendPanel.h"
#include "picture/SavePicRenderController.h"
#include "picture/ShareManager.h"
#include "picture/frames/FrameRenderComp.h"
#include "picture/frames/Panel_FrameSelectView.h"
#include "picture/more/DetailBtnNewComp.h"
#include "picture/more/Panel_MoreBtnTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static void RegisterFilms()
{
  using namespace ScreenOpeners;
  IsVideoExist.Fill(
      [](const std::string& picName) { return ShareManager::Instance()->IsVideoExist(picName); });
  CreateVideo.Fill([](const Tracked* owner, const std::string& picName, std::function<void(float)> onProgress,
                      Answer onFinish) {
    ShareManager::Instance()->CreateVideo(owner, picName, std::move(onProgress), std::move(onFinish));
  });
  ShareVideo.Fill([](const Tracked* owner, const std::string& picName, Answer onFinish) {
    ShareManager::Instance()->ShareVideoToSocial(owner, picName, std::move(onFinish));
  });
  SaveVideo.Fill([](const std::string& picName) { ShareManager::Instance()->SaveVideoToAlbum(picName); });
  CheckLoadEndingFrame.Fill([] { EndingFrameHelper::Instance()->CheckLoadEndingFrame(); });
}

static void RegisterOutgoingPictures()
{
  using namespace ScreenOpeners;
  SendImage.Fill([](const Tracked* owner, ImagePlace place, OutgoingImage image, Answer onFinish) {
    ImageSender::Instance()->Send(owner, place, std::move(image), std::move(onFinish));
  });
  SavePicture.Fill([](const std::string& picName, bool asWallpaper) {
    OutgoingPictures::Send(ImageSender::Instance(), asWallpaper ? ImagePlace::WallPaper : ImagePlace::Album,
                           picName, nullptr);
  });
  SharePicture.Fill([](const Tracked* owner, const std::string& picName, Answer onFinish) {
    OutgoingPictures::Send(owner, ImagePlace::Share, picName, onFinish);
  });
  ShareCard.Fill([](const Tracked* owner, const Card& card, Answer onFinish) {
    RenderAndSendCard(owner, ImagePlace::Share, card, onFinish);
  });
  SaveCard.Fill([](const Tracked* owner, const Card& card, Answer onFinish) {
    RenderAndSendCard(owner, ImagePlace::Album, card, onFinish);
  });
  SaveJigsaw.Fill([](const std::vector<std::string>& picNames, bool useWaterMark) {
    OutgoingPictures::SendJigsaw(ImageSender::Instance(), ImagePlace::Album, picNames, useWaterMark, nullptr);
  });
  ShareJigsaw.Fill(
      [](const Tracked* owner, const std::vector<std::string>& picNames, bool useWaterMark, Answer onFinish) {
        OutgoingPictures::SendJigsaw(owner, ImagePlace::Share, picNames, useWaterMark, onFinish);
      });
}

void RegisterPicture()
{
  StartUp::Fill<PreloadPictureManager>(StartUpStep::PreloadPictureManager);
  Templates::Register<FinishPicturePanel>();
  Templates::Register<DetailPicturePanel>();
  Templates::Register<DetailBtnNewComp>();
  Templates::Register<OneFrameComp>();
  Templates::Register<DetailFrameComp>();
  Templates::Register<FrameRenderComp>();
  Templates::Register<FrameSelectItem>();
  Templates::Register<StoryPage>();
  Templates::Register<VideoCreateComp>();
  Templates::Register<WaterMarkPanel>();
  Templates::Register<RecommendPanel>();
  Templates::Register<PicPaintDateComponent>();
  UIManager::RegisterWindow<Panel_FrameSelectView>();
  UIManager::RegisterWindow<Panel_MoreBtnTipView>();
  UIManager::RegisterWindow<Panel_DataRecovery>();
  UIManager::RegisterWindow<Panel_FinishTransView>();
  UIManager::RegisterWindow<Panel_PaintDetail>();
  UIManager::RegisterWindow<Panel_PaintFinish>();
  UIManager::RegisterWindow<Panel_PaintFinishTransition>();
  UIManager::RegisterWindow<Panel_ShareAndSaveView>();
  UIManager::RegisterWindow<Panel_StoryFinish>();
  UIManager::RegisterWindow<Panel_WallPaperFullView>();
  PaintRecoverTools::MendWorksAtStart();
  ScreenOpeners::StartPicture.Fill([](const std::string& picName, bool waitsForVideo) {
    GameStartController::Instance()->StartGame(picName, waitsForVideo);
  });
  ScreenOpeners::StartPictureAnew.Fill(
      [](const std::string& picName) { GameStartController::Instance()->StartAnew(picName); });
  ScreenOpeners::EnterPreparedPicture.Fill([](const std::string& picName) {
    return GameStartController::Instance()->EnterPreparedPicture(picName);
  });
  ScreenOpeners::StopPicture.Fill(
      [](const std::string& picName) { GameStartController::Instance()->StopGame(picName); });
  ScreenOpeners::GetPictureLoadState.Fill(
      [](const std::string& picName) { return GameStartController::Instance()->GetState(picName); });
  ScreenOpeners::FlyFinishedPicture.Fill(&PictureFlight::Fly<Panel_PaintFinishTransition>);
  RegisterOutgoingPictures();
  RegisterFilms();
}

}  // namespace vessa
