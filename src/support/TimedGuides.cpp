#include "support/TimedGuides.h"

#include <cmath>

#include "data/DataHelper.h"
#include "engine/scene/Scenes.h"
#include "framework/AppConst.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "framework/events/Rewards.h"
#include "framework/events/Screens.h"
#include "gallery/NewGalleryWindow.h"
#include "paint/PaintController.h"
#include "rewards/signin/SignIn.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr char clickPaint[] = "Guide_ClickPaintCtrl_key", dragDown[] = "Guide_GalleryDragDownCtrl_key",
                      firstPic[] = "Guide_FlipCardClickFirstPicCtrl_key";
static constexpr char flipWindow[] = "Panel_ActvityFlipDetailView";

static bool IsOnTop(std::string_view window)
{
  return UIManager::Instance()->IsAtRestOnTop(window);
}

static bool IsTabOpen(GameMainPanelType tab)
{
  return IsOnTop("GameMainWindow") && ScreenOpeners::GetSelectedTab() == tab;
}

const std::vector<TimedGuides::Guide>& TimedGuides::GetAll()
{
  using enum ButtonGuide::Way;
  static const std::vector<Guide> guides = {
      {clickPaint,
       5,
       [] {
         const PaintController* const painting = PaintController::InstanceNotAutoCreate();
         return painting && painting->IsAutoSelectRoom() && IsOnTop("Panel_PaintView");
       },
       nullptr,
       {}},
      {dragDown,
       10,
       [] {
         const Ref<NewGalleryWindow>& gallery = NewGalleryWindow::m_instance;
         return IsTabOpen(GameMainPanelType::Gallery) && gallery &&
                gallery->GetCurClassId() != AppConst::kPicClassId_ForYou && gallery->HasMoreBelow();
       },
       [] {
         return IsOnTop("GameMainWindow") && ScreenOpeners::GetSelectedTab() != GameMainPanelType::Gallery;
       },
       {{Point, "GameBottomMenu", "Pull up: there is more", true, ButtonGuide::PullList}}},
      {"HaveShowCalendarGuide",
       0,
       [] { return IsTabOpen(GameMainPanelType::Daily); },
       nullptr,
       {{.way = Touch,
         .button = "CalendarGuideTarget",
         .text = "All days are kept here",
         .endsBeside = true,
         .fromBelow = true}}},
      {"HaveShowSignGuide",
       0,
       [] { return IsOnTop("SignWindow"); },
       [] { return DataHelper::GetTotalSignCount() > 0; },
       {{Touch, "SignWindow/btnSign", "Touch it, and it is yours", true}}},
      {firstPic,
       5,
       [] { return IsOnTop(flipWindow); },
       nullptr,
       {{Point, "FlipPicItem_1", "Turn a card: its picture is yours to paint", true}}},
      {"Guide_FlipCardClickTaskCtrl_key",
       0,
       [] {
         return IsOnTop(flipWindow) && IsSeen(firstPic) && !Instance()->IsNew(firstPic) &&
                ScreenOpeners::IsLoginTaskWaiting();
       },
       nullptr,
       {{Point, "TaskTagItem", "Something waits here for you", true},
        {Point, "DailyLoginPanel_btn", "Something waits here for you", true}}}};
  return guides;
}

// Whether the guide was seen, according to ButtonGuide's preference or the player's data. Returns true until
// that data is loaded, so that no guide starts before.
bool TimedGuides::IsSeen(const std::string& key)
{
  return ButtonGuide::IsSeen(key) || DataHelper::IsFinishedGuideStep(key);
}

void TimedGuides::MarkSeen(const std::string& key)
{
  ButtonGuide::MarkSeen(key);
  DataHelper::AddGuideStep(key);
}

void TimedGuides::OnInit()
{
  Subscribe(GameResponse::Common::onSecondTick, &TimedGuides::OnSecondTick);
  Subscribe(GameResponse::Common::onGalleryScrollValueChanged, &TimedGuides::OnGalleryScrolled);
  Subscribe(GameResponse::Paint::onPaintRoom, &TimedGuides::OnPaintRoom);
  Subscribe(UIBridge::onPictureItemClick, &TimedGuides::OnPictureItemClick);
  Subscribe(UIBridge::onFlipTagItemClick, &TimedGuides::FindCards);
  Subscribe(GameResponse::Data::onFlipCardTokenChanged, &TimedGuides::OnFlipCardTokenChanged);
}

void TimedGuides::OnSecondTick()
{
  for (const Guide& guide : GetAll())
    Watch(guide, m_waiting[guide.key]);
}

void TimedGuides::Watch(const Guide& guide, Waiting& waiting)
{
  if (ButtonGuide::IsSeen(guide.key) && !DataHelper::IsFinishedGuideStep(guide.key))
    // Stores the guide in the player's data, too, once ButtonGuide has shown it.
    DataHelper::AddGuideStep(guide.key);
  const bool isMoment = guide.isMoment();
  if (!isMoment) {
    waiting.seconds = 0;
    waiting.scrolledFrom.reset();
    if (const Ref<SceneObject> owner = std::exchange(waiting.owner, {}))
      owner->Destroy();
  }
  if (!IsSeen(guide.key) && guide.isNeedless && guide.isNeedless())
    MarkSeen(guide.key);
  if (!isMoment || IsSeen(guide.key) || waiting.owner)
    return;
  ++waiting.seconds;
  if (waiting.seconds <= guide.wait)
    return;
  if (guide.steps.empty()) {
    UIManager::Instance()->ShowWindow<Guide_ClickPaint>();
    return MarkSeen(guide.key);
  }
  waiting.owner = &GetObject().AddChild(guide.key);
  ButtonGuide::Show(&waiting.owner->Add<GuideOwner>(), guide.key, guide.steps);
}

void TimedGuides::OnGalleryScrolled(const GalleryPictureScrollValueChangedArgs& args)
{
  Waiting& waiting = m_waiting[dragDown];
  if (waiting.seconds == 0)
    return;
  if (!waiting.scrolledFrom)
    waiting.scrolledFrom = args.lastScrollPos.y;
  // Measures from where the scrolling began, so that slow scrolling counts, too.
  if (std::abs(args.curScrollPos.y - *waiting.scrolledFrom) > 1)
    MarkSeen(dragDown);
}

void TimedGuides::OnPictureItemClick()
{
  m_waiting[dragDown].seconds = 0;
  FindCards();
}

// Called when the player touches any picture, or a tab of the flip card event. If that happens in the event's
// window, he doesn't need the guide to its first card any more.
void TimedGuides::FindCards()
{
  if (m_waiting[firstPic].seconds > 0)
    MarkSeen(firstPic);
}

// Called when the player has turned a card or earned a turn. He doesn't need the guide to the first card
// then.
void TimedGuides::OnFlipCardTokenChanged()
{
  MarkSeen(firstPic);
}

void TimedGuides::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result == PaintResultType::Success)
    m_waiting[clickPaint].seconds = 0;
}

void Guide_ClickPaint::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.allowBecomeTopWindow = false;
}

void Guide_ClickPaint::OnInit()
{
  Subscribe(GameResponse::Paint::onPaintRoom, &Guide_ClickPaint::OnPaintRoom);
  Subscribe(UIBridge::onBeforePaintViewExit, &Guide_ClickPaint::OnBeforePaintViewExit);
}

void Guide_ClickPaint::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result == PaintResultType::Success)
    Hide();
}

void Guide_ClickPaint::OnUpdate()
{
  const PaintController* const painting = PaintController::InstanceNotAutoCreate();
  if (IsShown() && !(painting && painting->IsAutoSelectRoom()))
    Hide();
}

void HostGuide::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup2;
  property.allowBecomeTopWindow = false;
}

void HostGuide::OnAfterShow(UIWindowContextData* showData)
{
  const auto* const target = OpenedWith<std::string>(showData);
  m_isSeen = false;
  if (ButtonGuide::IsSeen(GetKey()))
    Hide();
  else
    ButtonGuide::Show(this, GetKey(), {GetStep(target ? *target : "")});
}

void HostGuide::OnUpdate()
{
  const bool isSeen = UIManager::Instance()->IsWindowShown<ButtonGuide>();
  const bool wasSeen = std::exchange(m_isSeen, isSeen);
  if (wasSeen && !isSeen)
    Hide();
}

// Opens the "For you" tab when the guide closes, even if the player has touched something else.
void Panel_Guide_ForuCatalog::OnBeforeHide(UIWindowContextData*)
{
  if (ScreenOpeners::GetGalleryClass() != AppConst::kPicClassId_ForYou)
    ScreenOpeners::ChangeGalleryClass(AppConst::kPicClassId_ForYou, true);
}

}  // namespace vessa
