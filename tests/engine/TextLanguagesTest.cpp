/*
 * Builds one page of text for each of 13 languages, with and without the ":dark" suffix, and
 * checks that no text is cut and that the font has a glyph for each letter. MakePage turns a
 * sample into scene markup, which the test stores as a template, builds under the root, inspects,
 * photographs and destroys before the next page. The language is set before a page is built
 * because the choice of glyphs depends on it.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/text/ShapedText.h"
#include "engine/widgets/Text.h"

using namespace engine;

namespace {

struct Sample {
  const char* language;
  const char* button;
  const char* sentence;
};

// The texts are put into single-quoted attributes as they are, so a new sample must not contain a
// straight apostrophe, an ampersand or an opening angle bracket. Typographic quotes are fine.
const Sample samples[] = {
    {"zh-Hans", "开始涂色", "选一幅画，轻触带有所选数字的区域，看着灰色的线稿变成“画作”。"},
    {"zh-Hant", "開始塗色", "選一幅畫，輕觸帶有所選數字的區域，看著灰色的線稿變成「畫作」。"},
    {"en", "Start painting",
     "Pick a picture, touch the regions with the chosen number, and watch it "
     "appear."},
    {"fr", "Commencer à peindre",
     "Choisis une image, touche les zones du numéro choisi : elle devient "
     "peinture !"},
    {"de", "Jetzt ausmalen",
     "Wähle ein Bild, berühre die Felder mit der gewählten Zahl – schon "
     "entsteht es."},
    {"id", "Mulai mewarnai",
     "Pilih gambar, sentuh bagian dengan angka terpilih, dan lihatlah "
     "hasilnya."},
    {"ja", "ぬり絵を始める",
     "絵を選び、選んだ数字のエリアにタッチすると、グレーの線画が「絵」になりま"
     "す。"},
    {"ko", "색칠 시작하기", "그림을 고르고, 고른 번호가 적힌 칸을 눌러 완성되는 모습을 보세요."},
    {"pl", "Zacznij malować",
     "Wybierz obrazek, dotykaj pól z wybraną liczbą i patrz, jak powstaje "
     "żółwi pejzaż."},
    {"pt", "Começar a pintar",
     "Escolha uma imagem, toque nas regiões com o número e veja a ação "
     "começar."},
    {"ru", "Начать раскрашивать",
     "Выберите картинку, касайтесь областей с нужным номером и смотрите, что "
     "выйдет."},
    {"es", "Empezar a pintar",
     "Elige una imagen, toca las zonas con el número elegido y ¡mira cómo "
     "surge el ñandú!"},
    {"tr", "Boyamaya başla",
     "Bir resim seç, seçilen numaralı bölgelere dokun ve ışıldayan tabloyu "
     "izle."},
};

// The skin is appended to each color name, so ":dark" turns '@text' into '@text:dark'. Both texts
// appear in several boxes, also scaled to 0.6 and to 2, and on a button whose size may fall from
// 60 to 20 but which must not wrap. The brackets of the bold and color tags are written as
// entities, so that they reach the Text as tags instead of ending up as markup of the page.
std::string MakePage(const Sample& sample, const std::string& skin)
{
  const std::string text = "color='@text" + skin + "'", quiet = "color='@quietText" + skin + "'";
  const std::string sentence = sample.sentence, button = sample.button;
  return "<object rect='fill'><Canvas referenceSize='1080 1100'/><Image "
         "color='@background" +
         skin + "'/>" +
         "<object rect='fill 45, top 30 90'><Text style='@title' "
         "align='MiddleLeft' " +
         text + " text='" + button +
         "'/></object>"
         "<object rect='fill 45, top 130 230'><Text style='@body' "
         "align='UpperLeft' " +
         quiet + " text='" + sentence +
         "'/></object>"
         "<object rect='left 45 950, top 370 150' scale='0.6' pivot='0 "
         "1'><Text style='@body' align='UpperLeft' " +
         text + " text='" + sentence +
         "'/></object>"
         "<object rect='left 45 330, top 490 110'><Image color='@accent" +
         skin +
         "' radius='55'/>"
         "<object rect='fill 30 30, fill 10 10'><Text style='@button' "
         "minSize='20' maxSize='60' wraps='false' "
         "color='@onAccent" +
         skin + "' text='" + button +
         "'/></object></object>"
         "<object rect='left 420 620, top 490 110'><Text style='@body' "
         "align='MiddleLeft' " +
         text + " text='&lt;b&gt;" + button +
         "&lt;/b&gt; "
         "&lt;color=accent&gt;1.250&lt;/color&gt;'/></object>"
         "<object rect='left 45 480, top 640 100' scale='2' pivot='0 1'><Text "
         "style='@caption' align='UpperLeft' " +
         text + " text='" + button + " 0123'/></object></object>";
}

}  // namespace

// Also saves all pages in one picture for developers to look at: text-sheet.png in the folder for temporary
// files.
TEST(TextLanguages, SampleTextsHaveAllLettersAndFit)
{
  Application app({.drawing = Drawing::Headless, .size = {1080, 1100}});
  PictureSheet sheet(4, 1080);
  for (const Sample& sample : samples) {
    Font::SetLanguage(sample.language);
    for (const char* skin : {"", ":dark"}) {
      Templates::SetText("page", MakePage(sample, skin));
      SceneObject* const page = Templates::Make("page", Scenes::Root());
      // A page that could not be made has to end the test here, since the next lines use the
      // pointer.
      ASSERT_TRUE(page) << Log::LastError();
      for (Text* text : page->GetAllBelow<Text>()) {
        EXPECT_FALSE(text->IsCut()) << text->GetText();
        // Glyph 0 is what a font shows for a letter it lacks. Each text is shaped with "regular"
        // here, whatever style it has on the page.
        const ShapedText shaped = Shape(text->GetText(), *Font::Get("regular"), {});
        for (const ShapedText::Glyph& glyph : shaped.glyphs)
          EXPECT_NE(glyph.index, 0) << sample.language;
      }
      // The picture must be taken while the page still exists.
      sheet.Add(app.Screenshot(), std::string(sample.language) + skin);
      page->DestroyNow();
      app.Step();
    }
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "text-sheet.png"));
}
