#include <gtest/gtest.h>

#include "data/ServerConfig.h"
#include "framework/events/NetLoad.h"
#include "net/GalleryClasses.h"

using namespace vessa;

namespace {

std::string Ids(const GalleryClasses::List& classes)
{
  std::string ids;
  for (const PictureClass& picClass : classes)
    ids += (ids.empty() ? "" : ",") + std::to_string(picClass.id);
  return ids;
}

void SendSwitches(GalleryClasses& classes, const std::string& order)
{
  ServerConfig::Instance()->Init();
  GameResponse::NetLoad::onFinishLoadGroupConfig.Raise(
      {{{"tagid", "Animal,2|Nature,5|Broken|For you,1000|Selected,997|Food,6|Again,6|Sea,14"},
        {"classification", order}}});
  classes.OnSwitchesChanged();
}

}  // namespace

TEST(GalleryClasses, ServersOrderReplacesTheBuiltInOne)
{
  const Application app;
  GalleryClasses classes;
  EXPECT_EQ(classes.GetAll().size(), 37u);
  EXPECT_EQ(classes.Find("Mandalas")->id, 19);
  EXPECT_FALSE(classes.Find(""));

  SendSwitches(classes, "");
  EXPECT_EQ(classes.GetAll().size(), 37u);
  SendSwitches(classes, "1000,2,,x,77,0,997,5");  // class 77 is unknown, and 997 exists only for a test group
  EXPECT_EQ(Ids(classes.GetAll()), "1000,0,2,5");
  EXPECT_EQ(classes.Find(14)->name, "Sea") << "the server may rename one";
}

TEST(GalleryClasses, PlayersOrderIsKeptWhenTheServerChangesClasses)
{
  const Application app;
  GalleryClasses classes;
  SendSwitches(classes, "0,2,5,6");
  auto order = classes.GetAll();
  std::ranges::reverse(order);
  classes.SaveCustomClassList({order.begin(), order.end() - 1});
  EXPECT_EQ(Ids(classes.GetAll()), "0,2,5,6") << "one is missing";
  classes.SaveCustomClassList(order);
  EXPECT_EQ(Ids(classes.GetAll()), "6,5,2,0");
  SendSwitches(classes, "0,2,6,14");
  EXPECT_EQ(Ids(classes.GetAll()), "6,2,0,14");
  SendSwitches(classes, "0,2,5,6,14,1000");
  EXPECT_EQ(Ids(classes.GetAll()), "6,2,0,14,1000,5") << "a new one comes to the place of its number";
  classes.ClearCustomList();
  EXPECT_EQ(Ids(classes.GetAll()), "0,1000,2,5,6,14");
}

TEST(GalleryClasses, PlayersOrderIsKeptIfTheServerSendsNone)
{
  const Application app;
  std::string chosen;
  {
    GalleryClasses classes;
    auto order = classes.GetAll();
    std::reverse(order.begin() + 1, order.end());  // the player can't move the class "All"
    classes.SaveCustomClassList(order);
    chosen = Ids(classes.GetAll());
    SendSwitches(classes, "");
    classes.NotePreloaded({});
    classes.Save();
  }
  GalleryClasses classes;
  classes.Load();
  EXPECT_EQ(Ids(classes.GetAll()), chosen);
}
