/*
 * Checks in simulated time that entries expire separately: after 2.1 s, the one added for 2 s is
 * gone and the one for 3 s remains.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "framework/tools/ExpiredList.h"

using namespace vessa;

TEST(ExpiredList, DropsExpiredEntries)
{
  Application app;
  auto* const blocked = ExpiredList<int>::Instance();
  blocked->Add(7, 2);
  blocked->Add(8, 3);
  app.Step(1.9f);
  EXPECT_TRUE(blocked->Contains(7));
  app.Step(0.2f);
  EXPECT_FALSE(blocked->Contains(7));
  EXPECT_TRUE(blocked->Contains(8));
}
