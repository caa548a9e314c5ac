#include <gtest/gtest.h>

#include <cstdlib>
#include <map>
#include <optional>

#include "engine/animation/Skeleton.h"
#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/drawing/Resources.h"
#include "engine/pictures/AtlasFile.h"

using namespace engine;

namespace {

// Each outfit combines clothes that can be worn together. The lantern and the pinwheel are only visible in
// animations with "item" in their names.
const std::vector<std::vector<std::string>> outfits{{"straw_hat"},
                                                    {"beret", "rain_coat", "bow"},
                                                    {"woollen_hat", "scarf", "pinwheel"},
                                                    {"star_hat", "cape", "lantern"},
                                                    {"wreath", "bee", "butterfly"}};

struct Part {
  Vec2 middle;
  std::array<Vec2, 4> corners;
  Rect uv;
  int alpha = 0;
};

// The pet's figure with an outfit. Can return its drawn parts by name.
class Mochi {
public:
  explicit Mochi(const std::vector<std::string>& outfit) : m_figure(SkeletonData::Load("mochi"))
  {
    m_figure.SetSkins(outfit);
    for (const SkeletonData::Skin& skin : m_figure.GetData()->skins) {
      for (const auto& entry : skin.entries) {
        const Rect& uv = entry.shown.sprite->uv;
        m_names[{uv.x, uv.y}] = m_figure.GetData()->slots[entry.slot].name;
      }
    }
  }
  Skeleton& Get() { return m_figure; }
  // Returns the parts in drawing order. Each name ends with a number, which differs for parts with the same
  // picture.
  std::vector<std::pair<std::string, Part>> GetParts() const
  {
    Mesh mesh;
    m_figure.MakeMesh(mesh, Color());
    std::vector<std::pair<std::string, Part>> parts;
    std::map<std::string, int> counts;
    for (std::size_t i = 0; i < mesh.vertices.size(); i += 4) {
      const Vertex* const corner = &mesh.vertices[i];
      Part part{.uv = {corner[0].uv.x, corner[0].uv.y, corner[2].uv.x - corner[0].uv.x,
                       corner[2].uv.y - corner[0].uv.y},
                .alpha = corner[0].color.a};
      for (int k = 0; k < 4; ++k) {
        part.corners[k] = Vec2(corner[k].position);
        part.middle += part.corners[k] / 4;
      }
      const std::string& name = m_names.at({part.uv.x, part.uv.y});
      parts.emplace_back(name + std::to_string(counts[name]++), part);
    }
    return parts;
  }

private:
  Skeleton m_figure;
  std::map<std::pair<float, float>, std::string> m_names;
};

bool IsThrown(const std::string& part)
{
  return part.starts_with("drop");
}

// Returns whether the part's picture is opaque at this point.
bool Covers(const Part& part, Vec2 point, const Pixels& atlas)
{
  const Vec2 right = part.corners[3] - part.corners[0], up = part.corners[1] - part.corners[0];
  const Vec2 way = point - part.corners[0];
  const float x = (way.x * right.x + way.y * right.y) / (right.x * right.x + right.y * right.y);
  const float y = (way.x * up.x + way.y * up.y) / (up.x * up.x + up.y * up.y);
  if (part.alpha < 128 || x < 0 || x >= 1 || y < 0 || y >= 1)
    return false;
  const Vec2 place = part.uv.Min() + part.uv.Size() * Vec2(x, y);
  return atlas.At(int(place.x * atlas.width), int(place.y * atlas.height))[3] > 128;
}

// Returns the name of a part that covers the middle of an eye, or "" if there is none. Ignores glasses and
// flying drops.
std::string FindCover(const std::vector<std::pair<std::string, Part>>& parts, const Pixels& atlas)
{
  for (std::size_t i = 0; i < parts.size(); ++i) {
    if (!parts[i].first.starts_with("eye"))
      continue;
    for (std::size_t k = i + 1; k < parts.size(); ++k) {
      const std::string& name = parts[k].first;
      const bool mayCover = IsThrown(name) || name.starts_with("eye") || name.starts_with("glasses");
      if (!mayCover && Covers(parts[k].second, parts[i].second.middle, atlas))
        return name;
    }
  }
  return {};
}

struct PetAnimations : testing::Test {
  // Plays the movement and checks each frame: no part may jump, no foot may slide on the ground, and no eye
  // may be hidden for long.
  void Watch(Mochi& mochi, float seconds)
  {
    std::map<std::string, Part> before;
    int hidden = 0;
    for (float time = 0; time < seconds; time += Application::frameLength) {
      const auto parts = mochi.GetParts();
      std::map<std::string, Part> now(parts.begin(), parts.end());
      for (const auto& [name, part] : now) {
        const auto last = before.find(name);
        if (last == before.end() || IsThrown(name) || last->second.uv != part.uv)
          continue;
        const float moved = (part.middle - last->second.middle).Length();
        EXPECT_LE(moved, 40) << name << " jumps";
        if (name.starts_with("foot") && std::abs(part.middle.y - last->second.middle.y) < 0.5f) {
          EXPECT_LE(moved, 3) << name << " slides";
        }
      }
      const std::string cover = FindCover(parts, atlas->pixels);
      hidden = cover.empty() ? 0 : hidden + 1;
      EXPECT_LE(hidden, 3) << cover << " hides an eye";  // a hand may cover an eye for up to 3 frames
      before = std::move(now);
      mochi.Get().Advance(Application::frameLength);
    }
  }

  Application app;
  const std::optional<AtlasFile> atlas = ReadAtlas(Resources::ReadBytes("art/pet.atlas").value());
};

}  // namespace

// Movements that can follow each other, with a row for each screen: wardrobe, gallery, finish screen and
// hint.
const std::vector<std::vector<std::string>> screens{
    {"idle", "idle_02", "birth", "birth_shakehand"},
    {"idle", "stretch", "yawn", "idle_beside", "idle_beside_02"},
    {"idle", "finish_play", "congratulation"},
    {"idle", "hint_01"}};

// Returns the name of the animation for this movement. Some movements have a separate animation for a pet
// that holds something.
static std::string GetVariant(const std::string& movement, const std::vector<std::string>& outfit)
{
  const bool holdsItem = outfit.back() == "pinwheel" || outfit.back() == "lantern";
  const std::string variant = movement == "hint_01" ? "hint_item" : movement + "_item";
  return holdsItem && SkeletonData::Load("mochi")->FindAnimation(variant) ? variant : movement;
}

// Plays each movement on its own, then changes between them at random moments.
TEST_F(PetAnimations, HaveNoJumpsAndHideNoEyes)
{
  ASSERT_TRUE(atlas);
  for (const auto& outfit : outfits) {
    Mochi mochi(outfit);
    Skeleton& figure = mochi.Get();
    const auto begin = [&](const std::string& movement) {
      figure.StopAll();
      figure.SetToSetupPose();
      EXPECT_TRUE(figure.Play(0, GetVariant(movement, outfit), true));
    };
    for (const auto& movements : screens) {
      for (const std::string& movement : movements) {
        SCOPED_TRACE(outfit[0] + ", " + movement);
        const float length = figure.GetData()->GetDuration(GetVariant(movement, outfit));
        begin(movement);
        Watch(mochi, length + 0.1f);
        for (int i = 0; i < 4 * int(movements.size()); ++i) {
          const std::string& next = movements[i % movements.size()];
          SCOPED_TRACE("then " + next);
          begin(movement);
          figure.SetTime(0, Random::Range(0.0f, length));
          figure.Advance(Application::frameLength);
          figure.Play(0, GetVariant(next, outfit), false, 0.2f);
          Watch(mochi, 0.4f);
        }
      }
    }
  }
}
