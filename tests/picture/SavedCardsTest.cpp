/*
 * Checks cards that are laid out from a template, drawn out of the player's sight and saved to the
 * album as pictures. The fixture registers a small card of its own, whose background colour serves
 * as a marker. Save hands a card to ScreenOpeners, looks for that colour in a screenshot at each
 * check until the answer comes, and then decodes the saved file. The tests look at the size and
 * edges of the result, or at whether a later card still succeeds after a failed one.
 */
#include <cstdlib>

#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Text.h"
#include "net/NetDataHelper.h"
#include "paint/CacheExtension.h"
#include "tests/picture/PictureRun.h"
#include "ui/pictures/IRenderImageObject.h"

using namespace vessa;

namespace {

const char* const sheets = std::getenv("VESSA_SHEETS");  // folder for pictures to check by eye, or null

// The background of the test's card has a colour that appears nowhere else in the game.
constexpr std::uint8_t ground[] = {0x12, 0xfe, 0x34};
// The colour of the ground must stay equal to the bytes above, or ShowsGround finds nothing. The
// ground is left out of the column, so it fills the card however tall the text makes it. The width
// of 1080 less two margins of 72 leaves the 936 of picture and text.
const char* const cardTemplate = R"(
<object name="TestCard" rect="center 1080, middle 1500">
  <TestCard/>
  <ColumnLayout padding="72 72 72 56" spacing="32" align="UpperCenter" sizesChildren="true" stretches="true" fitsHeight="true"/>
  <object name="ground" rect="fill"><LayoutItem ignored="true"/><Image color="#12fe34"/></object>
  <object name="picture" rect="center 936, top 936"><LayoutItem preferredSize="936 936"/><TextureImage/></object>
  <object name="text" rect="center 936, top 100"><Text style="@body" color="#2c2a33"/></object>
</object>)";

struct CardData {
  std::string picName, text;
};

class TestCard : public Component, public IRenderImageObject {
public:
  // The data must hold a CardData, since the cast gives null for any other type. The text is set
  // at once, but the picture arrives later through the callback, and until then
  // IsPictureLoadFinish returns false.
  void SetData(const std::any& data, bool) override
  {
    const auto& content = *std::any_cast<CardData>(&data);
    m_text->SetText(content.text);
    CacheExtension::LoadPictureSmart(m_picture.Get(), {.picNameID = content.picName},
                                     [this](std::shared_ptr<Texture> picture, const auto&) {
                                       CacheExtension::SetTexture(m_picture.Get(), std::move(picture));
                                     });
  }
  Vec2 GetSize() const override { return GetObject().GetRect().Size(); }
  bool IsPictureLoadFinish() const override { return m_picture->GetTexture() != nullptr; }

private:
  Ref<TextureImage> m_picture;
  Ref<Text> m_text;

  REFLECT_FIELDS(TestCard, m_picture, m_text)
};

struct SavedCards : PictureRun {
  SavedCards() : PictureRun({.drawing = Drawing::Headless, .pixelScale = 0.25f})
  {
    Templates::Register<TestCard>();
    Templates::SetText("ui/TestCard", cardTemplate);
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
  }

  static bool ShowsGround(const Pixels& picture)
  {
    // Each pixel has four bytes, of which the first three must match exactly. One such pixel is
    // enough.
    for (std::size_t i = 0; i < picture.bytes.size(); i += 4) {
      if (std::equal(std::begin(ground), std::end(ground), &picture.bytes[i]))
        return true;
    }
    return false;
  }
  // Saves the card to the phone's album and returns the picture, or nullopt if saving failed. The card must
  // never be visible on the screen.
  std::optional<Pixels> Save(const ScreenOpeners::Card& card, float seconds = 9)
  {
    // Empty means that no answer has come yet, which differs from the answer false. The callback
    // writes to this local variable, so the time limit has to be longer than a save can take.
    std::optional<bool> isSaved;
    Files::Delete("Phone/Album/" + card.fileName + ".png");
    ScreenOpeners::SaveCard(this, card, [&](bool success) { isSaved = success; });
    EXPECT_TRUE(app.StepUntil(
        [&] {
          EXPECT_FALSE(ShowsGround(app.Screenshot())) << "it flashes up";
          return isSaved.has_value();
        },
        seconds));
    // The comparison with true is needed, because the optional alone would also count as true when
    // it holds false.
    return isSaved == true ? DecodeImage(Files::Read("Phone/Album/" + card.fileName + ".png")) : std::nullopt;
  }
};

}  // namespace

TEST_F(SavedCards, GrowToFitTheirText)
{
  EXPECT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(0); }));
  // The list must have at least 21 pictures, otherwise at() throws.
  const std::string picture = NetDataHelper::GetNetPictureList(0)->at(20);
  const std::pair<const char*, const char*> texts[] = {
      {"en", "On warm evenings the fox waits at the edge of the wood until the last light has gone."},
      {"de", "An warmen Abenden wartet der Fuchs am Waldrand, bis auch das allerletzte Licht gegangen ist."},
      {"ja", "暖かい夕べになると、きつねは森のはずれで最後の光が消えるのを待っています。"}};
  PictureSheet sheet(4, 540);
  for (const auto& [language, text] : texts) {
    SCOPED_TRACE(language);
    std::string longText;
    for (int i = 0; i < 4; ++i)
      longText += std::string(text) + " ";
    const auto card = Save({.templateName = "ui/TestCard",
                            .fileName = std::string("card-") + language,
                            .data = CardData{picture, longText},
                            .useHighResolution = true});
    ASSERT_TRUE(card);
    EXPECT_EQ(card->width, 1024);
    // A square card would be 1024 high. The repeated text must push the height above 1174.
    EXPECT_GT(card->height, 1024 + 150) << "it grows with its text";
    // At its upper and lower edge, the card must show only its background, so nothing is cut off.
    for (int x = 0; x < card->width; ++x) {
      // Only green is compared, which is 0xfe = 254 in the ground, with a tolerance of 2.
      EXPECT_NEAR(card->At(x, 3)[1], ground[1], 2);
      EXPECT_NEAR(card->At(x, card->height - 3)[1], ground[1], 2);
    }
    sheet.Add(*card, language);
  }
  if (sheets) {
    EXPECT_TRUE(sheet.Save(std::string(sheets) + "/cards.png"));
  }
}

TEST_F(SavedCards, MissingPictureDoesNotBlockTheNextCard)
{
  ScreenOpeners::Card card{.templateName = "ui/TestCard", .fileName = "card", .data = CardData{"nobody", ""}};
  // This picture never arrives, so the failure may take longer than the usual 9 seconds. Save
  // still demands an answer within 11.
  EXPECT_FALSE(Save(card, 11));
  card.data = CardData{"cottage", "The next one"};
  EXPECT_TRUE(Save(card));
  EXPECT_FALSE(Save({.templateName = "ui/Missing", .fileName = "card"}));
}
