#include <gtest/gtest.h>

#include "app/GameHelper.h"
#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/StepFor.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

class GameHelperTest : public testing::Test, public Tracked {
protected:
  GameHelperTest()
  {
    RegisterModules();
    SDKManager::Instance();
  }
  // Requests access to storage and touches the given button of the prompt. Returns the answers passed to the
  // callback: "yes " or "no ".
  std::string AskForStorage(const std::string& button)
  {
    std::string answers;
    GameHelper::TryToApplyStorageAccess(this, [&](bool isGiven) { answers += isGiven ? "yes " : "no "; });
    EXPECT_TRUE(app.StepUntil([&] { return UIManager::Instance()->IsWindowShown("Panel_MessageBox"); }, 1));
    StepFor(app, 1);
    EXPECT_TRUE(app.Tap("Panel_MessageBox/" + button)) << button;
    StepFor(app, 1);
    return answers;
  }

  Application app;
};

TEST_F(GameHelperTest, AddsDeviceDataToSupportMails)
{
  const std::string body = GameHelper::GetEmailDefualtContent();
  EXPECT_TRUE(body.starts_with("\n\n\n\n\n\n\n\n\n***Please don't delete the information below.***\n#"));
  EXPECT_TRUE(body.ends_with("#\n***Please don't delete the information above.***"));
  EXPECT_NE(body.find("\nSdkUserId:" + SDKManager::Instance()->GetSDKUserID() + "\n"), body.npos);
  EXPECT_NE(body.find("\nOther:{\"GPUName\":"), body.npos);
  EXPECT_EQ(body.find("{0}"), body.npos);
}

TEST_F(GameHelperTest, OpensTheSettingsAfterTwoPermissionRequests)
{
  LocalPhone& phone = *LocalPhone::Current();
  phone.SetValue("CheckStoragePermission", false);
  EXPECT_EQ(AskForStorage("btn2_no"), "no ");
  EXPECT_EQ(AskForStorage("btn2_ok"), "yes ");
  EXPECT_EQ(AskForStorage("btn2_ok"), "yes ");
  phone.RecordCalls();
  EXPECT_EQ(AskForStorage("btn1_ok"), "no ");
  EXPECT_EQ(phone.TakeCalls().back().method, "GoToSetting");
}

TEST(GameHelper, NeedsNoStoragePermissionOnIOS)
{
  const Application app;
  Settings::Set("platform", "IOS");
  int given = 0;
  GameHelper::TryToApplyStorageAccess({}, [&](bool isGiven) { given += isGiven; });
  EXPECT_EQ(given, 1);
}

TEST_F(GameHelperTest, EmptiesTheCacheFolders)
{
  const std::string keptFile = "PicSave/cat.pg";
  Files::Save(keptFile, std::string("kept"));
  for (const std::string folder : {"_TempCacheData", "_VFCache", "_VideoCache", "_ImagePickCache"}) {
    for (int i = 0; i < 100; ++i)
      Files::Save(folder + "/" + std::to_string(i) + ".jpg", std::string("frame"));
  }
  Files::WaitForAll();
  GameHelper::ClearTempCacheFile();
  EXPECT_TRUE(Files::List("_VFCache").empty());
  app.Step();
  EXPECT_EQ(Files::ListFolders("."), std::vector<std::string>({"Phone", "PicSave", "_ImagePickCache",
                                                               "_TempCacheData", "_VFCache", "_VideoCache"}));
  EXPECT_EQ(Files::Read(keptFile), "kept");
}

}  // namespace
