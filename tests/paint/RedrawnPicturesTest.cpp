#include <filesystem>
#include <fstream>
#include <sstream>

#include "data/FileHelper.h"
#include "engine/drawing/Resources.h"
#include "tests/paint/PaintTest.h"

using RedrawnPictures = PaintTest;

// Paintings saved with an earlier version of a picture must still fit the current one. The pictures in
// played.txt were redrawn after people had painted them, or other versions of librsvg would number their
// rooms differently. The file lists each painted room with its id, position and colour number. The test
// leaves out the last room, so that no picture is finished.
TEST_F(RedrawnPictures, StillFitPaintingsSavedEarlier)
{
  std::ifstream list("tests/paint/played.txt");
  int count = 0;
  for (std::string line; std::getline(list, line); ++count) {
    std::istringstream words(line);
    std::string name;
    words >> name;
    SCOPED_TRACE(name);
    std::vector<StepInfo> steps;
    std::vector<int> numbers;
    char comma;
    int number = 0;
    for (StepInfo step; words >> step.roomID >> comma >> step.x >> comma >> step.y >> comma >> number;) {
      steps.push_back(step);
      numbers.push_back(number);
    }
    const StepInfo last = steps.back();
    steps.pop_back();
    FileHelper::SavePicData({.picNameID = name, .timestamp = "1000", .record = {steps}});
    Open(name, Resources::ReadBytes("sample/files/vessa/1.0/pictures/" + name + ".npic").value());

    steps.push_back(last);
    const PaintTextureData& picture = *Controller().GetCurrentPaintTextureData();
    int moved = 0, renumbered = 0;
    for (std::size_t i = 0; i < steps.size(); ++i) {
      const Room* const room = picture.GetRoom(steps[i].roomID);
      ASSERT_TRUE(room);
      moved += picture.FindRoomAt(steps[i].x, steps[i].y) != room;
      renumbered += room->groupID != numbers[i];
    }
    EXPECT_EQ(moved, 0);
    EXPECT_EQ(renumbered, 0);
    EXPECT_EQ(Controller().GetCurrentRuntimeData()->GetFinishedRooms().size(), steps.size() - 1);
    EXPECT_EQ(std::ranges::count_if(picture.rooms, [](const RoomPtr& room) { return room->CanPaint(); }),
              std::ssize(steps));
    Controller().ResetPaint();
  }
  EXPECT_GT(count, 10);
}
