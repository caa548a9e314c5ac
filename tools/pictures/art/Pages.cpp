/*
 * Paints the scenes that GetPages() lists with a name, placement values and the function that
 * draws each one. The painters work in fixed coordinates for a canvas 2048 units wide and high,
 * and go from the background to the foreground, as later shapes cover earlier ones. Random numbers
 * shift, scale and recolour parts within limits set for each scene, so a changed position has to
 * respect the overlaps around it. The patterned pages build on DrawMandala() and DrawGlass(), the
 * landscapes on shared scenery and props.
 */
#include <algorithm>

#include "pictures/art/Backdrops.h"
#include "pictures/art/Glass.h"
#include "pictures/art/Mandala.h"
#include "pictures/art/Props.h"
#include "pictures/art/Scenery.h"

namespace pictures {

namespace {

void DrawMandalaPage(Canvas& canvas, Random& random)
{
  const Palette ground = PickPalette(random);
  canvas.Fill(ground[7]);
  for (const Vec2 corner : {Vec2{0, 0}, {2048, 0}, {0, 2048}, {2048, 2048}}) {
    // The discs are centred on the corners, so a quarter of each shows. The large disc drawn after
    // them reaches 1005 of the 1448 units to a corner and therefore overlaps the outermost 17
    // units of the 460.
    canvas.Disc(corner, 460, ground[4]);
    canvas.Disc(corner, 410, ground[9]);
    DrawRosette(canvas, corner, 390, 12, ground[1], ground[0], ground[3]);
  }
  canvas.Disc(canvas.GetCentre(), 1005, ground[8]);
  const int petals = 10 + 2 * random.Below(4);
  DrawMandala(canvas, {canvas.GetCentre(), 985, petals, petals < 14 ? 4 : 5}, PickPalette(random), random);
}

void DrawGlassPage(Canvas& canvas, Random& random)
{
  // Colours run from the centre outwards. Each set needs five, because the index below goes up to
  // 4.
  const std::vector<std::vector<Colour>> sets{
      {Rgb(0xffe3a3), Rgb(0xf7b267), Rgb(0xf08a5d), Rgb(0xb83b5e), Rgb(0x6a2c70)},
      {Rgb(0xe0f5e9), Rgb(0x9fded0), Rgb(0x56b8c0), Rgb(0x2f7fa6), Rgb(0x3c4f8f)},
      {Rgb(0xfdeec4), Rgb(0xcfe08a), Rgb(0x7fbf7a), Rgb(0x3f8f7a), Rgb(0x2c5f78)},
      {Rgb(0xfde2ec), Rgb(0xf3a9c4), Rgb(0xc77bb8), Rgb(0x7f5fae), Rgb(0x45458a)}};
  const auto& colours = random.Pick(sets);
  const Vec2 centre = canvas.GetCentre();
  DrawGlass(canvas, 150, random, [&](Vec2 at) {
    // At 750 units from the centre the value is 2.1 to 2.9, which gives the third colour; at 900
    // it is 2.6 to 3.4, so either the third or the fourth comes out. The corners reach about 4.8
    // before the random shift, hence the clamp.
    const float distance = (at - centre).Length() / 300 + random.Range(-0.4f, 0.4f);
    return colours[std::clamp(int(distance), 0, 4)];
  });
}

void DrawGlassFlower(Canvas& canvas, Random& random)
{
  DrawGlassPage(canvas, random);
  const int petals = 8 + 2 * random.Below(3);
  DrawMandala(canvas, {canvas.GetCentre(), 700, petals, 3}, PickPalette(random), random);
}

void DrawBalloons(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {random.Range(300, 500), random.Range(330, 450)}, random);
  DrawCloud(canvas, {{random.Range(1500, 1700), random.Range(900, 980)}, 1.9f}, light.cloud);
  DrawCloud(canvas, {{random.Range(260, 420), random.Range(930, 1000)}, 1.6f}, light.cloud);
  DrawHill(canvas, {1330, 70, random.Range(0, 6)}, {Rgb(0x8fa9d4), Rgb(0xa3b9de)}, 4, random);
  DrawHill(canvas, {1500, 50, random.Range(0, 6)}, {Rgb(0x7fb685), Rgb(0x9ccf8f), Rgb(0x6aa678)}, 5, random);
  DrawHill(canvas, {1700, 45, random.Range(0, 6)}, {Rgb(0xe9c46a), Rgb(0xb7d36b), Rgb(0xf2d98b)}, 6, random);
  DrawHill(canvas, {1890, 30, random.Range(0, 6)}, {Rgb(0x6aa84f), Rgb(0x86c166)}, 6, random);
  // Balloons come after the hills, since the lowest can hang in front of them: with its centre at
  // y 1260 and a scale of 1.6, its basket ends at 1260 + 184 * 1.6 = 1554.
  DrawBalloon(canvas, {{random.Range(430, 560), random.Range(850, 960)}, 1.9f}, PickPalette(random));
  DrawBalloon(canvas, {{random.Range(1000, 1120), random.Range(560, 680)}, 3.3f}, PickPalette(random));
  DrawBalloon(canvas, {{random.Range(1620, 1740), random.Range(420, 520)}, 2.1f}, PickPalette(random));
  DrawBalloon(canvas, {{random.Range(1560, 1700), random.Range(1180, 1260)}, 1.6f}, PickPalette(random));
}

// Draws a mountain with a snowy top and a shaded side.
void DrawPeak(Canvas& canvas, Vec2 top, float width, Colour rock, Colour shade)
{
  // Mountains stand on this line, so top has to lie above it, with a smaller y.
  const float foot = 1500;
  // Goes share of the way down and side across, where -1 and 1 are the two edges. The width is
  // therefore half the mountain's foot: with a top at y 500 and a width of 700, slope(0.5, 1) is
  // 350 to the right at y 1000.
  const auto slope = [&](float share, float side) {
    return Vec2{top.x + side * width * share, top.y + (foot - top.y) * share};
  };
  canvas.Draw(Path().Move(top).Line(slope(1, 1)).Line(slope(1, -1)).Close(), rock);
  canvas.Draw(Path()
                  .Move(top)
                  .Line(slope(0.5f, 0.15f))
                  .Line(slope(0.75f, -0.05f))
                  .Line(slope(1, 0.2f))
                  .Line(slope(1, 1))
                  .Close(),
              shade);
  // The snow comes last to cover both rock and shade; its outer corners use sides of 1 and -1 and
  // so lie on the edges of the mountain.
  canvas.Draw(Path()
                  .Move(top)
                  .Line(slope(0.32f, 1))
                  .Line(slope(0.25f, 0.4f))
                  .Line(slope(0.36f, 0.05f))
                  .Line(slope(0.25f, -0.4f))
                  .Line(slope(0.32f, -1))
                  .Close(),
              Rgb(0xf6f7f3));
}

void DrawLake(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {random.Range(850, 1250), random.Range(330, 420)}, random);
  DrawPeak(canvas, {random.Range(1500, 1620), random.Range(560, 640)}, 620, Rgb(0xa3b0cf), Rgb(0x8492b8));
  DrawPeak(canvas, {random.Range(420, 560), random.Range(430, 520)}, 700, Rgb(0x8fa3c4), Rgb(0x7186ab));
  DrawPeak(canvas, {random.Range(960, 1090), random.Range(690, 760)}, 560, Rgb(0xb7c0d8), Rgb(0x97a3c4));
  DrawHill(canvas, {1270, 40, random.Range(0, 6)}, {Rgb(0x5f9a77), Rgb(0x79b08a), Rgb(0x4f8a6b)}, 5, random);
  for (int i = 0; i < 7; i++)
    DrawPine(
        canvas,
        {{110 + i * 305.f + random.Range(-40, 40), 1400 + random.Range(-20, 20)}, random.Range(1.3f, 1.9f)},
        Rgb(0x6fb58a), Rgb(0x3f8f6b));
  // The list holds one colour for each row, so another row needs another entry.
  for (int i = 0; i < 4; i++)
    DrawWaves(canvas, 1410 + i * 95.f, 900, 16, random.Range(0, 900),
              std::vector<Colour>{Rgb(0xbfe6ee), Rgb(0x8fd0dd), Rgb(0x6fbcd1), Rgb(0x9fd8e3)}[i]);
  DrawHill(canvas, {1790, 40, random.Range(0, 6)}, {Rgb(0x86c166), Rgb(0x6aa84f), Rgb(0xa7d37f)}, 5, random);
  for (const float x : {150.f, 480.f, 1560.f, 1890.f})
    DrawFlower(canvas, {{x + random.Range(-50, 50), 2060}, 1.5f},
               random.Flip() ? Rgb(0xe56b9f) : Rgb(0xb388eb), Rgb(0xffe08a));
}

void DrawLighthouse(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  // The sky's position and the cloud use 2048 - x, which is 1428 or 618, and so stay on the other
  // side from the tower.
  const float x = random.Flip() ? 620 : 1430;
  DrawSky(canvas, light, {2048 - x, random.Range(360, 460)}, random);
  DrawCloud(canvas, {{2048 - x, random.Range(800, 900)}, 1.8f}, light.cloud);
  for (int i = 0; i < 5; i++)
    DrawWaves(
        canvas, 1180 + i * 165.f, 512, 36, random.Range(0, 512),
        std::vector<Colour>{Rgb(0x9adbe0), Rgb(0x5fb8cf), Rgb(0x82cbd9), Rgb(0x3f9fc0), Rgb(0x6cc3d5)}[i]);
  const Place place{{x, 1620}, 1};
  canvas.Draw("M-520 460C-500 60 -330 -90 -130 -110C60 -130 330 -60 470 200C540 330 560 400 560 460Z",
              Rgb(0x8fb573), place);
  canvas.Draw("M-520 460C-480 300 -300 220 -60 240C200 260 420 300 560 460Z", Rgb(0xb59a78), place);
  // Returns half the width of the lighthouse at a height. It gets narrower towards the top.
  const auto half = [](float y) { return 92 + (y + 1000) * 0.075f; };
  const std::vector<Colour> paint{Rgb(0xfaf3e6), random.Flip() ? Rgb(0xd1495b) : Rgb(0x3d7ea6)};
  // The stripes add x and 1620 by hand instead of using the place, so they match the other parts
  // just while its scale is 1. Each bottom is the next top, so the six stripes join from -950 to
  // -50.
  for (int i = 0; i < 6; i++) {
    const float top = -950 + i * 150.f, bottom = top + 150;
    canvas.Draw(Path()
                    .Move({x - half(top), 1620 + top})
                    .Line({x + half(top), 1620 + top})
                    .Line({x + half(bottom), 1620 + bottom})
                    .Line({x - half(bottom), 1620 + bottom})
                    .Close(),
                paint[i % 2]);
  }
  canvas.Draw("M-130 -950H130V-1000H-130Z", Rgb(0x5b6b85), place);
  canvas.Draw("M-74 -1000H74V-1130H-74Z", Rgb(0xffe08a), place);
  canvas.Draw("M-104 -1130L0 -1250L104 -1130Z", paint[1], place);
  canvas.Draw("M-36 -50V-130A36 36 0 0 1 36 -130V-50Z", Rgb(0x9a6b4b), place);
  DrawHouse(canvas, {{x + 290, 1680}, 1.5f}, Rgb(0xf6e0c8), paint[1]);
}

void DrawFarm(Canvas& canvas, Random& random)
{
  const Light& light = PickLight(random);
  DrawSky(canvas, light, {random.Range(350, 600), random.Range(330, 450)}, random);
  DrawCloud(canvas, {{random.Range(900, 1200), random.Range(200, 280)}, 1.6f}, light.cloud);
  DrawHill(canvas, {960, 70, random.Range(0, 6)}, {Rgb(0x9ccf8f), Rgb(0x7fb685)}, 4, random);
  DrawHill(canvas, {1130, 60, random.Range(0, 6)}, {Rgb(0xf2d98b), Rgb(0xe9c46a), Rgb(0xb7d36b)}, 6, random);
  const Place mill{{random.Range(1400, 1560), 1330}, 2.3f};
  canvas.Draw("M-70 0L-46 -230H46L70 0Z", Rgb(0xf6e0c8), mill);
  canvas.Draw("M-58 -226C-50 -300 50 -300 58 -226Z", Rgb(0xb5653a), mill);
  canvas.Draw("M-18 0V-70H18V0Z", Rgb(0x9a6b4b), mill);
  // The blades turn around the hub 235 units above the mill's foot, at 20, 110, 200 and 290
  // degrees. The disc drawn after them hides where they meet.
  for (int i = 0; i < 4; i++)
    canvas.Draw("M-6 0V-150H48V-30L6 0Z", Rgb(0xfdf6e3),
                {mill.at + Vec2{0, -235 * mill.scale}, mill.scale, i * 90 + 20.f});
  canvas.Disc(mill.at + Vec2{0, -235 * mill.scale}, 42, Rgb(0xd98f5c));
  DrawHouse(canvas, {{random.Range(420, 620), 1420}, 3.2f}, Rgb(0xd1615b), Rgb(0x6c4f63));
  DrawTree(canvas, {{random.Range(930, 1040), 1430}, 2.4f}, Rgb(0x9fce7d), Rgb(0x63a660));
  DrawHill(canvas, {1410, 35, random.Range(0, 6)}, {Rgb(0x86c166), Rgb(0xa7d37f), Rgb(0x6aa84f)}, 6, random);
  DrawHill(canvas, {1650, 30, random.Range(0, 6)}, {Rgb(0xe9c46a), Rgb(0xf2d98b), Rgb(0xd9b44a)}, 8, random);
  // The random start shifts the colours but keeps their order, so neighbouring tulips differ: a
  // start of 3 gives 3, 0, 1, 2 and so on.
  const int first = random.Below(4);
  for (int i = 0; i < 7; i++)
    DrawTulip(
        canvas, {{150 + i * 291.f, 2070 + random.Range(-30, 10)}, random.Range(1.3f, 1.5f)},
        std::vector<Colour>{Rgb(0xe56b9f), Rgb(0xf25f5c), Rgb(0xb388eb), Rgb(0xf4a259)}[(first + i) % 4],
        Rgb(0xffd9c9));
}

}  // namespace

const std::vector<Backdrop>& GetPages()
{
  constexpr auto floats = Backdrop::Hold::Floating;
  // Built at the first call and kept until the program ends, so callers may hold on to the
  // reference.
  static const std::vector<Backdrop> pages{
      {"mandala", floats, {1024, 1024}, 500, 0, DrawMandalaPage},
      {"window", floats, {1024, 1024}, 1450, 0, DrawGlassPage},
      {"window-flower", floats, {1024, 1024}, 500, 0, DrawGlassFlower},
      {"balloons", floats, {1024, 1024}, 500, 0, DrawBalloons},
      {"lake", Backdrop::Hold::Standing, {1024, 1640}, 620, 0, DrawLake},
      {"lighthouse", floats, {1024, 1024}, 500, 0, DrawLighthouse},
      {"farm", Backdrop::Hold::Standing, {1024, 1800}, 700, 0, DrawFarm},
  };
  return pages;
}

}  // namespace pictures
