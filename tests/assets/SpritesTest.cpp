#include <gtest/gtest.h>

#include "engine/animation/SkeletonData.h"
#include "engine/app/Application.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/Sprite.h"

using namespace engine;

TEST(ShippedSprites, CardHasTheRightSizeAndBorder)
{
  Application app;
  const auto card = Resources::GetSprite("main/card");
  ASSERT_TRUE(card);
  EXPECT_EQ(card->size, Vec2(176, 176));
  EXPECT_EQ(card->border, (std::array<float, 4>{72, 72, 72, 72}));
  EXPECT_NEAR(card->uv.width * card->texture->GetWidth(), 352, 0.01);
  EXPECT_EQ(card->texture, Resources::GetSprite("main/bulb")->texture);
  EXPECT_TRUE(card->texture->GetOptions().isPremultiplied);
  EXPECT_FALSE(Resources::GetSprite("main/nothing"));
}

TEST(ShippedAnimations, SplashLasts1300To1500Milliseconds)
{
  Application app;
  const auto splash = SkeletonData::Load("splash");
  ASSERT_TRUE(splash);
  EXPECT_GE(splash->GetDuration("CC6"), 1.3f);
  EXPECT_LE(splash->GetDuration("CC6"), 1.5f);
}
