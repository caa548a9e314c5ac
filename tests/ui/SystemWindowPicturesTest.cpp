/*
 * Opens each kind of system window in three languages and two skins, checks its texts and collects
 * screenshots on one sheet. Every pass starts a new application, sets the language and skin, and
 * then shows one window at a time. A shared lambda lets the window settle, takes the picture,
 * reports text faults and clears the screen for the next window.
 */
#include <gtest/gtest.h>

#include "app/Modules.h"
#include "config/Texts.h"
#include "engine/Application.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Settings.h"
#include "engine/Templates.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "ui/MessageBox.h"
#include "ui/Panel_CommonDownPopView.h"
#include "ui/Panel_CommonTipView.h"
#include "ui/TopTipWindow.h"
#include "ui/UIManager.h"
#include "ui/UISkinManager.h"

using namespace vessa;

namespace {

struct Sample {
  const char* language;
  std::string title, question, tip;
};
const Sample samples[] = {
    {"en", "Delete this painting?", "All of your progress in this picture will be lost.",
     "Saved to your album"},
    {"de", "Dieses Gemälde löschen?", "Dein gesamter Fortschritt in diesem Bild geht dabei verloren.",
     "Im Album gespeichert"},
    {"ja", "この絵を削除しますか？", "この絵の進み具合はすべて失われます。", "アルバムに保存しました"}};

}  // namespace

// Draws a sheet to look at, system-windows.png among the temporary files.
TEST(SystemWindowPictures, NothingIsCutInAnyLanguage)
{
  PictureSheet sheet(12, 540);
  for (int i = 0; i < 6; ++i) {
    // Passes 0 and 1 use English, 2 and 3 German, 4 and 5 Japanese. The odd pass of each pair asks
    // for the other skin.
    const Sample& sample = samples[i / 2];
    Application app({.drawing = Drawing::Headless});
    // The language is set before the modules are registered, so anything that reads it while
    // starting gets the right one.
    Settings::Set("language", sample.language);
    RegisterModules();
    // The order of -1 keeps this plain page behind the windows.
    Templates::SetText("page",
                       "<object rect='fill'><Canvas order='-1'/><Image color='@background'/></object>");
    Templates::Make("page", Scenes::Root());
    UISkinManager::Instance()->TryChangeSkin(i % 2 == 1);
    const auto take = [&](const std::string& caption) {
      // One second's worth of frames at 60 per second gives opening movements time to finish
      // before the picture.
      for (int i = 0; i < 60; ++i)
        app.Step();
      sheet.Add(app.Screenshot(), caption + " " + sample.language);
      // A fault is recorded without stopping the test, so the remaining windows are still drawn
      // and the sheet is still saved.
      for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
        ADD_FAILURE() << caption << " " << sample.language << ": " << fault;
      // Without this, the window would also appear in the next picture and have its texts checked
      // again.
      UIManager::Instance()->DestroyAllWindow();
    };
    MessageBox::Show(nullptr, {.title = sample.title, .content = sample.question});
    take("dialog");
    MessageBox::ShowWith1ButtonOnlyContent(nullptr, sample.question);
    take("notice");
    Panel_CommonDownPopView::ShowView(nullptr, {.title = sample.title, .des = sample.question});
    take("sheet");
    Panel_CommonTipView::ShowView(sample.tip);
    take("toast");
    Panel_CommonTipView::ShowView(sample.question, true);
    take("waiting toast");
    UIManager::Instance()->ShowWindow<TopTipWindow>()->CallOpen(
        DataHelper::GetLocalizationText("Slow connection"), TopTipWindowType::SlowConnect);
    take("banner");
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "system-windows.png"));
}
