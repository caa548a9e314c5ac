/*
 * Plays the phone's part for the iOS bridge: a message's name and text go into
 * SDKManager::SendNativeMessage, and the fixture writes each event or answer that follows as a
 * short text into `notes`. A table pairs messages with the exact notes they must cause and tells
 * whether an error is logged. Answers need a waiting caller, so AskAll sends the requests first,
 * and the application is stepped before the notes are read. The other tests send damaged messages
 * or call the bridge directly.
 */
#include <random>

#include "engine/files/Settings.h"
#include "engine/kit/StepFor.h"
#include "tests/sdk/PhoneTest.h"

using namespace vessa;

namespace {

// Records all events and answers of the bridge for iOS.
class IOSBridge : public testing::Test, public Tracked {
public:
  IOSBridge()
  {
    // The platform is set before the manager is fetched and initialised, so that both steps
    // already run for iOS.
    Settings::Set("platform", "IOS");
    // Subscribed before InitSDKManager, so that errors during the setup are recorded too.
    Log::onLine.Subscribe(this, &IOSBridge::NoteLine);
    sdk = SDKManager::Instance();
    sdk->InitSDKManager({});
    sdk->onLoginResult.Subscribe(this, &IOSBridge::OnPlayer);
    sdk->onSaveToPhotoAlbumResult.Subscribe(this, &IOSBridge::Note<SavePhotoResult>);
    sdk->onSaveVideoToAlbumResult.Subscribe(this, &IOSBridge::Note<SavePhotoResult>);
    sdk->onImagePickResult.Subscribe(this, &IOSBridge::OnImage);
    sdk->onADRevenue.Subscribe(this, &IOSBridge::OnRevenue);
    sdk->onEngineViewDidAppear.Subscribe(this, &IOSBridge::OnView);
    sdk->CreateVideoResultCallback.Set(this, [this](bool isMade) { Note(isMade); });
    // Multiplied by 100 because Note cuts off fractions: 0.5 is noted as 50 and not as 0.
    sdk->CreateVideoProgressCallback.Set(this, [this](float progress) { Note(progress * 100); });
    sdk->mShareVideoCallback.Set(this, [this](ShareResult result) { Note(result); });
    sdk->mSharePictureCallback.Set(this, [this](ShareResult result) { Note(result); });
    sdk->onAdjustDeferredDeeplinkCallback.Set(this, [this](const std::string& link) { notes += link + " "; });
    app.Step();
  }

  void NoteLine(LogLevel level, const std::string& line)
  {
    if (level == LogLevel::Error)
      errors.push_back(line);
  }
  // The cast to int turns a bool into 0 or 1 and an enum into its number. The space at the end
  // separates notes, so expected texts end with one too.
  template <class T>
  void Note(const T& value)
  {
    notes += std::to_string(int(value)) + " ";
  }
  // Result and platform are separated by spaces, but the three texts are joined directly: user 7
  // named Ann gives "0 3 7Ann ".
  void OnPlayer(const LoginPlatformResultInfo& info)
  {
    notes += std::to_string(int(info.result)) + " " + std::to_string(int(info.platformType)) + " " +
             info.userID + info.userName + info.failedMsg + " ";
  }
  // Joins result, path and file type without spaces: "0a1 " is result 0, path "a" and type 1,
  // while "30 " has an empty path.
  void OnImage(const ImagePickItemInfo& item)
  {
    notes += std::to_string(int(item.resultType)) + item.filePath + std::to_string(int(item.fileType)) + " ";
  }
  void OnRevenue(const ADRevenueInfo& info)
  {
    notes += info.currency + std::to_string(int(info.revenue)) + " ";
  }
  void OnView() { notes += "view "; }
  // Sends a request of each kind, so that all answers have a waiting caller.
  void AskAll()
  {
    const auto onFetched = [this](const GetAccountResultInfo& answer) {
      // Missing data is noted as "-", which keeps it apart from empty data such as "[]".
      notes += std::to_string(int(answer.Result)) + (answer.Data ? ToJson(*answer.Data) : "-") + " ";
    };
    const auto onWritten = [this](const UpdateAccountResultInfo& answer) { Note(answer.Result); };
    // The phone leaves these requests open, so that the message sent by the test is what answers
    // them.
    for (const char* const method :
         {"GetStoreData", "GetStorePicListData", "UpdateOrAddData", "DeleteStoreData",
          "BatchSetSubCollectionData", "GetCurrentLoginUserInfo"})
      LocalPhone::Current()->SetAnswer(method, PhoneAnswer::Never);
    sdk->GetStoreData(this, "users", "", onFetched);
    sdk->GetStorePicListData(this, "users", "picList", onFetched);
    sdk->UpdateOrAddData(this, "users", "key", 1, false, "", onWritten);
    // The table's answers refer to the name "batch". One for "other" finds no caller and must
    // cause no note.
    sdk->BatchSetSubCollectionData(this, "batch", "users", "picList", "[]", onWritten);
    sdk->DeleteStoreData(this, "users", [this](const DeleteAccountResultInfo& answer) {
      notes += std::to_string(answer.success) + answer.msg + " ";
    });
    sdk->GetUserInfo(this, [this](const LoginPlatformResultInfo& info) { OnPlayer(info); });
    sdk->RequestADPermission(this, [this](bool isGiven) { Note(isGiven); });
    sdk->AddDocumentListener(this, "users",
                             [this](const AccountDocPushInfo& push) { notes += ToJson(push.Data) + " "; });
  }
  // Clears the notes of earlier requests, so that the returned text belongs to this message alone.
  // `errors` is kept, so an error from the setup or from AskAll counts as well. The steps give
  // answers that come in a later frame time to arrive.
  std::string Send(const std::string& message, const std::string& text)
  {
    notes.clear();
    SDKManager::SendNativeMessage(message, text);
    StepFor(app, 0.1f);
    return notes;
  }

  Application app;
  // Not owned: the manager ends with the application.
  SDKManager* sdk = nullptr;
  std::string notes;
  std::vector<std::string> errors;
};

// A message from the phone and the notes that it should cause. `isError` tells whether an error is logged.
struct Message {
  // An empty `heard` means that the message must cause no event and no answer.
  const char *name, *text, *heard;
  bool isError = false;
};
constexpr char player[] =
    R"({"resultType":1,"platformType":3,"userID":"7","userName":"Ann","userPhotoURL":"","loginErrorMsg":null})";
constexpr char revenue[] =
    R"({"adType":1,"adFormat":"rv","currency":"USD","revenue":"2.5","netWorkName":"n","adUnitId":"a"})";
// Numbers from the phone are translated, and differently for each message: "1" for a saved picture
// is noted as 2, but "2" for a saved video as 1. An unknown "7" is dropped for a saved picture,
// yet noted as 1 for a shared video. Likewise, "true" means result 0 for a batch but 1 for a
// single write.
const Message messages[] = {
    {"OnLoginResultMessage", "", "1 -1 resultStr is null! "},
    {"OnLoginResultMessage", player, "0 3 7Ann "},
    {"OnLoginResultMessage", "{", "", true},
    {"OnLoginResultMessage", "null", ""},
    {"OnLoginResultMessage", R"({"resultType":1,"userID":"7"})", "", true},
    {"OnSaveToPhotoAlbumResultMessage", "", "0 "},
    {"OnSaveToPhotoAlbumResultMessage", "1", "2 "},
    {"OnSaveToPhotoAlbumResultMessage", "7", ""},
    {"OnSaveVideoToAlbumResultMessage", "2", "1 "},
    {"OnSharePictureResult", "0", "0 "},
    {"OnSharePictureResult", "2", "2 "},
    {"OnShareVideoResult", "7", "1 "},
    {"OnCreateVideoResult", "1", "1 "},
    {"OnCreateVideoProgress", "0.5", "50 "},
    {"OnCreateVideoProgress", "half", ""},
    {"OnADRevenueMsg", revenue, "USD2 "},
    {"OnADRevenueMsg", R"({"revenue":-1})", "", true},
    {"OnImagePickerMessage", "", "30 "},
    {"OnImagePickerMessage", R"({"resultCode":"0","fileType":"2","filePath":"a"})", "0a1 "},
    {"OnImagePickerMessage", R"({"resultCode":"1","fileType":"3"})", "12 "},
    {"OnAdjustDeferredDeeplinkMsg", "link", "link "},
    {"OnEngineViewDidAppear", "", "view "},
    {"OnRequestADPermissionResultMessage", "1", "1 "},
    {"__OnGetStoreDataCallback", R"({"data":{"a":1}})", R"(0{"a":1} )"},
    {"__OnGetStorePicListData", R"({"data":[]})", "0[] "},
    {"__OnDeleteStoreDataCallback", "", "1 "},
    {"__OnDeleteStoreDataCallback", "why", "0why "},
    {"__OnGetCurrentLoginUserInfoCallback", R"({"userID":"7","userName":1,"userPhotoURL":""})", "0 -1 7 "},
    {"__OnGetCurrentLoginUserInfoCallback", "", "1 -1  "},
    {"__OnUpdateOrAddDataCallback", "1", "0 "},
    {"__OnUpdateOrAddDataCallback", "true", "1 "},
    {"__OnDocumentListenerCallback", R"({"data":{"b":2}})", R"({"b":2} )"},
    {"__OnBatchSetSubCollectionData", R"({"key":"batch","result":"true"})", "0 "},
    {"__OnBatchSetSubCollectionData", R"({"key":"other","result":"true"})", ""},
};

}  // namespace

// Uses WithParamInterface because IOSBridge already derives from testing::Test, and TestWithParam
// would add a second such base.
struct IOSMessages : IOSBridge, testing::WithParamInterface<Message> {};

TEST_P(IOSMessages, TriggerTheExpectedEventOrCallback)
{
  const auto& [name, text, heard, isError] = GetParam();
  // Sends no requests before a login message, which would end them, as the player may have changed.
  if (name != std::string("OnLoginResultMessage"))
    AskAll();
  EXPECT_EQ(Send(name, text), heard) << text;
  EXPECT_EQ(!errors.empty(), isError) << text;
}

INSTANTIATE_TEST_SUITE_P(All, IOSMessages, testing::ValuesIn(messages));

TEST_F(IOSBridge, SurvivesDamagedMessages)
{
  // The fixed seed repeats the same sequence in every run, so a failure can be reproduced. Nothing
  // is compared here: the test passes if the program survives.
  std::mt19937 random(1);
  Log::SetOutput(LogLevel::Nothing);
  AskAll();
  for (int i = 0; i < 1000; ++i) {
    const Message& message = messages[random() % std::size(messages)];
    std::string text = message.text;
    // The + 1 lets the text keep its full length and avoids a division by zero if it is empty.
    text.resize(random() % (text.size() + 1));
    // About half of the remaining texts also get one random byte. The check for an empty text must
    // come first, as the next line divides by the size.
    if (!text.empty() && random() % 2)
      text[random() % text.size()] = char(random());
    SDKManager::SendNativeMessage(message.name, text);
    app.Step();
  }
}

TEST_F(IOSBridge, ReturnsDefaultsForMissingFunctions)
{
  EXPECT_EQ(sdk->GetFreeStorageSpace(), -1);
  EXPECT_EQ(sdk->GetSDKUserID(), "no ios sdk");
  EXPECT_EQ(sdk->GetChannel(), "AppleStore");
  EXPECT_FALSE(sdk->IsGrantADPermission());
  EXPECT_FALSE(sdk->IsCanPlayVideo(""));
  EXPECT_EQ(sdk->GetVideoAdsReadyInfo(), std::nullopt);
  EXPECT_TRUE(sdk->Logout(LogoutPlatformType::Apple));
  EXPECT_EQ(sdk->GetSqliteString("key", "none"), "none");
  sdk->SetSqliteString("key", "text");
  EXPECT_EQ(sdk->GetSqliteString("key", "none"), "text");
  // Exactly one name is empty in each pass: the key while the first argument is "users", then the
  // first argument while the key is "key". No step follows, so the answer must arrive within the
  // call.
  for (const char* const key : {"", "key"}) {
    notes.clear();
    sdk->UpdateOrAddData(this, key[0] ? "" : "users", key, 1, false, "",
                         [this](const UpdateAccountResultInfo& answer) { Note(answer.Result); });
    EXPECT_EQ(notes, "1 ") << "at once, since a name is empty";
  }
}

TEST_F(IOSBridge, AnswersAllRequestsForTheNotificationPermission)
{
  // All three requests are made before a step, so a later one must not replace the callback of an
  // earlier one.
  for (int i = 0; i < 3; ++i)
    sdk->CheckIsAllowNotification([this](bool isAllowed) { Note(isAllowed); });
  StepFor(app, 1);
  // Three answers of one digit and one space make 6 characters.
  EXPECT_EQ(notes.size(), 6u) << notes;
}

TEST(IOS, TabletsDoNotVibrate)
{
  for (const int width : {1080, 1440}) {
    // Each width gets its own application and therefore a new manager. At a height of 1920, the
    // width of 1440 must count as a tablet.
    const Application app({.size = {width, 1920}});
    Settings::Set("platform", "IOS");
    EXPECT_EQ(SDKManager::Instance()->HasVibrator(), width == 1080);
  }
}
