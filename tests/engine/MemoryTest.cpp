#include <gtest/gtest.h>
#include <malloc.h>

#include <string>

#include "engine/app/Application.h"
#include "engine/base/Memory.h"

using namespace engine;

// Deleted blocks must be freed soon, even if many are deleted within one frame.
TEST(Memory, DeletedBlocksDontPileUp)
{
  Application app;
  const FreeElsewhere freeElsewhere;
  constexpr std::size_t size = 8 << 20;
  const auto countBytes = [] { return mallinfo2().hblkhd; };
  const std::size_t before = countBytes();
  const std::string kept(size, 'k');
  for (int i = 0; i < 200; ++i) {
    EXPECT_EQ(std::string(size, 'a').find('k'), std::string::npos);
    if (i % 20 == 0)
      app.Step();
    EXPECT_LT(countBytes(), before + 12 * size);
  }
  app.Step();
  app.Step();  // waits for the thread that frees the blocks
  EXPECT_LT(countBytes(), before + 2 * size);
  EXPECT_EQ(kept, std::string(size, 'k'));
}
