/*
 * Groups painted rooms into the numbers of a palette and tests whether a label fits into a room.
 * Grouping starts with one number for each distinct paint colour, then joins the closest pair
 * again and again, and finally sorts the result.
 */
#include "pictures/Numbers.h"

#include <algorithm>
#include <cmath>

namespace pictures {

static std::vector<Number> NumberEachColour(const Layout& layout, const std::vector<std::uint16_t>& paintable)
{
  std::vector<Number> numbers;
  for (const std::uint16_t room : paintable) {
    const Colour colour = MakePaintable(layout.PartOf(room).colour);
    auto number =
        std::find_if(numbers.begin(), numbers.end(), [&](const Number& n) { return n.colour == colour; });
    if (number == numbers.end())
      number = numbers.insert(number, {colour, {}, 0});
    number->rooms.push_back(room);
    number->size += layout.rooms.list[room].size;
  }
  return numbers;
}

static void Join(Number& into, const Number& from)
{
  // The colour that covers more pixels survives; in a tie, `into` keeps its own.
  if (from.size > into.size)
    into.colour = from.colour;
  into.rooms.insert(into.rooms.end(), from.rooms.begin(), from.rooms.end());
  into.size += from.size;
}

std::vector<Number> ChooseNumbers(const Layout& layout, const std::vector<std::uint16_t>& paintable,
                                  float alike, std::size_t most)
{
  std::vector<Number> numbers = NumberEachColour(layout, paintable);
  std::vector<Tone> tones;
  for (const Number& number : numbers)
    tones.push_back(ToneOf(number.colour));
  while (numbers.size() > 1) {
    std::size_t one = 0, other = 1;
    float nearest = 1e9f;
    for (std::size_t i = 0; i < numbers.size(); i++)
      for (std::size_t j = i + 1; j < numbers.size(); j++)
        if (const float difference = Difference(tones[i], tones[j]); difference < nearest) {
          nearest = difference;
          one = i;
          other = j;
        }
    // Joining goes on while the closest pair is too alike or there are too many numbers. With 32
    // numbers and a limit of 30, two joins happen even if the colours differ clearly.
    if (nearest >= alike && numbers.size() <= most)
      break;
    Join(numbers[one], numbers[other]);
    tones[one] = ToneOf(numbers[one].colour);
    // `other` is greater than `one`, so erasing it doesn't move the joined number. Both lists must
    // shrink together, as they share indices.
    numbers.erase(numbers.begin() + other);
    tones.erase(tones.begin() + other);
  }
  std::stable_sort(numbers.begin(), numbers.end(), [](const Number& a, const Number& b) {
    return a.rooms.size() != b.rooms.size() ? a.rooms.size() > b.rooms.size() : a.size > b.size;
  });
  for (Number& number : numbers)
    std::sort(number.rooms.begin(), number.rooms.end());
  return numbers;
}

bool NumberFits(int digits, int radius, float pixelsPerUnit, float scale)
{
  // The label grows with the radius until the cap of 0.752, reached at about 45. The number fits
  // if half the diagonal of its box is within the radius.
  const float label = std::min(0.0175f + 1.9825f * std::min(radius / 120.f, 1.f), 0.752f) * scale;
  const float height = 0.27f * label * pixelsPerUnit, width = 0.8f * height * digits;
  return std::hypot(width, height) / 2 <= radius;
}

}  // namespace pictures
