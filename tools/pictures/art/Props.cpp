/*
 * Draws single things, from clouds to fish, as stacks of fixed outlines in coordinates of their
 * own. Canvas::Draw() takes the place along with an outline, while discs, boxes and petals want
 * canvas units, so On() converts their points and their sizes are multiplied by the scale by hand.
 * The order within a function matters: parts at the back come first, and later ones cover their
 * loose ends. Plants and buildings have their foot at or near y 0 and grow towards negative y.
 */
#include "pictures/art/Props.h"

#include "pictures/art/Petals.h"

namespace pictures {

constexpr Colour bark = Rgb(0x9a6b4b);
constexpr Colour stem = Rgb(0x4f8f56);

// Converts a point from the coordinates of a thing to those of the canvas.
static Vec2 On(const Place& place, float x, float y)
{
  // The axes are turned and scaled vectors: at scale 2 and angle 0, the point (10, -20) of a thing
  // at (100, 100) lands on (120, 60), or on (80, 60) if mirrored.
  const Vec2 along = Around({}, place.scale, place.angle), across = Around({}, place.scale, place.angle + 90);
  return place.at + along * (place.isMirrored ? -x : x) + across * y;
}

void DrawCloud(Canvas& canvas, const Place& place, Colour colour)
{
  canvas.Draw("M-118 45A44 44 0 0 1 -108 -42A62 62 0 0 1 4 -74A54 54 0 0 1 92 -36A42 42 0 0 1 112 45Z",
              colour, place);
}

void DrawStar(Canvas& canvas, Vec2 centre, float radius, Colour colour, int points)
{
  Path path;
  path.Move(Around(centre, radius, -90));
  // Corners alternate between the outer radius and 0.52 of it. Five points take ten corners, 36
  // degrees apart, and the first is already set at the top.
  for (int i = 1; i < 2 * points; i++)
    path.Line(Around(centre, i % 2 ? radius * 0.52f : radius, i * 180.f / points - 90));
  canvas.Draw(path.Close(), colour);
}

void DrawMoon(Canvas& canvas, const Place& place, Colour colour)
{
  // Both arcs join the same two ends: the long one is the moon's outer edge, and the one back
  // hollows it out. The ends are about 150 apart, so the second radius cannot go below 75 without
  // SVG enlarging it.
  canvas.Draw("M30 -95A100 100 0 1 0 95 40A82 82 0 0 1 30 -95Z", colour, place);
}

void DrawSnowflake(Canvas& canvas, Vec2 centre, float radius, Colour colour)
{
  DrawPetals(canvas, {centre, 6, radius * 0.1f, radius, PetalShape::Leaf, 0.85f, radius * 0.5f}, colour);
  canvas.Disc(centre, radius * 0.34f, colour);
}

void DrawIceCrystal(Canvas& canvas, Vec2 centre, float radius, Colour colour)
{
  // One arm points up and is turned in steps of 60 degrees. Its foot at y -20 ends up under the
  // hexagon drawn last, and its tip at -114 reaches 1.14 times the radius.
  for (int i = 0; i < 6; ++i)
    canvas.Draw(
        "M-13 -20L-13 -52L-35 -70L-27 -86L-12 -76L-11 -104L0 -114L11 -104L12 -76L27 -86L35 -70L13 -52L13 "
        "-20Z",
        colour, {centre, radius / 100, 60.0f * float(i)});
  canvas.Draw("M0 -34L29 -17L29 17L0 34L-29 17L-29 -17Z", colour, {centre, radius / 100});
}

void DrawBalloon(Canvas& canvas, const Place& place, const Palette& palette)
{
  canvas.Draw("M-34 96L-22 140H22L34 96Z", palette[4], place);
  canvas.Draw("M-26 140H26L20 184H-20Z", bark, place);
  // Three nested outlines share the top and the bottom line, so the wider ones remain visible as
  // stripes at the sides.
  canvas.Draw("M0 -110C-150 -110 -130 40 -34 100H34C130 40 150 -110 0 -110Z", palette[0], place);
  canvas.Draw("M0 -110C-86 -110 -76 40 -20 100H20C76 40 86 -110 0 -110Z", palette[1], place);
  canvas.Draw("M0 -110C-30 -60 -28 50 -8 100H8C28 50 30 -60 0 -110Z", palette[2], place);
}

void DrawPlanet(Canvas& canvas, const Place& place, Colour globe, Colour band, Colour ring)
{
  canvas.Draw("M-150 46C-190 0 -60 -40 60 -66C160 -86 190 -60 150 -28L120 -40C60 -40 -90 10 -112 32Z", ring,
              place);
  // The globe goes between the far and the near half of the ring. Both halves end in the same
  // points, such as (-150, 46) and (150, -28), so they must be changed together.
  canvas.Draw("M-90 0A90 90 0 1 1 90 0A90 90 0 1 1 -90 0Z", globe, place);
  canvas.Draw("M-82 38C-30 40 50 10 87 -22A90 90 0 0 1 82 38C50 60 -30 86 -55 72Z", band, place);
  canvas.Draw("M-112 32C-60 44 90 -4 120 -40L150 -28C130 20 -120 90 -150 46Z", ring, place);
}

void DrawPine(Canvas& canvas, const Place& place, Colour light, Colour dark)
{
  canvas.Draw("M-14 0V-50H14V0Z", bark, place);
  // Tiers go from bottom to top, each covering the tip of the one below: the second starts at -88
  // and hides the first one's tip at -120.
  canvas.Draw("M-72 -34Q0 -14 72 -34Q30 -70 0 -120Q-30 -70 -72 -34Z", dark, place);
  canvas.Draw("M-58 -88Q0 -70 58 -88Q24 -120 0 -168Q-24 -120 -58 -88Z", light, place);
  canvas.Draw("M-42 -140Q0 -126 42 -140Q16 -170 0 -214Q-16 -170 -42 -140Z", dark, place);
}

void DrawTree(Canvas& canvas, const Place& place, Colour light, Colour dark)
{
  canvas.Draw("M-16 0L-10 -100H10L16 0Z", bark, place);
  canvas.Draw(
      "M0 -70A52 52 0 0 1 -78 -100A50 50 0 0 1 -62 -176A60 60 0 0 1 40 -196A52 52 0 0 1 80 -112A50 50 0 0 1 "
      "0 -70Z",
      dark, place);
  canvas.Draw("M-34 -114A36 36 0 0 1 -10 -176A36 36 0 0 1 50 -148A30 30 0 0 1 22 -108A40 40 0 0 1 -34 -114Z",
              light, place);
}

void DrawPalm(Canvas& canvas, const Place& place)
{
  canvas.Draw("M-16 0C-6 -80 0 -130 26 -180L48 -174C26 -120 20 -70 18 0Z", bark, place);
  for (const float angle : {-150.f, -30.f, -190.f, 10.f, -115.f, -65.f}) {
    const Place frond{On(place, 36, -178), place.scale, angle, false};
    // Comparing floats for equality works here because the angles come unchanged from the list
    // above.
    canvas.Draw("M0 0C40 -40 90 -34 126 8C84 -4 40 4 0 0Z",
                angle == -190 || angle == 10 ? stem : Rgb(0x7fb96a), frond);
  }
}

void DrawBush(Canvas& canvas, const Place& place, Colour colour, Colour berry)
{
  canvas.Draw("M-110 10A52 52 0 0 1 -84 -62A56 56 0 0 1 0 -100A56 56 0 0 1 84 -62A52 52 0 0 1 110 10Z",
              colour, place);
  for (const Vec2 at : {Vec2{-56, -28}, {4, -54}, {58, -22}})
    canvas.Disc(On(place, at.x, at.y), 17 * place.scale, berry);
}

void DrawCactus(Canvas& canvas, const Place& place)
{
  // The arms start at x 20 and -20, inside the trunk's edges at 30 and -30, so the trunk drawn
  // next hides their ends.
  canvas.Draw("M20 -60H60V-130A18 18 0 0 1 96 -130V-24H20Z", Rgb(0x7fb07a), place);
  canvas.Draw("M-20 -30H-92V-100A18 18 0 0 1 -56 -100V-68H-20Z", Rgb(0x7fb07a), place);
  canvas.Draw("M-30 0V-180A30 30 0 0 1 30 -180V0Z", Rgb(0x5f9a68), place);
  canvas.Disc(On(place, 0, -212), 18 * place.scale, Rgb(0xf0809a));
}

void DrawMushroom(Canvas& canvas, const Place& place, Colour cap)
{
  canvas.Draw("M-26 0C-30 -40 -22 -60 -22 -90H22C22 -60 30 -40 26 0Z", Rgb(0xf6e7cb), place);
  canvas.Draw("M-90 -74C-90 -140 -50 -176 0 -176C50 -176 90 -140 90 -74C40 -60 -40 -60 -90 -74Z", cap, place);
  for (const Vec2 at : {Vec2{-46, -104}, {6, -138}, {50, -100}})
    canvas.Disc(On(place, at.x, at.y), 16 * place.scale, Rgb(0xfbf3e2));
}

void DrawGrass(Canvas& canvas, const Place& place, Colour colour)
{
  canvas.Draw(
      "M-60 0C-60 -40 -80 -70 -104 -90C-60 -84 -34 -60 -26 -40C-26 -80 -16 -120 4 -150C14 -110 20 -70 20 -40"
      "C34 -70 60 -90 96 -96C70 -70 60 -40 60 0Z",
      colour, place);
}

void DrawFlower(Canvas& canvas, const Place& place, Colour petal, Colour heart, int petals)
{
  canvas.Draw("M-9 0V-150H9V0Z", stem, place);
  canvas.Draw("M0 -6C16 -60 60 -76 100 -74C90 -30 50 0 0 -6Z", Rgb(0x7fb96a), place);
  canvas.Draw("M0 -6C-16 -60 -60 -76 -100 -74C-90 -30 -50 0 0 -6Z", Rgb(0x7fb96a), place);
  const Vec2 head = On(place, 0, -170);
  const float radius = 78 * place.scale;
  DrawPetals(canvas, {head, petals, radius * 0.1f, radius, PetalShape::Round, 0.95f, radius * 0.5f}, petal);
  canvas.Disc(head, radius * 0.38f, heart);
}

void DrawTulip(Canvas& canvas, const Place& place, Colour colour, Colour front)
{
  canvas.Draw("M-9 0V-130H9V0Z", stem, place);
  canvas.Draw("M0 0C-20 -40 -70 -80 -66 -140C-30 -120 0 -60 0 0Z", Rgb(0x7fb96a), place);
  canvas.Draw("M0 0C20 -40 70 -70 70 -120C34 -104 0 -60 0 0Z", Rgb(0x7fb96a), place);
  canvas.Draw(
      "M0 -110C-60 -110 -62 -180 -50 -234C-30 -214 -20 -200 0 -190C20 -200 30 -214 50 -234C62 -180 60 -110 0 "
      "-110Z",
      colour, place);
  canvas.Draw("M0 -110C-34 -130 -34 -200 0 -240C34 -200 34 -130 0 -110Z", front, place);
}

void DrawLeaf(Canvas& canvas, const Place& place, Colour colour, Colour half)
{
  canvas.Draw("M0 0C-60 -40 -70 -130 0 -200C0 -130 0 -60 0 0Z", colour, place);
  canvas.Draw("M0 0C60 -40 70 -130 0 -200C0 -130 0 -60 0 0Z", half, place);
}

void DrawHouse(Canvas& canvas, const Place& place, Colour wall, Colour roof)
{
  // The chimney comes before the roof, which covers its lower end; the roof in turn hangs 8 units
  // over the walls.
  canvas.Draw("M36 -130V-190H66V-120Z", Rgb(0xb9785a), place);
  canvas.Draw("M-80 0V-100H80V0Z", wall, place);
  canvas.Draw("M-104 -92L-60 -170H60L104 -92Z", roof, place);
  canvas.Draw("M-20 0V-64H20V0Z", bark, place);
  canvas.Draw("M-66 -30V-66H-34V-30Z", Rgb(0xbfe3f2), place);
  canvas.Draw("M34 -30V-66H66V-30Z", Rgb(0xbfe3f2), place);
}

void DrawTower(Canvas& canvas, const Place& place, float height, Colour wall, Colour window, Random& random)
{
  const float width = 150, step = 66;
  // The wall goes 20 units below the foot, so the ground can overlap it. A box gets no angle here,
  // so a tower needs a place that is neither turned nor mirrored.
  canvas.Box(On(place, -width / 2, -height), Vec2{width, height + 20} * place.scale, wall);
  // With a height of 300 the rows start at -270, -204, -138 and -72, and the last window ends at
  // -32, above the foot. A random zero leaves a window out.
  for (float y = -height + 30; y < -70; y += step)
    for (const float x : {-50.f, 14.f})
      if (random.Below(5))
        canvas.Box(On(place, x, y), Vec2{36, 40} * place.scale, window);
}

void DrawWeed(Canvas& canvas, const Place& place, Colour colour)
{
  canvas.Draw(
      "M-22 10C-56 -40 22 -80 -12 -130C-40 -180 10 -210 20 -250C44 -210 20 -180 34 -140C62 -80 -16 -50 26 "
      "10Z",
      colour, place);
}

void DrawCoral(Canvas& canvas, const Place& place, Colour colour)
{
  canvas.Draw(
      "M-26 10C-20 -40 -40 -60 -78 -74A18 18 0 0 1 -66 -108C-48 -100 -36 -94 -28 -84C-26 -120 -34 -150 -46 "
      "-170"
      "A18 18 0 0 1 -12 -184C0 -160 6 -130 6 -104C20 -110 34 -130 40 -156A18 18 0 0 1 76 -148C70 -100 46 -76 "
      "26 -60"
      "C22 -40 24 -20 30 10Z",
      colour, place);
}

void DrawShell(Canvas& canvas, const Place& place, Colour light, Colour dark)
{
  canvas.Draw("M0 0C-60 -10 -110 -60 -90 -110C-70 -150 70 -150 90 -110C110 -60 60 -10 0 0Z", light, place);
  canvas.Draw("M0 0C-50 -50 -60 -100 -44 -136C-20 -144 20 -144 44 -136C60 -100 50 -50 0 0Z", dark, place);
  canvas.Draw("M0 0C-22 -50 -22 -100 -14 -141H14C22 -100 22 -50 0 0Z", light, place);
}

void DrawSmallFish(Canvas& canvas, const Place& place, Colour body, Colour fin)
{
  // The fish looks left unless mirrored. Its tail fin starts at x 50, inside the body that ends at
  // 70, and is drawn first to be covered there.
  canvas.Draw("M50 0L112 -46C100 -16 100 16 112 46Z", fin, place);
  canvas.Draw("M-90 0C-50 -60 30 -60 70 0C30 60 -50 60 -90 0Z", body, place);
  canvas.Draw("M-14 -45C6 -20 6 20 -14 45C-50 42 -74 22 -90 0C-74 -22 -50 -42 -14 -45Z", fin, place);
  canvas.Disc(On(place, -48, -10), 11 * place.scale, Rgb(0x101010));
}

}  // namespace pictures
