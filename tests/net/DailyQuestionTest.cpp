#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "engine/kit/StepFor.h"
#include "net/DailyQuestion.h"
#include "tests/net/Site.h"

using namespace vessa;

namespace {

// Counts the requests of a DailyQuestion. The tests answer them by calling `answer`.
struct DailyQuestionTest : testing::Test {
  DailyQuestionTest()
  {
    StartGame(site.app);
    StepFor(site.app, 3);  // by then, the game has received the server's time
    question.Ask("test", 30, [this](auto onAnswer) {
      ++asked;
      answer = onAnswer;
    });
  }
  int AskedWithin(float seconds)
  {
    const int before = asked;
    StepFor(site.app, seconds);
    return asked - before;
  }
  int AskedUntilTomorrow()
  {
    const int before = asked;
    site.app.Step(86400);
    StepFor(site.app, 3);
    return asked - before;
  }

  Site site;
  DailyQuestion question;
  int asked = 0;
  std::function<void(NetLoadResponseType result)> answer;
};

}  // namespace

TEST_F(DailyQuestionTest, RepeatsItsServerRequestUntilAnsweredEachDay)
{
  using enum NetLoadResponseType;
  EXPECT_EQ(asked, 1);
  for (const auto& [result, pause] :
       {std::pair(NoNetwork, 5.0f), std::pair(Failed, 30.0f), std::pair(Loading, 0.2f)}) {
    answer(result);
    EXPECT_EQ(AskedWithin(pause * 0.8f), 0) << pause;
    EXPECT_EQ(AskedWithin(pause * 0.4f), 1) << pause;
  }
  answer(Success);
  EXPECT_EQ(AskedWithin(3600), 0);

  EXPECT_EQ(AskedUntilTomorrow(), 1);
  EXPECT_EQ(AskedUntilTomorrow(), 0) << "the server is silent";
  answer(Success);
  EXPECT_EQ(AskedWithin(3), 1) << "that was yesterday's";
  answer(Success);
  EXPECT_EQ(AskedWithin(3600), 0);

  question.Stop();
  EXPECT_EQ(AskedUntilTomorrow(), 0);
}
