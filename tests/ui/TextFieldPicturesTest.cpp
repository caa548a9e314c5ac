/*
 * Renders a page of text fields, text areas and sliders and collects screenshots of it in one
 * picture sheet for people to look at. Two screen sizes and two skins give four pages, and two
 * screenshots of each make eight pictures. One local function creates the fields from templates,
 * and the input that follows marks text in one field and puts an unfinished word into another. The
 * few expectations cover the templates, the editing state and the saving, not the look.
 */
#include <gtest/gtest.h>

#include "app/Modules.h"
#include "engine/base/Log.h"
#include "engine/input/InputQueue.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/TextField.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

// Saves the screenshots to text-fields.png in the folder for temporary files.
TEST(TextFieldPictures, SaveScreenshotsForVisualChecks)
{
  using Kind = inputqueue::Event::Kind;
  PictureSheet sheet(4, 540);
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    for (const bool dark : {false, true}) {
      Application app({.drawing = Drawing::Headless, .size = size});
      RegisterModules();
      UISkinManager::Instance()->TryChangeSkin(dark);
      SceneObject& page = Scenes::Root().AddChild("page");
      page.Add<Canvas>();
      page.Add<Image>().SetStyleColor("background");
      float y = 800;
      // Changes y through the captured reference, so the fields stack downwards at 800, 630, 460,
      // 290 and 120. The extra 130 and 240 taken off between the later calls widen the gaps, which
      // puts the two areas at -180 and -590.
      const auto add = [&](const char* path, const std::string& text) -> TextField& {
        SceneObject* const object = Templates::Make(path, page);
        EXPECT_TRUE(object) << Log::LastError();
        object->Find("placeholder")->Get<Text>()->SetText("Your email address");
        object->SetPosition({0, y});
        y -= 170;
        TextField& field = *object->Get<TextField>();
        field.SetText(text);
        return field;
      };
      add("ui/TextField", "");
      add("ui/TextField", "anna@my-mail.de");
      add("ui/TextField", "anna@").SetWrong(true);
      add("ui/TextField", "anna@my-mail.de").SetEditable(false);
      TextField& marked = add("ui/TextField", "anna@my-mail.de");
      y -= 130;
      TextField& area = add("ui/TextArea", "昨日から、お気に入りの絵が開けません。\nほかの絵は");
      y -= 240;
      TextField& longArea = add("ui/TextArea", "");
      std::string many;
      for (int i = 1; i < 30; ++i)
        many += "Line " + std::to_string(i) + " is a little longer than others, it needs more room. ";
      longArea.SetText(many);
      for (const float value : {0.0f, 0.6f, 0.3f}) {
        // The values 0, 0.6 and 0.3 put the sliders at x -300, 300 and 0. The one at zero is
        // disabled and the halo is active just for 0.6, so three different states stand side by
        // side.
        SceneObject& slider = *Templates::Make("ui/Slider", page);
        slider.SetPlace({.size = {300, 120}, .position = {value * 1000 - 300, -850}});
        slider.Get<Slider>()->SetValue(value);
        slider.Get<Slider>()->SetEnabled(value > 0);
        slider.Find("halo")->SetActive(value > 0.5f);
      }
      StepFor(app, 1);  // waits until the skin has changed
      marked.Edit();
      app.SendKey("Ctrl+Shift+Left");
      app.Step();
      app.Step();
      sheet.Add(app.Screenshot(), "marked");
      area.Edit();
      // Unfinished text carries no target of its own, so the area has to be put into editing
      // before the event is added.
      inputqueue::Add({.kind = Kind::UnfinishedText, .text = "だいじょうぶ"});
      app.Step();
      app.Step();
      EXPECT_TRUE(area.IsEdited());
      sheet.Add(app.Screenshot(), "unfinished word");
    }
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "text-fields.png"));
}
