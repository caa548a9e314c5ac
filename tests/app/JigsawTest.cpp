/*
 * Plays jigsaws, whose pieces are pictures that are painted one by one and shown together. The
 * Jigsaw fixture turns sample pictures into one jigsaw of the wanted size, waits until the game
 * has loaded it and offers steps for painting pieces. While a finished picture flies from window
 * to window, WatchUntil compares its place from frame to frame, so that it never vanishes or
 * jumps. The tests cover painting in turn, saving, closing, deleting, restoring lost files and
 * drawing without gaps. Tests that return to another list must first set the fixture's list,
 * because the picture is searched for there.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <cstring>

#include "app/GameMainWindow.h"
#include "collections/jigsaw/JigsawPicFinishItem.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/kit/FilmStrip.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/WindowPicture.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/Text.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "gallery/NewGalleryWindow.h"
#include "picture/PicComposer.h"
#include "sample/SampleServer.h"
#include "tests/ads/UseToken.h"
#include "tests/app/ShowsFullDiskMessage.h"
#include "tests/app/WholeGame.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

const char* const sheets = std::getenv("VESSA_SHEETS");  // folder for pictures to check by eye, or null

// Turns the first ordinary pictures outside collections into the pieces of one jigsaw. The last piece is
// locked.
void MakeJigsaw(SampleContent& content, int count)
{
  // If there are too few suitable pictures, the loop simply ends. The fixture then notices the
  // wrong number of pieces.
  int pieces = 0;
  for (SamplePicture& picture : content.pictures) {
    if (pieces == count)
      return;
    if (!picture.isListed || picture.isDaily || picture.record["picType"].GetInteger() != 0 ||
        !picture.record["picFeatureInfo"]["featureId"].GetText().empty() ||
        // leaves out pictures that ship with the game
        Resources::ReadBytes("ImageDatas/" + picture.name + ".npic"))
      continue;
    ++pieces;
    picture.className = "Jigsaw";
    picture.record.Set("picClass", "Jigsaw");
    picture.record.Set("picType", 2);
    picture.record.Set("picJigsawId", "test");
    // The order number falls from piece to piece: the first gets 99, the fourth 96.
    picture.record.Set("picOrder", 100 - pieces);
    picture.record.Set("picUnlockType", pieces == count ? "1" : "");
  }
}

struct Jigsaw : WholeGame {
  // Drawing is switched on only if pictures are wanted for checking by eye. Otherwise the tests
  // run without it unless a test passes its own options.
  explicit Jigsaw(int count,
                  const RunOptions& options = {.drawing = sheets ? Drawing::Headless : Drawing::None})
      : WholeGame(options, 300, {}, [=](SampleContent& content) { MakeJigsaw(content, count); })
  {
    ScreenOpeners::ChangeGalleryClass(29, true);
    // The jigsaw isn't known until the game has loaded its pictures, so the names can't be read
    // earlier.
    EXPECT_TRUE(app.StepUntil([] { return DataHelper::GetJigsawPictureByJigsawId("test") != nullptr; }));
    Pass(1);
    // The names are kept in the game's own order. The tests rely on this when they treat an index
    // as a place and the last piece as the locked one.
    for (const PicDataPtr& piece : DataHelper::GetJigsawPictureByJigsawId("test")->GetPicList())
      pieces.push_back(piece->GetPicNameID());
    EXPECT_EQ(int(pieces.size()), count);
    if (sheets)
      strip.emplace(app, 0.05f, 12, 180);
  }
  // Saving here keeps the film even if a failed assertion has ended the test early. The file is
  // named after the number of pieces, for example jigsaw-4.png.
  ~Jigsaw()
  {
    if (strip) {
      EXPECT_TRUE(strip->Save(std::string(sheets) + "/jigsaw-" + std::to_string(pieces.size()) + ".png"));
    }
  }

  std::string GetText(const char* path)
  {
    const SceneObject* const object = app.Find(path);
    // A missing or hidden object gives an empty text instead of a crash.
    return object && object->IsActiveInTree() ? object->Get<Text>()->GetText() : "";
  }
  // Opens the pieces by name and not by their thumbnails, so no token is needed for the locked
  // one. A failed assertion leaves only this method, which is why callers wrap it in
  // ASSERT_NO_FATAL_FAILURE.
  void PaintPieces()
  {
    for (const std::string& piece : pieces) {
      ScreenOpeners::StartPicture(piece, false);
      ASSERT_TRUE(IsPainting(piece));
      EXPECT_TRUE(TakesPaint());
      PaintAll();
      ASSERT_TRUE(WaitFor("Panel_PaintFinish"));
      GoBack();
      ASSERT_TRUE(WaitFor("GameMainWindow"));
      Pass(1);
    }
  }

  // Returns where the piece's picture is currently visible: on the finish screen, in the transition, in the
  // jigsaw and in the list.
  std::vector<Rect> FindPicture(const std::string& piece)
  {
    std::vector<Rect> places;
    // An image counts only if it is active and already has a texture. An empty frame would
    // otherwise pass for a visible picture.
    const auto add = [&](const SceneObject* object) {
      const auto* const image = object && object->IsActiveInTree() ? object->Get<TextureImage>() : nullptr;
      if (image && image->GetTexture())
        places.push_back(PlaceOnScreen(*object));
    };
    add(app.Find("Panel_PaintFinish/img_highPic"));
    add(app.Find("Panel_PaintFinish/img_replayPic"));
    add(app.Find("Panel_PaintFinishTransition/rawImage"));
    if (const SceneObject* const window = app.Find("Panel_JigsawFinish")) {
      // The jigsaw window holds an item for every piece, but only that of the flying piece
      // matters.
      for (const JigsawPicFinishItem* const item : window->GetAllBelow<JigsawPicFinishItem>()) {
        if (item->GetPicName() == piece)
          add(&item->GetPicture());
      }
    }
    // The list's own place comes last in the result, and it counts only while the main window is
    // shown.
    if (const SceneObject* const home = list->GetPictureRectTransform(piece))
      if (home->IsActiveInTree() && IsShown("GameMainWindow"))
        places.push_back(PlaceOnScreen(*home));
    return places;
  }
  // Steps the game until isOver() returns true. Whenever another window takes over the flying picture, the
  // picture must appear at the same place.
  void WatchUntil(const std::string& piece, const std::function<bool()>& isOver)
  {
    // Holds the places of the previous frame, at first those from before any step.
    std::vector<Rect> last = FindPicture(piece);
    // Both corners must match within 1.5 units, so a change of size is noticed as well as a shift.
    const auto isClose = [](const Rect& one, const Rect& other) {
      return (one.Min() - other.Min()).Length() < 1.5f && (one.Max() - other.Max()).Length() < 1.5f;
    };
    // 200 frames of a sixtieth of a second give the flight about 3.3 seconds.
    for (int frame = 0; frame < 200; ++frame) {
      // Recording moves the game on as well, so each frame uses one of the two calls and never
      // both.
      if (strip)
        strip->Record(1 / 60.0f);
      else
        Pass(1 / 60.0f);
      // This is asked before the search, because the picture may be gone once the flight is over.
      if (isOver())
        return;
      const std::vector<Rect> now = FindPicture(piece);
      ASSERT_FALSE(now.empty()) << "frame " << frame << " lacks the picture";
      // More places than in the previous frame mean that another window has begun to show the
      // picture. The last place found must then have a partner among the places of both frames. As
      // it always matches itself, two matches are needed. If the picture was at A and is now at A
      // and B, B has to be close to A.
      if (now.size() > last.size()) {
        std::vector<Rect> all = last;
        all.insert(all.end(), now.begin(), now.end());
        EXPECT_GE(std::ranges::count_if(all, [&](const Rect& place) { return isClose(place, now.back()); }),
                  2)
            << "frame " << frame;
      }
      last = now;
    }
    ADD_FAILURE() << "it never arrives";
  }

  // Finishes the open piece and waits until it has flown to its place in the jigsaw.
  void FinishPiece(const std::string& piece)
  {
    ASSERT_TRUE(IsPainting(piece));
    Pass(1);
    Finish();
    app.Tap("Panel_PaintFinish/finishPicPanel/btn");
    Pass(1);
    EXPECT_TRUE(app.Tap("Panel_PaintFinish/btn_continue"));
    // The flight is over when the jigsaw window is there and the transition has gone. Either
    // condition alone could hold during the handover.
    WatchUntil(piece,
               [&] { return IsShown("Panel_JigsawFinish") && !IsShown("Panel_PaintFinishTransition"); });
    Pass(0.5f);
  }

  std::vector<std::string> pieces;
  // FindPicture looks here for the picture's home, so a test that opens pieces from another window
  // must change it before the flight back.
  IPictureWindowAgent* list = NewGalleryWindow::m_instance.Get();  // list from which the pieces are opened
  std::optional<FilmStrip> strip;
};

struct JigsawPieces : testing::TestWithParam<int> {};

}  // namespace

TEST_P(JigsawPieces, CanBePaintedInTurnAndSavedTogether)
{
  const int count = GetParam();
  Jigsaw game(count);
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  // Gives index 0 for two pieces, 1 for four and 3 for eight.
  const int first = count / 2 - 1;  // the last piece of the first half
  gallery.MoveToPicItem(game.pieces[first]);
  game.TapThumbnail(gallery, game.pieces[first]);
  for (int painted = 1; painted <= count; ++painted) {
    // Goes on from the first painted piece and wraps around. With four pieces the order is 1, 2,
    // 3, 0.
    const std::string& piece = game.pieces[(first + painted - 1) % count];
    SCOPED_TRACE(piece);
    ASSERT_NO_FATAL_FAILURE(game.FinishPiece(piece));
    if (painted == count)
      break;
    EXPECT_EQ(game.GetText("Panel_JigsawFinish/tipTxt"), Format("{0}/{1} pieces painted", painted, count));
    // True if the next piece is the last one, which is locked. With four pieces the start is 1, so
    // this happens after the second painting: 1 + 2 = 3. The button must then show the video icon,
    // and a token has to be used.
    const bool isLocked = first + painted == count - 1;
    EXPECT_EQ(game.IsVisible("Panel_JigsawFinish/videoIcon"), isLocked);
    EXPECT_TRUE(game.app.Tap("Panel_JigsawFinish/nextBtn"));
    if (isLocked)
      UseToken(game.app);
  }

  // The finished jigsaw can be saved as one picture. Closing it leads back to the gallery.
  EXPECT_FALSE(game.IsVisible("Panel_JigsawFinish/nextBtn"));
  UIConfigHelper::SetVipRemoveWatermarkSwitch(false);
  EXPECT_TRUE(game.app.Tap("Panel_JigsawFinish/downloadBtn"));
  ASSERT_TRUE(game.WaitFor("Panel_ShareAndSaveView"));
  EXPECT_FALSE(game.IsVisible("Panel_ShareAndSaveView/btn_video"));
  EXPECT_TRUE(game.app.Tap("Panel_ShareAndSaveView/btn_picture"));
  // The saved file is named after the first piece and the number of pieces. The ending belongs to
  // a picture with a watermark, which the switch above has left in place.
  const std::string file = "Phone/Album/" + game.pieces[0] + "_" + std::to_string(count) + "_wm.png";
  ASSERT_TRUE(game.app.StepUntil([&] { return Files::Exists(file); }));
  const Vec2Int size = ReadImageSize(Files::Read(file));
  EXPECT_EQ(size, PicComposer::GetSize(count, true));
  game.Pass(1);
  game.GoBack();
  game.Pass(1);
  EXPECT_FALSE(game.IsShown("Panel_ShareAndSaveView"));
  game.GoBack();
  // The jigsaw flies home as its first piece, whichever was painted last. With eight pieces the
  // last one painted has index 2.
  game.WatchUntil(game.pieces[0], [&] { return !game.IsShown("Panel_PaintFinishTransition"); });
  EXPECT_TRUE(game.WaitFor("GameMainWindow"));
}
// The test needs at least two pieces, since a single one would give a first index of -1.
INSTANTIATE_TEST_SUITE_P(PieceCounts, JigsawPieces, testing::Values(2, 4, 6, 8));

TEST(ClosedJigsaw, ReturnsToItsListAndIsDeletedOnlyIfConfirmed)
{
  Jigsaw game(4);
  // A failed assertion in here ends only the lambda, so the test itself goes on.
  const auto finishAndClose = [&](int number) {
    const std::string& piece = game.pieces[number];
    SCOPED_TRACE(piece);
    ASSERT_NO_FATAL_FAILURE(game.FinishPiece(piece));
    EXPECT_TRUE(ShowsFullDiskMessage(game, "Panel_JigsawFinish"));
    EXPECT_TRUE(game.app.Tap("Panel_JigsawFinish/closeBtn"));
    game.WatchUntil(piece, [&] { return !game.IsShown("Panel_PaintFinishTransition"); });
    EXPECT_TRUE(game.WaitFor("GameMainWindow"));
    game.Pass(1);
  };
  NewGalleryWindow::m_instance->MoveToPicItem(game.pieces[1]);
  game.TapThumbnail(*game.list, game.pieces[1]);
  finishAndClose(1);

  EXPECT_TRUE(game.app.Tap("GameMainWindow/item_Mine"));
  game.Pass(1);
  ScreenOpeners::ShowWorks(PaintTagType::notFinish, game.pieces[2]);
  game.Pass(1);
  // From now on the pieces are opened from the player's works, so the flight back must end in that
  // window.
  game.list = ScreenOpeners::GetWorksWindow();
  game.TapThumbnail(*game.list, game.pieces[2]);
  finishAndClose(2);
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::notFinish) << "it isn't whole yet";

  // Piece 3 is painted before piece 0, so the jigsaw becomes whole only with the second of them.
  for (const int number : {3, 0}) {
    game.TapThumbnail(*game.list, game.pieces[number]);
    if (number == 3)
      UseToken(game.app);  // the last piece is locked
    finishAndClose(number);
  }
  ScreenOpeners::ShowWorks(PaintTagType::finished, game.pieces[0]);
  game.Pass(1);
  const auto countFinished = [&] {
    return std::ranges::count_if(game.pieces, &DataHelper::IsPictureHasFinished);
  };
  // Deleting a finished jigsaw needs a confirmation. The highlighted button keeps the jigsaw.
  for (const bool isMeant : {false, true}) {
    game.TapThumbnail(*game.list, game.pieces[0]);
    ASSERT_TRUE(game.WaitFor("Panel_JigsawDetail"));
    game.Pass(1);
    EXPECT_TRUE(game.app.Tap("Panel_JigsawDetail/deleteBtn"));
    ASSERT_TRUE(game.WaitFor("Panel_CommonDownPopView"));
    game.Pass(1);
    EXPECT_TRUE(game.app.Tap(isMeant ? "Panel_CommonDownPopView/okBtn" : "Panel_CommonDownPopView/noBtn"));
    game.Pass(1);
    EXPECT_EQ(countFinished(), isMeant ? 0 : 4);
    // After a refusal the detail window is still open and has to be closed before the thumbnail
    // can be tapped again.
    if (!isMeant)
      game.GoBack();
    game.Pass(1);
  }
}

// After finishing a piece, the player touches the next one but doesn't pay for it.
TEST(ClosedJigsaw, ReturnsThePaintedPieceToItsPlace)
{
  Jigsaw game(2);
  const std::string& piece = game.pieces[0];
  NewGalleryWindow::m_instance->MoveToPicItem(piece);
  game.TapThumbnail(*game.list, piece);
  ASSERT_NO_FATAL_FAILURE(game.FinishPiece(piece));
  EXPECT_TRUE(game.app.Tap("Panel_JigsawFinish/nextBtn"));
  game.Pass(1);
  game.GoBack();
  game.Pass(1);
  EXPECT_TRUE(game.app.Tap("Panel_JigsawFinish/closeBtn"));
  Vec2 landed;
  while (game.IsShown("Panel_PaintFinishTransition")) {
    // Each frame overwrites the place, so after the loop it holds the last one before the
    // transition vanished. That one must lie within 4 units of the thumbnail's centre.
    landed = PlaceOnScreen(*game.app.Find("Panel_PaintFinishTransition/rawImage")).Center();
    game.Pass(1 / 60.0f);
  }
  EXPECT_LT((landed - WholeGame::FindThumbnail(*game.list, piece).Center()).Length(), 4);
}

// The player finishes only one of the pieces.
TEST(UnfinishedJigsaw, StaysInProgressAndIsDeletedWithAllPieces)
{
  WholeGame game({}, 300);
  const auto piece = std::ranges::find_if(game.open, &DataHelper::IsJigsawPic);
  ASSERT_NE(piece, game.open.end());
  ASSERT_TRUE(GameMainWindow::instance->ShowPanelAtOnce(GameMainPanelType::Mine));
  WholeGame::Touch(*piece, PicViewType::MyPaint);
  ASSERT_TRUE(game.IsPainting(*piece));
  game.Pass(1);
  game.Finish();
  game.GoBack();
  ASSERT_TRUE(game.WaitFor("GameMainWindow"));
  game.Pass(2);
  // The piece itself counts as finished, yet the works stay on the tab for unfinished ones,
  // because the other pieces are still missing.
  EXPECT_TRUE(DataHelper::IsPictureHasFinished(*piece));
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::notFinish);

  const std::string jigsawId = DataHelper::GetGenericPicData(*piece)->GetJigsawId();
  // The message names no picture, only the jigsaw. That must be enough to delete all of its
  // pieces.
  UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::DeleteJigsaw, .groupId = jigsawId});
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
}

// The images of two pieces are missing, and for one of them also the saved painting steps. The game must
// restore all of them.
TEST(DamagedJigsaw, RestoresMissingImagesAndStrokes)
{
  Jigsaw game(4);
  ASSERT_NO_FATAL_FAILURE(game.PaintPieces());
  Files::WaitForAll();
  // Returns the painted rooms of a piece in the order of painting, or an empty list if there is no
  // saved painting.
  const auto getSteps = [&](int piece) {
    std::vector<int> rooms;
    if (const auto saved = FileHelper::LoadPicSaveData(game.pieces[piece]))
      std::ranges::transform(saved->record.steps, std::back_inserter(rooms), &StepInfo::roomID);
    return rooms;
  };
  // Remembered before anything is deleted. The test for emptiness keeps the later comparisons from
  // succeeding with nothing on both sides.
  const std::vector<int> order = getSteps(1);
  ASSERT_FALSE(order.empty());
  // The second pass damages the same files again without a network, so restoring them may not
  // depend on a download.
  for (const bool isOffline : {false, true}) {
    SCOPED_TRACE(isOffline);
    HttpClient::SetOffline(isOffline);
    // Pieces 1 and 2 lose both sizes of their image. Piece 2 also loses its saved painting below,
    // so its image can't be redrawn from stored steps.
    for (const int piece : {1, 2}) {
      for (const PicTextureType type : {PicTextureType::Paint_Low, PicTextureType::Paint_High})
        Files::Delete(PathDefine::GetPicTexturePath(game.pieces[piece], type, PicAspectType::Normal));
    }
    Files::Delete(PathDefine::GetPicSaveDataPath(game.pieces[2]));
    // The deletions must have reached the disk before the window opens. Otherwise the game might
    // still find the old files.
    Files::WaitForAll();
    WholeGame::Touch(game.pieces[0]);
    ASSERT_TRUE(game.WaitFor("Panel_JigsawDetail"));
    game.GoBack();  // the window can be closed while the images are being restored
    EXPECT_TRUE(game.app.StepUntil([&] { return !game.IsShown("Panel_JigsawDetail"); }));
    game.Pass(1);
    WholeGame::Touch(game.pieces[0]);
    ASSERT_TRUE(game.WaitFor("Panel_JigsawDetail"));
    EXPECT_TRUE(game.app.StepUntil(
        [&] { return std::ranges::none_of(game.pieces, &DataHelper::IsPicShouldRecover); }));
    game.Pass(1);
    EXPECT_TRUE(game.app.Tap("Panel_JigsawDetail/shareBtn"));
    EXPECT_TRUE(game.WaitFor("Panel_ShareAndSaveView"));
    // Piece 1 kept its steps, so their order must be unchanged. For piece 2 the original order is
    // lost, so only the number is compared. This works as long as both pieces have equally many
    // rooms.
    EXPECT_EQ(getSteps(1), order);
    EXPECT_EQ(getSteps(2).size(), order.size());
    game.GoBack();
    game.Pass(1);
    game.GoBack();
    game.Pass(1);
  }
  HttpClient::SetOffline(false);
}

// Four pieces in one colour, each with a black outline, are shown as one picture. At any size, neither gaps
// nor outlines may be visible between the pieces.
TEST(FinishedJigsaw, ShowsNoGapsBetweenPieces)
{
  // This test reads pixels, so it always needs drawing, whether or not pictures are wanted for
  // checking by eye.
  Jigsaw game(4, {.drawing = Drawing::Headless});
  ASSERT_NO_FATAL_FAILURE(game.PaintPieces());
  NewGalleryWindow::m_instance->MoveToPicItem(game.pieces[0]);
  game.Pass(1);
  const SceneObject* const whole = game.list->GetPictureRectTransform(game.pieces[0]);
  ASSERT_TRUE(whole);
  const auto images = whole->GetAllBelow<TextureImage>();
  // The list shows the jigsaw as one thumbnail with an image for each piece.
  ASSERT_EQ(images.size(), 4u);
  const Texture& painting = *images[0]->GetTexture();
  constexpr Color32 colour{255, 0, 0}, black{0, 0, 0};
  // The test picture takes its size and texture options from a real painting, so it is scaled in
  // the same way.
  Pixels piece(painting.GetWidth(), painting.GetHeight());
  // The outline grows with the picture: 1024 pixels give a line of 5. Below 200 pixels there would
  // be none, and the test would no longer look for outlines.
  const int line = piece.width / 200;
  for (int y = 0; y < piece.height; ++y) {
    for (int x = 0; x < piece.width; ++x) {
      // The smallest of the four distances tells how far a pixel is from the nearest edge. With a
      // line of 5, column 4 is still black and column 5 has the colour.
      const bool isInside = std::min({x, y, piece.width - 1 - x, piece.height - 1 - y}) >= line;
      *reinterpret_cast<Color32*>(piece.At(x, y)) = isInside ? colour : black;
    }
  }
  const auto picture = std::make_shared<Texture>(std::move(piece), painting.GetOptions());
  for (TextureImage* const image : images)
    image->SetTexture(picture);

  // Gaps can depend on how the seams fall between pixels, so the test repeats all sizes at four
  // scroll positions.
  for (int place = 0; place < 4; ++place) {
    for (const Vec2Int size : {Vec2Int{1080, 1920}, {546, 971}, {613, 1090}, {1920, 1060}, {360, 640}}) {
      const Pixels shown = WindowPicture(size);
      const Rect screen = screen::GetArea(size), rect = PlaceOnScreen(*whole);
      // Converts from the game's units to pixels of the rendered picture, in which the game's area
      // may start away from the corner.
      const float scale = screen.height / Application::GetScreenSize().y;
      const Vec2 middle = screen.Min() + rect.Center() * scale;
      // Reaching 40 percent of the width to each side stays clear of the outer border, where the
      // black outline may be visible. A thumbnail 300 pixels wide is examined 120 pixels each way.
      const int reach = int(rect.width * scale * 0.4f);
      int others = 0;
      for (int along = -reach; along <= reach; ++along) {
        // Examines a cross, five pixels wide, along the two seams that meet in the middle. One
        // pixel of another colour is enough to fail.
        for (int beside = -2; beside <= 2; ++beside) {
          others += std::memcmp(shown.At(int(middle.x) + along, int(middle.y) + beside), &colour, 4) != 0;
          others += std::memcmp(shown.At(int(middle.x) + beside, int(middle.y) + along), &colour, 4) != 0;
        }
      }
      EXPECT_EQ(others, 0) << size.x << " x " << size.y << ", " << place;
    }
    // Scrolls a little after each round, so the first round sees the unscrolled list. The pause
    // lets the movement end before the next pictures are taken.
    game.app.SendWheel(Application::GetScreenSize() / 2, {0, -0.13f});
    game.Pass(1);
  }
}
