#include <filesystem>

#include "engine/base/Utf8.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/StepFor.h"
#include "phone/PhoneFolders.h"
#include "tests/sdk/PhoneTest.h"

using namespace vessa;

namespace {

// Answers received so far. A global variable, so that answers after the destruction of the caller are noticed
// as well.
std::string answers;

template <class T>
void Note(const T& answer)
{
  answers += std::to_string(int(answer)) + " ";
}

// Receives the phone's answers and records them.
struct Asker : Tracked {
  Asker()
  {
    answers.clear();
    SDKManager& sdk = *SDKManager::Instance();
    sdk.onLoginResult.Subscribe(this, &Asker::OnLogin);
    sdk.onSaveToPhotoAlbumResult.Subscribe(this, &Asker::OnPhoto);
    sdk.onSaveVideoToAlbumResult.Subscribe(this, &Asker::OnPhoto);
    sdk.onImagePickResult.Subscribe(this, &Asker::OnImage);
    sdk.UMPShowComplete.Subscribe(this, &Asker::OnConsent);
  }
  void OnConsent(bool isGiven) { Note(isGiven); }
  void OnLogin(const LoginPlatformResultInfo& info) { Note(info.result); }
  void OnPhoto(SavePhotoResult result) { Note(result); }
  void OnImage(const ImagePickItemInfo& item) { Note(item.resultType); }
};

// A request to the phone. "finished", "failed" and "cancelled" are the texts that the test expects in the
// global variable `answers` after each of these results.
struct Request {
  std::string name;  // name of the native method
  void (*ask)(SDKManager& sdk, Asker& asker);
  std::string finished, failed, cancelled;
};

const std::string picture = "\x89PNG picture";

const Request requests[] = {
    {"FetchCountryCode",
     [](SDKManager& sdk, Asker& asker) {
       sdk.FecthCountryCode(&asker, [](const std::string& code) { answers += "<" + code + "> "; });
     },
     "<DE> ", "<> ", "<> "},
    {"ShowUMPConsentView", [](SDKManager& sdk, Asker&) { sdk.ShowUMPConsentView(); }, "1 ", "0 ", "0 "},
    {"ApplyStoragePermission",
     [](SDKManager& sdk, Asker& asker) {
       sdk.ApplayStoragePermission(&asker, [](bool isGiven) { Note(isGiven); });
     },
     "1 ", "0 ", "0 "},
    {"loginGoogle", [](SDKManager& sdk, Asker&) { sdk.Login(LoginPlatformType::Google, "users"); }, "0 ",
     "1 ", "2 "},
    {"SavePicture", [](SDKManager& sdk, Asker&) { sdk.SaveToPhotoAlbum("cat", picture); }, "0 ", "1 ", "2 "},
    {"SaveVideo", [](SDKManager& sdk, Asker&) { sdk.SaveVideoToAlbum(Files::DataFolder() + "video.mp4"); },
     "0 ", "1 ", "2 "},
    {"SelectGallery", [](SDKManager& sdk, Asker&) { sdk.ShowImagePicker(110, 110, "Picked"); }, "0 ", "3 ",
     "1 "},
    {"shareImage",
     [](SDKManager& sdk, Asker& asker) {
       sdk.SharePicture(&asker, Files::DataFolder() + "video.mp4", [](ShareResult result) { Note(result); });
     },
     "0 ", "1 ", "2 "},
    {"shareVideo",
     [](SDKManager& sdk, Asker& asker) {
       sdk.ShareVideo(&asker, Files::DataFolder() + "video.mp4", [](ShareResult result) { Note(result); });
     },
     "0 ", "1 ", "2 "},
    {"GenerateVideoEngine",
     [](SDKManager& sdk, Asker& asker) {
       sdk.CreateVideoResultCallback.Set(&asker, [](bool isMade) { Note(isMade); });
       sdk.CreateVideo("frames", Files::DataFolder() + "film.mp4", 30, "{}");
     },
     "1 ", "0 ", "0 "},
    {"ShowRewardVideo",
     [](SDKManager& sdk, Asker& asker) {
       sdk.PlayVideoComplete.Set(&asker, [] { answers += "seen "; });
       sdk.VideoPlayFailed(&asker, [] { answers += "failed "; });
       sdk.ShowRewardVideo("null");
     },
     "seen ", "failed ", "failed "},
};

class PhoneRequests : public PhoneTest, public testing::WithParamInterface<Request> {
protected:
  PhoneRequests()
  {
    Settings::Set("country", "DE");
    Files::Save("video.mp4", std::string("video"));
    for (const std::string path : {"photo.jpg", "frames/00000.jpg"})
      Files::Save(path, EncodeJpeg(Pixels(64, 64)));
    phone.SetPickedImage(Files::DataFolder() + "photo.jpg");
  }
  void Wait() { StepFor(app, 1); }
};

TEST_P(PhoneRequests, AreAnsweredOnceInALaterFrame)
{
  const Request& request = GetParam();
  const std::pair<PhoneAnswer, std::string> cases[] = {{PhoneAnswer::Finished, request.finished},
                                                       {PhoneAnswer::Failed, request.failed},
                                                       {PhoneAnswer::Cancelled, request.cancelled},
                                                       {PhoneAnswer::Never, ""}};
  for (const auto& [answer, expected] : cases) {
    Asker asker;
    phone.SetAnswer(request.name, answer, 0.1f);
    request.ask(sdk, asker);
    EXPECT_EQ(answers, "");
    Wait();
    EXPECT_EQ(answers, expected);
  }
  EXPECT_TRUE(errors.empty());
}

TEST_P(PhoneRequests, AreNotAnsweredAfterTheCallerIsDestroyed)
{
  auto asker = std::make_unique<Asker>();
  phone.SetAnswer(GetParam().name, PhoneAnswer::Finished, 0.1f);
  GetParam().ask(sdk, *asker);
  app.Step();
  asker = nullptr;
  Wait();
  EXPECT_EQ(answers, "");
}

INSTANTIATE_TEST_SUITE_P(All, PhoneRequests, testing::ValuesIn(requests),
                         [](const auto& info) { return info.param.name; });

using PhotoAlbum = PhoneTest;
using CountryCode = PhoneTest;

TEST_F(PhotoAlbum, SavesPicturesOnlyInsideItsFolder)
{
  const std::string folder = testing::TempDir() + "album";
  std::filesystem::remove_all(folder);
  Settings::Set("album-folder", folder);
  Asker asker;
  for (const std::string name : {"cat", "../../cat", ".."})
    sdk.SaveToPhotoAlbum(name, picture);
  EXPECT_TRUE(app.StepUntil([&] { return answers == "0 0 0 "; }));
  EXPECT_EQ(Files::Read(folder + "/cat.png"), picture);
  EXPECT_EQ(Files::List(folder).size(), 3u);
  std::filesystem::remove_all(folder);
}

TEST_F(PhotoAlbum, ReportsAFolderThatCannotBeWritten)
{
  Settings::Set("album-folder", "/proc/album");
  Asker asker;
  sdk.SaveToPhotoAlbum("cat", picture);
  EXPECT_TRUE(app.StepUntil([&] { return answers == "1 "; }));
}

TEST_F(CountryCode, IsSentOnlyToTheLatestRequest)
{
  std::string heard;
  const auto ask = [&](const std::string& name) {
    sdk.FecthCountryCode(this, [&heard, name](const std::string&) { heard += name; });
  };
  ask("first ");
  sdk.FecthCountryCode(this, [&](const std::string&) {
    heard += "second ";
    ask("from the answer");
  });
  StepFor(app, 0.2f);
  EXPECT_EQ(heard, "second from the answer");
}

}  // namespace

TEST(PhoneFolders, MakeValidFileNames)
{
  EXPECT_EQ(PhoneFolders::MakeFileName("../a/b.png"), ".._a_b.png");
  EXPECT_EQ(PhoneFolders::MakeFileName("\xE9t\xE9.jpg"), "\uFFFDt\uFFFD.jpg");
  std::string photo = "x.jpg";
  for (int i = 0; i < 80; ++i)
    photo.insert(1, "絵");
  const std::string name = PhoneFolders::MakeFileName(photo);
  EXPECT_TRUE(name.size() <= 180 && name.ends_with("絵.jpg")) << name;
  EXPECT_EQ(utf8::Mend(name), name);
}
