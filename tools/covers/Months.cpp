/*
 * Draws one landscape for each month of the year, with a large tree in the middle whose dress
 * follows the season. A row of the table `months` holds what differs: the light, the kind of sky,
 * the colours of land and tree, and snow. MakeMonth picks a row and returns a scene whose drawing
 * function keeps a copy of it. When called, that function paints from back to front: sky, clouds,
 * far hill, house and pines, fields, lawn, tree. The hills have a fixed seed of their own, while
 * sky and tree get the caller's random numbers.
 */
#include <array>
#include <cmath>

#include "covers/CoverScene.h"
#include "pictures/art/Props.h"

using namespace pictures;
using engine::Vec2;

namespace {

// The same hill and the same tree in each month of the year.
struct Month {
  // Used as an index without a check, so it has to stay between 0 and 5.
  int light;  // of `skies`
  int sky;    // its kind
  Colours far, fields, lawn;
  // `fruit` serves with a crown and without one: as eight discs on the leaves, or at the tips of
  // the bare branches. Without alpha it isn't drawn.
  Colour crown, leaves, fruit;  // a crown without alpha: the tree is bare
  bool hasSnow = false;
};

// Fills a bent, tapering shape: out along one side, across the end and back along the other.
// `width` and `end` are measured from the middle line, so 44 gives a foot 88 wide. The two points
// must differ, because their distance is a divisor.
void Branch(Canvas& canvas, Vec2 from, Vec2 to, float width, float end, Colour colour)
{
  const Vec2 along = to - from, across = Vec2{-along.y, along.x} / along.Length();
  const Vec2 bend = from + along * 0.55f + across * along.Length() * 0.09f;
  canvas.Draw(Path()
                  .Move(from + across * width)
                  .Bend(bend + across * (width + end) / 2, to + across * end)
                  .Line(to - across * end)
                  .Bend(bend - across * (width + end) / 2, from - across * width)
                  .Close(),
              colour);
}

// Coordinates count from the foot, and up is negative. With the foot at 1790, the top of the crown
// (-1340, less its radius 330) lies at y 120. Later layers cover earlier ones: bark, crown,
// lighter leaves, then fruit or snow.
void DrawYearTree(Canvas& canvas, Vec2 foot, const Month& month, Random& random)
{
  const Colour bark = Rgb(0x9a6b4b);
  const auto at = [&](float x, float y) { return foot + Vec2{x, y}; };
  // The first four start inside the trunk. The other four start out on those, and are thinner: 30
  // instead of 44.
  const std::vector<std::array<Vec2, 2>> branches{
      {at(0, -560), at(-430, -980)},     {at(0, -600), at(420, -1040)},    {at(-10, -700), at(-130, -1330)},
      {at(10, -700), at(200, -1360)},    {at(-250, -790), at(-560, -800)}, {at(240, -820), at(600, -850)},
      {at(-80, -1010), at(-330, -1270)}, {at(110, -1040), at(410, -1290)}};
  canvas.BeginMerged();
  canvas.Draw(Path()
                  .Move(at(-150, 20))
                  .Curve(at(-60, -120), at(-80, -420), at(-66, -760))
                  .Line(at(66, -760))
                  .Curve(at(80, -420), at(60, -120), at(150, 20))
                  .Close(),
              bark);
  for (std::size_t i = 0; i < branches.size(); i++)
    Branch(canvas, branches[i][0], branches[i][1], i < 4 ? 44 : 30, 17, bark);
  canvas.EndMerged();
  // Where the branches end: what hangs on the tree hangs here.
  std::vector<Vec2> tips;
  for (const auto& branch : branches)
    tips.push_back(branch[1]);
  const std::vector<std::array<float, 3>> clouds{{-470, -880, 300}, {480, -910, 300}, {-300, -1180, 310},
                                                 {330, -1210, 310}, {0, -1340, 330},  {0, -940, 380}};
  if (month.crown.a) {
    canvas.BeginMerged();
    for (const auto& [x, y, radius] : clouds)
      canvas.Disc(at(x, y), radius, month.crown);
    canvas.EndMerged();
    canvas.BeginMerged();
    for (const auto& [x, y, radius] : std::vector<std::array<float, 3>>{{-500, -930, 170},
                                                                        {-330, -1230, 190},
                                                                        {-20, -1420, 200},
                                                                        {-190, -1090, 190},
                                                                        {-40, -1240, 170},
                                                                        {290, -1300, 150}})
      canvas.Disc(at(x, y), radius, month.leaves);
    canvas.EndMerged();
  }
  if (month.fruit.a && month.crown.a)
    for (const Vec2 place : {Vec2{-620, -860},
                             {-400, -1230},
                             {-60, -1480},
                             {330, -1340},
                             {600, -980},
                             {120, -1130},
                             {-210, -950},
                             {350, -860}})
      canvas.Disc(at(place.x, place.y), 62, month.fruit);
  if (month.hasSnow)
    for (const Vec2 tip : tips)
      canvas.Oval(tip + Vec2{0, -26}, {104, 46}, Rgb(0xf6f9fb));
  // Only a bare tree with a fruit colour goes on from here. January has none, so the snow on its
  // tips is the last thing drawn.
  if (!month.fruit.a || month.crown.a)
    return;
  for (const Vec2 tip : tips) {
    if (month.hasSnow) {
      // Only December gets here: one disc hangs 62 below each tip, moved sideways by chance.
      canvas.Disc(tip + Vec2{random.Range(-40, 40), 62}, 46, month.fruit);
    } else {
      // Two ovals at each tip, tilted opposite ways: the left one is 4 above the tip, the right
      // one 56.
      for (const float side : {-1.f, 1.f})
        canvas.Oval(tip + Vec2{side * 58, -30 - side * 26}, {66, 38}, month.fruit, side * 28);
    }
  }
}

// Months refer to these by position, so a light put in between would change the sky of other
// months. Each needs four sky colours and three for the sun, as WideSky reads up to sky[3] and
// sun[2].
const std::vector<Light> skies{
    {{Rgb(0xe3f3f8), Rgb(0xbfe3f2), Rgb(0x9fd3e8), Rgb(0x7fc0dd)},
     {Rgb(0xffe9a8), Rgb(0xffd166), Rgb(0xf9a03f)},
     Rgb(0xfaf5ea)},  // clear
    {{Rgb(0xffe8d1), Rgb(0xffd0b0), Rgb(0xf9b4a0), Rgb(0xe895a0)},
     {Rgb(0xfff1c1), Rgb(0xffc857), Rgb(0xf58549)},
     Rgb(0xfdf0e6)},  // evening
    {{Rgb(0xf3f7dc), Rgb(0xd5ecd4), Rgb(0xb0dccf), Rgb(0x8cc8c4)},
     {Rgb(0xfff0b8), Rgb(0xf8d05f), Rgb(0xeb9a4a)},
     Rgb(0xfbf7ec)},  // spring
    {{Rgb(0xf1e3f5), Rgb(0xdac8ec), Rgb(0xbfaedf), Rgb(0xa394cc)},
     {Rgb(0xffe6d0), Rgb(0xf9bf8f), Rgb(0xe88a7a)},
     Rgb(0xfaf1f6)},  // mist
    {{Rgb(0xfdf4cf), Rgb(0xfbe3a0), Rgb(0xf6cb82), Rgb(0xeeb06d)},
     {Rgb(0xfff9e3), Rgb(0xf9a65a), Rgb(0xe8703f)},
     Rgb(0xfffaf0)},  // heat
    {{Rgb(0xc3cdee), Rgb(0xa9b7e2), Rgb(0x8f9fd3), Rgb(0x7787c2)},
     {Rgb(0xfdf3cf), Rgb(0xf5d97e), Rgb(0xe8b84a)},
     Rgb(0xdfe5f6)},  // dusk
};
// The colours have to be defined above `months`, which copies them at start-up: globals of one
// source file are initialised in the order they are written.
const Colours snowField{Rgb(0xeef3f6), Rgb(0xd8e6f3), Rgb(0xc3d7ea)}, blueHills{Rgb(0xa9c1de), Rgb(0xbcd0e6)},
    greenHills{Rgb(0x7fb685), Rgb(0x9ccf8f)};
const Colours goldField{Rgb(0xe9c46a), Rgb(0xf2d98b), Rgb(0xd9b44a)},
    freshField{Rgb(0xb7d36b), Rgb(0xc9e08f), Rgb(0xa7d37f)}, lawn{Rgb(0x86c166), Rgb(0x6aa84f)};
const Colours brownField{Rgb(0xd3a878), Rgb(0xe0bd8f), Rgb(0xc08f63)};
const Colour none{0, 0, 0, 0};
const std::vector<Month> months{
    {0, 2, blueHills, snowField, snowField, none, none, none, true},
    {3,
     2,
     blueHills,
     {Rgb(0xd8e6f3), Rgb(0xcfe0b9)},
     {Rgb(0xc9dda8), Rgb(0xeef3f6)},
     none,
     none,
     Rgb(0xb7d36b)},
    {2, 2, greenHills, freshField, lawn, none, none, Rgb(0x9ccf6f)},
    {0, 1, greenHills, freshField, lawn, Rgb(0xf0a0bc), Rgb(0xfbcfdc), Rgb(0xfdf0f4)},
    {2, 1, greenHills, freshField, lawn, Rgb(0x86c166), Rgb(0xb5de8c), Rgb(0xfffaf0)},
    {0, 0, greenHills, freshField, lawn, Rgb(0x5fa365), Rgb(0x8cc57a), none},
    {4, 1, greenHills, goldField, lawn, Rgb(0x5a9a5f), Rgb(0x84c077), Rgb(0xd1495b)},
    {4,
     0,
     {Rgb(0xb7d36b), Rgb(0x9ccf8f)},
     goldField,
     {Rgb(0xb7d36b), Rgb(0x9fc45a)},
     Rgb(0x6aa252),
     Rgb(0x9cc765),
     none},
    {0, 2, greenHills, goldField, lawn, Rgb(0x8fae4a), Rgb(0xc3cf63), Rgb(0xe0524a)},
    {1,
     0,
     {Rgb(0xc9a35f), Rgb(0xb7b868)},
     brownField,
     {Rgb(0xb9b75a), Rgb(0xa3a04c)},
     Rgb(0xe08445),
     Rgb(0xf7b65c),
     none},
    {3,
     1,
     {Rgb(0xa99bb8), Rgb(0xbcaec6)},
     brownField,
     {Rgb(0xb09a6c), Rgb(0x9c8a63)},
     none,
     none,
     Rgb(0xd8814f)},
    {5, 1, blueHills, snowField, snowField, none, none, Rgb(0xffd166), true},
};

}  // namespace

// Numbers outside 1 to 12 throw std::out_of_range; 0 does too, as the index -1 turns into a huge
// unsigned number.
CoverScene pictures::MakeMonth(int number)
{
  const Month month = months.at(number - 1);
  // The month is captured by value, because the scene is drawn after this function has returned.
  const auto drawBehind = [month](Canvas& canvas, Random& random) {
    const float width = canvas.GetWidth();
    const Light& light = skies[month.light];
    WideSky(canvas, light, {width * 0.8f, 520}, month.sky, random);
    DrawCloud(canvas, {{width * 0.12f, 420}, 2.2f}, light.cloud);
    DrawCloud(canvas, {{width * 0.30f, 250}, 1.5f}, light.cloud);
    // The land is the same in all months.
    Random land(5);
    // The three hills share `land`, so one more draw from it, or another order, changes the hills
    // that follow.
    DrawHill(canvas, {1120, 70, 1}, month.far, 5, land);
    DrawHouse(canvas, {{width * 0.215f, 1370}, 3.0f}, Rgb(0xf6e0c8),
              month.hasSnow ? Rgb(0xeef3f6) : Rgb(0xd1615b));
    for (const float x : {0.05f, 0.11f, 0.70f, 0.90f, 0.95f})
      DrawPine(canvas, {{width * x, 1400}, 2.0f}, month.hasSnow ? Rgb(0xa7cfc6) : Rgb(0x6fb58a),
               Rgb(0x3f8f6b));
    // Drawn after the house and the pines, so that the ridge near 1360 overlaps their feet at 1370
    // and 1400.
    DrawHill(canvas, {1360, 45, 3}, month.fields, 7, land);
    DrawHill(canvas, {1650, 40, 0.5f}, month.lawn, 6, land);
    DrawYearTree(canvas, {width * 0.5f, 1790}, month, random);
  };
  // The last value makes the caller put the subjects at four fixed shares of the width, on both
  // sides of the trunk.
  return {true, drawBehind, nullptr, true};
}
