/*
 * Paints tall backdrops, twice as high as wide, and lists them by name for the scene code. Each
 * drawing function paints from back to front, taking its variation from the generator it is given:
 * first a sky or a plain ground, then hills or patterns, then single props. The subjects are added
 * afterwards, and as no wallpaper has a foreground function, nothing here covers them.
 */
#include <algorithm>

#include "pictures/art/Backdrops.h"
#include "pictures/art/Glass.h"
#include "pictures/art/Mandala.h"
#include "pictures/art/Petals.h"
#include "pictures/art/Props.h"
#include "pictures/art/Scenery.h"

namespace pictures {

namespace {

constexpr float height = 4096;

void DrawTotem(Canvas& canvas, Random& random)
{
  const Palette ground = PickPalette(random);
  canvas.Fill(ground[4]);
  // The rosettes are centred on the left and right edges, so only half of each is inside the
  // picture. They come first because the large discs below overlap them.
  for (int row = 0; row < 5; row++)
    for (int column = 0; column < 2; column++) {
      const Vec2 at{column * 2048.f, row * 1024.f};
      canvas.Disc(at, 400, ground[row % 2 ? 1 : 2]);
      DrawRosette(canvas, at, 350, 12, ground[5], ground[0], ground[3]);
    }
  // These two are centred on the top and bottom edges and show one half each. With a radius of 900
  // they end 148 units before the middle disc, which begins at 1048.
  for (const float y : {0.f, height}) {
    canvas.Disc({1024, y}, 900, ground[6]);
    DrawMandala(canvas, {{1024, y}, 870, 12, 3}, PickPalette(random), random);
  }
  canvas.Disc(canvas.GetCentre(), 1000, ground[8]);
  DrawMandala(canvas, {canvas.GetCentre(), 965, 12, 3}, PickPalette(random), random);
}

void DrawBalloonSky(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {random.Range(500, 1500), 620}, random);
  // Clouds alternate between left and right, 640 units apart, from y 300 down to 2860.
  for (int i = 0; i < 5; i++)
    DrawCloud(
        canvas,
        {{i % 2 ? random.Range(1500, 1800) : random.Range(250, 550), 300 + i * 640.f}, random.Range(2, 2.8f)},
        light.cloud);
  // Every hill fills the canvas to the bottom, so the farthest comes first. Nearer ridges lie
  // lower and swing less.
  DrawHill(canvas, {3150, 110, random.Range(0, 6)}, {Rgb(0x8fa9d4), Rgb(0xa3b9de)}, 3, random);
  DrawHill(canvas, {3380, 90, random.Range(0, 6)}, {Rgb(0x7fb685), Rgb(0x9ccf8f)}, 4, random);
  DrawHill(canvas, {3620, 70, random.Range(0, 6)}, {Rgb(0xe9c46a), Rgb(0xb7d36b), Rgb(0xf2d98b)}, 5, random);
  DrawHill(canvas, {3860, 50, random.Range(0, 6)}, {Rgb(0x6aa84f), Rgb(0x86c166)}, 4, random);
  const Place balloons[] = {{{560, 1150}, 3.6f},
                            {{1460, 1750}, 4.6f},
                            {{520, 2380}, 3.8f},
                            {{1500, 700}, 2.6f},
                            {{1420, 2900}, 2.8f}};
  // Copies each place, as the fixed position is only the start for a random shift of up to 70
  // units in both directions.
  for (Place place : balloons) {
    place.at += {random.Range(-70, 70), random.Range(-70, 70)};
    DrawBalloon(canvas, place, PickPalette(random));
  }
}

void DrawDeepSea(Canvas& canvas, Random& random)
{
  const std::vector<Colour> waters{Rgb(0xd5f1ef), Rgb(0xa9dfe3), Rgb(0x84cfda), Rgb(0x62bacd),
                                   Rgb(0x4aa3be), Rgb(0x3c8cae), Rgb(0x36759b)};
  canvas.Fill(waters[0]);
  // Each wave covers all the water below it, so the colours get deeper from y 500 to 3000. The
  // random shift spans one whole wave length.
  for (int i = 1; i < 7; i++)
    DrawWaves(canvas, i * 500.f, 1024, 80, random.Range(0, 1024), waters[i]);
  for (int i = 0; i < 14; i++)
    canvas.Disc({random.Range(100, 1950), 150 + i * 200.f}, random.Range(46, 90), Rgb(0xe3f6f8));
  const std::vector<Colour> fish{Rgb(0xf7c548), Rgb(0xf28482), Rgb(0xf6a85a), Rgb(0xc9a7eb), Rgb(0xffffff)};
  // The fin's colour is two entries after the body's in a list of five, so the two are never the
  // same entry.
  for (int i = 0; i < 7; i++)
    DrawSmallFish(canvas,
                  {{i % 2 ? random.Range(1350, 1750) : random.Range(300, 700), 560 + i * 400.f},
                   random.Range(2, 2.8f),
                   0,
                   random.Flip()},
                  fish[i % 5], fish[(i + 2) % 5]);
  // The weeds have to come before the sand, which hides their feet: they stand at 3760, and the
  // ridge never lies lower than 3640 + 1.35 * 50 = 3707.5.
  for (const float x : {170.f, 420.f, 1640.f, 1900.f})
    DrawWeed(canvas, {{x + random.Range(-40, 40), 3760}, random.Range(3.2f, 4.4f), 0, random.Flip()},
             random.Flip() ? Rgb(0x4f9a6b) : Rgb(0x8cc98a));
  DrawHill(canvas, {3640, 50, random.Range(0, 6)}, {Rgb(0xf0d9a0), Rgb(0xe3c27f)}, 4, random);
  DrawCoral(canvas, {{random.Range(180, 300), 4050}, 3.4f}, Rgb(0xf28482));
  DrawCoral(canvas, {{random.Range(1760, 1880), 4050}, 3.6f, 0, true}, Rgb(0xc77bb8));
  DrawShell(canvas, {{random.Range(700, 850), 3980}, 1.8f, random.Range(-20, 20)}, Rgb(0xf9d5e5),
            Rgb(0xe79bb5));
  DrawStar(canvas, {random.Range(1200, 1350), 3880}, 150, Rgb(0xf4a259));
}

void DrawLanterns(Canvas& canvas, Random& random)
{
  const Vec2 moon{random.Range(600, 1450), 900};
  DrawSky(canvas, nightLight, moon, random);
  for (int i = 0; i < 22; i++) {
    // Multiplying by large steps and taking the remainder scatters the stars without random
    // numbers, so their positions are the same for every seed. The first two are at (290, 260) and
    // (1101, 837).
    const Vec2 at{(i * 811 + 190) % 1850 + 100.f, (i * 577 + 130) % 2900 + 130.f};
    // Keeps the stars off the moon: its glow reaches at most 285 units and a star at most 100,
    // together less than 470.
    if ((at - moon).Length() > 470)
      DrawStar(canvas, at, random.Range(64, 100), Rgb(0xfbe7a1));
  }
  DrawHill(canvas, {3120, 110, random.Range(0, 6)}, {Rgb(0x5f6fa5), Rgb(0x7180b5)}, 4, random);
  // The pines stand between the far hill and the two nearer ones, which cover their feet wherever
  // the ridge is above 3560.
  for (int i = 0; i < 5; i++)
    DrawPine(canvas, {{150 + i * 440.f + random.Range(-60, 60), 3560}, random.Range(2.4f, 3.2f)},
             Rgb(0x4f8a8b), Rgb(0x376b75));
  DrawHill(canvas, {3520, 60, random.Range(0, 6)}, {Rgb(0x6f9a8d), Rgb(0x5a8779), Rgb(0x84ab97)}, 4, random);
  DrawHill(canvas, {3830, 40, random.Range(0, 6)}, {Rgb(0x4f7a63), Rgb(0x638f72)}, 4, random);
  const Place lanterns[] = {{{480, 1500}, 1.7f},
                            {{1480, 1650}, 2.1f},
                            {{900, 2150}, 2.4f},
                            {{1580, 2560}, 1.6f},
                            {{400, 2660}, 1.9f}};
  for (Place place : lanterns) {
    place.at += {random.Range(-60, 60), random.Range(-60, 60)};
    place.angle = random.Range(-10, 10);
    const Colour paper = random.Flip() ? Rgb(0xf4a259) : Rgb(0xe76f51);
    // The four parts share one place, so they move and tilt together. The paper overlaps the base
    // by 10 units and the lid overlaps the paper by 6, which leaves no gaps between them.
    canvas.Draw("M-60 110L-50 150H50L60 110Z", Rgb(0x9a4b3b), place);
    canvas.Draw("M-70 -110C-140 -60 -130 60 -64 120H64C130 60 140 -60 70 -110Z", paper, place);
    canvas.Draw("M-28 -110C-60 -40 -56 60 -26 120H26C56 60 60 -40 28 -110Z", Rgb(0xfbd58b), place);
    canvas.Draw("M-76 -104L-60 -146H60L76 -104Z", Rgb(0x9a4b3b), place);
  }
}

void DrawTallFlowers(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {random.Range(500, 1500), 560}, random);
  DrawHill(canvas, {3300, 80, random.Range(0, 6)}, {Rgb(0x9ccf8f), Rgb(0x7fb685)}, 3, random);
  DrawHill(canvas, {3680, 60, random.Range(0, 6)}, {Rgb(0x86c166), Rgb(0x6aa84f)}, 4, random);
  const Vec2 heads[] = {{1500, 1180}, {480, 1560}, {1080, 2120}, {1680, 2560}, {380, 2760}};
  // All stems are drawn in a loop of their own before the flowers, so that no stem crosses a
  // flower head.
  for (const Vec2 head : heads) {
    // Pulls the feet towards the middle: a head at x 1500 gets its foot at about 1286. The foot is
    // at 4110, below the edge at 4096, so the end of the stem stays out of sight.
    const Vec2 foot{1024 + (head.x - 1024) * 0.55f, 4110};
    const Vec2 bend{foot.x, head.y + 700};
    // Runs down the left side of the stem and back up the right, widening from 52 units at the
    // head to 68 at the foot.
    canvas.Draw(Path()
                    .Move(head + Vec2{-26, 0})
                    .Bend(bend + Vec2{-26, 0}, foot + Vec2{-34, 0})
                    .Line(foot + Vec2{34, 0})
                    .Bend(bend + Vec2{26, 0}, head + Vec2{26, 0})
                    .Close(),
                Rgb(0x4f8f56));
  }
  for (const Vec2 head : heads) {
    DrawLeaf(canvas, {{1024 + (head.x - 1024) * 0.62f, head.y + 1050}, 2, head.x < 1024 ? -58.f : 58.f},
             Rgb(0x8cc57a), Rgb(0x5fa365));
    const Palette palette = PickPalette(random);
    const float radius = random.Range(350, 420);
    // Gives 10, 12 or 14 petals, always an even number.
    const int petals = 10 + 2 * random.Below(3);
    DrawPetals(canvas, {head, petals, 40, radius, PetalShape::Pointed, 0.95f, radius * 0.5f, 0.5f},
               palette[0]);
    // The second layer has 0.86 of the first one's radius, so the tips of the first remain visible
    // around it.
    DrawPetals(canvas, {head, petals, 40, radius * 0.86f, PetalShape::Round, 0.95f, radius * 0.5f},
               palette[1]);
    canvas.Disc(head, radius * 0.46f, palette[3]);
    DrawRosette(canvas, head, radius * 0.38f, 6, palette[4], palette[5], palette[6]);
  }
}

// Draws overlapping fish scales, a traditional wave pattern.
void DrawScales(Canvas& canvas, Random& random)
{
  const Palette palette = PickPalette(random);
  canvas.Fill(palette[8]);
  DrawSky(canvas, PickLight(random), {1024, 620}, random);
  constexpr float radius = 256;
  // Rows are only half a radius apart and each covers the lower part of the one above, which
  // leaves the arcs that look like scales. The last row is centred at 4194, below the bottom edge.
  for (int row = 0; row < 24; row++)
    for (int column = 0; column < 5; column++) {
      // Odd rows move right by one radius, 256 units, to sit between the discs of the row above.
      const Vec2 at{(column + row % 2 * 0.5f) * 2 * radius, 1250 + row * radius / 2};
      const int first = (row + column * 2) % 4;
      // Draws discs with radii of 256, about 179 and about 102, the largest first. The remainder
      // wraps the colour index: a scale that starts with 3 uses 3, 5 and 0.
      for (int ring = 0; ring < 3; ring++)
        canvas.Disc(at, radius * (1 - ring * 0.3f), palette[(first + ring * 2) % 7]);
    }
}

void DrawArch(Canvas& canvas, Random& random)
{
  const std::vector<Colour> colours{Rgb(0xfdeec4), Rgb(0xf7c77f), Rgb(0xef9a76),
                                    Rgb(0xc9657f), Rgb(0x86528c), Rgb(0x4c4a86)};
  const Vec2 centre{1024, 1250};
  DrawGlass(canvas, 170, random, [&](Vec2 at) {
    const float distance = (at - centre).Length() / 520 + random.Range(-0.4f, 0.4f);
    // The colours form rings 520 units wide, and the random part blurs their borders. The clamp is
    // needed at the far corners: the bottom ones are about 5.8 rings away, and adding 0.4 would
    // give index 6.
    return colours[std::clamp(int(distance), 0, 5)];
  });
  canvas.Disc(centre, 900, Rgb(0x5b4a63));
  DrawMandala(canvas, {centre, 860, 12, 3}, PickPalette(random), random);
  // The middle tulip is the largest. All three stand at 4100, just below the bottom edge.
  for (const float x : {560.f, 1024.f, 1488.f})
    DrawTulip(canvas, {{x, 4100}, x == 1024 ? 6.4f : 5}, random.Flip() ? Rgb(0xe56b9f) : Rgb(0xf25f5c),
              Rgb(0xffd9c9));
}

}  // namespace

const std::vector<Backdrop>& GetWallpapers()
{
  constexpr auto floats = Backdrop::Hold::Floating;
  // Built on the first call and kept, so references to its entries stay valid. A circle of 0 means
  // that only the box limits a subject. In "scales" the subject sits at y 900 instead of the
  // middle, because the pattern fills the part below.
  static const std::vector<Backdrop> wallpapers{
      {"totem", floats, {1024, 2048}, 900, 0, DrawTotem, nullptr, height},
      {"balloon-sky", floats, {1024, 2048}, 900, 0, DrawBalloonSky, nullptr, height},
      {"deep-sea", floats, {1024, 2048}, 1300, 0, DrawDeepSea, nullptr, height},
      {"lanterns", floats, {1024, 2048}, 900, 0, DrawLanterns, nullptr, height},
      {"tall-flowers", floats, {1024, 2048}, 900, 0, DrawTallFlowers, nullptr, height},
      {"scales", floats, {1024, 900}, 1000, 0, DrawScales, nullptr, height},
      {"arch", floats, {1024, 2048}, 900, 0, DrawArch, nullptr, height},
  };
  return wallpapers;
}

}  // namespace pictures
