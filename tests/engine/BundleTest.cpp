#include <gtest/gtest.h>

#include "engine/animation/SkeletonData.h"
#include "engine/app/Application.h"
#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/Sprite.h"
#include "engine/files/Bundle.h"
#include "engine/files/Files.h"
#include "engine/kit/Counts.h"
#include "engine/pictures/AtlasFile.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/widgets/Image.h"

using namespace engine;

namespace {

std::string MakeAtlas(int size)
{
  AtlasFile atlas;
  atlas.pixels = Pixels(size, size);
  atlas.entries = {{"egg", {0, 0, size, size}, {float(size), float(size)}, {}}};
  return WriteAtlas(atlas);
}

std::string ReadShipped(const std::string& path)
{
  return Resources::ReadBytes(path).value();
}

// Returns a small package: a window's template with its sprite, a skeleton, a picture, a sound and a table.
// It also has three files that must be ignored: a shader, a template that the game already has, and one with
// a path outside the package.
std::string MakeBundle(int spriteSize = 8)
{
  return Zip::Pack({
      {"name", "Guest"},
      {"art/guest.atlas", MakeAtlas(spriteSize)},
      {"ui/Guest.xml", "<object><Image sprite='guest/egg'/></object>"},
      {"animations/guest.xml",
       "<skeleton art='guest'><bone name='root'/><slot name='a' bone='root' "
       "sprite='egg'/></skeleton>"},
      {"textures/guest.png", ReadShipped("textures/watermark.png")},
      {"sounds/guest.flac", ReadShipped("Sound/btn_0813.flac")},
      {"tables/guest.json", "[1]"},
      {"shaders/guest.glsl", "what a server must not bring"},
      {"ui/MainButton.xml", "<object/>"},
      {"../settings.json", "{}"},
  });
}

}  // namespace

TEST(Bundle, ProvidesItsFilesUntilRemoved)
{
  Application app;
  app.Step();
  const auto isThere = [] {
    return std::vector{
        bool(Resources::GetSprite("guest/egg")), Templates::Load("ui/Guest"),
        bool(SkeletonData::Load("guest")),       bool(Resources::GetTexture("textures/guest")),
        bool(Sound::Get("sounds/guest")),        Resources::ReadBytes("tables/guest.json") == "[1]"};
  };
  Counts after[10];
  for (Counts& counts : after) {
    EXPECT_EQ(isThere(), std::vector(6, false));
    Files::Save("packages/guest.aba", MakeBundle());
    const auto bundle = Bundle::Open("packages/guest.aba");
    ASSERT_TRUE(bundle);
    Resources::AddBundle(bundle);
    EXPECT_EQ(isThere(), std::vector(6, true));
    SceneObject* const guest = Templates::Make("ui/Guest", Scenes::Root());
    app.Step();
    Resources::RemoveBundle(bundle);
    EXPECT_TRUE(guest->Get<Image>()->GetSprite()) << "what is on the screen lives on";
    guest->DestroyNow();
    app.Step();
    counts = Counts::Now();
  }
  EXPECT_EQ(after[1].Differences(after[9]), "");
  EXPECT_EQ(Bundle::CountLiving(), 0);
}

TEST(Bundle, CannotReplaceFilesOrAddShadersOrOutsidePaths)
{
  const Application app;
  const std::string button = ReadShipped("ui/MainButton.xml"), settings = ReadShipped("settings.json");
  const auto templates = Resources::List("ui").size();
  Resources::AddBundle(Bundle::Read(MakeBundle()));
  EXPECT_EQ(ReadShipped("ui/MainButton.xml"), button);
  EXPECT_EQ(ReadShipped("settings.json"), settings);
  EXPECT_FALSE(Resources::Exists("shaders/guest.glsl"));
  EXPECT_FALSE(Resources::Exists("../settings.json"));
  EXPECT_EQ(Resources::List("ui").size(), templates + 1);
  EXPECT_EQ(Resources::List("sounds"), std::vector<std::string>{"sounds/guest"});
}

TEST(Bundle, ReplacingDuringALoadGivesTheNewFiles)
{
  Application app;
  const auto old = Bundle::Read(MakeBundle(8)), next = Bundle::Read(MakeBundle(16));
  Resources::AddBundle(old);
  Resources::Preload({"art/guest"});
  std::shared_ptr<Texture> texture;
  Resources::LoadTexture(&Scenes::Root(), "textures/guest", [&](const auto& loaded) { texture = loaded; });
  Resources::RemoveBundle(old);
  Resources::AddBundle(next);
  EXPECT_TRUE(app.StepUntil([&] { return texture != nullptr; }));
  EXPECT_EQ(Resources::GetSprite("guest/egg")->size.x, 16);
}

TEST(Bundle, StaysReadableWhenDeletedAndIsDeletedWhenDamaged)
{
  Application app;
  std::string bytes = MakeBundle();
  const auto write = [&] {
    Files::Save("guest.aba", bytes);
    Files::WaitForAll();
    return Bundle::Open("guest.aba");
  };
  const auto deleted = write();
  EXPECT_EQ(deleted->GetName(), "Guest");
  Files::Delete("guest.aba");
  Files::WaitForAll();
  EXPECT_EQ(deleted->ReadBytes("tables/guest.json"), "[1]");

  bytes[bytes.find("tables/guest.json") + 18] ^= 1;
  const auto damaged = write();
  ASSERT_TRUE(damaged);
  EXPECT_FALSE(damaged->ReadBytes("nothing"));
  EXPECT_TRUE(Files::Exists("guest.aba"));
  EXPECT_FALSE(damaged->ReadBytes("tables/guest.json"));
  EXPECT_FALSE(Files::Exists("guest.aba")) << "so that it is fetched again";

  bytes.resize(bytes.size() / 2);
  EXPECT_FALSE(write());
  EXPECT_FALSE(Files::Exists("guest.aba"));
}

// Templates that refer to one another 60,000 levels deep must be refused, since they would overflow the
// stack.
TEST(Bundle, RejectsTemplatesThatAreNestedTooDeeply)
{
  Application app;
  std::vector<Zip::Entry> files;
  for (int i = 0; i < 60'000; ++i)
    files.push_back({"ui/Link" + std::to_string(i) + ".xml",
                     "<object template='ui/Link" + std::to_string(i + 1) + "'/>"});
  Resources::AddBundle(Bundle::Read(Zip::Pack(files)));
  Tracked owner;
  bool isDone = false;
  Resources::Preload({"ui/Link0"}, &owner, [&] { isDone = true; });
  EXPECT_TRUE(app.StepUntil([&] { return isDone; }, 60));
  EXPECT_EQ(Templates::Make("ui/Link0", Scenes::Root()), nullptr);
}
