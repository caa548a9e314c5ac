#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/PostToMain.h"
#include "framework/tasks/CTaskManager.h"

using namespace vessa;

namespace {

std::string heard;

// What a step does when it starts.
enum class Deed { EndAtOnce, EndLater, Throw, EndTwice, AbortNow, AbortByText, AbortFromOutside };

// A step of a task that ends, fails or is aborted as the test requires.
class Step : public TaskProcedure {
public:
  explicit Step(Deed deed) : m_deed(deed) {}

  void OnEnter() override
  {
    heard += "in ";
    switch (m_deed) {
      case Deed::EndAtOnce:
        ChangeToNextState();
        break;
      case Deed::EndTwice:
        ChangeToNextState();
        ChangeToNextState();
        break;
      case Deed::EndLater:
        EndInTheNextFrame();
        break;
      case Deed::Throw:
        throw std::runtime_error("broken");
      case Deed::AbortNow:
        Abort("enough");
        break;
      case Deed::AbortByText:
        Abort("enough", false);
        EndInTheNextFrame();
        break;
      case Deed::AbortFromOutside:
        CTaskManager::Instance()->Abort(CTask::Test);
        ChangeToNextState();
        break;
    }
  }

private:
  void EndInTheNextFrame()
  {
    PostToMain(this, [this] { ChangeToNextState(); });
  }

  Deed m_deed;
};
// Gives each step a class of its own, as the state machine distinguishes states by their class.
template <int>
struct NumberedStep : Step {
  using Step::Step;
};

struct TestTask : CBaseTaskCtrl {
  CTask curTask() const override { return CTask::Test; }
  bool Check() override { return isAllowed; }
  void AddLoadingSteps() override
  {
    const auto add = [&]<int number>(std::integral_constant<int, number>) {
      if (number < int(deeds.size()))
        AddStep(std::make_shared<NumberedStep<number>>(deeds[number]), number == 0 ? 2 : 1);
    };
    add(std::integral_constant<int, 0>());
    add(std::integral_constant<int, 1>());
    add(std::integral_constant<int, 2>());
  }

  bool isAllowed = true;
  std::vector<Deed> deeds;
};

struct CTaskManagerTest : testing::Test {
  CTaskManagerTest()
  {
    CTaskManager::DebugModel = false;
    auto made = std::make_unique<TestTask>();
    task = made.get();
    manager->AddTaskCtrl(std::move(made));
    heard.clear();
  }
  void Start(CTask kind = CTask::Test)
  {
    manager->StartTask(
        &owner, kind,
        [](bool success, const CTaskStateInfo& info) {
          heard +=
              success ? "success " : "failure:" + std::to_string(int(info.result)) + info.failedStr + " ";
        },
        [](float progress) { heard += std::to_string(int(progress * 100)) + " "; });
  }
  std::string Hear()
  {
    for (int frame = 0; frame < 10; ++frame)
      app.Step();
    return std::exchange(heard, {});
  }

  Application app;
  Tracked owner;
  CTaskManager* const manager = CTaskManager::Instance();
  TestTask* task;
};

TEST_F(CTaskManagerTest, ReportsSuccessOrFailureOncePerStart)
{
  using enum Deed;
  const std::string good = "0 in 50 in 75 in 100 success ";
  const struct {
    std::vector<Deed> deeds;
    std::string outcome;
  } cases[] = {
      {{EndAtOnce, EndAtOnce, EndAtOnce}, good},
      {{EndLater, EndLater, EndLater}, good},
      {{EndTwice, EndTwice, EndTwice}, good},
      {{}, "0 failure:7there are no steps "},
      {{Throw, EndAtOnce}, "0 in failure:7broken "},
      {{EndLater, Throw, EndAtOnce}, "0 in 50 in failure:7broken "},
      {{EndAtOnce, AbortNow, EndAtOnce}, "0 in 50 in 75 failure:6enough "},
      {{EndAtOnce, AbortByText, EndAtOnce}, "0 in 50 in 75 failure:6enough "},
      {{EndAtOnce, AbortFromOutside, EndAtOnce}, "0 in 50 in 75 failure:6 "},
  };
  for (const auto& [deeds, outcome] : cases) {
    task->deeds = deeds;
    Start();
    EXPECT_EQ(Hear(), outcome);
  }
  task->deeds = {EndLater, EndLater, EndLater};
  Start();
  EXPECT_EQ(Hear(), good);
}

TEST_F(CTaskManagerTest, RejectsUnknownForbiddenAndRunningTasks)
{
  Start(CTask::StartEgg);
  EXPECT_EQ(std::exchange(heard, {}), "100 failure:2FailedWithNullInfo ");

  task->isAllowed = false;
  Start();
  EXPECT_EQ(std::exchange(heard, {}), "100 failure:5FailedWithCheck ");
  EXPECT_EQ(manager->GetTaskInfo(CTask::Test).State, CTaskState::None);

  task->isAllowed = true;
  task->deeds = {Deed::EndLater};
  Start();
  Start();
  EXPECT_EQ(std::exchange(heard, {}), "0 100 failure:4FailedWithErrorState ");
  EXPECT_EQ(manager->GetTaskInfo(CTask::Test).State, CTaskState::Loading);
  EXPECT_EQ(manager->GetTaskInfo(CTask::Test).Progress, 0);
  EXPECT_EQ(Hear(), "in 100 success ");
}

TEST_F(CTaskManagerTest, TasksCanRestartFromTheirEndCallback)
{
  task->deeds = {Deed::EndAtOnce, Deed::EndAtOnce};
  int ends = 0;
  std::function<void(bool, const CTaskStateInfo&)> onFinished = [&](bool success, const CTaskStateInfo&) {
    EXPECT_TRUE(success);
    if (++ends < 3)
      manager->StartTask(&owner, CTask::Test, onFinished);
  };
  manager->StartTask(&owner, CTask::Test, onFinished);
  Hear();
  EXPECT_EQ(ends, 3);
}

TEST_F(CTaskManagerTest, SkipsCallbacksOfADestroyedOwner)
{
  task->deeds = {Deed::EndLater};
  auto gone = std::make_unique<Tracked>();
  manager->StartTask(gone.get(), CTask::Test, [](bool, const CTaskStateInfo&) { heard += "late "; });
  gone = nullptr;
  EXPECT_EQ(Hear(), "in ");
  EXPECT_EQ(manager->GetTaskInfo(CTask::Test).State, CTaskState::Finished);
}

}  // namespace
