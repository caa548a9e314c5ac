#include <thread>

#include "engine/files/Settings.h"
#include "framework/formats/SExtensions.h"
#include "tests/sdk/PhoneTest.h"

using namespace vessa;

namespace {

// Records events and callbacks of the phone bridge in `notes`.
class PhoneMessages : public PhoneTest {
public:
  PhoneMessages()
  {
    sdk.onLoginResult.Subscribe(this, &PhoneMessages::OnLogin);
    sdk.onSaveToPhotoAlbumResult.Subscribe(this, &PhoneMessages::Note<SavePhotoResult>);
    sdk.onSaveVideoToAlbumResult.Subscribe(this, &PhoneMessages::Note<SavePhotoResult>);
    sdk.onImagePickResult.Subscribe(this, &PhoneMessages::OnImage);
    sdk.onADRevenue.Subscribe(this, &PhoneMessages::OnRevenue);
    sdk.onRecieveMsgFromFb.Subscribe(this, &PhoneMessages::OnLink);
    sdk.onRecieveMsgFromAds.Subscribe(this, &PhoneMessages::OnAdLink);
    sdk.UMPShowComplete.Subscribe(this, &PhoneMessages::Note<bool>);
    SDKManager::onSDKReceiveServerConfig.Subscribe(this, &PhoneMessages::OnConfig);
    SDKManager::OnAppReturnFront.Subscribe(this, &PhoneMessages::Note<int>);
    sdk.ShareVideo(this, "", [this](ShareResult result) { Note(result); });
    sdk.SharePicture(this, "", [this](ShareResult result) { Note(result); });
    sdk.ApplayStoragePermission(this, [this](bool isGiven) { Note(isGiven); });
    sdk.CreateVideoResultCallback.Set(this, [this](bool isMade) { Note(isMade); });
    sdk.CreateVideoProgressCallback.Set(this, [this](float progress) { Note(progress * 100); });
    for (int i = 0; i < 5; ++i)
      app.Step();  // waits until the phone has answered the requests above
    notes.clear();
  }

  template <class T>
  void Note(const T& value)
  {
    notes += std::to_string(int(value)) + " ";
  }
  void OnLogin(const LoginPlatformResultInfo& info)
  {
    notes += std::to_string(int(info.result)) + info.userID + info.failedMsg + " ";
  }
  void OnImage(const ImagePickItemInfo& item)
  {
    notes += std::to_string(int(item.resultType)) + item.filePath + std::to_string(int(item.fileType)) + " ";
  }
  void OnRevenue(const ADRevenueInfo& info)
  {
    notes += info.currency + std::to_string(int(info.revenue)) + " ";
  }
  void OnLink(const SDKFbReturnMsg& link) { notes += link.EventID + "/" + link.EventType + " "; }
  void OnAdLink(const SDKAdsReturnMsg& link) { notes += link.ActionName + " "; }
  void OnConfig(const std::map<std::string, std::string>& config)
  {
    notes += std::to_string(config.size()) + " ";
  }

  std::string Send(const std::string& message, const std::string& text)
  {
    notes.clear();
    SDKManager::SendNativeMessage(message, text);
    app.Step();
    return notes;
  }

  std::string notes;
};

TEST_F(PhoneMessages, AreHandledEvenIfEmptyOrDamaged)
{
  const std::string revenue =
      R"({"adunit_format":"rv","currency":"USD","publisher_revenue":"2.5","netWorkName":"n","adType":1,"adunit_id":"a"})";
  struct Case {
    std::string message, ofEmpty, ofBad, good, ofGood;
  };
  const Case cases[] = {
      {"OnLoginResultMessage", "1 ", "", R"({"LoginResult":"Success","UserId":"7"})", "07 "},
      {"OnLoginResultMessage", "1 ", "", R"({"LoginResult":"Cancel","UserId":null})", "2 "},
      {"OnLoginResultMessage", "1 ", "", R"({"LoginResult":"No","Reason":"why"})", "1why "},
      {"OnSaveToPhotoAlbumResultMessage", "-1 ", "-1 ", "0", "0 "},
      {"OnSaveVideoToAlbumResultMessage", "0 ", "", "1", "2 "},
      {"OnImagePickerMessage", "", "", R"({"ErrorCode":0,"ResPath":"a","ResType":2})", "0a2 "},
      {"OnImagePickerMessage", "", "", R"({"ErrorCode":"2"})", "23 "},
      {"OnImagePickerMessage", "", "", "{}", "00 "},
      {"OnShareVideoResult", "1 ", "1 ", "2", "2 "},
      {"OnSharePictureResult", "0 ", "0 ", "0", "1 "},
      {"OnCreateVideoResult", "0 ", "0 ", "1", "1 "},
      {"OnCreateVideoProgress", "", "", "0.5", "50 "},
      {"OnADRevenueMsg", "", "", revenue, "USD2 "},
      {"GetAdServerConfig", "0 ", "0 ", R"({"a":"1","b":"2"})", "2 "},
      {"OnCallWhenApplicationFront", "", "", "3", "3 "},
      {"onUMPConsentComplete", "0 ", "0 ", "1", "1 "},
      {"c", "0 ", "0 ", "1", "1 "},
      {"TurnFromFirebaseCallBack", "", "", "open_deeplink,7", "7/ "},
      {"TurnFromFbCallBack", "", "", "vessa://pellora?c_Event_id=7&amp;c_type=picture", "7/picture "},
      {"TurnFromAdsCallBack", "", "", "vessa://ad?action=daily&from=ad", "daily "},
      {"Unknown", "", "", "", ""},
  };
  for (const Case& entry : cases) {
    EXPECT_EQ(Send(entry.message, ""), entry.ofEmpty) << entry.message;
    std::string noise(1 << 20, '{');
    for (std::size_t i = 0; i < noise.size(); i += 7)
      noise[i] = char(i * 31);
    for (const std::string& bad : {std::string("nonsense"), std::string(R"({"LoginResult":)"),
                                   std::string("\xff\xfe\"{"), std::string(R"([[1,{"a":[)"), noise})
      EXPECT_EQ(Send(entry.message, bad), entry.ofBad) << entry.message << ": " << bad.substr(0, 20);
    EXPECT_EQ(Send(entry.message, entry.good), entry.ofGood) << entry.message;
  }
}

TEST_F(PhoneMessages, AreIgnoredIfTheAdRevenueIsInvalid)
{
  const auto make = [](const std::string& revenue) {
    return R"({"adunit_format":"rv","currency":"USD","publisher_revenue":)" + revenue +
           R"(,"netWorkName":"n","adType":1,"adunit_id":"a"})";
  };
  EXPECT_EQ(Send("OnADRevenueMsg", make("0")), "USD0 ");
  for (const std::string revenue : {"-0.5", "null", "\"NaN\"", "\"much\"", "\"Infinity\""})
    EXPECT_EQ(Send("OnADRevenueMsg", make(revenue)), "") << revenue;
  EXPECT_EQ(Send("OnADRevenueMsg", R"({"publisher_revenue":1})"), "");
  EXPECT_EQ(errors.size(), 6u);
}

TEST_F(PhoneMessages, CanContainEncryptedEventIds)
{
  const std::string plus = Settings::Get("link-plus-marker");
  std::string id = "event", sent;
  do {
    id += "!";
    sent = SExtensions::Encrypt(id, Settings::Get("archive-pass-phrase"));
  } while (sent.find('+') == sent.npos);
  for (std::size_t at; (at = sent.find('+')) != sent.npos;)
    sent.replace(at, 1, plus);
  EXPECT_EQ(Send("TurnFromFbCallBack", "https://vessa.test/pellora?c_Event_id=" + sent + "&other=1"),
            id + "/ ");
}

TEST_F(PhoneMessages, KeepPartsOfUnhandledLinksForTheNext)
{
  sdk.onRecieveMsgFromFb.Clear();
  Send("TurnFromFbCallBack", "pellora?c_Event_id=7&c_type=picture");
  sdk.onRecieveMsgFromFb.Subscribe(this, &PhoneMessages::OnLink);
  EXPECT_EQ(Send("TurnFromFbCallBack", "pellora?c_Event_id=8&x=1"), "8/picture ");
  EXPECT_EQ(Send("TurnFromFbCallBack", "pellora?c_Event_id=9&x=1"), "9/ ");
}

TEST_F(PhoneMessages, ArriveInOrderFromOtherThreads)
{
  std::thread([] {
    for (int i = 0; i < 100; ++i)
      SDKManager::SendNativeMessage("OnCallWhenApplicationFront", std::to_string(i));
  }).join();
  std::string expected;
  for (int i = 0; i < 100; ++i)
    expected += std::to_string(i) + " ";
  app.Step();
  EXPECT_EQ(notes, expected);
}

}  // namespace
