#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/TextField.h"
#include "engine/widgets/TextureImage.h"
#include "support/FAQDataProxy.h"
#include "support/FeedbackThirdWindow.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

std::string Describe(const FAQLevelData& entry)
{
  std::string text = std::to_string(entry.Id);
  for (const FAQLevelData* const child : entry.NextLevelList)
    text += " (" + Describe(*child) + ")";
  return text;
}

std::string Describe(std::string_view answer)
{
  std::string text;
  for (const auto& block : FeedbackThirdWindow::SlicedFAQString(answer)) {
    const std::string* const words = std::get_if<std::string>(&block);
    text += "[" + (words ? *words : std::to_string(std::get<int>(block))) + "]";
  }
  return text;
}

// Returns the names of the visible lines in the list.
std::vector<std::string> GetLines(Player& player)
{
  std::vector<std::string> lines;
  const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  for (const FeedbackScrollItem* const item : top->GetObject().GetAllBelow<FeedbackScrollItem>()) {
    if (item->GetObject().IsActiveInTree())
      lines.push_back(item->GetObject().name);
  }
  player.Wait(0.1f);
  return lines;
}

void OpenHelp(Player& player)
{
  player.Touch("settingsBtn");
  ASSERT_TRUE(player.WaitForWindow("Panel_GameSetting"));
  player.Swipe(1000);
  player.Wait(1);
  player.Touch("Panel_GameSetting/btn_ContactUs");
  ASSERT_TRUE(player.WaitForWindow("FeedbackMainWindow"));
}

bool ShowsPicture(Player& player)
{
  return player.WaitFor([&] {
    for (const TextureImage* const image :
         player.App().Find("FeedbackThirdWindow/trObjRoot")->GetAllBelow<TextureImage>()) {
      if (image->GetObject().IsActiveInTree() && image->GetTexture())
        return true;
    }
    return false;
  });
}

}  // namespace

TEST(HelpEntries, AreGroupedIntoCategoriesByTheirIds)
{
  const Application app;
  FAQMgr& faq = *FAQMgr::Instance();
  std::vector<FAQSingleSaveData> list;
  for (const int id : {5, 20011, 10000, 20000, 20010, 10010, 10011, 10010, 30001})
    list.push_back({id, "text", "", {}});
  list.push_back({40000, "", "", {}});
  faq.UpdateData(list);
  std::string categories;
  for (const FAQEntry& category : faq.GetEntries(FAQShowLevel::First))
    categories += Describe(*category) + "; ";
  EXPECT_EQ(categories, "10000 (10010) (10010 (10011)); 20000 (20010 (20011) (30001)); ");
}

TEST(HelpEntries, SplitAnswersIntoTextsAndPictures)
{
  const std::pair<const char*, const char*> answers[] = {
      {"", ""},
      {"plain", "[plain]"},
      {"<img_1>A<img_2>", "[1][A][2]"},
      {"A<img_0>B<img_99>C", "[A][0][B][99][C]"},
      {"<img_>, <img_x> and <img_1", "[<img_>, <img_x> and <img_1]"},
      {"<img_99999999999999999999>A", "[0][A]"},
  };
  for (const auto& [answer, blocks] : answers)
    EXPECT_EQ(Describe(answer), blocks);
}

TEST(Help, WorksOfflineAfterTheFirstDownload)
{
  const LastingFolder folder;
  Player player({.dataFolder = folder.path});
  HttpClient::SetOffline(true);
  player.Wait(2);
  OpenHelp(player);
  EXPECT_TRUE(player.WaitFor([&] { return player.App().Find("goNetError/btnRetry")->IsActiveInTree(); }));
  HttpClient::SetOffline(false);
  EXPECT_TRUE(player.WaitFor([&] { return GetLines(player).size() == 5; }));

  for (const bool isOffline : {false, true}) {
    SCOPED_TRACE(isOffline);
    player.Restart();
    HttpClient::SetOffline(isOffline);
    OpenHelp(player);
    ASSERT_TRUE(player.WaitFor([&] { return GetLines(player).size() == 5; }));
    player.Touch("item_20000");
    ASSERT_TRUE(player.WaitForWindow("FeedbackSecondWindow"));
    EXPECT_EQ(GetLines(player).size(), 4u);
    player.Touch("item_20020");
    ASSERT_TRUE(player.WaitForWindow("FeedbackThirdWindow"));
    EXPECT_TRUE(ShowsPicture(player));
    for (int i = 0; i < 4; ++i)
      player.GoBack();
    EXPECT_EQ(UIManager::Instance()->GetCurrentTopWindow()->GetClass().name, "GameMainWindow");
  }
}

TEST(Help, SearchFindsQuestionsIgnoringCase)
{
  Player player;
  FAQMgr::Instance()->UpdateData({{10000, "Category", "", {}},
                                  {10010, "Ich will über den Rand malen", "", {}},
                                  {10011, "Answer", "", {}},
                                  {10020, "透かしを消すには？", "", {}},
                                  {10030, "Nobody answers this", "", {}}});
  HttpClient::SetOffline(true);
  UIManager::Instance()->ShowWindow("FeedbackMainWindow");
  ASSERT_TRUE(player.WaitForWindow("FeedbackMainWindow"));
  player.Touch("FeedbackMainWindow/searchInput");
  TextField& field = *player.App().Find("FeedbackMainWindow/searchInput")->Get<TextField>();
  using Lines = std::vector<std::string>;
  std::string page;
  for (int i = 0; i < 200; ++i)
    page += "Noch eine Zeile über das Malen.\n";
  const struct {
    std::string typed;
    Lines lines;
    bool findsNothing;
  } cases[] = {{"ÜBER", {"item_10010"}, false},
               {" über", {"item_10010"}, false},
               {" ich", {}, true},
               {"透かし", {"item_10020"}, false},
               {"   ", {}, true},
               {page, {}, true},
               {"", {}, false}};
  for (const auto& [typed, lines, findsNothing] : cases) {
    SCOPED_TRACE(typed.substr(0, 30));
    field.SetText(typed);
    player.Wait(0.1f);
    EXPECT_EQ(GetLines(player), lines);
    EXPECT_EQ(player.App().Find("FeedbackMainWindow/goNoFound")->IsActiveInTree(), findsNothing);
  }
  field.SetText("ÜBER");
  player.Touch("item_10010");
  EXPECT_TRUE(player.WaitForWindow("FeedbackThirdWindow"));
  EXPECT_FALSE(player.App().Find("FeedbackMainWindow")->IsActiveInTree());
  player.GoBack();
  player.Touch("btnCancelSearch");
  EXPECT_EQ(GetLines(player), (Lines{"item_10000"}));
}
