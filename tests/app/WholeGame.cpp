#include "tests/app/WholeGame.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "app/GameHelper.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "app/Panel_HidePictureGuide.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/TextureImage.h"
#include "framework/events/Opening.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetDataHelper.h"
#include "paint/GridCoreData.h"
#include "paint/PaintController.h"
#include "paintview/BlockPanel.h"
#include "paintview/PaintViewHost.h"
#include "tools/pictures/TestPicture.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static SampleContent MakeContent(int pictureCount, const std::function<void(SampleContent&)>& change)
{
  SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  if (pictureCount > 0) {
    content.Multiply(pictureCount);
    content.pageSize = pictureCount;
  }
  if (change)
    change(content);
  return content;
}

WholeGame::WholeGame(const RunOptions& options, int pictureCount, const SampleFault& fault,
                     const std::function<void(SampleContent&)>& change)
    : server(std::make_shared<SampleServer>(MakeContent(pictureCount, change))), app(options)
{
  server->AddFault(fault);
  RegisterModules();
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  if (BeforeStart::m_prepare)
    BeforeStart::m_prepare();
  app.Start("Game");
  GameManager::Instance();
  WaitFor("GameMainWindow");
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  // Turns off questions and guides that would open by themselves during the tests.
  GamePrefs::SetBool(GamePrefsKey::HasShownSamplingSurveyView, true);
  GamePrefs::SetBool(GamePrefsKey::ForUTagSelectPopViewShown, true);
  GlobalData::FaceBookGateLastOpenCount = 100000;
  Panel_HidePictureGuide::SetPicCountRecordShowColoredGuide(100000);
  // waits until the gallery has received its list of pictures
  app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(0); });
  const std::string file = pictures::MakeTestPicture({.rooms = 6, .colours = 2}).file;
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    if (DataHelper::IsBuiltinPicData(name) || DataHelper::GetGenericPicData(name)->GetIsAPPic())
      continue;  // built-in pictures have their own files, and the test file doesn't fit animated pictures
    (DataHelper::GetPicUnlokData(DataHelper::GetGenericPicData(name)) ? open : locked).push_back(name);
    server->SetFile(NetAssetDataProxy::Get()->GetPicAssetConfig(name)->npicUrl, file);
  }
  // Moves pictures of collections to the end, since closing a finished one can lead to its collection.
  std::ranges::stable_partition(
      open, [](const std::string& name) { return !NetDataHelper::GetPicFeaturePicInfo(name); });
  Pass(1);  // time to load the gallery's thumbnails
}

void WholeGame::Pass(float seconds)
{
  StepFor(app, seconds);
}

bool WholeGame::IsShown(const std::string& window) const
{
  return UIManager::Instance()->IsWindowShown(window);
}

bool WholeGame::WaitFor(const std::string& window, float seconds)
{
  return app.StepUntil([&] { return IsShown(window) && !UIManager::Instance()->GetWindow(window)->IsLock(); },
                       seconds);
}

bool WholeGame::IsVisible(const char* path) const
{
  const SceneObject* const object = app.Find(path);
  return object && object->IsActiveInTree();
}

// Presses the back key and waits, since the phone delivers the key with a delay.
void WholeGame::GoBack()
{
  app.SendKey("Escape");
  Pass(0.1f);
}

void WholeGame::Touch(const std::string& picture, PicViewType type)
{
  UIBridge::onPictureItemClick.Raise(
      {.picName = picture,
       .extraData = std::make_shared<NormalPicClickExtraData>(type, DataHelper::PicTypeInUI::gallery)});
}

static TextureImage* FindImage(IPictureWindowAgent& list, const std::string& picture)
{
  const SceneObject* const place = list.GetPictureRectTransform(picture);
  const auto images = place ? place->GetAllBelow<TextureImage>() : std::vector<TextureImage*>();
  return images.empty() ? nullptr : images.front();
}

Rect WholeGame::FindThumbnail(IPictureWindowAgent& list, const std::string& picture)
{
  const TextureImage* const image = FindImage(list, picture);
  EXPECT_TRUE(image) << picture;
  return image ? PlaceOnScreen(image->GetObject()) : Rect();
}

bool WholeGame::ShowsThumbnail(IPictureWindowAgent& list, const std::string& picture)
{
  return app.StepUntil(
      [&] {
        const TextureImage* const image = FindImage(list, picture);
        return image && image->GetTexture() && image->GetObject().IsActiveInTree();
      },
      5);
}

void WholeGame::TapThumbnail(IPictureWindowAgent& list, const std::string& picture)
{
  EXPECT_TRUE(ShowsThumbnail(list, picture)) << picture;
  Pass(1);
  app.Tap(FindThumbnail(list, picture).Center());
}

bool WholeGame::IsPainting(const std::string& picture)
{
  return WaitFor("Panel_PaintView") && !IsShown("GameMainWindow") &&
         PaintController::Instance()->GetCurrentPicNameID() == picture;
}

bool WholeGame::TakesPaint()
{
  PaintController& painting = *PaintController::Instance();
  // keeps the data, since the touch may close the picture
  const PaintTextureDataPtr data = painting.ShareCurrentPaintTextureData();
  for (const RoomGroupPtr& group : data->roomGroups) {
    for (const RoomPtr& room : group->rooms) {
      if (painting.GetCurrentRuntimeData()->IsPainted(room->roomID))
        continue;
      PaintViewHost::Instance()->GetBlockPanel().SelectItemByGroupId(group->groupID, true);
      app.Tap(painting.RoomToScreenPos(*room));
      const auto isPainted = [&] {
        const auto painted = painting.GetCurrentRuntimeData();
        return painted && painted->IsPainted(room->roomID);
      };
      return app.StepUntil(isPainted, 1);
    }
  }
  return false;
}

void WholeGame::PaintAll()
{
  GameHelper::AutoPaintAll();
}

void WholeGame::Finish()
{
  PaintAll();
  const auto isShown = [](const char* window) { return UIManager::Instance()->IsWindowShown(window); };
  EXPECT_TRUE(
      app.StepUntil([&] { return isShown("Panel_PaintFinish") || isShown("Panel_FinishTransView"); }));
  const bool isStory = isShown("Panel_FinishTransView");
  if (isStory) {
    EXPECT_TRUE(WaitFor("Panel_FinishTransView"));
    app.Tap("Panel_FinishTransView/btn_continue");
  }
  EXPECT_TRUE(WaitFor(isStory ? "Panel_StoryFinish" : "Panel_PaintFinish"));
  Pass(5);
}

}  // namespace vessa
