/*
 * Holds the named landscapes around the subjects of a cover, and WideSky, which the months use
 * too. GetCoverScene looks up a name in `scenes` and hands back its drawing functions; the caller
 * runs the one behind, draws the subjects, then runs the one in front if there is one. A landscape
 * is painted from back to front, so a later hill hides the feet of what stands behind it. All
 * chance comes from the one Random passed along: an extra draw from it changes the random values
 * that follow for the same seed.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "covers/CoverScene.h"
#include "pictures/art/Props.h"

using namespace pictures;
using engine::Vec2;

namespace {

// The third number is random, so another seed gives the same scene other hills.
Ridge Wave(Random& random, float height, float swing)
{
  return {height, swing, random.Range(0, 6)};
}

// Calls for places side by side, about `step` apart.
void Spread(const Canvas& canvas, Random& random, float step, const std::function<void(float, int)>& draw)
{
  // The width is cut into equal cells: 4096 with a step of 900 gives 4.55, rounded to 5 cells of
  // 819. Each place is the middle of a cell, moved by up to a fifth of the step, here 180. Even a
  // narrow canvas gets two.
  const int count = std::max(2, int(std::lround(canvas.GetWidth() / step)));
  for (int i = 0; i < count; i++)
    draw((i + 0.5f) * canvas.GetWidth() / count + random.Range(-0.2f, 0.2f) * step, i);
}

// The scenes index this with `% 5`, so a change in length has to be made there too.
const Colours blossoms{Rgb(0xe56b9f), Rgb(0xf25f5c), Rgb(0xffd166), Rgb(0xb388eb), Rgb(0xf6a6b8)};

// The places lie at 2090 to 2140, below a canvas 2048 high, so the flowers grow in from its lower
// edge, over the subjects.
void Flowers(Canvas& canvas, Random& random)
{
  Spread(canvas, random, 470, [&](float x, int i) {
    const Place place{{x, 2110 + random.Range(-20, 30)}, random.Range(1.5f, 1.9f)};
    // Every third one is a tulip, whose second colour is two further on in the list: i = 3 takes 3
    // and 0. The yellow flower (i % 5 == 2) gets brown as its second colour, because the pale
    // yellow would hardly show on it.
    if (i % 3 == 0)
      DrawTulip(canvas, place, blossoms[i % 5], blossoms[(i + 2) % 5]);
    else
      DrawFlower(canvas, place, blossoms[i % 5], i % 5 == 2 ? Rgb(0xa9744f) : Rgb(0xffe08a),
                 6 + random.Below(3));
  });
}

// An entry says whether the subjects stand, then what is drawn behind and in front of them;
// nullptr means nothing in front. The functions capture nothing, so copies of them can be handed
// out freely.
const std::map<std::string, CoverScene> scenes{
    {"meadow",
     {true,
      [](Canvas& canvas, Random& random) {
        const Light& light = PickLight(random);
        WideSky(canvas, light, {canvas.GetWidth() * 0.13f, 420}, 1, random);
        // The clouds are moved 500 to the right, away from the sun near the left edge.
        Spread(canvas, random, 1900, [&](float x, int) {
          DrawCloud(canvas, {{x + 500, random.Range(260, 420)}, 1.7f}, light.cloud);
        });
        DrawHill(canvas, Wave(random, 1010, 70), {Rgb(0x8fa9d4), Rgb(0xa3b9de), Rgb(0x7a97c9)}, 5, random);
        DrawHill(canvas, Wave(random, 1180, 60), {Rgb(0x7fb685), Rgb(0x9ccf8f), Rgb(0x6aa678)}, 7, random);
        // The pines come between two hills: their feet at 1360 meet the ridge near 1370 that is
        // drawn next.
        Spread(canvas, random, 620, [&](float x, int) {
          DrawPine(canvas, {{x, 1360}, random.Range(1.3f, 1.7f)}, Rgb(0x5aa97f), Rgb(0x3f8f6b));
        });
        DrawHill(canvas, Wave(random, 1370, 45), {Rgb(0xe9c46a), Rgb(0xb7d36b), Rgb(0xf2d98b)}, 8, random);
        DrawHill(canvas, Wave(random, 1640, 40), {Rgb(0x6aa84f), Rgb(0x86c166)}, 6, random);
      },
      Flowers}},
    {"forest",
     {true,
      [](Canvas& canvas, Random& random) {
        const Light& light = PickLight(random);
        WideSky(canvas, light, {canvas.GetWidth() * 0.5f, 430}, 0, random);
        DrawHill(canvas, Wave(random, 1090, 50), {Rgb(0x7fb685), Rgb(0x9ccf8f), Rgb(0x6aa678)}, 7, random);
        // Odd trees are green with their feet at 1600, where the next hill, near 1560, covers
        // them. Even ones are orange and stand further back, at 1440.
        Spread(canvas, random, 760, [&](float x, int i) {
          DrawTree(canvas, {{x, i % 2 ? 1600.f : 1440.f}, random.Range(3.0f, 3.7f)},
                   i % 2 ? Rgb(0x9fce7d) : Rgb(0xf2b35a), i % 2 ? Rgb(0x63a660) : Rgb(0xdb8a45));
        });
        DrawHill(canvas, Wave(random, 1560, 40), {Rgb(0x6aa84f), Rgb(0x86c166)}, 6, random);
      },
      [](Canvas& canvas, Random& random) {
        Spread(canvas, random, 900, [&](float x, int i) {
          DrawMushroom(canvas, {{x - 260, 2040}, random.Range(1.5f, 1.9f)},
                       i % 2 ? Rgb(0xe08e45) : Rgb(0xd1495b));
          DrawGrass(canvas, {{x + 150, 2070}, 1.6f}, Rgb(0x3f8f5a));
        });
      }}},
    {"reef",
     {false,
      [](Canvas& canvas, Random& random) {
        const Colours waters{Rgb(0xbfe9ec), Rgb(0x93d6df), Rgb(0x6cc0d3), Rgb(0x4ca7c4), Rgb(0x3a8fb3)};
        canvas.Fill(waters[0]);
        // Each band starts 350 lower and is darker than the one before, which it partly covers.
        for (int i = 1; i < 5; i++)
          DrawWaves(canvas, i * 350.f, 1500, 56, random.Range(0, 1500), waters[i]);
        // The remainder scatters the heights without chance: 180, 577, 974, 471 for the first
        // four, and below 1080 for any number.
        Spread(canvas, random, 760, [&](float x, int i) {
          canvas.Disc({x, 180.f + i * 397 % 900}, random.Range(34, 64), Rgb(0xe3f6f8));
        });
        // Rooted at 1820 and drawn before the sand, whose ridge near 1740 hides the lower ends.
        Spread(canvas, random, 520, [&](float x, int i) {
          DrawWeed(canvas, {{x, 1820}, random.Range(2.2f, 3.3f), 0, random.Flip()},
                   i % 2 ? Rgb(0x4f9a6b) : Rgb(0x8cc98a));
        });
        DrawHill(canvas, Wave(random, 1740, 34), {Rgb(0xf0d9a0), Rgb(0xe3c27f)}, 7, random);
      },
      [](Canvas& canvas, Random& random) {
        Spread(canvas, random, 700, [&](float x, int i) {
          if (i % 3 == 0)
            DrawCoral(canvas, {{x, 2020}, 2.1f, 0, random.Flip()},
                      random.Flip() ? Rgb(0xf28482) : Rgb(0xf6a85a));
          else if (i % 3 == 1)
            DrawStar(canvas, {x, 1910}, 96, Rgb(0xf4a259));
          else
            DrawShell(canvas, {{x, 2000}, 1.0f, random.Range(-20, 20)}, Rgb(0xf9d5e5), Rgb(0xe79bb5));
        });
      }}},
    {"snow",
     {true,
      [](Canvas& canvas, Random& random) {
        const Light& light = PickLight(random);
        WideSky(canvas, light, {canvas.GetWidth() * 0.8f, 430}, 2, random);
        DrawHill(canvas, Wave(random, 1080, 80), {Rgb(0xa9c1de), Rgb(0xbcd0e6)}, 5, random);
        Spread(canvas, random, 460, [&](float x, int) {
          DrawPine(canvas, {{x, 1380 + random.Range(-30, 30)}, random.Range(1.6f, 2.3f)}, Rgb(0x7fb8a4),
                   Rgb(0x4f9585));
        });
        DrawHill(canvas, Wave(random, 1390, 40), {Rgb(0xd8e6f3), Rgb(0xeef3f6), Rgb(0xc3d7ea)}, 5, random);
        DrawHill(canvas, Wave(random, 1650, 34), {Rgb(0xeef3f6), Rgb(0xd8e6f3)}, 5, random);
        // The flakes come after the hills, so they also show against the land, but still behind
        // the subjects. Their heights run 220, 551, 242, 573 and stay below 860.
        Spread(canvas, random, 620, [&](float x, int i) {
          DrawSnowflake(canvas, {x, 220.f + i * 331 % 640}, random.Range(86, 120), Rgb(0xf6f9fb));
        });
      },
      nullptr}},
    {"night",
     {true,
      [](Canvas& canvas, Random& random) {
        const Vec2 moon{canvas.GetWidth() * 0.82f, 440};
        WideSky(canvas, nightLight, moon, 1, random);
        Spread(canvas, random, 430, [&](float x, int i) {
          const Vec2 at{x, 170.f + i * 397 % 760};
          // The moon's largest disc has a radius of 250, so this keeps the middle of a star at
          // least 170 from its edge. A star that is left out takes no random size either.
          if ((at - moon).Length() > 420)
            DrawStar(canvas, at, random.Range(50, 78), Rgb(0xfbe7a1));
        });
        DrawHill(canvas, Wave(random, 1190, 70), {Rgb(0x5f6fa5), Rgb(0x7180b5)}, 6, random);
        Spread(canvas, random, 640, [&](float x, int) {
          DrawPine(canvas, {{x, 1460}, random.Range(2.0f, 2.8f)}, Rgb(0x4f8a8b), Rgb(0x376b75));
        });
        DrawHill(canvas, Wave(random, 1440, 50), {Rgb(0x6f9a8d), Rgb(0x5a8779), Rgb(0x84ab97)}, 6, random);
        DrawHill(canvas, Wave(random, 1700, 35), {Rgb(0x4f7a63), Rgb(0x638f72)}, 5, random);
      },
      [](Canvas& canvas, Random& random) {
        Spread(canvas, random, 1500, [&](float x, int) {
          DrawMushroom(canvas, {{x, 2040}, 1.6f}, Rgb(0xd1495b));
        });
      }}},
    {"table",
     {true,
      [](Canvas& canvas, Random& random) {
        const Colours walls = random.Pick(std::vector<Colours>{
            {Rgb(0xf8e3d0), Rgb(0xefb9a8)}, {Rgb(0xe3eef2), Rgb(0xacd0dc)}, {Rgb(0xf6efd8), Rgb(0xcbd9a0)}});
        // One more than fits, so that a rest at the right is covered: a width of 4000 gives 16
        // stripes, which reach 4096. They end at 1490, behind the cloth that begins at 1420.
        const int stripes = int(canvas.GetWidth() / 256) + 1;
        for (int i = 0; i < stripes; i++)
          canvas.Box({i * 256.f, -10}, {256, 1500}, walls[i % 2]);
        const Colours flags{Rgb(0xf28482), Rgb(0xffd166), Rgb(0x84b98a), Rgb(0x8fa9d4), Rgb(0xf6a6b8)};
        for (int i = 0; i * 262 < canvas.GetWidth(); i++) {
          // The string of flags hangs between 150 and 240 and repeats every 2200 units. The first
          // flag is at about 152, the fifth at about 239. Both upper corners use the same value,
          // so each flag is level.
          const float sag = 150 + 90 * std::sin((i * 262 + 110) * 3.1416f / 2200) *
                                      std::sin((i * 262 + 110) * 3.1416f / 2200);
          canvas.Draw(Path()
                          .Move({i * 262.f, sag})
                          .Line({i * 262.f + 230, sag})
                          .Line({i * 262.f + 115, sag + 250})
                          .Close(),
                      flags[i % 5]);
        }
        const Colours cloth = random.Pick(std::vector<Colours>{
            {Rgb(0xf28482), Rgb(0xfbe3df)}, {Rgb(0x6fa8c9), Rgb(0xe4f0f5)}, {Rgb(0x84b98a), Rgb(0xeef5df)}});
        const float middle = canvas.GetWidth() / 2;
        // Enough columns on each side of the middle to pass the edge: for a width of 4096 it is 7,
        // and 7 * 320 = 2240 is more than 2048.
        const int half = int(middle / 320) + 1;
        for (int row = 0; row < 3; row++)
          for (int column = -half; column < half; column++) {
            // Makes the cloth look as if it came towards the viewer: the lines y = 0 to 3 lie at
            // 1420, 1612, 1848 and 2128, past the lower edge, and the squares widen from 320 to
            // 560 along them.
            const auto corner = [&](int x, int y) {
              return Vec2{middle + x * (320 + y * 80.f), 1420 + y * (170.f + y * 22)};
            };
            // Columns left of the middle are negative, and a negative remainder would be no valid
            // index. Adding 40 prevents that as long as `half` is at most 40, and being even it
            // leaves the pattern alone.
            canvas.Draw(Path()
                            .Move(corner(column, row))
                            .Line(corner(column + 1, row))
                            .Line(corner(column + 1, row + 1))
                            .Line(corner(column, row + 1))
                            .Close(),
                        cloth[(row + column + 40) % 2]);
          }
      },
      nullptr}},
    {"road",
     {true,
      [](Canvas& canvas, Random& random) {
        const Light& light = PickLight(random);
        WideSky(canvas, light, {canvas.GetWidth() * 0.3f, 400}, 1, random);
        Spread(canvas, random, 1700, [&](float x, int) {
          DrawCloud(canvas, {{x, random.Range(240, 420)}, 1.8f}, light.cloud);
        });
        DrawHill(canvas, Wave(random, 1080, 70), {Rgb(0x9ccf8f), Rgb(0x7fb685)}, 7, random);
        const Colours walls{Rgb(0xf6d7b0), Rgb(0xcfe3d4), Rgb(0xf3c6b8), Rgb(0xe3dcf0)},
            roofs{Rgb(0xd1495b), Rgb(0x3d7ea6), Rgb(0xb5653a), Rgb(0x6c5b9a)};
        Spread(canvas, random, 900, [&](float x, int i) {
          DrawHouse(canvas, {{x, 1330}, random.Range(1.8f, 2.3f)}, walls[i % 4], roofs[i % 4]);
        });
        DrawHill(canvas, Wave(random, 1380, 40), {Rgb(0xe9c46a), Rgb(0xb7d36b), Rgb(0xf2d98b)}, 8, random);
        // Reaches past the canvas at the left, right and bottom, so no edge of the road shows
        // there.
        canvas.Box({-10, 1640}, {canvas.GetWidth() + 20, 420}, Rgb(0x8b93a3));
        Spread(canvas, random, 520, [&](float x, int) {
          canvas.Box({x - 130, 1950}, {260, 44}, Rgb(0xf6e7a8));
        });
      },
      nullptr}},
    {"space",
     {false,
      [](Canvas& canvas, Random& random) {
        const Colours dark{Rgb(0x4b4f8f), Rgb(0x5d5fa6), Rgb(0x6f6fb8), Rgb(0x3f4279)};
        canvas.Fill(dark[3]);
        const Vec2 centre{canvas.GetWidth() * 0.45f, 1200};
        // From the largest oval to the smallest, or the large ones would hide the rest. Only the
        // first three colours are used, as the fourth is the ground.
        for (int i = int(canvas.GetWidth() / 330); i > 0; i--)
          canvas.Oval(centre, {330.f * i, 190.f * i}, dark[i % 3], -14);
        DrawPlanet(canvas, {{canvas.GetWidth() * 0.9f, 460}, 2.2f}, Rgb(0xf4a261), Rgb(0xe76f51),
                   Rgb(0xf7e1c3));
        // Odd stars go to the top and even ones to the bottom, which leaves the middle to the
        // floating subjects.
        Spread(canvas, random, 400, [&](float x, int i) {
          DrawStar(canvas, {x, i % 2 ? random.Range(120, 330) : random.Range(1730, 1930)},
                   random.Range(46, 74), Rgb(0xfbe7a1), i % 3 ? 5 : 4);
        });
      },
      nullptr}},
    {"garden",
     {true,
      [](Canvas& canvas, Random& random) {
        const Light& light = PickLight(random);
        WideSky(canvas, light, {canvas.GetWidth() * 0.86f, 400}, 2, random);
        DrawHill(canvas, Wave(random, 1060, 60), {Rgb(0x9ccf8f), Rgb(0x7fb685), Rgb(0xb7d36b)}, 7, random);
        Spread(canvas, random, 560, [&](float x, int i) {
          DrawBush(canvas, {{x, 1420}, random.Range(2.2f, 2.9f)}, i % 2 ? Rgb(0x6fae68) : Rgb(0x4f9a5f),
                   blossoms[i % 5]);
        });
        DrawHill(canvas, Wave(random, 1430, 40), {Rgb(0x86c166), Rgb(0xa7d37f), Rgb(0x6aa84f)}, 7, random);
        DrawHill(canvas, Wave(random, 1700, 30), {Rgb(0xe9c46a), Rgb(0xf2d98b)}, 6, random);
      },
      Flowers}},
};

}  // namespace

// Every kind other than 0 and 1 gives bands, and only the bands use `random`. The sun comes last,
// from its largest disc to its smallest, so that it lies over the sky.
void pictures::WideSky(Canvas& canvas, const Light& light, Vec2 sun, int kind, Random& random)
{
  constexpr float height = 2048;
  const float width = canvas.GetWidth();
  canvas.Fill(light.sky[3]);
  if (kind == 0) {
    constexpr int count = 17;
    // The rays fill the full circle with three colours in turn. With 17 of them the last has
    // colour 1 beside the first with colour 0; with 16 both would have colour 0 and run together.
    for (int i = 0; i < count; i++) {
      const float from = (i + 0.35f) * 360 / count;
      // Width plus height is longer than the diagonal, so the rays reach the corners from a sun on
      // the canvas.
      canvas.Draw(Path()
                      .Move(sun)
                      .Line(Around(sun, width + height, from))
                      .Line(Around(sun, width + height, from + 360.f / count))
                      .Close(),
                  light.sky[i % 3]);
    }
  } else if (kind == 1) {
    const float step = std::max(260.f, width / 13);
    // Drawn from the outside in; the largest radius is more than the width. From the inside the
    // colours run 1, 0, 1, 2 and repeat: 3 is replaced by 1, so neighbours differ and no ring has
    // the colour of the ground.
    for (int i = int(width / step) + 1; i > 0; i--)
      canvas.Disc(sun, 120 + i * step, light.sky[(i + 2) % 4 == 3 ? 1 : (i + 2) % 4]);
  } else
    for (int i = 1; i < 5; i++)
      DrawWaves(canvas, i * 250.f, 1900, 60, random.Range(0, 1900), light.sky[i % 4 == 3 ? 1 : i % 4]);
  canvas.Disc(sun, 250, light.sun[0]);
  canvas.Disc(sun, 170, light.sun[1]);
  canvas.Disc(sun, 92, light.sun[2]);
}

// The name has to match exactly, and an unknown one throws. Names like month-3 don't come here:
// the caller sends them to MakeMonth.
CoverScene pictures::GetCoverScene(const std::string& name)
{
  const auto found = scenes.find(name);
  if (found == scenes.end())
    throw std::runtime_error("There is no scene " + name);
  return found->second;
}
