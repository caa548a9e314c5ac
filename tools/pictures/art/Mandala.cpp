/*
 * Paints a mandala from the rim to the middle, so that each ring hides the inner ends of the one
 * outside it. DrawMandala() splits the radius into bands, takes a painter for each from a shuffled
 * list of function pointers and covers the inside with a disc before the next one starts. The
 * painters place petals and discs by fractions of the band's height, and leave out details that
 * would be too small. A rosette fills the space that remains in the middle.
 */
#include "pictures/art/Mandala.h"

#include <algorithm>
#include <cmath>

#include "pictures/art/Petals.h"

namespace pictures {

namespace {

constexpr float smallestBead = 20;
constexpr float narrowestRim = 28;

// A ring of a mandala. Rings are drawn from the outside in, and each covers the inner ends of the one before.
struct Band {
  Vec2 centre;
  float inner, outer;
  int count;
  float turn;  // rotation as a fraction of one petal's angle
  Colour colours[5];

  float Height() const { return outer - inner; }
  // Maps fractions of the height to radii: with inner 300 and outer 500, -0.45 becomes 210 and 1
  // becomes 500. A negative start puts the petals' feet below the inner radius, where overlap is
  // allowed because the next disc covers them.
  PetalRing Petals(float from, float to, PetalShape shape, float width, float shift = 0) const
  {
    return {centre, count, inner + Height() * from, inner + Height() * to, shape, width, inner, turn + shift};
  }
};

void DrawDiscs(Canvas& canvas, const Band& band, float distance, float radius, Colour colour, float shift = 0)
{
  for (int i = 0; i < band.count; i++)
    canvas.Disc(Around(band.centre, band.inner + band.Height() * distance,
                       (i + band.turn + shift) * 360 / band.count - 90),
                radius, colour);
}

// Draws a smaller petal inside each front petal if there is space for a rim. Returns half the width of the
// petals drawn last.
float DrawInset(Canvas& canvas, const Band& band, const PetalRing& front, float tip, Colour colour)
{
  // The share aims at a rim of at least 28 units: a half width of 56 gives 0.5, and from about 78
  // on the limit of 0.64 applies.
  const float width = PetalWidth(front), share = std::min(0.64f, 1 - narrowestRim / width);
  const PetalRing inset =
      band.Petals(-0.2f, tip - std::max(0.18f, narrowestRim / band.Height()), front.shape, share);
  // Below these limits nothing is drawn and the front petal's own width goes back, so the caller
  // sizes its discs for the bare petal.
  if (share < 0.4f || inset.to - band.inner < 2 * narrowestRim)
    return width;
  DrawPetals(canvas, inset, colour);
  return PetalWidth(inset);
}

void DrawPetalBand(Canvas& canvas, const Band& band, PetalShape shape)
{
  DrawPetals(canvas, band.Petals(-0.45f, 1, PetalShape::Leaf, 1, 0.5f), band.colours[0]);
  const PetalRing front = band.Petals(-0.45f, 0.95f, shape, 1);
  DrawPetals(canvas, front, band.colours[1]);
  const float width = DrawInset(canvas, band, front, 0.95f, band.colours[2]);
  if (const float radius = std::min(width * 0.42f, width - narrowestRim); radius > smallestBead)
    DrawDiscs(canvas, band, 0.42f, radius, band.colours[3]);
}

void DrawArchBand(Canvas& canvas, const Band& band)
{
  DrawPetals(canvas, band.Petals(-0.3f, 1, PetalShape::Pointed, 0.9f, 0.5f), band.colours[2]);
  const PetalRing front = band.Petals(-0.3f, 0.96f, PetalShape::Arch, 1);
  DrawPetals(canvas, front, band.colours[0]);
  const float width = DrawInset(canvas, band, front, 0.96f, band.colours[1]);
  if (const float radius = std::min({width * 0.5f, width - narrowestRim, band.Height() * 0.16f});
      radius > smallestBead)
    DrawDiscs(canvas, band, 0.3f, radius, band.colours[3]);
}

void DrawDiscBand(Canvas& canvas, const Band& band)
{
  const float sine = std::sin(float(M_PI) / band.count);
  // Discs of radius r that touch both the outer edge and each other satisfy r = (outer - r) *
  // sine. For 12 discs and an outer radius of 500 that gives about 103, before the 3% gap.
  float radius = std::min(band.outer * sine / (1 + sine), band.Height() * 0.5f) * 0.97f;
  const float distance = (band.Height() - radius) / band.Height();
  DrawPetals(canvas, band.Petals(-0.2f, 0.96f, PetalShape::Leaf, 0.9f, 0.5f), band.colours[3]);
  for (int i = 0; i < 3 && radius > smallestBead; i++) {
    DrawDiscs(canvas, band, distance, radius, band.colours[i]);
    // The smaller discs keep the first one's centre. A radius of 100 is followed by 70 and then
    // 42, as the step is at least 28.
    radius -= std::max(radius * 0.3f, narrowestRim);
  }
}

void DrawBeadBand(Canvas& canvas, const Band& band)
{
  Band half = band;
  half.count *= 2;
  const float step = 360.f / half.count;
  for (int i = 0; i < half.count; i++)
    canvas.Draw(RingSegment(band.centre, band.inner * 0.9f, band.outer, (i - 0.5f) * step - 90,
                            (i + 0.5f) * step - 90),
                band.colours[i % 2]);
  // Half the distance between neighbouring beads at the middle of the band; taking off 19.6 keeps
  // at least 39 units between them.
  const float room = (band.inner + band.outer) / 2 * std::sin(float(M_PI) / half.count);
  if (const float radius = std::min(band.Height() * 0.32f, room - narrowestRim * 0.7f); radius > smallestBead)
    DrawDiscs(canvas, half, 0.5f, radius, band.colours[2]);
}

using DrawBand = void (*)(Canvas&, const Band&);
// DrawBeadBand must stay last, because DrawMandala() recognises it by bandKinds.back().
const std::vector<DrawBand> bandKinds{
    [](Canvas& canvas, const Band& band) { DrawPetalBand(canvas, band, PetalShape::Round); },
    [](Canvas& canvas, const Band& band) { DrawPetalBand(canvas, band, PetalShape::Pointed); },
    DrawArchBand,
    DrawDiscBand,
    DrawBeadBand,
};

// Draws a narrow ring in two colours along the inner edge of a band. Returns the ring's inner radius.
float DrawHem(Canvas& canvas, const Mandala& mandala, float outer, float height, Colour one, Colour other)
{
  const int count = mandala.petals * 2;
  for (int i = 0; i < count; i++)
    canvas.Draw(RingSegment(mandala.centre, (outer - height) * 0.9f, outer, (i - 0.5f) * 360 / count - 90,
                            (i + 0.5f) * 360 / count - 90),
                i % 2 ? one : other);
  return outer - height;
}

}  // namespace

void DrawMandala(Canvas& canvas, const Mandala& mandala, const Palette& palette, Random& random)
{
  const float heart = mandala.radius * 0.2f, hem = mandala.radius * 0.04f;
  std::vector<DrawBand> kinds = bandKinds;
  random.Shuffle(kinds);
  // Beads look poor as the outermost ring.
  if (kinds[0] == bandKinds.back())
    std::swap(kinds[0], kinds[1]);

  float outer = mandala.radius;
  float shares = 0;
  for (int ring = 0; ring < mandala.rings; ring++)
    shares += 1 + 0.25f * (mandala.rings - ring);
  // The bands share what the heart and the hems leave, in falling weights. Four rings weigh 2,
  // 1.75, 1.5 and 1.25 of 6.5 together, and the last one ends at the heart's radius.
  const float room = outer - heart - hem * (mandala.rings - 1);
  for (int ring = 0; ring < mandala.rings; ring++) {
    const auto colour = [&](int i) { return palette[(ring * 3 + i) % palette.size()]; };
    const float height = room * (1 + 0.25f * (mandala.rings - ring)) / shares;
    const Band band{mandala.centre, outer - height, outer,
                    mandala.petals, ring % 2 / 2.f, {colour(0), colour(1), colour(2), colour(3), colour(4)}};
    kinds[ring % kinds.size()](canvas, band);
    outer -= height;
    if (ring + 1 < mandala.rings)
      outer = DrawHem(canvas, mandala, outer, hem, colour(4), colour(5));
    canvas.Disc(mandala.centre, outer, colour(6));
  }
  DrawRosette(canvas, mandala.centre, heart * 0.96f, 8, palette[1], palette[2], palette[3]);
}

void DrawRosette(Canvas& canvas, Vec2 centre, float radius, int petals, Colour petal, Colour back,
                 Colour heart)
{
  const bool isLarge = radius > 180;
  PetalRing ring{centre, petals, radius * 0.1f, radius, PetalShape::Leaf, 0.95f, radius * 0.45f, 0.5f};
  if (isLarge)
    DrawPetals(canvas, ring, back);
  ring.shape = PetalShape::Round;
  // Large rosettes shorten the front petals to 93%, so the tips of the back row, half a petal
  // further round, show between them.
  ring.to = radius * (isLarge ? 0.93f : 1);
  ring.width = 0.9f;
  ring.turn = 0;
  DrawPetals(canvas, ring, petal);
  canvas.Disc(centre, radius * 0.3f, heart);
  if (radius * 0.15f > smallestBead)
    canvas.Disc(centre, radius * 0.15f, back);
}

}  // namespace pictures
