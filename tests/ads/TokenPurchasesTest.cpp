/*
 * Buys each ware with many, one and no tokens and answers the token question in each listed way,
 * then compares the tokens spent and the wares received with the table of ways. A round has a
 * fixed order: GoTo empties the stocks and opens the screen, Own sets the tokens, Want taps the
 * ware, the way answers, and the counts are read after a wait. The used counter and the chosen
 * picture carry the state of a round from GoTo to CountGot.
 */
#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/files/Settings.h"
#include "framework/events/Common.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "net/NetDataHelper.h"
#include "phone/LocalPhone.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

// Things that players can buy. TwoHints are kept for later, the others are used at once.
enum class Ware { Picture, Hint, Bucket, TwoHints };
constexpr Ware wares[] = {Ware::Picture, Ware::Hint, Ware::Bucket, Ware::TwoHints};

// A player who buys wares with tokens or videos.
struct Shop : Player, Tracked {
  // The phone answers a reward video as finished, so the way that watches a video can earn its
  // ware.
  Shop()
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    GamePrefs::SetBool(GamePrefsKey::IsActivatePopReward, true);
    GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, true);
    Panel_WatchAdUnlockPicTip_New::SetHasShowThisTipView();
    GameResponse::Paint::onPaintHint.Subscribe(this, &Shop::OnPaintHint);
    GameResponse::Paint::onPaintQuickUsed.Subscribe(this, &Shop::OnPaintQuickUsed);
    LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 1);
  }
  void OnPaintHint() { ++used; }
  void OnPaintQuickUsed() { ++used; }

  // Adds the difference to the present count, so the result doesn't depend on what earlier rounds
  // left. With 99 tokens and a count of 100 it adds 1, with a count of 0 it adds -99.
  static void Own(PropType type, int count)
  {
    DataHelper::AddPropCount(count - DataHelper::GetPropCount(type), type, PropChangedReason::Editor);
  }
  // Returns the first unpainted picture in the wanted lock state, or an empty name if there is
  // none.
  static std::string FindPicture(bool isLocked)
  {
    for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
      if (!DataHelper::IsPictureHasPainted(name) && DataHelper::GetPicUnlokData(name, {}) != isLocked)
        return name;
    }
    return {};
  }
  static void Open(const std::string& picName)
  {
    UIBridge::onPictureItemClick.Raise({.picName = picName,
                                        .extraData = std::make_shared<NormalPicClickExtraData>(
                                            PicViewType::Gallery, DataHelper::PicTypeInUI::gallery)});
  }
  // Opens the screen on which the ware is offered.
  void GoTo(Ware ware)
  {
    // With no hints or buckets in stock, whatever CountGot finds later was received in this round.
    Own(PropType::Hint, 0);
    Own(PropType::Bucket, 0);
    used = 0;
    if (UIManager::Instance()->IsWindowShown("Panel_PaintView"))
      GoBack();
    ASSERT_TRUE(WaitForWindow("GameMainWindow"));
    Wait(1);
    picture = FindPicture(ware == Ware::Picture);
    if (ware == Ware::Picture)
      return;
    Open(picture);
    ASSERT_TRUE(WaitForWindow("Panel_PaintView"));
    Wait(1);
    ChooseColour(1);
    if (ware == Ware::TwoHints)
      GameResponse::Common::onTriggerPopReward.Raise({.duration = 10});
    Wait(1);
  }
  void Want(Ware ware)
  {
    if (ware == Ware::Picture)
      OpenPicture(picture);
    else
      App().Tap(ware == Ware::Hint     ? "hintTool/button"
                : ware == Ware::Bucket ? "bucketTool/button"
                                       : "popHintOnTablets/root");
    Wait(0.6f);
  }
  // A hint or bucket counts whether it was used at once or is still in stock. For TwoHints the
  // division makes two hints one ware and a single hint none.
  int CountGot(Ware ware) const
  {
    if (ware == Ware::Picture)
      return DataHelper::IsPicHasWatchedUnlockVideo(picture);
    return ware == Ware::TwoHints
               ? DataHelper::GetPropCount(PropType::Hint) / 2
               : used + DataHelper::GetPropCount(ware == Ware::Hint ? PropType::Hint : PropType::Bucket);
  }
  bool Press(const std::string& button) { return App().Tap("Panel_UseVideoTokenTip_New/" + button); }

  std::string picture;
  int used = 0;
};

// A way to answer the question whether to use a token, and what the player should then have paid and
// received.
struct Way {
  const char* name;
  void (*go)(Shop& shop);
  int tokens;  // number of tokens that this way costs
  int wares;
};
const Way ways[] = {
    {"confirmed", [](Shop& shop) { shop.Press("okBtn"); }, 1, 1},
    {"a video instead", [](Shop& shop) { shop.Press("watchBtn"); }, 0, 1},
    {"not now", [](Shop& shop) { shop.Press("closeBtn"); }, 0, 0},
    {"the back key", [](Shop& shop) { shop.GoBack(); }, 0, 0},
    {"the window is gone before it has answered",
     [](Shop& shop) {
       // The window is destroyed right after the tap, without a wait between them, so neither
       // payment nor ware is expected.
       shop.Press("okBtn");
       UIManager::Instance()->DestroyWindow("Panel_UseVideoTokenTip_New");
     },
     0, 0},
};

}  // namespace

// With the sample server's settings, players with tokens are asked whether to use one. Players without tokens
// watch a video.
TEST(TokenPurchases, CostNothingUnlessTheItemIsReceived)
{
  for (const Ware ware : wares) {
    Shop shop;
    GamePrefs::SetBool(GamePrefsKey::HasShownFirstUseVideoTokenTip, true);
    for (const int tokens : {100, 1, 0}) {
      for (const Way& way : ways) {
        SCOPED_TRACE("ware " + std::to_string(int(ware)) + ", " + std::to_string(tokens) +
                     " tokens: " + way.name);
        shop.GoTo(ware);
        // Set anew for each way, because the way before may have spent a token.
        Shop::Own(PropType::VideoToken, tokens);
        shop.Want(ware);
        const bool isAsked = UIManager::Instance()->IsWindowShown("Panel_UseVideoTokenTip_New");
        EXPECT_EQ(isAsked, tokens > 0);
        if (isAsked)
          way.go(shop);
        shop.Wait(6);
        EXPECT_EQ(tokens - DataHelper::GetPropCount(PropType::VideoToken), isAsked ? way.tokens : 0);
        EXPECT_EQ(shop.CountGot(ware), isAsked ? way.wares : 1);
        // Without a question the ways don't differ, so one round is enough. Each ware thus gets 5
        // rounds with 100 tokens, 5 with one token and a single round with none.
        if (!isAsked)
          break;
      }
    }
  }
}
