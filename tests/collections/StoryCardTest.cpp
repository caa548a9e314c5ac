#include <cstdlib>

#include "collections/features/RenderStoryFullComp.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/PictureSheet.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "picture/SavePicRenderController.h"
#include "sample/SampleServer.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

struct Page {
  const char* picture;
  const char* key;  // key of the page's text
  int letters;
};
constexpr Page pages[] = {{"owl-wide-awake", "owl.1.text", 40},
                          {"owl-and-raccoon", "owl.2.text", 600},
                          {"lantern-owl", "owl.7.text", 95},
                          {"down-in-the-blue", "letter.7.text", 600}};

// Returns the given number of letters from the text, which is repeated if it is too short.
std::string Cut(const std::string& text, int letters)
{
  std::size_t end = 0;
  for (; letters > 0; --letters) {
    do
      ++end;
    while ((text[end % text.size()] & 0xc0) == 0x80);
  }
  std::string cut;
  while (cut.size() < end)
    cut += text;
  return cut.substr(0, end);
}

// Returns a server whose stories have texts of the lengths given in "pages".
std::shared_ptr<SampleServer> MakeServer()
{
  const auto read = [](const std::string& path) -> std::optional<std::string> {
    auto bytes = SampleContent::ReadShipped(path);
    if (!bytes || !path.starts_with("texts/"))
      return bytes;
    JsonValue document;
    EXPECT_TRUE(FromJson(*bytes, document));
    JsonValue texts = document["language"];
    const std::string prose = texts["owl.1.text"].GetText() + " ";
    for (const Page& page : pages)
      texts.Set(page.key, Cut(prose, page.letters));
    document.Set("language", texts);
    return ToJson(document);
  };
  return std::make_shared<SampleServer>(SampleContent::Load(read).value());
}

}  // namespace

TEST(StoryCards, AreNeverTooTallOrTooWide)
{
  const LastingFolder folder;
  const auto server = MakeServer();
  const char* language = "en";
  const char* const sheets = std::getenv("VESSA_SHEETS");
  PictureSheet sheet(4, 400);
  Player player({.drawing = Drawing::Headless, .dataFolder = folder.path}, [&] {
    Settings::Set("language", language);
    // a date on which both stories are among the newest
    Clock::SetDeviceTime(DateTime(2026, 4, 20, 12).ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  for (const Page& page : pages) {
    ScreenOpeners::StartPicture(page.picture, false);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView")) << page.picture;
    for (const RoomGroupPtr& group : player.Picture().GetCurrentPaintTextureData()->roomGroups)
      player.Picture().PaintRoomGroup(group->groupID, false, {});
    ASSERT_TRUE(player.WaitForWindow("Panel_FinishTransView")) << page.picture;
    player.Touch("Panel_FinishTransView/btn_continue");
    ASSERT_TRUE(player.WaitForWindow("Panel_StoryFinish"));
    player.GoBack();
    player.Wait(2);
  }
  for (const char* const next : {"en", "de", "ja"}) {
    language = next;
    player.Restart();
    for (const Page& page : pages) {
      SCOPED_TRACE(std::string(language) + " " + page.picture);
      const ScreenOpeners::Card card = RenderStoryFullComp::MakeCard(page.picture);
      EXPECT_EQ(card.templateName == "ui/StoryCardTallLong", page.picture == std::string("down-in-the-blue"));
      bool isDrawn = false;
      SavePicRenderController::Instance()->RenderPic(card, [&](std::shared_ptr<const Pixels> image) {
        isDrawn = true;
        ASSERT_TRUE(image);
        const float shape = float(image->width) / float(image->height);
        EXPECT_GT(shape, 0.41f);
        EXPECT_LT(shape, 1.2f);
        EXPECT_EQ(image->bytes[3], 255) << "the page fills it";
        EXPECT_EQ(image->bytes.back(), 255);
        if (sheets)
          sheet.Add(*image, std::string(language) + " " + page.picture);
      });
      EXPECT_TRUE(player.WaitFor([&] { return isDrawn; }));
    }
  }
  if (sheets) {
    EXPECT_TRUE(sheet.Save(std::string(sheets) + "/story-cards.png"));
  }
}
