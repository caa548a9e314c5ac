#include <limits>

#include "config/Texts.h"
#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/TextField.h"
#include "phone/LocalPhone.h"
#include "sample/SampleServer.h"
#include "support/Panel_ContackUsTip.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

constexpr double silence = std::numeric_limits<double>::infinity();

// Sends feedback to a simulated help desk.
class HelpForm : public testing::Test {
protected:
  HelpForm()
  {
    LocalPhone::Current()->SetAnswer("SelectGallery", PhoneAnswer::Finished);
    Open();
  }

  void Open()
  {
    UIManager::Instance()->ShowWindow("Panel_ContackUsTip");
    ASSERT_TRUE(player.WaitForWindow("Panel_ContackUsTip"));
  }
  void Write(const std::string& text, const std::string& email)
  {
    Field("inputField_feedback").SetText(text);
    Field("inputField_email").SetText(email);
  }
  // Selects a photo of the given size and returns its bytes. `mark` is its last byte, which identifies the
  // photo.
  std::string Pick(const std::string& path, int size, char mark)
  {
    Pixels pixels(4, 4);
    std::string bytes = EncodePng(pixels);
    bytes.resize(size, mark);
    Files::Save(path, bytes);
    Files::WaitForAll();
    LocalPhone::Current()->SetPickedImage(Files::DataFolder() + path);
    player.Touch("fileSelectComp/AddBtn");
    player.Wait(1);
    return bytes;
  }
  void Send() { player.Touch("sendBtn"); }
  bool IsOpen() { return UIManager::Instance()->IsWindowShown("Panel_ContackUsTip"); }
  bool WaitForToast(const std::string& key, float seconds = 62)
  {
    const std::string wanted = DataHelper::GetLocalizationText(key);
    return player.WaitFor(
        [&] {
          const SceneObject* const tip = player.App().Find("Panel_CommonTipView/tip");
          return tip && tip->IsActiveInTree() && tip->Get<Text>()->GetText() == wanted;
        },
        seconds);
  }
  // Returns the tickets that the server has accepted since the last call.
  std::vector<SampleRequest> TakeTickets()
  {
    auto log = server->TakeLog();
    std::erase_if(log, [](const SampleRequest& request) { return request.status != 201; });
    return log;
  }
  TextField& Field(const char* name)
  {
    return *player.App().Find(std::string("Panel_ContackUsTip/") + name)->Get<TextField>();
  }
  std::string GetCount() { return player.App().Find("fileSelectComp/countTip")->Get<Text>()->GetText(); }

  const std::shared_ptr<SampleServer> server = std::make_shared<SampleServer>(SampleContent{});
  Player player{{}, [this] {
                  HttpClient::SetTransport("helpdesk.vessa.test", std::make_shared<SampleTransport>(server));
                }};
};

}  // namespace

TEST_F(HelpForm, SendsTheTextWithItsPhotos)
{
  std::vector<std::string> photos;
  for (const char mark : {'1', '2', '3', '4', '5'})
    photos.push_back(Pick(Format("Photos/{0}/photo.png", std::string(1, mark)), 3 << 20, mark));
  EXPECT_FALSE(player.App().Find("fileSelectComp/AddBtn")->IsActiveInTree());
  // Removes the third of the five photos, which is in the middle.
  std::vector<Vec2> crosses;
  for (FileItemComp* const item : player.App().Find("fileSelectComp")->GetAllBelow<FileItemComp>())
    crosses.push_back(Player::MiddleOf(*item->GetObject().Find("removeBtn")));
  std::ranges::sort(crosses, {}, &Vec2::x);
  player.App().Tap(crosses[2]);
  player.Wait(0.5f);
  photos.erase(photos.begin() + 2);
  EXPECT_EQ(GetCount(), "(<color=#7b7b7b>4</color>/5):");

  Write("<b>99 %</b> & \"alles\"\nübrig", " anna@my-mail.de ");
  Send();
  EXPECT_TRUE(WaitForToast("Sent"));
  player.Wait(1);
  EXPECT_FALSE(IsOpen());
  const auto tickets = TakeTickets();
  ASSERT_EQ(tickets.size(), 1u);
  EXPECT_EQ(tickets[0].Get("email"), "anna@my-mail.de");
  const std::string text =
      "Issue description &lt;b&gt;99 %&lt;/b&gt; &amp; &quot;alles&quot;<br>übrig<br><br>";
  EXPECT_EQ(tickets[0].Get("description").substr(0, text.size()), text);
  ASSERT_EQ(tickets[0].files.size(), photos.size());
  for (std::size_t i = 0; i < photos.size(); ++i) {
    EXPECT_EQ(tickets[0].files[i].md5, Md5::Hex(photos[i]));
    EXPECT_EQ(tickets[0].files[i].name, "photo.png");
  }

  Open();
  EXPECT_EQ(GetCount(), "(<color=#7b7b7b>0</color>/5):");
  EXPECT_EQ(Field("inputField_email").GetText(), " anna@my-mail.de ");
  EXPECT_EQ(Field("inputField_feedback").GetText(), "");
}

TEST_F(HelpForm, SendsPhotosWithAnyFileName)
{
  std::string longName;
  while (longName.size() < 240)
    longName += "絵";
  const std::string photos[] = {Pick("Photos/\xE9t\xE9.png", 1000, '1'),
                                Pick("Photos/" + longName + ".png", 1000, '2')};
  Write("Zwei Fotos", "anna@my-mail.de");
  Send();
  EXPECT_TRUE(WaitForToast("Sent"));
  const auto tickets = TakeTickets();
  ASSERT_EQ(tickets.size(), 1u);
  ASSERT_EQ(tickets[0].files.size(), 2u);
  for (int i : {0, 1})
    EXPECT_EQ(tickets[0].files[i].md5, Md5::Hex(photos[i]));
}

TEST_F(HelpForm, KeepsTextAndPhotosWhenSendingFails)
{
  Pick("Photos/a.png", 1000, '1');
  Write("text", "a@b.de");
  const SampleFault faults[] = {
      {.status = 200}, {.status = 422}, {.refuses = true}, {.status = 422, .delay = silence}};
  for (const SampleFault& fault : faults) {
    SCOPED_TRACE(&fault - faults);
    player.Wait(5);  // waits until the last message has disappeared
    server->ClearFaults();
    server->AddFault(fault);
    Send();
    EXPECT_TRUE(WaitForToast("Send failed"));
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(GetCount(), "(<color=#7b7b7b>1</color>/5):");
    EXPECT_EQ(Field("inputField_feedback").GetText(), "text");
  }
  EXPECT_TRUE(TakeTickets().empty());
  server->ClearFaults();
  player.Wait(5);
  Send();
  EXPECT_TRUE(WaitForToast("Sent"));
  const auto tickets = TakeTickets();
  ASSERT_EQ(tickets.size(), 1u);
  EXPECT_EQ(tickets[0].files.size(), 1u);
}

TEST_F(HelpForm, IgnoresTheAnswerAfterItWasClosed)
{
  server->AddFault({.times = 1, .delay = 5});
  const std::string photo = Pick("Photos/a.png", 1000, '1');
  Write("first", "a@b.de");
  Send();
  player.GoBack();
  EXPECT_FALSE(IsOpen());
  Open();
  Write("second", "a@b.de");
  player.Wait(6);
  EXPECT_TRUE(IsOpen());
  const auto tickets = TakeTickets();
  ASSERT_EQ(tickets.size(), 1u);
  ASSERT_EQ(tickets[0].files.size(), 1u);
  EXPECT_EQ(tickets[0].files[0].md5, Md5::Hex(photo));

  // A photo that the phone delivers after the form was closed must be dropped.
  LocalPhone::Current()->SetAnswer("SelectGallery", PhoneAnswer::Finished, 3);
  player.Touch("fileSelectComp/AddBtn");
  player.GoBack();
  player.Wait(4);
  Open();
  EXPECT_EQ(GetCount(), "(<color=#7b7b7b>0</color>/5):");
}

TEST_F(HelpForm, AcceptsPhotosUpToTwentyMegabytesInTotal)
{
  constexpr int all = 20'971'520, seven = 7 << 20;
  Pick("Photos/all.png", all, '1');
  EXPECT_EQ(GetCount(), "(<color=#7b7b7b>1</color>/5):");
  player.Touch("item1/removeBtn");
  Pick("Photos/a.png", seven, '1');
  Pick("Photos/a.png", seven, '1');  // the same file again, which isn't added twice
  Pick("Photos/b.png", seven, '2');
  EXPECT_EQ(GetCount(), "(<color=#7b7b7b>2</color>/5):");
  Pick("Photos/c.png", seven, '3');
  EXPECT_TRUE(WaitForToast("Attachments cannot be larger than 20MB", 1));
  Pick("Photos/d.png", 6 << 20, '4');
  EXPECT_EQ(GetCount(), "(<color=#7b7b7b>3</color>/5):");
}

TEST_F(HelpForm, SaysWhichFieldIsMissingOrInvalid)
{
  using DataHelper::GetLocalizationText;
  const struct {
    const char *text, *email;
    std::string toast;
  } cases[] = {
      {"", "", GetLocalizationText("Description") + " " + GetLocalizationText("is required")},
      {"text", "", GetLocalizationText("Your email address") + " " + GetLocalizationText("is required")},
      {"text", "anna@", GetLocalizationText("Please enter a valid email")}};
  for (const auto& [text, email, toast] : cases) {
    Write(text, email);
    Send();
    EXPECT_TRUE(WaitForToast(toast, 1));
    EXPECT_EQ(player.App().Find("emailErrorTip")->IsActiveInTree(), email == std::string("anna@"));
  }
  EXPECT_TRUE(server->TakeLog().empty());
}
