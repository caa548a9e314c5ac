/*
 * Checks how texts are translated, formatted and laid out, from single labels to texts with
 * pictures and links. The fixture changes the language by storing the setting and raising the
 * event for loaded language data, and the tests then compare what the text widgets show. Tables of
 * cases cover placeholders, times and inline tags, including malformed ones that have to stay
 * readable. The last test follows a link and its pictures through layout, taps and a change of
 * text.
 */
#include "config/Texts.h"
#include "engine/files/Settings.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "framework/events/NetLoad.h"
#include "tests/ui/WindowTest.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/texts/ImageText.h"
#include "ui/texts/Localization.h"
#include "ui/texts/LocalizationAgentQuestionnaire.h"
#include "ui/texts/TextLayoutEffects.h"
#include "ui/texts/UITextTools.h"
#include "ui/windows/MessageBox.h"

using namespace vessa;

namespace {

struct TextsTest : WindowTest {
  // Storing the setting alone doesn't tell existing texts about the change, so the event is raised
  // as well. Tests that set the language before creating a text can do without it.
  void SpeakLanguage(const char* language)
  {
    Settings::Set("language", language);
    GameResponse::NetLoad::onAfterFinishLoadLanguageConfig.Raise({});
  }
  std::string TextAt(const char* path) { return app.Find(path)->Get<Text>()->GetText(); }
  Text& MakeText()
  {
    SceneObject& canvas = Scenes::Root().AddChild("canvas");
    canvas.Add<Canvas>();
    return canvas.AddChild("text").Add<Text>();
  }
};

}  // namespace

TEST_F(TextsTest, OpenAndHiddenWindowsFollowTheLanguage)
{
  Settings::Set("language", "en");
  MessageBox::Show(nullptr, {.content = "?"});
  EXPECT_EQ(TextAt("btn2_ok/label"), "Yes");
  SpeakLanguage("de");
  EXPECT_EQ(TextAt("btn2_ok/label"), "Ja");
  Wait(0.5f);
  MessageBox::Hide(false);
  // The box is hidden when the language changes, so its label has to be up to date once it is
  // shown again.
  SpeakLanguage("ja");
  MessageBox::Show(nullptr, {.content = "?"});
  EXPECT_EQ(TextAt("btn2_ok/label"), "はい");

  Text& text = MakeText();
  SetLocalizationText(&text, "Yes");
  text.SetText("7");  // a text set directly isn't translated when the language changes
  SpeakLanguage("en");
  EXPECT_EQ(text.GetText(), "7");
}

TEST_F(TextsTest, LongSurveyQuestionsAreLeftAligned)
{
  Settings::Set("language", "en");
  Text& text = MakeText();
  text.GetObject().SetSize({200, 50});
  auto& question = text.GetObject().Add<LocalizationAgentQuestionnaire>();
  // The left edge of the first character shows the alignment. The text is 200 wide around zero, so
  // left-aligned text begins at exactly -100, while a short centred word begins further right.
  const auto begin = [&] { return text.GetRangeBoxes(0, 1).front().x; };
  question.SetText("Yes");
  EXPECT_GT(begin(), -90);
  question.SetText("Slow connection");
  EXPECT_EQ(begin(), -100);
  // An empty key leaves the previous text in place instead of clearing it.
  question.SetText("");
  EXPECT_EQ(text.GetText(), "The connection is slow");
}

TEST_F(TextsTest, SpacesCanBecomeNonBreaking)
{
  Settings::Set("language", "en");
  Text& text = MakeText();
  SetLocalizationText(&text, "Slow connection");
  text.GetObject().Add<UITextSpaceCharacterAdaptor>();
  app.Step();
  EXPECT_EQ(text.GetText(), "The\u00a0connection\u00a0is\u00a0slow");
  SpeakLanguage("de");
  // The new translation arrives with ordinary spaces, and the step gives the adaptor the chance to
  // replace them again.
  app.Step();
  EXPECT_EQ(text.GetText(), "Die\u00a0Verbindung\u00a0ist\u00a0langsam");
}

TEST_F(TextsTest, TranslatedTextsTakeArgumentsAndStyles)
{
  Text& text = MakeText();
  // A number in braces is replaced by the argument at that index, counted from zero. With two
  // arguments {2} has no match and stays as written, as do braces around words and a brace that
  // isn't closed. Prefix and suffix are added around the translation.
  const struct {
    std::string prefix, key, suffix;
    std::vector<std::string> args;
    std::string shown;
  } cases[] = {{"", "no such key", "", {}, "no such key"},
               {"", "{0} of {1}, {2}", "", {"3", "8"}, "3 of 8, {2}"},
               {"", "a {brace}", "", {}, "a {brace}"},
               {"", "a {brace} {0", "", {"1"}, "a {brace} {0"},
               {"x", "Yes", "!", {}, "xYes!"}};
  for (const auto& [prefix, key, suffix, args, shown] : cases) {
    SetLocalizationText(&text, prefix, key, suffix, args);
    EXPECT_EQ(text.GetText(), shown);
  }
  using namespace UITextTools;
  using Style = UITextTools::TextStyle;
  // The colour ends up outside the bold tag whatever the order in the list, and Style::u adds no
  // tag to the result.
  EXPECT_EQ(AddSymbols("x", {Style::b, Color{1, 0, 0, 1}, Style::u}), "<color=#FF0000FF><b>x</b></color>");
  // The green part of 0.5 is 127.5 of 255 and is rounded up to 128, which is 80 in hexadecimal.
  EXPECT_EQ(EncodeColor("x", {1, 0.5f, 0}), "[c][FF8000]x[-][/c]");
  EXPECT_EQ(GetTimeShowStr(TimeSpan::FromHours(25)), "1d 1h");
  EXPECT_EQ(GetTimeShowStr(TimeSpan::FromSeconds(90)), "1m 30s");
  EXPECT_EQ(GetTimeShowStr({}), "0m 0s");
}

TEST_F(TextsTest, TimesAndNumbersFollowTheLanguage)
{
  // The five times belong to the five durations in the loop below, in the same order. Exactly 24
  // hours are still shown in hours and minutes, 25 hours as a day and an hour, and a negative
  // duration as zero.
  const struct {
    const char *language, *number, *times[5];
  } cases[] = {{"en", "1.5", {"1d 1h", "24h 0m", "1m 30s", "0m 59s", "0m 0s"}},
               {"de", "1,5", {"1 T 1 Std", "24 Std 0 Min", "1 Min 30 s", "0 Min 59 s", "0 Min 0 s"}},
               {"ja", "1.5", {"1日1時間", "24時間0分", "1分30秒", "0分59秒", "0分0秒"}}};
  for (const auto& [language, number, times] : cases) {
    SpeakLanguage(language);
    EXPECT_EQ(DataHelper::LocalizeNumber("1.5"), number);
    const char* const* text = times;
    for (const int seconds : {25 * 3600, 24 * 3600, 90, 59, -3})
      EXPECT_EQ(GameUtil::GetTimeShowStr(TimeSpan::FromSeconds(seconds)), *text++);
  }
}

TEST_F(TextsTest, TagsBecomePicturesAndLinks)
{
  // Pictures are 10 wide here, so width=1.5 gives a gap of 15. A malformed tag stays in the text
  // and yields no picture or link. With nested links the first opening tag pairs with the first
  // closing one, and the inner opening tag and the last closing tag remain as text.
  const struct {
    std::string source, text;
    std::vector<std::string> images;
    std::vector<std::string> links;
  } cases[] = {
      {"Get <image=coin> now", "Get [10] now", {"coin"}, {}},
      {"<image=coin  width=1.5><image=a_1>", "[15][10]", {"coin", "a_1"}, {}},
      {"<box=infxinf>", "<box=infxinf>", {}, {}},
      {"<image=coin-2><image=><image=coin width=>", "<image=coin-2><image=><image=coin width=>", {}, {}},
      {"<image=coin width=1e9>", "<image=coin width=1e9>", {}, {}},
      {"a <a href=pp>b <image=coin></a>.", "a <color=blue>b [10]</color>.", {"coin"}, {"pp"}},
      {"<a href=x>cut", "<a href=x>cut", {}, {}},
      {"<a href=x>1<a href=y>2</a>3</a>", "<color=blue>1<a href=y>2</color>3</a>", {}, {"x"}},
      {"</a><a href=x y>1</a><a href=>2</a>", "</a><a href=x y>1</a><a href=>2</a>", {}, {}},
      {"1 < 2 <b>3</b> <", "1 < 2 <b>3</b> <", {}, {}}};
  for (const auto& [source, text, images, links] : cases) {
    SCOPED_TRACE(source);
    const InlineTags tags = InlineTags::Read(source, 10, "blue");
    std::string shown = tags.text;
    // Replaces the gap characters with their width from the last to the first. Each replacement
    // can change the length of the text, which would make the byte positions of later gaps wrong
    // if it went forwards.
    for (auto gap = tags.gaps.rbegin(); gap != tags.gaps.rend(); ++gap)
      shown.replace(gap->byte, std::string(TextGap::character).size(),
                    "[" + std::to_string(int(gap->size.x)) + "]");
    EXPECT_EQ(shown, text);
    EXPECT_EQ(tags.images, images);
    std::vector<std::string> targets;
    for (const InlineTags::Link& link : tags.links)
      targets.push_back(link.target);
    EXPECT_EQ(targets, links);
  }
}

TEST_F(TextsTest, HugeTextsFullOfBrokenTagsAreRead)
{
  // Repeating "<a href=x>" gives 10,000 opening tags without an end. A reader that searched the
  // whole rest of the text for each of them would go through some 500 million bytes. The size
  // check makes sure that the broken tags are kept and not swallowed.
  for (const char* piece : {"<", "<image=", "<a href=x>", "</a>", "<image=c width=", "x"}) {
    std::string text;
    while (text.size() < 100'000)
      text += piece;
    const InlineTags tags = InlineTags::Read(text, 10, "blue");
    EXPECT_GE(tags.text.size(), text.size() / 2) << piece;
  }
}

TEST_F(TextsTest, LinksOverTwoLinesCanBeTouchedOnBoth)
{
  struct Listener : Tracked {
    void OnLink(const std::string& target) { heard.push_back(target); }
    std::vector<std::string> heard;
  } listener;
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
  canvas.Add<Canvas>();
  SceneObject& object = canvas.AddChild("text");
  object.SetSize({400, 400});
  LinkImageText& text = object.Add<LinkImageText>();
  text.onHrefClick.Subscribe(&listener, &Listener::OnLink);
  text.SetImageText("<image=coin> Please read our <a href=terms>terms and conditions</a> first <image=coin>");
  Wait(0.1f);
  // The link breaks across two lines at this width, so its range gives one box for each line. The
  // wait before this lets the text be laid out first.
  const std::vector<Rect> halves = text.GetRangeBoxes(int(text.GetText().find("terms and")),
                                                      int(std::string("terms and conditions").size()));
  ASSERT_EQ(halves.size(), 2u);
  for (const Rect& half : halves)
    app.Tap(text.GetObject().GetAbove<Canvas>()->WorldToScreen(object.GetToWorld() * Vec3(half.Center())));
  // This tap must not be reported as a link, so the list below still holds just the two taps on
  // the halves.
  app.Tap(Vec2{540, 960 + 190});
  EXPECT_EQ(listener.heard, (std::vector<std::string>{"terms", "terms"}));

  // Each picture is placed in its gap in the text. Picture objects that the text doesn't need are hidden.
  const auto countShown = [&] {
    return std::ranges::count_if(object.GetChildren(), [](const auto& child) { return child->IsActive(); });
  };
  const std::vector<Rect> gaps = text.GetBoxes();
  ASSERT_EQ(gaps.size(), 2u);
  EXPECT_EQ(countShown(), 2);
  // The picture objects are in the same order as the gaps, so the second child belongs to the
  // second gap.
  EXPECT_EQ(Vec2(object.GetChildren()[1]->GetLocalPosition()), gaps[1].Center());
  text.SetImageText("none");
  Wait(0.1f);
  EXPECT_EQ(countShown(), 0);
}
