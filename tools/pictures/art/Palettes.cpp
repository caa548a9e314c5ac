/*
 * Keeps a fixed set of palettes and hands out a copy of one, turned to a random starting colour.
 * Callers read colours by position, so the turn varies which colour plays which part while
 * neighbours stay neighbours.
 */
#include "pictures/art/Palettes.h"

#include <algorithm>

namespace pictures {

static Palette FromValues(std::initializer_list<std::uint32_t> values)
{
  Palette palette;
  for (const std::uint32_t value : values)
    palette.push_back(Rgb(value));
  return palette;
}

static const std::vector<Palette>& Palettes()
{
  // The first and last colour of a palette become neighbours after a turn, so they must differ as
  // well. DrawMandalaPage() reads index 9, so each palette needs at least ten colours.
  static const std::vector<Palette> palettes{
      // names of the palettes in order: harvest, orchid, lagoon, spice, twilight, meadow, berry, coral reef
      FromValues({0x264653, 0x8ab17d, 0xe9c46a, 0x2a9d8f, 0xf7e1c3, 0xe76f51, 0x5fa8d3, 0xf4a261, 0xb5838d,
                  0x457b9d}),
      FromValues({0x5b2a86, 0xf6c1d5, 0x7785ac, 0xffd166, 0xe56b9f, 0xa5e6ba, 0x4f86c6, 0xfbeed5, 0xf4845f,
                  0x9ac6c5}),
      FromValues({0x0b6e8f, 0x99e1d9, 0xf25f5c, 0xf0f7ee, 0x2bb3c0, 0xffe066, 0x7a5195, 0xff9f80, 0x247ba0,
                  0x70c1b3}),
      FromValues({0x8c2f39, 0xffd5a1, 0x588b8b, 0xf28f3b, 0xf6e7cb, 0xc8553d, 0xa3cfcd, 0xe8b84a, 0x3d6b56,
                  0xdb7f8e}),
      FromValues({0x3c4f9b, 0xf5d0e6, 0x6f7fd1, 0xffc75f, 0xc94277, 0xa9b8f0, 0x2f8f83, 0xf9f1d8, 0xec8fb6,
                  0x56c1a7}),
      FromValues({0x386641, 0xf2e8cf, 0x6a994e, 0xf2a65a, 0xa7c957, 0xbc4749, 0xd9ed92, 0x4f8a8b, 0xffd97d,
                  0x99582a}),
      FromValues({0x6d2e46, 0xf4c6c1, 0xa26769, 0xece2d0, 0xd5896f, 0x70809f, 0xf2d0a4, 0x8f3f71, 0xb5c9c3,
                  0xe8998d}),
      FromValues({0x1d5c85, 0xffd3b6, 0x2f9fb0, 0xff8b94, 0xdcedc1, 0xe05a6d, 0xa8e6cf, 0xf7b538, 0x5e548e,
                  0x9fd3c7}),
  };
  return palettes;
}

Palette PickPalette(Random& random)
{
  Palette palette = random.Pick(Palettes());
  // A turn by 3 moves colour 3 to the front and colour 0 to position 7 of ten.
  std::rotate(palette.begin(), palette.begin() + random.Below(int(palette.size())), palette.end());
  return palette;
}

}  // namespace pictures
