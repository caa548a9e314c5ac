/*
 * Checks that window animations leave a window exactly as it was, even when they are interrupted.
 * The first test puts each entry of `pairs` into the static pointer Moving::pair, shows the window
 * without animation to record a Look, and compares later Looks with it after animated, instant and
 * interrupted transitions. The pointer must be set before a Moving window animates, since its
 * animation methods follow it unchecked. The second test calls the tween helpers directly on a
 * card, to check the order of callbacks when opening overtakes closing.
 */
#include "engine/base/Clock.h"
#include "engine/scene/Group.h"
#include "tests/ui/WindowTest.h"
#include "ui/screen/UITweenHelper.h"

using namespace vessa;

namespace {

using Callback = std::function<void()>;
using Way = void (*)(SceneObject* target, Graphic* mask, Callback onComplete);

// The opening and closing animation of a window, which belong together.
struct Pair {
  const char* name;
  // Plain function pointers: helpers with this signature fit directly, the others are wrapped in
  // lambdas without captures, which convert to the same type.
  Way in, out;
  bool isPopup = false;  // true for pop-ups: their animations continue while game time is stopped
};

const Pair pairs[] = {
    {"PopupOpen", [](auto* t, auto* m, Callback c) { UITweenHelper::PopupOpen(t, m, 0.6f, c); },
     &UITweenHelper::PopupClose, true},
    {"PopupOpen2", &UITweenHelper::PopupOpen2, &UITweenHelper::PopupClose2, true},
    {"PopupOpen2, PopupClose3", &UITweenHelper::PopupOpen2,
     [](auto* t, auto* m, Callback c) {
       // Adds a Group to a card that has none. The card keeps it, which is why GetLook treats a
       // missing Group like one with alpha 1.
       UITweenHelper::PopupClose3(t, m, &t->template GetOrAdd<Group>(), c);
     },
     true},
    {"CanvasAlpha", [](auto* t, auto*, Callback c) { UITweenHelper::CanvasAlphaOpen(t, c); },
     [](auto* t, auto*, Callback c) { UITweenHelper::CanvasAlphaClose(t, c); }},
    {"Fade", [](auto* t, auto*, Callback c) { UITweenHelper::DoFadeIn(t, c); },
     [](auto* t, auto*, Callback c) { UITweenHelper::DoFadeOut(t, c); }},
    {"ScreenRight", &UITweenHelper::ScreenRightToCenter, &UITweenHelper::ScreenCenterToRight},
    {"ScreenLeft", [](auto* t, auto*, Callback c) { UITweenHelper::ScreenLeftToCenter(t, c); },
     [](auto* t, auto*, Callback c) { UITweenHelper::ScreenCenterToLeft(t, c); }},
    {"PopView", [](auto* t, auto* m, Callback c) { UITweenHelper::PopViewMoveUp(t, m, c); },
     [](auto* t, auto* m, Callback c) { UITweenHelper::PopViewMoveDown(t, m, c); }},
};

// A window that uses the animations of the current Pair.
class Moving : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override
  {
    property.bgMaskMode = UIWindowBgMaskMode::Black;
    // Lies between 0 and 1, so a mask left fully transparent or fully opaque shows up in the
    // comparison.
    property.bgMaskAlpha = 0.6f;
  }
  void EnterAnimation(UIWindowContextData*, Callback onComplete) override
  {
    pair->in(GetObject().Find("card"), GetBgMask(), std::move(onComplete));
  }
  void ExitAnimation(UIWindowContextData*, Callback onComplete) override
  {
    pair->out(GetObject().Find("card"), GetBgMask(), std::move(onComplete));
  }
  // Points into `pairs`, which lives as long as the program.
  static inline const Pair* pair = nullptr;

private:
  REFLECT_FIELDS_FROM(Moving, BaseWindow)
};

// The position and transparency of a window, to check that an animation ends where it should.
struct Look {
  Place place;
  float alpha, maskAlpha;
  // Compares floats exactly, so an animation has to end on its final values and not just near
  // them.
  bool operator==(const Look&) const = default;
};

struct WindowTransitionsTest : WindowTest {
  WindowTransitionsTest() { RegisterWithButton<Moving>(); }

  // Needs an existing window that is active and has finished its animation; a locked one is
  // reported as a failure.
  Look GetLook()
  {
    Moving& window = *Manager().GetWindow<Moving>();
    EXPECT_TRUE(window.GetObject().IsActive() && !window.IsLock());
    const SceneObject& card = *window.GetObject().Find("card");
    const Group* const group = card.Get<Group>();
    return {card.GetPlace(), group ? group->GetAlpha() : 1, window.GetBgMask()->GetAlpha()};
  }
};

}  // namespace

TEST_F(WindowTransitionsTest, WindowsLookTheSameEachTimeTheyOpen)
{
  for (const Pair& pair : pairs) {
    SCOPED_TRACE(pair.name);
    Moving::pair = &pair;
    // With game time stopped, a pop-up animation that depended on it would never end, and the
    // checks after the waits would fail.
    Clock::SetTimeScale(pair.isPopup ? 0 : 1);
    Manager().ShowWindow<Moving>(nullptr, false);
    const Look first = GetLook();
    // The instant opening in third place follows an animated closing, so it must itself undo
    // whatever the closing changed, such as position or alpha.
    for (const bool animatesIn : {true, true, false, true}) {
      Manager().HideWindow<Moving>();
      Wait(0.6f);
      // Hiding must keep the window object, which is used again by the next ShowWindow.
      EXPECT_FALSE(Manager().GetWindow<Moving>()->GetObject().IsActive());
      Manager().ShowWindow<Moving>(nullptr, animatesIn);
      Wait(0.6f);
      EXPECT_TRUE(GetLook() == first);
    }
    // Hides the window while it is closing, and again while it is opening. Afterwards it must look as before.
    Manager().HideWindow<Moving>();
    // Short enough to stop in the middle of the animation, with the card partly moved, scaled or
    // faded.
    Wait(0.1f);
    Manager().HideAllWindow();
    Manager().ShowWindow<Moving>();
    Wait(0.1f);
    Manager().HideAllWindow();
    // Opens at once after the interruption, without a frame in which leftover values could be
    // corrected.
    Manager().ShowWindow<Moving>(nullptr, false);
    EXPECT_TRUE(GetLook() == first);
    // The next pair starts with a new window, without a Group or other traces of this pair. As the
    // last pair isn't a pop-up, the time scale ends at 1.
    Manager().DestroyWindow<Moving>();
  }
}

TEST_F(WindowTransitionsTest, OpeningWhileClosingCallsBothCallbacks)
{
  Moving::pair = &pairs[0];
  SceneObject& card = *Manager().ShowWindow<Moving>(nullptr, false)->GetObject().Find("card");
  const Vec3 scale = card.GetScale();
  std::vector<std::string> ends;
  // The callback deactivates the card, as hiding a window would, so the opening below has to cope
  // with that.
  UITweenHelper::PopupClose2(&card, [&] {
    ends.push_back("closed");
    card.SetActive(false);
  });
  Wait(0.2f);
  UITweenHelper::PopupOpen2(&card, [&] { ends.push_back("open"); });
  Wait(0.6f);
  // Each callback must run exactly once, and the closing one first; otherwise its SetActive(false)
  // would hide the card that has just opened.
  EXPECT_EQ(ends, (std::vector<std::string>{"closed", "open"}));
  EXPECT_TRUE(card.IsActive());
  EXPECT_EQ(card.GetScale(), scale);

  // there is nothing to fade, so the callback runs at once
  UITweenHelper::CanvasAlphaClose(nullptr, [&] { ends.clear(); });
  // The list held two entries and no frame has passed, so it is empty only if the callback ran
  // inside the call.
  EXPECT_TRUE(ends.empty());
}
