#include "engine/Settings.h"
#include "net/NetConfigDataLoadHelper.h"
#include "tests/net/ServerProgram.h"
#include "tests/net/Site.h"

using namespace vessa;
using Result = NetLoadResponseType;

TEST(ServerProgram, TheGamePlaysAgainstItAlsoWhenItComesBack)
{
  Application app;
  auto program = std::make_unique<ServerProgram>("0");
  const std::string host = program->GetHost();
  for (const char* const setting : {"api-host", "cdn-host", "cdn-host-2"})
    Settings::Set(setting, host);
  StartGame(app);
  const Tracked owner;
  const auto load = [&](int classId) {
    Result result{};
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(&owner, classId, "",
                                                              [&](Result answer, int) { result = answer; });
    app.StepUntil([&] { return result != Result::None; }, 60);
    return result;
  };
  EXPECT_EQ(load(2), Result::Success);
  program = nullptr;
  EXPECT_EQ(load(5), Result::Unknown);
  program = std::make_unique<ServerProgram>(host.substr(host.find(':') + 1));
  EXPECT_EQ(load(5), Result::Success);
}
