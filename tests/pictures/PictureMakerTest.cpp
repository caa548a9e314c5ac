/*
 * Tests how vector art becomes a picture that can be painted. Some tests make pictures with known
 * numbers of rooms and colours and examine the finished file, others pass small SVG drawings to
 * MakePicture and check the rooms, numbers and pixels that result. Unsuitable art or wishes must
 * end in a BadArt exception whose text names the reason. Positions in the drawings count from the
 * top in units of the view box, but positions in the picture count in pixels from the bottom.
 */
#include <gtest/gtest.h>

#include "Refill.h"
#include "pictures/BadArt.h"
#include "pictures/Numbers.h"
#include "pictures/Slivers.h"
#include "pictures/TestPicture.h"

using namespace pictures;

TEST(PictureMaker, MakesAreasThatFillWithoutLeaks)
{
  struct Case {
    const char* name;
    TestPicture picture;
    Wishes wishes;
  };
  const Case cases[] = {
      {"plain", {}, {.form = "plain"}},
      {"compressed", {.rooms = 30, .colours = 7, .width = 300, .height = 600}, {}},
      {"scrambled, with wider lines", {}, {.form = "scrambled", .lineFactorDiff = 20}},
      {"white rooms", {.blanks = 3}, {}},
      {"a detail in each room", {.dots = 1}, {}},
      {"several details in each room", {.dots = 3}, {.secondColours = true}},
      {"tinted lines", {}, {.lines = "tinted"}},
      {"many numbers", {.rooms = 150, .colours = 120, .width = 700, .height = 700}, {}},
  };
  for (const auto& [name, picture, wishes] : cases) {
    SCOPED_TRACE(name);
    const Refill refill(MakeTestPicture(picture, wishes).file);
    ExpectGoodRooms(refill);
    EXPECT_EQ(refill.width, picture.width);
    EXPECT_EQ(refill.height, picture.height);
    // Details inside a room don't count as paintable rooms of their own, so the cases with dots
    // expect the same number as those without.
    EXPECT_EQ(refill.paintableRooms, picture.rooms - picture.blanks);
    EXPECT_EQ(int(refill.metaData.roomGroupsData.size()), picture.colours);
  }
}

TEST(PictureMaker, MakesTheSameFileFromTheSameArt)
{
  // Makes the picture twice and compares the bytes, so anything that varies between two calls
  // would show up here.
  EXPECT_EQ(MakeTestPicture({.dots = 2}).file, MakeTestPicture({.dots = 2}).file);
}

TEST(PictureMaker, RejectsUnsuitableArtAndSaysWhy)
{
  const auto draw = [](const std::string& shapes, const std::string& box = "0 0 1000 1000") {
    return "<svg xmlns='http://www.w3.org/2000/svg' class='outlined' viewBox='" + box + "'>" + shapes +
           "</svg>";
  };
  // The ground fills the usual view box completely and "half" covers its left side. The cases
  // build on this: a box of 1100 units leaves a bare strip at two edges, and a rectangle that
  // starts at 504 leaves a gap of 4 units beside the half.
  const std::string ground = "<rect width='1000' height='1000' fill='#8080c0'/>";
  const std::string half = "<rect width='500' height='1000' fill='#c08080'/>";
  const std::string dot = "<circle cx='800' cy='300' r='5' fill='#ffff00'/>";
  struct Case {
    std::string art, reason;
    Wishes wishes;
  };
  const Case cases[] = {
      {draw(ground + half + "<circle cx='500' cy='300' r='5' fill='#ffff00'/>"),
       "At 498, 304: this shape is too small"},
      {draw(ground + dot), "At 798, 304: this shape is too small", {.paint = "png"}},
      {draw(ground + "<rect y='500' width='1000' height='500' fill='#8282c2'/>"),
       "similar colours: #8080c0 and #8282c2"},
      {draw(ground + half, "0 0 1100 1100"), "nothing is drawn here"},
      {draw(half + "<rect x='504' width='500' height='1000' fill='#8080c0'/>"),
       "the drawing is transparent",
       {.paint = "jpeg", .mend = true}},
      {draw(ground, "0 0 1000 900"), "square"},
      {draw(""), "nothing that can be painted"},
      {draw(ground), "\"lines\": \"blue\"", {.lines = "blue"}},
      {"<svg", "can't be read"},
  };
  // Only BadArt counts as a rejection. Any other exception leaves the loop and fails the test.
  for (const auto& [art, reason, wishes] : cases)
    try {
      MakePicture(art, wishes);
      ADD_FAILURE() << "Accepted: " << art;
    } catch (const BadArt& error) {
      // The expected reason needs to be only a part of the message.
      EXPECT_NE(std::string(error.what()).find(reason), std::string::npos) << error.what();
    }
  // The right half of this drawing is bare, which is accepted here because the wishes allow white
  // places.
  EXPECT_NO_THROW(MakePicture(draw(half), {.whitePlaces = true}));
  // Unless the picture keeps the art's own colours, a dot is painted together with the room around it.
  EXPECT_EQ(MakePicture(draw(ground + dot), {}).description.metaData.roomDatas.at(1).parent, 0);
}

// The red dot has no room of its own, but must be visible in the painted picture. The part of the yellow
// house behind a narrow gap is cut off, so it gets the colour of the sky around it.
TEST(PictureMaker, PaintedPictureKeepsDetailsTooSmallForTheirOwnArea)
{
  // The house is the square from 100 to 300. A corridor 4 units high leads from it to a small
  // block at x = 340 to 360, which is the part that gets cut off. The dot lies on the border
  // between sky and grass.
  const std::string art =
      "<svg xmlns='http://www.w3.org/2000/svg' class='outlined' viewBox='0 0 1000 1000'>"
      "<rect width='1000' height='1000' fill='#8080c0'/>"
      "<rect y='500' width='1000' height='500' fill='#60a060'/>"
      "<path d='M100 100H300V198H340V197H360V203H340V202H300V300H100Z' fill='#f0c040'/>"
      "<circle cx='600' cy='500' r='5' fill='#c03030'/></svg>";
  const Wishes wishes{.paint = "png", .mend = true};
  // The callback changes the picture while it is being made. The last check below shows that
  // MakePicture still examines the result afterwards.
  const Picture picture = MakePicture(art, wishes, [](Picture& made, const Drawing& drawing) {
    CoverSlivers(made.looks.paint, made.layout, drawing);
  });
  for (const auto& [x, y, colour] :
       {std::tuple{600, 502, "#c03030"}, {352, 200, "#8080c0"}, {200, 200, "#f0c040"}})
    for (const engine::Pixels* pixels : {&picture.looks.paint, &picture.looks.painted}) {
      // Converts units of the drawing to pixels and turns y round, as row 0 is at the bottom. The
      // point (600, 502) becomes pixel (1228, 1019).
      const std::uint8_t* pixel = pixels->At(x * 2048 / 1000, 2047 - y * 2048 / 1000);
      EXPECT_EQ(ToText({pixel[0], pixel[1], pixel[2]}), colour) << x << ", " << y;
    }

  // Whitens a square of 40 x 40 pixels, which lies at about x = 195 to 214 and y = 248 to 267 in
  // the drawing, inside the house. Such a loss of the art's colours must be refused.
  const auto paintOver = [](Picture& made, const Drawing&) {
    for (int y = 1500; y < 1540; y++)
      std::fill_n(made.looks.paint.At(400, y), 40 * 4, 255);
  };
  EXPECT_THROW(MakePicture(art, wishes, paintOver), BadArt);
}

TEST(PictureMaker, NumbersFollowTheRequestedOrder)
{
  const std::string art =
      "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1000 1000'>"
      "<rect width='1000' height='1000' fill='#8080c0'/>"
      "<rect width='500' height='500' fill='#c08080'/>"
      "<rect width='200' height='200' fill='#80c080'/></svg>";
  const auto getNumbers = [&](const Wishes& wishes) {
    std::vector<int> reds;
    // Joins red and green into one number that identifies the colour: #c08080 has red 192 and
    // green 128, which gives 192128.
    for (const vessa::RoomGroupData& group : MakePicture(art, wishes).description.metaData.roomGroupsData)
      reds.push_back(group.R * 1000 + group.G);
    return reds;
  };
  EXPECT_EQ(getNumbers({}), (std::vector{128128, 192128, 128192}));
  // The wish lists the usual numbers, counted from 1, in their new order. Here the second colour
  // comes first, then the first, and the third isn't named and follows. Naming a number twice is
  // an error.
  EXPECT_EQ(getNumbers({.numbers = {2, 1}}), (std::vector{192128, 128128, 128192}));
  EXPECT_THROW(getNumbers({.numbers = {1, 1}}), BadArt);
}

TEST(PictureMaker, AreasFollowTheRequestedOrder)
{
  const std::string art =
      "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1000 1000'>"
      "<rect width='1000' height='1000' fill='#0000c0'/>"
      "<rect width='500' height='500' fill='#400000'/><rect x='500' width='500' height='500' "
      "fill='#800000'/></svg>";
  const Picture found = MakePicture(art, {});
  const auto getReds = [](const Picture& picture) {
    std::vector<int> reds;
    for (const vessa::RoomData& room : picture.description.metaData.roomDatas)
      reds.push_back(room.R);
    return reds;
  };
  // These are pixels in the made picture, with y counted from the bottom: 1500 lies in the upper
  // half, so the two points hit the two small rectangles.
  const int left = 500, right = 1500, y = 1500;
  // The wish is a flat list of x and y pairs, one point for each area. Left before right is the
  // order that MakePicture also finds by itself.
  EXPECT_EQ(getReds(MakePicture(art, {.orderedRooms = {left, y, right, y}})), getReds(found));
  const Picture exchanged = MakePicture(art, {.orderedRooms = {right, y, left, y}});
  // The ground isn't named in the wish and keeps its place at the front, while the other two areas
  // change places.
  EXPECT_EQ(getReds(exchanged), (std::vector{getReds(found)[0], getReds(found)[2], getReds(found)[1]}));
  // A new order changes the ids of the areas, but not how the painted picture looks.
  EXPECT_EQ(exchanged.looks.painted.bytes, found.looks.painted.bytes);
}

TEST(PictureMaker, SmallestAreasFitTwoDigitsOrThreeSmallOnes)
{
  constexpr float pixelsPerUnit = 204.8f;  // pixels per unit of the scene, in a square picture
  // The three checks together hold smallestRadius in a narrow range: it must have room for two
  // digits at full size, but for three only when they are drawn at 0.7 of it.
  EXPECT_TRUE(NumberFits(2, smallestRadius, pixelsPerUnit, 1));
  EXPECT_FALSE(NumberFits(3, smallestRadius, pixelsPerUnit, 1));
  EXPECT_TRUE(NumberFits(3, smallestRadius, pixelsPerUnit, 0.7f));
}
