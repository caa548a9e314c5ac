/*
 * Paints the large surfaces of a scene: sky, hills and waves. Each shape is filled down to the
 * bottom edge or drawn over larger ones, so callers have to paint from far to near, beginning with
 * the sky, which covers the whole canvas. Colours come from a Light, which callers also use for
 * clouds so that these match the sky.
 */
#include "pictures/art/Scenery.h"

#include <cmath>

namespace pictures {

static const std::vector<Light> lights{
    {{Rgb(0xe3f3f8), Rgb(0xbfe3f2), Rgb(0x9fd3e8), Rgb(0x7fc0dd)},
     {Rgb(0xffe9a8), Rgb(0xffd166), Rgb(0xf9a03f)},
     Rgb(0xfaf5ea)},
    {{Rgb(0xffe8d1), Rgb(0xffd0b0), Rgb(0xf9b4a0), Rgb(0xe895a0)},
     {Rgb(0xfff1c1), Rgb(0xffc857), Rgb(0xf58549)},
     Rgb(0xfdf0e6)},
    {{Rgb(0xf3f7dc), Rgb(0xd5ecd4), Rgb(0xb0dccf), Rgb(0x8cc8c4)},
     {Rgb(0xfff0b8), Rgb(0xf8d05f), Rgb(0xeb9a4a)},
     Rgb(0xfbf7ec)},
    {{Rgb(0xf1e3f5), Rgb(0xdac8ec), Rgb(0xbfaedf), Rgb(0xa394cc)},
     {Rgb(0xffe6d0), Rgb(0xf9bf8f), Rgb(0xe88a7a)},
     Rgb(0xfaf1f6)},
    {{Rgb(0xfdf4cf), Rgb(0xfbe3a0), Rgb(0xf6cb82), Rgb(0xeeb06d)},
     {Rgb(0xfff9e3), Rgb(0xf9a65a), Rgb(0xe8703f)},
     Rgb(0xfffaf0)},
    {{Rgb(0xdff5f2), Rgb(0xb2e3e3), Rgb(0x85cbd3), Rgb(0x5fb0c3)},
     {Rgb(0xfff3c9), Rgb(0xffc96b), Rgb(0xf4845f)},
     Rgb(0xf9fbf4)},
};
// This light and the next stay out of the list above, so PickLight never returns them. The extern
// declaration in the header makes these constants visible to other source files.
const Light nightLight{{Rgb(0x7a8fc9), Rgb(0x5a70b0), Rgb(0x455896), Rgb(0x38477c)},
                       {Rgb(0xfdf3cf), Rgb(0xf5d97e), Rgb(0xe8b84a)},
                       Rgb(0x9fb0dc)};

const Light winterLight{{Rgb(0xe2eef7), Rgb(0xc9deef), Rgb(0xafcce6), Rgb(0x96b9da)},
                        {Rgb(0xfff3cf), Rgb(0xfbdc93), Rgb(0xf2bd6c)},
                        Rgb(0xf6f9fb)};

const Light& PickLight(Random& random)
{
  return random.Pick(lights);
}

static void DrawRays(Canvas& canvas, const Light& light, Vec2 sun, int count)
{
  // Longer than the canvas diagonal, so the rays get past the corners even though the outer side
  // of each ray is a straight chord. With 18 rays of 20 degrees, the chord's middle is still at
  // 98% of the reach.
  const float reach = canvas.GetWidth() + canvas.GetHeight();
  for (int i = 0; i < count; i++) {
    const float step = 360.f / count;
    canvas.Draw(
        Path().Move(sun).Line(Around(sun, reach, i * step)).Line(Around(sun, reach, (i + 1) * step)).Close(),
        light.sky[i % 3]);
  }
}

static void DrawRings(Canvas& canvas, const Light& light, Vec2 sun)
{
  canvas.Fill(light.sky[3]);
  // Goes from the largest ring to the smallest, as each disc covers the middle of the one before.
  // From the inside, the colours run 1, 0, 1, 2 and repeat. Index 3 is replaced by 1 because it is
  // the background, and neighbours still differ.
  for (int i = int(canvas.GetHeight() / 290); i > 0; i--)
    canvas.Disc(sun, 190.f + i * 230, light.sky[(i + 2) % 4 == 3 ? 1 : (i + 2) % 4]);
}

static void DrawBands(Canvas& canvas, const Light& light, Random& random)
{
  canvas.Fill(light.sky[3]);
  const float shift = random.Range(0, 600);
  // Each band covers everything below it, so they go from top to bottom. At a height of 2048 the
  // limit is 1536, which gives six bands, the last at 1380.
  for (int i = 1; i * 230 < canvas.GetHeight() * 0.75f; i++)
    DrawWaves(canvas, i * 230.f, 1100, 46, shift + i * 370, light.sky[i % 4 == 3 ? 1 : i % 4]);
}

void DrawSky(Canvas& canvas, const Light& light, Vec2 sun, Random& random)
{
  const int kind = random.Below(3);
  if (kind == 0)
    DrawRays(canvas, light, sun, 18);
  else if (kind == 1)
    DrawRings(canvas, light, sun);
  else
    DrawBands(canvas, light, random);
  // The sun comes last, to cover the point where the rays meet. Its glow reaches 1.5 times the
  // radius, at most 285 units.
  const float radius = random.Range(150, 190);
  canvas.Disc(sun, radius * 1.5f, light.sun[0]);
  canvas.Disc(sun, radius, light.sun[1]);
  canvas.Disc(sun, radius * 0.55f, light.sun[2]);
}

float Ridge::At(float x) const
{
  // The two waves add up to at most 1.35 times the swing, so a ridge with height 3150 and swing
  // 110 stays between 3001.5 and 3298.5. The longer wave repeats after about 2048 units, the
  // shorter after about 892.
  return height + swing * (std::sin(x / 326 + phase) + 0.35f * std::sin(x / 142 + phase * 2.1f));
}

void DrawHill(Canvas& canvas, const Ridge& ridge, const std::vector<Colour>& fields, int count,
              Random& random)
{
  // The shapes extend 20 units past the edges, so that no gap shows at the border of the picture.
  const float right = canvas.GetWidth() + 20, bottom = canvas.GetHeight() + 20;
  float left = -20;
  for (int field = 0; field < count; field++) {
    // Each field also covers everything to its right, so the next field doesn't have to match its slanting
    // border.
    const float slant = field ? random.Range(-160, 160) : 0;
    Path path;
    path.Move({left, ridge.At(left)});
    for (float x = left + 16; x < right; x += 16)
      path.Line({x, ridge.At(x)});
    path.Line({right, ridge.At(right)}).Line({right, bottom}).Line({left + slant * 2, bottom});
    path.Bend({left + slant * 0.3f, (ridge.At(left) + bottom) / 2}, {left, ridge.At(left)});
    // The colours repeat if there are more fields than colours. The list must not be empty,
    // because its size is the divisor.
    canvas.Draw(path.Close(), fields[field % fields.size()]);
    // Four fields on a width of 2048 have borders near 512, 1024 and 1536, each moved by up to 70.
    // Borders keep their order as long as fields are wider than 140.
    left = canvas.GetWidth() * (field + 1) / count + random.Range(-70, 70);
  }
}

void DrawWaves(Canvas& canvas, float y, float length, float swing, float shift, Colour colour)
{
  const float right = canvas.GetWidth() + 20, bottom = canvas.GetHeight() + 20;
  // One wave is `length` units long, so a shift by a whole length gives the same curve.
  const auto heightAt = [&](float x) { return y + swing * std::sin((x + shift) * 6.2832f / length); };
  Path path;
  path.Move({-20, heightAt(-20)});
  for (float x = 0; x < right; x += 20)
    path.Line({x, heightAt(x)});
  canvas.Draw(path.Line({right, heightAt(right)}).Line({right, bottom}).Line({-20, bottom}).Close(), colour);
}

}  // namespace pictures
