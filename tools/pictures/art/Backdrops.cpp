/*
 * Draws the scenes that leave space for a subject, and lists them in GetBackdrops together with
 * the position and size of that space. A scene paints from back to front, because later shapes
 * cover earlier ones; some scenes have a second function for things in front of the subject.
 * Coordinates belong to a picture 2048 units wide, with y growing downwards. Variation comes from
 * the Random that is passed along, so adding, removing or moving a draw changes what the later
 * ones return for the same seed.
 */
#include "pictures/art/Backdrops.h"

#include "pictures/art/Glass.h"
#include "pictures/art/Mandala.h"
#include "pictures/art/Petals.h"
#include "pictures/art/Props.h"
#include "pictures/art/Scenery.h"

namespace pictures {

namespace {

using Colours = std::vector<Colour>;

// These vectors are filled during the start of the program, so a scene must not be drawn from a
// static initialiser in another file, where they may still be empty.
const Colours farHills{Rgb(0x8fa9d4), Rgb(0xa3b9de), Rgb(0x7a97c9)};
const Colours greenHills{Rgb(0x7fb685), Rgb(0x9ccf8f), Rgb(0x6aa678)};
const Colours goldHills{Rgb(0xe9c46a), Rgb(0xb7d36b), Rgb(0xf2d98b)};
const Colours lawns{Rgb(0x6aa84f), Rgb(0x86c166)};
// The order matters: the yellow at index 2 is compared by position to choose the heart of a
// flower, and DrawVillageFront picks its tulips by index. Some callers also use the number 5
// instead of the size.
const Colours blossoms{Rgb(0xe56b9f), Rgb(0xf25f5c), Rgb(0xffd166), Rgb(0xb388eb), Rgb(0xf6a6b8)};
// Indexed by a comparison: the first is the usual yellow heart, the second a brown one that stands
// out on yellow petals.
const Colours hearts{Rgb(0xffe08a), Rgb(0xa9744f)};

// Only the last value is random; height and swing stay as the scene sets them, so the layers keep
// their order.
Ridge PickRidge(Random& random, float height, float swing)
{
  return {height, swing, random.Range(0, 6)};
}

// Returns an x coordinate to the left or the right of the subject.
float PickSide(Random& random)
{
  // Both ranges together leave the middle from 460 to 1590 free, where the subject has its place.
  return random.Flip() ? random.Range(180, 460) : random.Range(1590, 1870);
}

// Divides the width into equal columns with one flower near the middle of each. Seven flowers on
// 2048 units are about 293 apart, and the shift of up to 30 on either side leaves at least 232
// between neighbours.
void DrawFlowerRow(Canvas& canvas, Random& random, float y, int count)
{
  const int first = random.Below(5);
  for (int i = 0; i < count; i++) {
    const Place place{
        {(i + 0.5f) * canvas.GetWidth() / count + random.Range(-30, 30), y + random.Range(-40, 40)},
        random.Range(1.2f, 1.55f)};
    const Colour colour = blossoms[(first + i) % blossoms.size()];
    // Each third flower is a tulip, counted from the random start. With first = 1 these are the
    // flowers 2 and 5. Its second colour lies two steps further in the list, so it differs from
    // the first one.
    if ((first + i) % 3 == 0)
      DrawTulip(canvas, place, colour, blossoms[(first + i + 2) % blossoms.size()]);
    else
      DrawFlower(canvas, place, colour, hearts[colour == blossoms[2]], 6 + random.Below(3));
  }
}

// The layers go from the sky down to the lawn, with ridges at 1010, 1180, 1370 and 1640. Sky and
// cloud use the same light, so that their colours match.
void DrawMeadow(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {PickSide(random), random.Range(330, 480)}, random);
  DrawCloud(canvas, {{random.Range(700, 1300), random.Range(170, 260)}, random.Range(1.2f, 1.6f)},
            light.cloud);
  DrawHill(canvas, PickRidge(random, 1010, 60), farHills, 3, random);
  DrawHill(canvas, PickRidge(random, 1180, 55), greenHills, 4, random);
  // The pines stand at the sides, at most at 460 on the left and at least at 1590 on the right.
  // They come before the next hill, which is painted over them where they overlap.
  for (const float x : {130.f, 400.f, 1650.f, 1910.f})
    DrawPine(canvas, {{x + random.Range(-60, 60), random.Range(1330, 1380)}, random.Range(1.2f, 1.5f)},
             Rgb(0x5aa97f), Rgb(0x3f8f6b));
  DrawHill(canvas, PickRidge(random, 1370, 45), goldHills, 5, random);
  DrawHill(canvas, PickRidge(random, 1640, 40), lawns, 4, random);
}

void DrawMeadowFront(Canvas& canvas, Random& random)
{
  DrawFlowerRow(canvas, random, 2060, 7);
}

// The houses stand between the green hills and the golden one, so the latter overlaps their lower
// ends.
void DrawVillage(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {PickSide(random), random.Range(330, 480)}, random);
  DrawHill(canvas, PickRidge(random, 1040, 60), greenHills, 4, random);
  const Colours walls{Rgb(0xf6d7b0), Rgb(0xcfe3d4), Rgb(0xf3c6b8), Rgb(0xe3dcf0)};
  const Colours roofs{Rgb(0xd1495b), Rgb(0x3d7ea6), Rgb(0xb5653a), Rgb(0x6c5b9a)};
  // Walls and roofs turn by the same offset, so a wall keeps its roof colour and each pair appears
  // once. With first = 3 the houses take the pairs 3, 0, 1 and 2.
  const int first = random.Below(4);
  for (int i = 0; i < 4; i++)
    DrawHouse(canvas,
              {{(float[]){190, 560, 1480, 1850}[i] + random.Range(-40, 40), random.Range(1290, 1340)},
               random.Range(1.7f, 2.1f)},
              walls[(first + i) % 4], roofs[(first + i) % 4]);
  DrawHill(canvas, PickRidge(random, 1400, 40), goldHills, 5, random);
  DrawHill(canvas, PickRidge(random, 1670, 35), lawns, 4, random);
}

void DrawVillageFront(Canvas& canvas, Random& random)
{
  for (const float x : {170.f, 1890.f})
    DrawBush(canvas, {{x + random.Range(-60, 60), 2060}, random.Range(1.8f, 2.2f)}, Rgb(0x4f9a5f),
             random.Pick(blossoms));
  DrawTulip(canvas, {{random.Range(520, 640), 2060}, 1.5f}, blossoms[0], blossoms[4]);
  DrawTulip(canvas, {{random.Range(1400, 1520), 2060}, 1.5f}, blossoms[1], blossoms[2]);
}

// Paints the water behind the subject, with waves at 1130, 1280 and 1430. DrawSeaFront continues
// them at 1560, 1720 and 1880.
void DrawSea(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {PickSide(random), random.Range(360, 520)}, random);
  DrawCloud(canvas, {{random.Range(700, 1300), random.Range(170, 260)}, random.Range(1.2f, 1.6f)},
            light.cloud);
  const Colours waters{Rgb(0x9adbe0), Rgb(0x5fb8cf), Rgb(0x82cbd9)};
  for (int i = 0; i < 3; i++)
    DrawWaves(canvas, 1130 + i * 150.f, 512, 34, random.Range(0, 512), waters[i]);
}

// The table puts the subject's feet at 1715, lower than the first of these waves at 1560, so the
// front water overlaps the bottom of the subject.
void DrawSeaFront(Canvas& canvas, Random& random)
{
  const Colours waters{Rgb(0x3f9fc0), Rgb(0x6cc3d5), Rgb(0x2f86ab)};
  for (int i = 0; i < 3; i++)
    DrawWaves(canvas, 1560 + i * 160.f, 512, 40, random.Range(0, 512), waters[i]);
  // The fish follow the waves, as the water would cover them otherwise.
  DrawSmallFish(canvas, {{random.Range(300, 800), 1965}, 0.9f}, Rgb(0xf7c548), Rgb(0xf08a4b));
  DrawSmallFish(canvas, {{random.Range(1200, 1700), 1960}, 0.9f, 0, true}, Rgb(0xf6a6b8), Rgb(0xd1495b));
}

void DrawReef(Canvas& canvas, Random& random)
{
  const Colours waters{Rgb(0xbfe9ec), Rgb(0x93d6df), Rgb(0x6cc0d3), Rgb(0x4ca7c4), Rgb(0x3a8fb3)};
  canvas.Fill(waters[0]);
  // Starts at 1 because colour 0 already fills the background. The waves at 350, 700, 1050 and
  // 1400 get darker with the depth.
  for (int i = 1; i < 5; i++)
    DrawWaves(canvas, i * 350.f, 1024, 50, random.Range(0, 1024), waters[i]);
  // The discs rise in steps of 170 from 1160 to 140, each on a random side, so that the middle
  // stays free.
  for (int i = 0; i < 7; i++)
    canvas.Disc({random.Flip() ? random.Range(80, 420) : random.Range(1630, 1970), 140 + i * 170.f},
                random.Range(30, 62), Rgb(0xe3f6f8));
  // The weeds precede the sand, which overlaps their lower ends.
  for (const float x : {110.f, 300.f, 1750.f, 1940.f})
    DrawWeed(canvas, {{x + random.Range(-40, 40), 1800}, random.Range(2.2f, 3.1f), 0, random.Flip()},
             random.Flip() ? Rgb(0x4f9a6b) : Rgb(0x8cc98a));
  DrawHill(canvas, PickRidge(random, 1720, 30), {Rgb(0xf0d9a0), Rgb(0xe3c27f)}, 4, random);
}

void DrawReefFront(Canvas& canvas, Random& random)
{
  DrawCoral(canvas, {{random.Range(120, 240), 2010}, 2.1f}, Rgb(0xf28482));
  DrawCoral(canvas, {{random.Range(1800, 1930), 2010}, 2.3f, 0, true}, Rgb(0xf6a85a));
  DrawShell(canvas, {{random.Range(560, 760), 1990}, 1.1f, random.Range(-20, 20)}, Rgb(0xf9d5e5),
            Rgb(0xe79bb5));
  DrawStar(canvas, {random.Range(1300, 1500), 1890}, 110, Rgb(0xf4a259));
}

// The hills begin near 1780 because the subject floats: its middle is at 930 and it is at most
// 1250 high, so it ends at 1555, well above the ground.
void DrawAir(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {PickSide(random), random.Range(300, 420)}, random);
  for (const Vec2 at : {Vec2{300, 900}, {1780, 760}, {1020, 230}})
    DrawCloud(canvas, {at + Vec2{random.Range(-60, 60), random.Range(-60, 60)}, random.Range(1.5f, 2.1f)},
              light.cloud);
  DrawHill(canvas, PickRidge(random, 1780, 50), greenHills, 5, random);
  DrawHill(canvas, PickRidge(random, 1910, 30), goldHills, 5, random);
}

void DrawAirFront(Canvas& canvas, Random& random)
{
  const Colour cloud = Rgb(0xfdfaf2);
  DrawCloud(canvas, {{random.Range(260, 420), 1660}, 2.3f}, cloud);
  DrawCloud(canvas, {{random.Range(1600, 1780), 1600}, 2}, cloud);
}

// Draws a snowy landscape. The caller chooses how snowflakes are drawn, so that earlier pictures keep theirs.
void DrawSnowyLand(Canvas& canvas, Random& random, const Light& light,
                   void (*drawFlake)(Canvas&, Vec2, float, Colour))
{
  DrawSky(canvas, light, {PickSide(random), random.Range(330, 480)}, random);
  const Colours snow{Rgb(0xd8e6f3), Rgb(0xeef3f6), Rgb(0xc3d7ea)};
  DrawHill(canvas, PickRidge(random, 1080, 70), {Rgb(0xa9c1de), Rgb(0xbcd0e6)}, 3, random);
  // Six pines, 358 apart from 130 to 1920, fill the whole width, unlike in the meadow. The snow
  // hill that follows overlaps them.
  for (int i = 0; i < 6; i++)
    DrawPine(canvas,
             {{130 + i * 358.f + random.Range(-60, 60), 1370 + random.Range(-30, 30)}, random.Range(1.5f, 2)},
             Rgb(0x7fb8a4), Rgb(0x4f9585));
  DrawHill(canvas, PickRidge(random, 1390, 40), snow, 3, random);
  DrawHill(canvas, PickRidge(random, 1690, 30), {snow[1], snow[0]}, 3, random);
  // Odd flakes go to the left and even ones to the right, from 150 down to 900, so they frame the
  // subject.
  for (int i = 0; i < 6; i++)
    drawFlake(canvas, {i % 2 ? random.Range(110, 400) : random.Range(1650, 1940), 150 + i * 150.f},
              random.Range(92, 120), Rgb(0xf6f9fb));
}

// Differs from DrawWinter in two ways: the light is picked at random here but fixed there, and the
// flakes have another shape.
void DrawSnow(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSnowyLand(canvas, random, light, &DrawSnowflake);
}

void DrawWinter(Canvas& canvas, Random& random)
{
  DrawSnowyLand(canvas, random, winterLight, &DrawIceCrystal);
}

void DrawNight(Canvas& canvas, Random& random)
{
  // Kept in a variable because the stars below must avoid the same position that the sky gets.
  const Vec2 moon{PickSide(random), random.Range(330, 420)};
  DrawSky(canvas, nightLight, moon, random);
  for (int i = 0; i < 10; i++) {
    // The remainders scatter the stars without random draws: star 0 is at 280, 180 and star 5 at
    // 365, 635. Only the small shift further down is random.
    const Vec2 at{(i * 397 + 210) % 1900 + 70.f, (i * 271 + 90) % 900 + 90.f};
    // Leaves out stars close to the moon. The distance is measured before the shift, and a star
    // that is left out draws no random numbers, so the moon's position influences what the hills
    // get.
    if ((at - moon).Length() > 380)
      DrawStar(canvas, at + Vec2{random.Range(-30, 30), random.Range(-30, 30)}, random.Range(48, 72),
               Rgb(0xfbe7a1));
  }
  DrawHill(canvas, PickRidge(random, 1190, 70), {Rgb(0x5f6fa5), Rgb(0x7180b5)}, 4, random);
  for (const float x : {210.f, 1830.f})
    DrawPine(canvas, {{x + random.Range(-50, 50), 1450}, random.Range(2.2f, 2.8f)}, Rgb(0x4f8a8b),
             Rgb(0x376b75));
  DrawHill(canvas, PickRidge(random, 1440, 50), {Rgb(0x6f9a8d), Rgb(0x5a8779), Rgb(0x84ab97)}, 4, random);
  DrawHill(canvas, PickRidge(random, 1710, 35), {Rgb(0x4f7a63), Rgb(0x638f72)}, 3, random);
}

void DrawNightFront(Canvas& canvas, Random& random)
{
  for (const float x : {180.f, 1850.f})
    DrawMushroom(canvas, {{x + random.Range(-50, 50), 2030}, random.Range(1.7f, 2.2f)},
                 random.Flip() ? Rgb(0xd1495b) : Rgb(0xe08e45));
}

void DrawGarden(Canvas& canvas, Random& random)
{
  // The position of a pane is ignored; its colour is drawn from four pale tones, which keep the
  // background quiet.
  DrawGlass(canvas, 34, random, [&](Vec2) {
    return random.Pick(Colours{Rgb(0xe6f2dc), Rgb(0xd3ecf2), Rgb(0xfaf0d2), Rgb(0xcfe8c4)});
  });
  // Draws a wreath of leaves with blossoms on top.
  const Vec2 centre = canvas.GetCentre();
  // Must be even. The leaves alternate in colour and slant, and with an odd number the last and
  // the first one would be alike side by side.
  constexpr int count = 22;
  for (int i = 0; i < count; i++)
    DrawLeaf(canvas,
             {Around(centre, 850, i * 360.f / count), random.Range(1.25f, 1.5f),
              i * 360.f / count + (i % 2 ? 62.f : 118.f)},
             i % 2 ? Rgb(0x8cc57a) : Rgb(0x5fa365), i % 2 ? Rgb(0x6fae68) : Rgb(0x458a55));
  const int first = random.Below(5);
  // With half as many blossoms as leaves, blossom i has the angle of leaf 2 * i + 1. The first one
  // is at 16.4 degrees, the next at 49.1.
  for (int i = 0; i < count / 2; i++) {
    const Colour colour = blossoms[(first + i) % 5];
    DrawRosette(canvas, Around(centre, 880, (i + 0.5f) * 720 / count), random.Range(118, 146), 7, colour,
                colour, hearts[colour == blossoms[2]]);
  }
}

void DrawTable(Canvas& canvas, Random& random)
{
  // The chosen set is copied, since the vector of sets ends with this statement and a reference
  // into it could dangle.
  const Colours walls = random.Pick(std::vector<Colours>{{Rgb(0xf8e3d0), Rgb(0xefb9a8)},
                                                         {Rgb(0xe3eef2), Rgb(0xacd0dc)},
                                                         {Rgb(0xf6efd8), Rgb(0xcbd9a0)},
                                                         {Rgb(0xf1e7f5), Rgb(0xc8b2dc)}});
  // Eight stripes of 256 units make up the width of 2048. They reach down to 1390, below the edge
  // of the table at 1340, so no gap shows between them.
  for (int i = 0; i < 8; i++)
    canvas.Box({i * 256.f, -10}, {256, 1400}, walls[i % 2]);
  // Draws a window with a view of hills.
  const float left = random.Flip() ? 120 : 1330;
  // The window is built in layers: frame, sky, hill, sun and finally the bar. The sky is inset by
  // 45 on each side, hence 600 - 90 = 510 and 760 - 90 = 670. The hill ends at the same right and
  // lower edges, so it doesn't run over the frame.
  canvas.Box({left, 150}, {600, 760}, Rgb(0xb9785a), 26);
  canvas.Box({left + 45, 195}, {510, 670}, Rgb(0xbfe3f2));
  canvas.Draw(Path()
                  .Move({left + 45, 700})
                  .Bend({left + 200, 560}, {left + 555, 690})
                  .Line({left + 555, 865})
                  .Line({left + 45, 865})
                  .Close(),
              Rgb(0x9ccf8f));
  canvas.Disc({left + 400, 350}, 80, Rgb(0xffd166));
  canvas.Box({left + 280, 195}, {40, 670}, Rgb(0xcf9068));
  const Colours cloth = random.Pick(std::vector<Colours>{{Rgb(0xf28482), Rgb(0xfbe3df)},
                                                         {Rgb(0x6fa8c9), Rgb(0xe4f0f5)},
                                                         {Rgb(0x84b98a), Rgb(0xeef5df)},
                                                         {Rgb(0xf2b35a), Rgb(0xfcf0d2)}});
  for (int row = 0; row < 3; row++)
    for (int column = -4; column < 4; column++) {
      // Imitates perspective: tiles get wider and higher towards the viewer. The rows begin at
      // 1340, 1542 and 1788 and the last one ends at 2078, just below the picture. Adjoining tiles
      // compute their common corners from the same numbers and so meet exactly.
      const auto corner = [&](int x, int y) {
        return Vec2{1024 + x * (320 + y * 80.f), 1340 + y * (180.f + y * 22)};
      };
      canvas.Draw(Path()
                      .Move(corner(column, row))
                      .Line(corner(column + 1, row))
                      .Line(corner(column + 1, row + 1))
                      .Line(corner(column, row + 1))
                      .Close(),
                  cloth[(row + column + 4) % 2]);
    }
}

void DrawSpace(Canvas& canvas, Random& random)
{
  const Colours dark{Rgb(0x4b4f8f), Rgb(0x5d5fa6), Rgb(0x6f6fb8), Rgb(0x3f4279)};
  canvas.Fill(dark[3]);
  // The glow is off the middle of the picture, while the stars below circle around the middle
  // itself.
  const Vec2 centre{random.Range(700, 1350), random.Range(1100, 1500)};
  // Goes from the largest oval to the smallest, because a large one would hide those before it.
  // Adjoining ovals differ in colour, and the fourth colour is left to the background.
  for (int i = 6; i > 0; i--)
    canvas.Oval(centre, {230.f * i, 190.f * i}, dark[i % 3], -18);
  const Palette palette = PickPalette(random);
  DrawPlanet(canvas, {{random.Range(300, 420), random.Range(330, 420)}, 1.6f}, Rgb(0xf4a261), Rgb(0xe76f51),
             Rgb(0xf7e1c3));
  canvas.Disc({random.Range(1640, 1800), random.Range(1600, 1740)}, 210, Rgb(0x7cc6c3));
  canvas.Disc({random.Range(1620, 1680), random.Range(1590, 1640)}, 60, Rgb(0xa7ded6));
  for (int i = 0; i < 16; i++) {
    // The stars are 22.5 degrees apart and move by up to 6, so neighbours keep at least 10.5
    // degrees between them.
    const float angle = i * 360.f / 16 + random.Range(-6, 6);
    DrawStar(canvas, Around({1024, 1024}, random.Range(860, 960), angle), random.Range(44, 70), Rgb(0xfbe7a1),
             i % 3 ? 5 : 4);
  }
}

void DrawDesert(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {PickSide(random), random.Range(360, 520)}, random);
  DrawHill(canvas, PickRidge(random, 1110, 60), {Rgb(0xd98f6b), Rgb(0xe8a87c)}, 3, random);
  DrawHill(canvas, PickRidge(random, 1300, 50), {Rgb(0xf2c57c), Rgb(0xecb266), Rgb(0xf7d79c)}, 4, random);
  // The cactuses precede the nearest dune, which overlaps their lower ends.
  for (const float x : {200.f, 1840.f})
    DrawCactus(canvas, {{x + random.Range(-60, 60), 1640}, random.Range(1.9f, 2.4f), 0, random.Flip()});
  DrawHill(canvas, PickRidge(random, 1630, 40), {Rgb(0xf7dda6), Rgb(0xeec98a)}, 4, random);
}

void DrawBeach(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  // The sun may stand in the middle here: the subject has its feet at 1850 and is at most 1150
  // high, so it ends at 700, below the sun's centre.
  DrawSky(canvas, light, {random.Range(900, 1200), random.Range(330, 420)}, random);
  for (int i = 0; i < 3; i++)
    DrawWaves(canvas, 1080 + i * 130.f, 512, 26, random.Range(0, 512),
              Colours{Rgb(0x5fb8cf), Rgb(0x8fd5de), Rgb(0xc4ecec)}[i]);
  // The sand follows the waves at 1080, 1210 and 1340 and forms the shore in front of them.
  DrawHill(canvas, PickRidge(random, 1490, 35), {Rgb(0xf3dfae), Rgb(0xeacb8d)}, 4, random);
  DrawPalm(canvas, {{random.Range(150, 240), 1720}, 4.2f});
  DrawPalm(canvas, {{random.Range(1810, 1900), 1700}, 3.8f, 0, true});
}

void DrawBeachFront(Canvas& canvas, Random& random)
{
  DrawShell(canvas, {{random.Range(260, 420), 1980}, 1.1f, random.Range(-25, 25)}, Rgb(0xf9d5e5),
            Rgb(0xe79bb5));
  DrawStar(canvas, {random.Range(1500, 1700), 1890}, 110, Rgb(0xf08a5d));
}

void DrawForest(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {random.Range(800, 1250), random.Range(360, 460)}, random);
  DrawHill(canvas, PickRidge(random, 1090, 40), greenHills, 4, random);
  // Even trees are on the left and orange, odd ones on the right and green. The first two are the
  // outer ones and stand lower, at 1600 instead of 1420.
  for (int i = 0; i < 4; i++)
    DrawTree(canvas,
             {{(float[]){120, 1930, 400, 1640}[i] + random.Range(-30, 30), i < 2 ? 1600.f : 1420.f},
              random.Range(2.9f, 3.4f)},
             i % 2 ? Rgb(0x9fce7d) : Rgb(0xf2b35a), i % 2 ? Rgb(0x63a660) : Rgb(0xdb8a45));
  DrawHill(canvas, PickRidge(random, 1600, 35), lawns, 3, random);
}

void DrawForestFront(Canvas& canvas, Random& random)
{
  for (const float x : {160.f, 1880.f})
    DrawMushroom(canvas, {{x + random.Range(-50, 50), 2030}, random.Range(1.7f, 2.2f)}, Rgb(0xd1495b));
  DrawGrass(canvas, {{random.Range(440, 560), 2060}, 1.7f}, Rgb(0x3f8f5a));
  DrawGrass(canvas, {{random.Range(1480, 1600), 2060}, 1.7f}, Rgb(0x3f8f5a));
}

void DrawRoom(Canvas& canvas, Random& random)
{
  const Colours walls = random.Pick(std::vector<Colours>{{Rgb(0xf6dcc9), Rgb(0xe59f8a)},
                                                         {Rgb(0xd7e8e4), Rgb(0x8fbfb5)},
                                                         {Rgb(0xe5dff0), Rgb(0xa99bcb)},
                                                         {Rgb(0xf4ecc9), Rgb(0xd6b85f)}});
  canvas.Fill(walls[0]);
  // Odd rows are shifted by half of the 512 between columns, which makes a staggered wallpaper.
  // Rosettes at the edges are cut by the picture.
  for (int row = 0; row < 3; row++)
    for (int column = 0; column < 5; column++)
      DrawRosette(canvas, {column * 512.f + (row % 2 ? 256 : 0), row * 430 + 220.f}, 124, 6, walls[1],
                  walls[1], Rgb(0xfbf3e2));
  canvas.Box({-10, 1330}, {2068, 70}, Rgb(0xfbf3e2));
  const Colours boards{Rgb(0xc98f62), Rgb(0xb87c50), Rgb(0xd8a377)};
  // The boards fan out from x = 1024, with a width of 210 at the wall and 360 at the lower edge.
  // The right side of board i equals the left side of board i + 1, so there are no gaps.
  for (int i = -6; i < 6; i++)
    canvas.Draw(Path()
                    .Move({1024 + i * 210.f, 1400})
                    .Line({1234 + i * 210.f, 1400})
                    .Line({1384 + i * 360.f, 2060})
                    .Line({1024 + i * 360.f, 2060})
                    .Close(),
                boards[(i + 6) % 3]);
  const Palette rug = PickPalette(random);
  // The rug's ovals shrink from 880 x 250 to 550 x 100, so the largest must come first.
  for (int i = 0; i < 4; i++)
    canvas.Oval({1024, 1730}, {880.f - i * 110, 250.f - i * 50}, rug[i]);
}

void DrawCity(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {PickSide(random), random.Range(330, 460)}, random);
  const Colours walls{Rgb(0x9fb8cf), Rgb(0xe3b7a0), Rgb(0xb9cfa8), Rgb(0xd9c2dc), Rgb(0xf0d49a)};
  const int first = random.Below(5);
  // The towers are 205 apart. The colours repeat after five of them, so neighbours differ.
  for (int i = 0; i < 10; i++)
    DrawTower(canvas, {{100 + i * 205.f, 1480}, 1.3f}, random.Range(330, 720), walls[(first + i) % 5],
              Rgb(0xfdf3cf), random);
  // The pavement begins 20 units above the base line of the towers and is painted over them, then
  // the road joins it at 1570.
  canvas.Box({-10, 1460}, {2068, 110}, Rgb(0xdfe3dc));
  canvas.Box({-10, 1570}, {2068, 500}, Rgb(0x8b93a3));
  for (int i = 0; i < 5; i++)
    canvas.Box({60 + i * 430.f, 1880}, {220, 56}, Rgb(0xf6e7a8));
}

void DrawParty(Canvas& canvas, Random& random)
{
  const Colours rays = random.Pick(std::vector<Colours>{{Rgb(0xfde7ef), Rgb(0xf9c9d8), Rgb(0xfbdcc4)},
                                                        {Rgb(0xe0f0f5), Rgb(0xbfdfea), Rgb(0xd6ead8)},
                                                        {Rgb(0xfdf2d0), Rgb(0xfadf9f), Rgb(0xf9cfae)}});
  // Must be a multiple of 3, the number of colours. With 16 rays, the last one and the first would
  // get the same colour side by side.
  constexpr int rayCount = 15;
  const Vec2 centre{1024, 1100};
  for (int i = 0; i < rayCount; i++)
    canvas.Draw(Path()
                    .Move(centre)
                    .Line(Around(centre, 3000, i * 360.f / rayCount))
                    .Line(Around(centre, 3000, (i + 1) * 360.f / rayCount))
                    .Close(),
                rays[i % 3]);
  const Palette palette = PickPalette(random);
  // Stars and discs alternate every 30 degrees, and the shift of up to 8 leaves at least 14
  // degrees between neighbours.
  for (int i = 0; i < 12; i++) {
    const Vec2 at = Around(centre, random.Range(850, 980), i * 30.f + random.Range(-8, 8));
    if (i % 2 == 0)
      DrawStar(canvas, at, random.Range(70, 100), palette[i % 10]);
    else
      canvas.Disc(at, random.Range(40, 64), palette[i % 10]);
  }
  for (int i = 0; i < 8; i++) {
    // Hangs the pennants along a parabola. The first is at a height of about 11 and those in the
    // middle are at about 128, which is lower, as y grows downwards.
    const float x = i * 262.f - 20, sag = 130 - (x - 894) * (x - 894) / 7000;
    canvas.Draw(Path().Move({x, sag}).Line({x + 220, sag}).Line({x + 110, sag + 230}).Close(),
                palette[i * 3 % 10]);
  }
}

void DrawMedallion(Canvas& canvas, Random& random)
{
  const Vec2 centre = canvas.GetCentre();
  const Palette palette = PickPalette(random);
  canvas.Fill(palette[0]);
  // The two bits of i choose the corner: 1 is the upper right one and 2 the lower left one.
  for (int i = 0; i < 4; i++)
    DrawRosette(canvas, {i % 2 ? 1930.f : 118.f, i / 2 ? 1930.f : 118.f}, 210, 8, palette[3], palette[2],
                palette[5]);
  const int petals = 14 + 2 * random.Below(3);
  DrawPetals(canvas, {centre, petals, 500, 1040, PetalShape::Leaf, 1, 800, 0.5f}, palette[1]);
  const PetalRing ring{centre, petals, 500, 1000, random.Flip() ? PetalShape::Round : PetalShape::Pointed,
                       1,      800};
  DrawPetals(canvas, ring, palette[2], palette[4]);
  // Covers what the petals have within 822 units of the centre. The paler disc leaves a rim of 50,
  // and the table limits the subject to a circle of 700, so it stays clear of the rim.
  canvas.Disc(centre, 822, palette[3]);
  canvas.Disc(centre, 772, Rgb(0xfbf3e2));
}

void DrawWindow(Canvas& canvas, Random& random)
{
  // One set is picked for the whole window, so its panes match. The vector has a name and outlives
  // the drawing, so the reference into it stays valid.
  const std::vector<Colours> sets{
      {Rgb(0xcfe8ef), Rgb(0xa7d3e0), Rgb(0xe8f1d8), Rgb(0xbfdcae), Rgb(0xf6e3b4)},
      {Rgb(0xfde2d2), Rgb(0xf7c1b0), Rgb(0xfaf0d2), Rgb(0xe3c8dc), Rgb(0xf9d99c)},
      {Rgb(0xd9d3ef), Rgb(0xb9c6ea), Rgb(0xe6e9f5), Rgb(0xc4e0dc), Rgb(0xf1d7e6)}};
  const Colours& colours = random.Pick(sets);
  DrawGlass(canvas, 88, random, [&](Vec2) { return random.Pick(colours); });
}

}  // namespace

// The table is built at the first call and lives until the program ends, so callers may keep
// references to its entries. Rows without a second function leave drawInFront null, which callers
// must check. A standing subject extends upwards from its place: in the meadow from 1830 to 580 at
// most.
const std::vector<Backdrop>& GetBackdrops()
{
  constexpr auto stands = Backdrop::Hold::Standing, floats = Backdrop::Hold::Floating;
  static const std::vector<Backdrop> backdrops{
      {"meadow", stands, {1024, 1830}, 1250, 0, DrawMeadow, DrawMeadowFront},
      {"village", stands, {1024, 1860}, 1150, 0, DrawVillage, DrawVillageFront},
      {"sea", stands, {1024, 1715}, 1250, 0, DrawSea, DrawSeaFront},
      {"reef", floats, {1024, 900}, 1250, 0, DrawReef, DrawReefFront},
      {"air", floats, {1024, 930}, 1250, 0, DrawAir, DrawAirFront},
      {"snow", stands, {1024, 1880}, 1250, 0, DrawSnow},
      {"winter", stands, {1024, 1880}, 1250, 0, DrawWinter},
      {"night", stands, {1024, 1850}, 1200, 0, DrawNight, DrawNightFront},
      {"garden", floats, {1024, 1024}, 1250, 650, DrawGarden},
      {"table", stands, {1024, 1780}, 1150, 0, DrawTable},
      {"space", floats, {1024, 1024}, 1250, 800, DrawSpace},
      {"desert", stands, {1024, 1860}, 1200, 0, DrawDesert},
      {"beach", stands, {1024, 1850}, 1150, 0, DrawBeach, DrawBeachFront},
      {"forest", stands, {1024, 1850}, 1150, 0, DrawForest, DrawForestFront},
      {"room", stands, {1024, 1800}, 1200, 0, DrawRoom},
      {"city", stands, {1024, 1830}, 1250, 0, DrawCity},
      {"party", floats, {1024, 1150}, 1250, 760, DrawParty},
      {"medallion", floats, {1024, 1024}, 1350, 700, DrawMedallion},
      {"glass", floats, {1024, 1024}, 1500, 0, DrawWindow},
  };
  return backdrops;
}

}  // namespace pictures
