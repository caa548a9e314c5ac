#include "engine/files/Settings.h"
#include "net/NetConfigDataLoadHelper.h"
#include "tests/net/ServerProgram.h"
#include "tests/net/Site.h"

using namespace vessa;
using LoadResult = NetLoadResponseType;

TEST(ServerProgram, CanBeRestartedWhileTheGameRuns)
{
  Application app;
  auto program = std::make_unique<ServerProgram>("0");
  const std::string host = program->GetHost();
  for (const char* const setting : {"api-host", "cdn-host", "cdn-host-2"})
    Settings::Set(setting, host);
  StartGame(app);
  const Tracked owner;
  const auto load = [&](int classId) {
    LoadResult result{};
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
        &owner, classId, "", [&](LoadResult answer, int) { result = answer; });
    app.StepUntil([&] { return result != LoadResult::None; }, 60);
    return result;
  };
  EXPECT_EQ(load(2), LoadResult::Success);
  program = nullptr;
  EXPECT_EQ(load(5), LoadResult::Unknown);
  program = std::make_unique<ServerProgram>(host.substr(host.find(':') + 1));
  EXPECT_EQ(load(5), LoadResult::Success);
}
