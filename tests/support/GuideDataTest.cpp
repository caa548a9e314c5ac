#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "support/GuideDataProxy.h"

namespace vessa {
void RegisterSupport();
}

using namespace vessa;

namespace {

struct GuideData : testing::Test {
  // Creates the data sets, as each start of the game does.
  void Create()
  {
    RegisterSupport();
    DataSets<LocalData>::Create();
  }
  static void Load() { DataSets<LocalData>::Get(LocalData::Guide)->Load(); }

  const LastingFolder folder;
};

}  // namespace

TEST_F(GuideData, FinishedGuidesStayFinished)
{
  {
    Application app({.dataFolder = folder.path});
    EXPECT_FALSE(DataHelper::IsFinishedGuideStep("a"));
    Create();
    EXPECT_TRUE(DataHelper::IsFinishedGuideStep("a"));  // steps count as finished until the data is loaded
    DataHelper::AddGuideStep("a");                      // ignored, since the data isn't loaded yet
    Load();
    EXPECT_FALSE(DataHelper::IsFinishedGuideStep("a"));
    for (const char* step : {"b", "a", "b"})
      DataHelper::AddGuideStep(step);
  }
  Application app({.dataFolder = folder.path});
  Create();
  Load();
  EXPECT_TRUE(DataHelper::IsFinishedGuideStep("a"));
  EXPECT_FALSE(DataHelper::IsFinishedGuideStep("c"));
  GuideSaveData saved;
  EXPECT_TRUE(FromJson(Files::Read(PathDefine::GetNewConfigSavePath("GuideData2")), saved));
  EXPECT_EQ(saved.guideSteps, (std::vector<std::string>{"b", "a"}));
}
