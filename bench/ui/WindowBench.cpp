#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Text.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// A game that has already shown a text, so that the fonts are loaded.
struct WindowGame {
  WindowGame()
  {
    RegisterModules();
    UIManager::Instance();
    Templates::SetText("text",
                       "<object name='text'><Canvas/><object name='a'><Text text='Text'/><Text text='Text' "
                       "style='@heading'/></object></object>");
    for (Text* text : Templates::Make("text", Scenes::Root())->GetAllBelow<Text>())
      text->GetPreferredSize();
    app.Step();
  }
  void ShowBox()
  {
    MessageBox::Show(
        nullptr, {.title = "Delete this painting?", .content = "All of your progress will be lost."}, false);
    app.Step();
  }

  Application app;
};

void FirstMessageBox(benchmark::State& state)
{
  for (auto _ : state) {
    state.PauseTiming();
    auto game = std::make_unique<WindowGame>();
    state.ResumeTiming();
    game->ShowBox();
    state.PauseTiming();
    game = nullptr;
    state.ResumeTiming();
  }
}
BENCH(FirstMessageBox, 8ms);

void NextMessageBox(benchmark::State& state)
{
  WindowGame game;
  game.ShowBox();
  for (auto _ : state) {
    MessageBox::Hide(false);
    game.ShowBox();
  }
}
BENCH(NextMessageBox, 1ms);

// Empty windows of different classes, to measure the cost of windows that do nothing.
class RestingWindow : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty&) override {}

  REFLECT_FIELDS(RestingWindow)
};
class RestingWindow2 : public RestingWindow {
  REFLECT_FIELDS(RestingWindow2)
};
class RestingWindow3 : public RestingWindow {
  REFLECT_FIELDS(RestingWindow3)
};
class RestingWindow4 : public RestingWindow {
  REFLECT_FIELDS(RestingWindow4)
};
class RestingWindow5 : public RestingWindow {
  REFLECT_FIELDS(RestingWindow5)
};

template <class Window>
void ShowWithElements(int count)
{
  const std::string name(Window::className);
  std::string xml = "<object name='" + name + "' rect='fill'><Canvas/><" + name + "/>";
  for (int i = 0; i < count / 2; ++i)
    xml +=
        "<object name='a'><Image color='@surface'/><object name='b'><Text text='Text' color='@text'/>"
        "<LocalizationAgent/></object></object>";
  Templates::SetText("ui/" + name, xml + "</object>");
  UIManager::Instance()->ShowWindow<Window>();
}

void FiveWindowsAtRest(benchmark::State& state)
{
  WindowGame game;
  ShowWithElements<RestingWindow>(100);
  ShowWithElements<RestingWindow2>(100);
  ShowWithElements<RestingWindow3>(100);
  ShowWithElements<RestingWindow4>(100);
  ShowWithElements<RestingWindow5>(100);
  for (auto _ : state)
    game.app.Step();
}
BENCH(FiveWindowsAtRest, 200us);

}  // namespace
