#include "data/GlobalData.h"
#include "devtools/DebugOptions.h"
#include "support/QuestionnaireWindow.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

struct Questionnaire : testing::Test {
  Questionnaire() { Open(); }

  void Open()
  {
    EXPECT_EQ(DebugOptions::Do("Open QuestionnaireWindow"), "");
    ASSERT_TRUE(player.WaitForWindow("QuestionnaireWindow"));
  }
  template <class T>
  std::vector<T*> FindAll()
  {
    std::vector<T*> found = player.App().Find("QuestionnaireWindow")->GetAllBelow<T>();
    std::erase_if(found, [](const T* part) { return !part->GetObject().IsActiveInTree(); });
    return found;
  }
  void Answer(int index)
  {
    player.App().Tap(Player::MiddleOf(FindAll<QuestionnaireToggle>().at(index)->GetObject()));
    player.Wait(0.3f);
  }
  // Touches the button for the next question. Returns false if it is hidden because there is no answer yet.
  bool GoOn()
  {
    const SceneObject& button = *FindAll<QuestionnairePage>().at(0)->GetObject().Find("normalButton");
    if (!button.IsActiveInTree())
      return false;
    player.App().Tap(Player::MiddleOf(button));
    player.Wait(0.3f);
    return true;
  }

  Player player;
};

}  // namespace

TEST_F(Questionnaire, SavesTheAnswersOnlyWhenFinished)
{
  for (const bool isFinished : {false, true}) {
    EXPECT_TRUE(GoOn());
    for (const int answer : {2, 4, 3, 0, 1}) {
      EXPECT_FALSE(GoOn());
      Answer(0);
      Answer(answer);
      Answer(answer);  // touching the same answer again doesn't remove it
      if (!isFinished)
        break;
      EXPECT_TRUE(GoOn());
    }
    if (isFinished)
      break;
    player.GoBack();
    EXPECT_EQ(std::string(GlobalData::FinishedQuestionnaireData), "");
    Open();
  }
  Answer(2);
  Answer(2);
  EXPECT_FALSE(GoOn());
  for (const int answer : {2, 5, 0, 5})
    Answer(answer);
  EXPECT_TRUE(GoOn());
  Answer(0);
  EXPECT_TRUE(GoOn());
  Answer(6);
  EXPECT_TRUE(GoOn());

  EXPECT_FALSE(GoOn());
  const Rect slider = PlaceOnScreen(*FindAll<Slider>().at(0)->GetObject().Find("way"));
  player.App().Tap({slider.x + slider.width * 0.7f, slider.Center().y});
  player.Wait(0.3f);
  EXPECT_FALSE(GlobalData::IsFinishedQuestionnaire);
  EXPECT_TRUE(GoOn());
  player.Wait(1);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("QuestionnaireWindow"));
  EXPECT_TRUE(GlobalData::IsFinishedQuestionnaire);
  EXPECT_EQ(std::string(GlobalData::FinishedQuestionnaireData), "[[],[2],[4],[3],[0],[1],[2,0],[0],[6],[7]]");
}
