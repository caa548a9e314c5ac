#include <cstdlib>

#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Random.h"
#include "framework/ScreenOpeners.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

// Triggers random debug options and counts the hints and tokens that they claim to give.
class Presser {
public:
  void Press(int times, Application& app)
  {
    const auto options = DebugOptions::GetAll();
    for (int i = 0; i < times; ++i) {
      const DebugOption& option = *options[Random::Range(0, int(options.size()))];
      const std::string line = MakeLine(option);
      SCOPED_TRACE(line);
      const bool isDone = DebugOptions::Do(line).empty();
      if (line == "AddHints" && isDone)
        hints += 100;
      if (line == "AddVideoToken" && isDone)
        tokens += 10;
      for (int frames = Random::Range(0, 10); frames > 0 && !Application::IsQuitting(); --frames)
        app.Step();
    }
  }

  int hints = 0, tokens = 0;

private:
  static std::string MakeLine(const DebugOption& option)
  {
    static const char* const words[] = {"now",   "2025-02-10 09:00",  "2031-12-31 23:59:58", "Panel_Comment",
                                        "fish",  "Panel_GameSetting", "pet_open_switch=B",   "checkin_test=0",
                                        "nobody"};
    if (const auto* const number = std::get_if<DebugOption::Number>(&option.kind))
      return option.name + " " + std::to_string(Random::Range(number->min, number->max));
    if (std::holds_alternative<DebugOption::Text>(option.kind))
      return option.name + " " + words[Random::Range(0, int(std::size(words)))];
    return option.name;
  }
};

// Whether the back key leads to the list of pictures.
bool ComesBack(Application& app)
{
  for (int i = 0; i < 60; ++i) {
    const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
    if (top && top->GetClass().name == "GameMainWindow" && app.Tap("GameMainWindow/item_Gallery"))
      return true;
    app.SendKey("Escape");
    StepFor(app, 1);
  }
  return false;
}

}  // namespace

TEST(DebugOptions, BreakNothingWhenUsedAtRandom)
{
  const int times = std::getenv("FULL_TESTS") ? 1000 : 100;
  for (int seed = 1; seed <= 3; ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    Random::Seed(seed);
    Presser presser;
    {
      Application app;
      RegisterModules();
      ASSERT_TRUE(app.Start("Splash"));
      presser.Press(times / 3, app);
      ASSERT_TRUE(ComesBack(app));
    }
    presser = {};
    Player player;
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    const int hints = DataHelper::GetPropCount(PropType::Hint);
    const int tokens = DataHelper::GetPropCount(PropType::VideoToken);
    presser.Press(times / 3, player.App());
    ASSERT_TRUE(ComesBack(player.App()));
    ScreenOpeners::StartPicture("cottage", false);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    presser.Press(times / 3, player.App());
    ASSERT_TRUE(ComesBack(player.App()));
    // The count can be higher, since the daily check-in sometimes gives hints and tokens as well.
    EXPECT_GE(DataHelper::GetPropCount(PropType::Hint), hints + presser.hints);
    EXPECT_GE(DataHelper::GetPropCount(PropType::VideoToken), tokens + presser.tokens);
  }
}

TEST(DebugOptions, ExplainWrongInput)
{
  const Application app;
  RegisterModules();
  const std::pair<const char*, const char*> lines[] = {
      {"Fly", "There is no option 'Fly'"},
      {"AddDay 3", "AddDay is a button and takes no value"},
      {"Time tomorrow", "'tomorrow' is not a time; use one like 2025-02-10 09:00, or 'now'"},
      {"Switch pet", "Switch needs a name and a value, such as pet_open_switch=B"},
      {"Open Nothing", "No window is called 'Nothing'"},
      {"Open PaintView", "Panel_PaintView opens only with a picture"},
      {"Open Panel_Guide_Hint", "Panel_Guide_Hint needs an open picture"},
      {"Open CardView", "The player's cards aren't loaded yet"},
      {"SaveOnePicFinished nobody", "No picture is called 'nobody'"}};
  for (const auto& [line, mistake] : lines)
    EXPECT_EQ(DebugOptions::Do(line), mistake) << line;
}
