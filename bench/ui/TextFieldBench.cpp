#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/input/InputQueue.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/TextField.h"
#include "framework/Engine.h"

using namespace vessa;
using namespace bench;

namespace {

// Types a letter into the middle of a text of 2,000 letters and deletes it again, each in a frame of its own.
void TypeIntoALongText(benchmark::State& state)
{
  Application app({.drawing = Drawing::Headless});
  RegisterModules();
  SceneObject& canvas = Scenes::Current().AddChild("canvas");
  canvas.Add<Canvas>();
  TextField& field = *Templates::Make("ui/TextArea", canvas)->Get<TextField>();
  std::string text;
  while (text.size() < 2000)
    text += text.size() % 5 ? "Liebes Team, mein Bild ist fort. " : "Wo ist es?\n";
  field.SetText(text.substr(0, 1000));
  app.Step();
  field.Edit();
  inputqueue::Add({.kind = inputqueue::Event::Kind::Text, .text = text.substr(1000)});
  for (int i = 0; i < 20; ++i) {
    app.SendKey("Up");
    app.Step();
  }
  bool adds = false;
  for (auto _ : state) {
    if (adds = !adds; adds)
      inputqueue::Add({.kind = inputqueue::Event::Kind::Text, .text = "x"});
    else
      app.SendKey("Backspace");
    app.Step();
  }
}
BENCH(TypeIntoALongText, 4ms);

}  // namespace
