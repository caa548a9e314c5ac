/*
 * Checks that finished paintings reach the phone's album and its Shared folder, and that the
 * player is told the truth about it. The fixture first paints a picture to its end, since there is
 * nothing to save before. Some tests then tap through the windows, others call ScreenOpeners
 * directly. The results are read back from Phone/Album and compared with the game's own image,
 * byte by byte or pixel by pixel. Notices serve as the signal that a save has ended, so each one
 * is waited for before the next save starts.
 */
#include <cerrno>

#include "data/PaintedImages.h"
#include "data/PathDefine.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/Text.h"
#include "phone/LocalPhone.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

struct SaveAndShare : PictureRun {
  SaveAndShare() { EXPECT_TRUE(WaitForWindow("GameMainWindow")); }

  void FinishAndLeave(const std::string& picture)
  {
    Finish(picture);
    ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    app.SendKey("Escape");
    ASSERT_TRUE(WaitForWindow("GameMainWindow"));
    // The test's steps are faster than real time. Without waiting for background threads, the phone's timeout
    // of 10 seconds could pass.
    CatchUpWithWorkers();
  }
  // Opens the sheet with the given button and taps a choice in it. A failed ASSERT leaves only
  // this method, so the calling test goes on and reports its own failures too.
  void Choose(const std::string& button, const std::string& choice)
  {
    EXPECT_TRUE(app.Tap(button));
    ASSERT_TRUE(WaitForWindow("Panel_ShareAndSaveView"));
    EXPECT_TRUE(app.Tap("Panel_ShareAndSaveView/" + choice));
  }
  void CloseSheet()
  {
    app.SendKey("Escape");
    StepFor(app, 1);
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_ShareAndSaveView"));
  }
  // Waits for the next notice and returns its text after it has disappeared.
  std::string WaitForNotice()
  {
    const auto isShown = [] { return UIManager::Instance()->IsWindowShown("Panel_CommonTipView"); };
    // The limit of 15 seconds is longer than the phone's timeout of 10 seconds, so the notice
    // about a phone that never answers still arrives in time.
    EXPECT_TRUE(app.StepUntil(isShown, 15));
    SceneObject* const tip = app.Find("Panel_CommonTipView/tip");
    // If no notice came, there may be no tip to read. The word "nothing" then makes the caller's
    // comparison fail with a readable message instead of ending the run on a null pointer.
    const std::string text = tip ? tip->Get<Text>()->GetText() : "nothing";
    // Waiting until the notice has gone keeps the next call from taking this one for its own.
    EXPECT_TRUE(app.StepUntil([&] { return !isShown(); }));
    return text;
  }
  static std::string ReadPainting(const std::string& picture)
  {
    // Wallpapers have another aspect than normal pictures, and the path depends on it.
    return Files::Read(PathDefine::GetPicTexturePath(picture, PicTextureType::Paint_High,
                                                     ToAspect(DataHelper::IsWallpaperPic(picture))));
  }
  static std::string ReadAlbum(const std::string& file) { return Files::Read("Phone/Album/" + file); }
};

// Returns the rectangle in which two pictures differ. Its width is negative if they are equal.
RectInt FindDifference(const Pixels& one, const Pixels& other)
{
  EXPECT_EQ(one.width, other.width);
  EXPECT_EQ(one.height, other.height);
  // The edges start inside out, so that the first differing pixel sets all four. Right and top lie
  // one past the last differing pixel: a single one at (10, 5) gives {10, 5, 1, 1}. Without any
  // difference the width stays 0 - 1024 = -1024 for a picture 1024 wide. Both pictures must have
  // the same size, because the loops use that of the first.
  int left = one.width, bottom = one.height, right = 0, top = 0;
  for (int y = 0; y < one.height; ++y) {
    for (int x = 0; x < one.width; ++x) {
      // Only the three colour bytes are compared; a difference in alpha alone doesn't count.
      if (!std::equal(one.At(x, y), one.At(x, y) + 3, other.At(x, y))) {
        left = std::min(left, x);
        right = std::max(right, x + 1);
        bottom = std::min(bottom, y);
        top = std::max(top, y + 1);
      }
    }
  }
  return {left, bottom, right - left, top - bottom};
}

}  // namespace

TEST_F(SaveAndShare, CopiesThePaintingWithOrWithoutAWatermark)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.Step();
  app.Tap("finishPicPanel/btn");
  ASSERT_TRUE(app.StepUntil([&] { return app.Find("btn_save")->IsActiveInTree(); }));
  Choose("btn_save", "btn_picture");
  EXPECT_EQ(WaitForNotice(), "Saved in your pictures folder");
  CloseSheet();
  const std::string painting = ReadPainting("cottage");
  // Without this check, two empty results would count as equal below.
  ASSERT_FALSE(painting.empty());
  EXPECT_TRUE(ReadAlbum("cottage.png") == painting);
  Choose("btn_share", "btn_picture");
  EXPECT_TRUE(app.StepUntil([] { return ReadAlbum("Shared/cottage.png") == ReadPainting("cottage"); }));
  StepFor(app, 1);
  CloseSheet();
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));

  // The same picture is saved later, with the game's watermark.
  UIConfigHelper::SetVipRemoveWatermarkSwitch(false);
  ShowLarge("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintDetail"));
  app.Tap("picturePanel/btn");
  ASSERT_TRUE(app.StepUntil([&] { return app.Find("Panel_PaintDetail/btn_save")->IsActiveInTree(); }));
  Choose("Panel_PaintDetail/btn_save", "btn_picture");
  EXPECT_EQ(WaitForNotice(), "Saved in your pictures folder");
  // The marked copy has its own file name, so it doesn't replace the copy without a mark that was
  // saved above.
  const auto marked = DecodeImage(ReadAlbum("cottage_wm.png"));
  ASSERT_TRUE(marked);
  // The game's own image has no mark, so the rectangle of differences is the mark itself. It must
  // lie between x = 1024 - 10 - 205 = 809 and 1014, so it is at most 205 wide, and it must end by
  // row 61.
  const RectInt mark = FindDifference(*marked, *DecodeImage(painting));
  EXPECT_GT(mark.width, 150);
  EXPECT_GE(mark.x, 1024 - 10 - 205);
  EXPECT_LE(mark.x + mark.width, 1024 - 10);
  EXPECT_LE(mark.y + mark.height, 61);
}

TEST_F(SaveAndShare, SavesAWallpaperWithoutReplacingAnOlderOne)
{
  const std::string wallpaper = FindWallpaper(), onTheDesk = "Phone/Album/Shared/wallpaper.png";
  // The older file has to be there before the wallpaper is saved. The new one must then take the
  // name with "(2)" and leave the old content as it was.
  Files::Save(onTheDesk, "the one before");
  FinishAndLeave(wallpaper);
  ShowLarge(wallpaper);
  ASSERT_TRUE(WaitForWindow("Panel_PaintDetail"));
  app.Tap("picturePanel/btn");
  ASSERT_TRUE(app.StepUntil([&] { return app.Find("Panel_PaintDetail/btn_fullView")->IsActiveInTree(); }));
  EXPECT_TRUE(app.Tap("Panel_PaintDetail/btn_fullView"));
  app.Step();
  EXPECT_TRUE(app.Tap("btn_wallPaper"));
  ASSERT_TRUE(WaitForWindow("Panel_MessageBox"));
  StepFor(app, 0.4f);  // buttons don't react during the window's enter animation
  EXPECT_TRUE(app.Tap("Panel_MessageBox/btn2_ok"));
  EXPECT_EQ(WaitForNotice(), "Saved. You can set it as your wallpaper from the folder.");
  EXPECT_TRUE(ReadAlbum("Shared/wallpaper (2).png") == ReadPainting(wallpaper));
  EXPECT_EQ(Files::Read(onTheDesk), "the one before");
}

TEST_F(SaveAndShare, JoinsThePiecesOfAJigsaw)
{
  const std::vector<std::string> pieces{"cottage", "cat"};
  for (const std::string& piece : pieces)
    FinishAndLeave(piece);
  ScreenOpeners::SaveJigsaw(pieces, false);
  EXPECT_EQ(WaitForNotice(), "Saved in your pictures folder");
  const auto whole = DecodeImage(ReadAlbum("cottage_2.png"));
  ASSERT_TRUE(whole);
  ASSERT_EQ(whole->width, 2048);
  for (int i = 0; i < 2; ++i) {
    Pixels part(1024, 1024);
    // A row of one piece has 1024 pixels of 4 bytes, which is 4096 bytes. The second piece starts
    // at x = 1024.
    for (int y = 0; y < 1024; ++y)
      std::copy_n(whole->At(i * 1024, y), 4096, part.At(0, y));
    // width of the outline around each painting; it is removed so that the pieces fit together
    constexpr int line = 6;
    const Pixels painting = *DecodeImage(ReadPainting(pieces[i]));
    // Cutting 6 pixels from each side leaves 1024 - 12 = 1012, which is scaled up to 1024 again.
    // The piece in the jigsaw must match this exactly, so FindDifference has to return its width
    // for equal pictures, -1024.
    Pixels inside(1024 - 2 * line, 1024 - 2 * line);
    for (int y = 0; y < inside.height; ++y)
      std::copy_n(painting.At(line, line + y), inside.width * 4, inside.At(0, y));
    EXPECT_EQ(FindDifference(part, Resize(inside, 1024, 1024)).width, -1024) << pieces[i];
  }
  // The check inside the callback can't fail if the callback is never called, so the flag proves
  // that an answer came, even though it is a refusal.
  bool hasAnswered = false;
  ScreenOpeners::ShareJigsaw(this, {"cottage", "cat", "cottage"}, false, [&](bool isShared) {
    EXPECT_FALSE(isShared);
    hasAnswered = true;
  });
  EXPECT_TRUE(app.StepUntil([&] { return hasAnswered; }));
}

TEST_F(SaveAndShare, SaysWhetherThePictureWasSaved)
{
  FinishAndLeave("cottage");
  LocalPhone& phone = *LocalPhone::Current();
  const std::string path =
      PathDefine::GetPicTexturePath("cottage", PicTextureType::Paint_High, PicAspectType::Normal);
  struct Case {
    const char* name;
    std::function<void()> prepare;
    const char* notice;
  };
  // The parameter is captured by value, because the returned function runs long after this call
  // has ended.
  const auto answer = [&](PhoneAnswer answer) {
    return [&, answer] { phone.SetAnswer("SavePicture", answer); };
  };
  // The order matters, since the phone's answer and the file fault last from one case to the next.
  // The full disk needs a phone that answers again, and the last case must first clear the fault.
  // There the game has to draw the deleted image anew, so the save still succeeds.
  const Case cases[] = {
      {"the phone fails", answer(PhoneAnswer::Failed), "The picture could not be saved"},
      {"the phone refuses", answer(PhoneAnswer::Cancelled),
       "To save pictures, the game needs access to your storage."},
      {"the phone says nothing", answer(PhoneAnswer::Never), "The picture could not be saved"},
      {"the disk is full",
       [&] {
         phone.SetAnswer("SavePicture", PhoneAnswer::Finished);
         // Only paths with "Album" in them fail, so the game can still write its own files.
         Files::SetFault([](Files::Step, const std::string& file) {
           return file.find("Album") == file.npos ? 0 : ENOSPC;
         });
       },
       "The picture could not be saved"},
      {"the painted image is gone",
       [&] {
         Files::SetFault(nullptr);
         Files::Delete(path);
       },
       "Saved in your pictures folder"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    one.prepare();
    // The copy of an earlier case would make the check for the file below meaningless.
    Files::Delete("Phone/Album/cottage.png");
    ScreenOpeners::SavePicture("cottage", false);
    EXPECT_EQ(WaitForNotice(), one.notice);
    EXPECT_EQ(Files::Exists("Phone/Album/cottage.png"), std::string_view(one.notice).starts_with("Saved"));
  }
}

// After a full disk and a kill, the saved image is older than the painting, and the start hasn't repaired it
// yet. The image must be drawn again before it is copied to the album.
TEST_F(SaveAndShare, RedrawsAnOutdatedImageFirst)
{
  FinishAndLeave("cottage");
  const std::string painting = ReadPainting("cottage");
  // The blank image is a valid file, so it can be read but shows the wrong content. The right
  // painting was read before it is overwritten here.
  Files::Save(PathDefine::GetPicTexturePath("cottage", PicTextureType::Paint_High, PicAspectType::Normal),
              EncodePng(Pixels(1024, 1024), PaintedImages::DescribeWork({{1, 0, 0}}, false)));
  ScreenOpeners::SavePicture("cottage", false);
  EXPECT_EQ(WaitForNotice(), "Saved in your pictures folder");
  EXPECT_TRUE(ReadAlbum("cottage.png") == painting);
}

TEST_F(SaveAndShare, CallsEachCallbackOnce)
{
  FinishAndLeave("cottage");
  std::string answers;
  const auto send = [&](const std::string& name, const std::string& bytes) {
    ScreenOpeners::SendImage(this, ScreenOpeners::ImagePlace::Album, {name, [bytes] { return bytes; }},
                             [&](bool isSaved) { answers += isSaved ? '+' : '-'; });
  };
  // The slash becomes "_" in the file name. "one" is saved as a_b.jpg and "two" as a_b (2).jpg.
  // Sending "two" again succeeds without a third file, as the same bytes are already there. Empty
  // bytes and an exception both count as failures, which gives "+++--".
  send("a/b", "one");
  send("a/b", "two");
  send("a/b", "two");
  send("nothing", "");
  ScreenOpeners::SendImage(this, ScreenOpeners::ImagePlace::Share,
                           {"broken", []() -> std::string { throw std::runtime_error("no"); }},
                           [&](bool isShared) { answers += isShared ? '+' : '-'; });
  EXPECT_TRUE(app.StepUntil([&] { return answers == "+++--"; })) << answers;
  EXPECT_EQ(Files::List("Phone/Album"), (std::vector<std::string>{"a_b (2).jpg", "a_b.jpg"}));
}

// Runs the game twice on one folder, which outlives both runs. The first pass ends with the game
// and its application being destroyed, so the second knows the painting only from its files. This
// needs an application for each pass, so the test doesn't use the fixture.
TEST(ShareAfterARestart, SendsTheSavedPainting)
{
  const LastingFolder folder;
  for (const bool isLater : {false, true}) {
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    if (!isLater) {
      game.Finish("cottage");
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
      continue;
    }
    PictureGame::ShowLarge("cottage");
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintDetail"));
    ASSERT_TRUE(app.StepUntil([&] { return app.Find("Panel_PaintDetail/btn_share")->IsActiveInTree(); }, 60));
    EXPECT_TRUE(app.Tap("Panel_PaintDetail/btn_share"));
    ASSERT_TRUE(game.WaitForWindow("Panel_ShareAndSaveView"));
    EXPECT_TRUE(app.Tap("Panel_ShareAndSaveView/btn_picture"));
    EXPECT_TRUE(app.StepUntil([] {
      return Files::Exists("Phone/Album/Shared/cottage.png") &&
             Files::Read("Phone/Album/Shared/cottage.png") == Files::Read("PicTex/cottage_PH.png");
    }));
  }
}
