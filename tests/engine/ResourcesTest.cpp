/*
 * Checks when sprites, textures and materials are loaded, shared and freed. The tests count living
 * textures relative to a number taken at their start, and step the application until background
 * work has arrived. Who still holds a texture decides whether ReleaseUnused may free it, so the
 * scopes of the local pointers matter.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Image.h"

using namespace engine;

static int CountTextures()
{
  return Texture::GetFigures().living;
}

TEST(Resources, LoadsAtlasesInTheBackgroundAndFreesUnusedOnes)
{
  Application app;
  const int before = CountTextures();
  {
    // The pointer ends with this block. Afterwards the texture stays alive without it, until
    // ReleaseUnused finds no user.
    const auto sprite = Resources::GetSprite("main/heart");
    ASSERT_TRUE(sprite) << "nobody has to wait for it";
    EXPECT_FALSE(sprite->texture->IsUploaded());
    EXPECT_TRUE(app.StepUntil([&] { return sprite->texture->IsUploaded(); }));
  }

  Templates::SetText("heart", "<object><Image sprite='main/heart'/></object>");
  SceneObject* const heart = Templates::Make("heart", Scenes::Root());
  ASSERT_TRUE(heart);
  EXPECT_EQ(CountTextures(), before + 1) << "the preloaded one is used";
  Resources::ReleaseUnused();
  EXPECT_EQ(CountTextures(), before + 1) << "an image still shows it";
  heart->DestroyNow();
  app.Step();
  Resources::ReleaseUnused();
  EXPECT_EQ(CountTextures(), before);
  EXPECT_TRUE(Resources::GetSprite("main/heart")) << "it comes back when asked for";
}

TEST(Resources, DecodesPicturesInTheBackground)
{
  Application app;
  const auto picture = Resources::GetTexture("textures/watermark");
  ASSERT_TRUE(picture);
  EXPECT_GT(picture->GetWidth(), 0) << "its size is known at once";
  EXPECT_FALSE(picture->IsUploaded());
  // Asking again during the decoding must give the same texture, not start a second one.
  EXPECT_EQ(Resources::GetTexture("textures/watermark"), picture);
  EXPECT_TRUE(app.StepUntil([&] { return picture->IsUploaded(); }));
  EXPECT_FALSE(Resources::GetTexture("textures/nothing"));
}

// ReleaseUnused() can be called during a preload, such as when the player opens a picture. What was preloaded
// must stay until the callback has run.
TEST(Resources, PreloadedFilesStayUntilTheCallbackHasRun)
{
  Application app;
  const Tracked owner;
  const int before = CountTextures();
  bool hasCome = false;
  // The first ReleaseUnused below comes before the files have arrived, the one in the callback
  // just after. Neither may free the atlas, but the last one must.
  Resources::Preload({"art/main"}, &owner, [&] {
    Resources::ReleaseUnused();
    EXPECT_EQ(CountTextures(), before + 1);
    hasCome = true;
  });
  Resources::ReleaseUnused();
  EXPECT_TRUE(app.StepUntil([&] { return hasCome; }));
  Resources::ReleaseUnused();
  EXPECT_EQ(CountTextures(), before);
}

TEST(Resources, LoadCallsBackOnceUnlessItsOwnerIsDestroyed)
{
  Application app;
  Tracked owner;
  int answers = 0;
  const auto answer = [&](const std::shared_ptr<Texture>& texture) {
    EXPECT_FALSE(texture);
    ++answers;
  };
  Resources::LoadTexture(&owner, "no/such/picture", answer);
  {
    // This owner is destroyed before any step, so its answer must never come and the count ends at
    // 1 instead of 2.
    const Tracked gone;
    Resources::LoadTexture(&gone, "no/such/picture", answer);
  }
  // Even a failure that could be known at once is reported later, not from within LoadTexture.
  EXPECT_EQ(answers, 0);
  // Several steps, so that a wrong second answer would have time to arrive.
  for (int i = 0; i < 5; ++i)
    app.Step();
  EXPECT_EQ(answers, 1);
}

TEST(Resources, SetSpriteReplacesAShippedSprite)
{
  const Application app;
  const auto own = std::make_shared<Sprite>();
  Resources::SetSprite("main/heart", own);
  // Compares pointers, so the sprite must be the very object that was set, not a copy.
  EXPECT_EQ(Resources::GetSprite("main/heart"), own);
  EXPECT_FALSE(Resources::GetSprite("main/nothing"));
}

TEST(Resources, GetMaterialAcceptsTheNameOfAShader)
{
  const Application app;
  const auto material = Resources::GetMaterial("ui");
  ASSERT_TRUE(material);
  EXPECT_EQ(material->GetShader(), "ui");
  // The material is made once and then shared, so a change to it would show wherever it is used.
  EXPECT_EQ(material, Resources::GetMaterial("ui"));
  EXPECT_FALSE(Resources::GetMaterial("nothing"));
}
