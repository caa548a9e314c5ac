#include <gtest/gtest.h>

#include "app/Modules.h"
#include "config/Texts.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "ui/skins/UISkinManager.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/Panel_CommonDownPopView.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/TopTipWindow.h"
#include "ui/windows/UIManager.h"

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

// Checks that dialogs and messages show their whole text. Saves the screenshots to system-windows.png in the
// folder for temporary files.
TEST(DialogPictures, ShowWholeTextsInEveryLanguage)
{
  PictureSheet sheet(12, 540);
  for (int i = 0; i < 6; ++i) {
    const Sample& sample = samples[i / 2];
    Application app({.drawing = Drawing::Headless});
    Settings::Set("language", sample.language);
    RegisterModules();
    Templates::SetText("page",
                       "<object rect='fill'><Canvas order='-1'/><Image color='@background'/></object>");
    Templates::Make("page", Scenes::Root());
    UISkinManager::Instance()->TryChangeSkin(i % 2 == 1);
    const auto take = [&](const std::string& caption) {
      for (int i = 0; i < 60; ++i)
        app.Step();
      sheet.Add(app.Screenshot(), caption + " " + sample.language);
      for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
        ADD_FAILURE() << caption << " " << sample.language << ": " << fault;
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
