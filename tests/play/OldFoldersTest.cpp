#include <sstream>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/Props.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

// Returns everything whose loss a player would notice, one line each. facts.txt in each folder has the same
// list, written by the old program.
std::string TellFacts()
{
  std::ostringstream out;
  out << "hints " << DataHelper::GetPropCount(PropType::Hint) << "\n";
  out << "activeDays " << int(GlobalData::activeDayCount) << "\n";
  out << "finishedEver " << DataHelper::GetRecordFinishedPicCount() << "\n";
  out << "works " << DataHelper::GetAllMyPicCount() << "\n";
  if (DataHelper::GetAllMyPicCount() > 100)
    return out.str();
  for (const MyPictureInfo* const work : DataHelper::GetAllMyPic())
    out << "work " << work->picNameID << " " << work->paintProgress << " " << work->isFinished << "\n";
  for (const std::string& name : *DataHelper::GetAllMyFavouritePic())
    out << "favourite " << name << "\n";
  return out.str();
}

// Opens a data folder written by a version of December 2026, which had no events, pet or check-in.
struct OldFolder {
  const LastingFolder folder;
  Player player;
  std::string facts;

  explicit OldFolder(const std::string& name)
      : folder("tests/play/old/" + name), player({.dataFolder = folder.path}, [] {
          Clock::SetDeviceTime(DateTime(2026, 12, 14, 21, 0, 0).ToUnixSeconds(), 3600);
        })
  {
    Files::Read("facts.txt", facts);
  }
};

}  // namespace

TEST(OldDataFolders, KeepThePlayersProgress)
{
  for (const char* const name : {"fortnight", "killed", "many"}) {
    SCOPED_TRACE(name);
    OldFolder old(name);
    old.player.Wait(5);
    EXPECT_EQ(TellFacts(), old.facts);
  }
}

TEST(OldDataFolders, KeepPaintedAreasIfTheGameWasKilled)
{
  OldFolder old("killed");
  old.player.Touch("GameMainWindow/item_Mine");  // the gallery no longer lists the picture
  old.player.OpenPicture("night-owl");
  ASSERT_TRUE(old.player.WaitForWindow("Panel_PaintDetail"));
  ASSERT_TRUE(old.player.WaitFor([&] { return old.player.App().Tap("Panel_PaintDetail/btn_enter"); }));
  ASSERT_TRUE(old.player.WaitForWindow("Panel_PaintView"));
  old.player.Wait(1);
  EXPECT_FALSE(UIManager::Instance()->GetWindow("Panel_NewUserGuide"));
  EXPECT_EQ(old.player.CountPaintedRooms(), 20) << "as many as were stored";
}

TEST(OldDataFolders, OpenPicturesThatLeftTheGallery)
{
  OldFolder old("fortnight");
  const std::string work = "tabby-cat";  // a begun picture whose file is still on the server
  const float progress = DataHelper::GetMyPic(work)->paintProgress;
  old.player.GoBack();  // closes the pop-up shown at the start
  old.player.Touch("GameMainWindow/item_Mine");
  old.player.OpenPicture(work);
  ASSERT_TRUE(old.player.WaitForWindow("Panel_PaintDetail"));
  ASSERT_TRUE(old.player.WaitFor([&] { return old.player.App().Tap("Panel_PaintDetail/btn_enter"); }));
  ASSERT_TRUE(old.player.WaitForWindow("Panel_PaintView"));
  old.player.Wait(1);
  EXPECT_GT(old.player.CountPaintedRooms(), 0);
  EXPECT_EQ(DataHelper::GetMyPic(work)->paintProgress, progress);
}
