#include <gtest/gtest.h>

#include <cstdlib>

#include "app/Modules.h"
#include "engine/base/Log.h"
#include "tests/data/HostileFiles.h"

using namespace vessa;

// Damaged and malicious files must not crash the game. bench/data measures the time and memory that the worst
// of them take.
TEST(HostileFiles, DoNotCrashTheGame)
{
  Application app;
  app.Step();
  RegisterModules();
  OutsideFiles files(app, 128);
  const int count = std::getenv("FULL_TESTS") ? 3000 : 60;
  for (const OutsideFile& file : files.GetAll()) {
    SCOPED_TRACE(file.name);
    EXPECT_TRUE(file.use(file.sound)) << Log::LastError();
    for (const std::string& madeUp : file.madeUp)
      file.use(madeUp);
    std::mt19937 random(1);
    int used = 0;
    for (int i = 0; i < count; ++i)
      used += file.use(OutsideFiles::Spoil(file.sound, random));
    EXPECT_LT(used, count);
  }
}
