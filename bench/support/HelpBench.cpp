#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/base/Memory.h"
#include "engine/files/Files.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/TextField.h"
#include "phone/LocalPhone.h"
#include "sample/SampleServer.h"
#include "support/FAQDataProxy.h"
#include "support/FAQMgr.h"
#include "support/Panel_ContackUsTip.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// A running game with a simulated help desk.
struct HelpGame {
  HelpGame()
  {
    RegisterModules();
    HttpClient::SetTransport("helpdesk.vessa.test", std::make_shared<SampleTransport>(server));
    app.Start("Game");
    GameManager::Instance();
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
    StepFor(app, 3);
  }
  void Open(const std::string& window)
  {
    UIManager::Instance()->ShowWindow(window);
    StepFor(app, 1);
  }

  const std::shared_ptr<SampleServer> server = std::make_shared<SampleServer>(SampleContent{});
  Application app;
  FreeElsewhere freeElsewhere;  // frees large blocks of memory on another thread, as the real game does
};

// Returns the longest frame in milliseconds until the condition holds.
double StepUntil(Application& app, const std::function<bool()>& condition)
{
  double longest = 0;
  for (int frame = 0; frame < 3600 && !condition(); ++frame) {
    const double start = ThreadMilliseconds();
    app.Step();
    longest = std::max(longest, ThreadMilliseconds() - start);
  }
  return longest;
}

// Types letters into the search field of the help, where most of the 500 questions match.
void SearchFiveHundredQuestions(benchmark::State& state)
{
  HelpGame game;
  HttpClient::SetOffline(true);
  std::vector<FAQSingleSaveData> list = {{10000, "Category", "", {}}};
  for (int i = 1; i <= 500; ++i)
    list.push_back({10000 + i * 10, "Wie male ich über den Rand, Frage " + std::to_string(i) + "?", "", {}});
  FAQMgr::Instance()->UpdateData(list);
  game.Open("FeedbackMainWindow");
  TextField& field = *game.app.Find("FeedbackMainWindow/searchInput")->Get<TextField>();
  field.Edit();
  double longest = 0;
  for (auto _ : state) {
    for (const char* const letter : {"Ü", "B", "E", "R", " ", "D"}) {
      const double start = ThreadMilliseconds();
      field.TakeText(letter);
      game.app.Step();
      longest = std::max(longest, ThreadMilliseconds() - start);
    }
    state.PauseTiming();
    field.SetText("");
    StepFor(game.app, 0.1f);
    state.ResumeTiming();
  }
  SetFigure(state, "ms, a key", longest, 2);
}
BENCH(SearchFiveHundredQuestions, 12ms);

// Sends feedback with a photo of 20 MB and measures from the touch on the button to the server's answer.
void SendTwentyMegabytes(benchmark::State& state)
{
  HelpGame game;
  LocalPhone::Current()->SetAnswer("SelectGallery", PhoneAnswer::Finished);
  double longest = 0;
  for (auto _ : state) {
    state.PauseTiming();
    game.Open("Panel_ContackUsTip");
    std::string photo = EncodePng(Pixels(4, 4));
    photo.resize(20'000'000);
    Files::Save("photo.png", photo);
    Files::WaitForAll();
    LocalPhone::Current()->SetPickedImage(Files::DataFolder() + "photo.png");
    game.app.Tap("fileSelectComp/AddBtn");
    StepFor(game.app, 1);
    game.app.Find("inputField_feedback")->Get<TextField>()->SetText("text");
    game.app.Find("inputField_email")->Get<TextField>()->SetText("a@b.de");
    StepFor(game.app, 1);
    const Vec2 button = PlaceOnScreen(*game.app.Find("sendBtn")).Center();
    game.app.SendTouch(0, TouchPhase::Began, button);
    game.app.Step();
    game.app.SendTouch(0, TouchPhase::Ended, button);
    state.ResumeTiming();
    longest = std::max(longest, StepUntil(game.app, [] {
                         return !UIManager::Instance()->IsWindowShown("Panel_ContackUsTip");
                       }));
    StepFor(game.app, 5);
  }
  SetFigure(state, "ms, a frame", longest, 2);
}
BENCH(SendTwentyMegabytes, 1s)->Iterations(4);

}  // namespace
