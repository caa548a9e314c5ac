#include <gtest/gtest.h>

#include <fstream>

#include "engine/Files.h"
#include "engine/kit/KillRuns.h"

using namespace engine;

TEST(Kit, SavedFilesSurviveAnyKill)
{
  KillRuns runs({.times = 50, .seed = 7});
  runs.Play([](Application& app, KillRuns::Child& child) {
    for (int i = child.Confirmed() + 1;; ++i) {
      Files::Save("note", std::to_string(i));
      app.StepUntil([] { return Files::IsIdle(); });
      child.Confirm(i);
    }
  });
  runs.Check(
      [](Application&, int confirmed) {
    EXPECT_GE(std::atoi(Files::Read("note").c_str()), confirmed);
}

TEST(Kit, KillsFindAFileThatIsWrittenInPlace)
{
    KillRuns runs({.times = 300, .longestSeconds = 0.05f});
    runs.Play([](Application&, KillRuns::Child& child) {
      for (int i = child.Confirmed() + 1;; ++i) {
        std::ofstream(Files::DataFolder() + "note") << std::string(2'000'000, 'x') << i;
        child.Confirm(i);
      }
    });
    int torn = 0;
    runs.Check(
        [&](Application&, int confirmed) { torn += confirmed > 0 && Files::GetSize("note") < 2'000'000; });
    EXPECT_GT(torn, 0);
}
