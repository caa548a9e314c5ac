#include "ui/guides/ButtonGuide.h"

#include <map>

#include "data/GamePrefs.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/app/Application.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Canvas.h"
#include "engine/widgets/Button.h"
#include "framework/CInput.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Routines of the guides by key. A guide with an empty key is stored under the name of its first button.
static PerRun<std::map<std::string, Routine>> guides;

void ButtonGuide::Show(const Tracked* owner, const std::string& key, std::vector<Step> steps)
{
  if (steps.empty() || IsSeen(key))
    return;
  Routine& guide = (*guides)[key.empty() ? steps.front().button : key];
  if (guide.IsDone())
    guide = Lead(key, std::move(steps)).Start(owner);
}

bool ButtonGuide::IsSeen(const std::string& key)
{
  return !key.empty() && GamePrefs::GetBool(key);
}

void ButtonGuide::MarkSeen(const std::string& key)
{
  if (!key.empty())
    GamePrefs::SetBool(key, true);
}

void ButtonGuide::GiveWay()
{
  auto* const guide = UIManager::Instance()->GetWindow<ButtonGuide>();
  if (guide && guide->IsShown() && guide->m_wanted.way == Point)
    guide->Leave(Outcome::End);
}

// Returns the button's rectangle in screen pixels. It is empty if the button can't be touched: hidden,
// outside the screen or below another window.
static Rect FindPlace(const SceneObject* button)
{
  const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  const SceneObject* parent = button;
  while (top && parent && parent != &top->GetObject())
    parent = parent->GetParent();
  if (!parent || !button->IsActiveInTree())
    return {};
  const Canvas& canvas = *button->GetAbove<Canvas>();
  const auto corners = button->GetWorldCorners();
  const Rect place = Rect::Between(canvas.WorldToScreen(corners[0]), canvas.WorldToScreen(corners[2]));
  const Vec2 screen = Application::GetScreenSize();
  return Rect{0, 0, screen.x, screen.y}.Contains(place.Center()) ? place : Rect();
}

// Waits until the button can be touched, hasn't moved for a moment, and no other guide is shown.
static Routine WaitFor(std::string name)
{
  constexpr double pause = 0.1;
  Rect last;
  for (;;) {
    const Rect place = FindPlace(Application::Current()->Find(name));
    if (!place.IsEmpty() && place == last && !UIManager::Instance()->IsWindowShown<ButtonGuide>())
      co_return;
    last = place;
    co_yield Seconds{pause};
  }
}

Routine ButtonGuide::Lead(std::string key, std::vector<Step> steps)
{
  for (const Step& step : steps) {
    const Routine wait = WaitFor(step.button);
    co_yield wait;
    MarkSeen(key);
    const Ref<ButtonGuide> window =
        UIManager::Instance()->ShowWindow<ButtonGuide>(std::make_shared<UIWindowContextData>("", step));
    co_yield Until{[&window] { return !window || window->m_outcome != Outcome::None; }};
    if (!window || window->m_outcome == Outcome::End)
      co_return;
  }
}

// The functions below belong to the window, which shows a single step of the guide.

void ButtonGuide::OnInitProperty(UIWindowProperty& property)
{
  BasicGuidePanel::OnInitProperty(property);
  property.allowBecomeTopWindow = false;  // the back key still works for the window below
}

void ButtonGuide::OnInit()
{
  guideSuccessAct = [this](int) { OnTouch(true); };
  guideFailedAct = [this](int) { OnTouch(false); };
}

void ButtonGuide::OnBeforeShow(UIWindowContextData* showData)
{
  m_wanted = *showData->GetData<Step>();
  m_outcome = Outcome::None;
  m_popUpPause.emplace();
  m_target = Application::Current()->Find(m_wanted.button);
  guideMask->GetObject().SetActive(m_wanted.way != Point);
  guideMask->SetRayStop(m_wanted.way == Explain);
  m_hand->SetActive(m_wanted.way != Explain);
  static constexpr const char* moves[] = {"tap", "pullUp", "pullUp", "nudgeUp"};
  m_hand->Get<SkeletonGraphic>()->GetSkeleton()->Play(0, moves[m_wanted.move], true);
  m_tip->SetActive(!m_wanted.text.empty());
  m_text->SetText(m_wanted.text);
  BasicGuidePanel::OnBeforeShow(showData);
  m_touched = m_wanted.way == Explain ? nullptr : m_target->GetAbove<Button>();
  if (m_touched)
    Subscribe(m_touched->onClick, &ButtonGuide::OnTouchButton);
  PlaceParts();
}

void ButtonGuide::SetStages()
{
  AddStep(nullptr, m_wanted.button, GuideType::EnForce, nullptr, false);
}

static constexpr float wellBelow = 400;

// Places the hand and the text. The text stands below the button, or above if there is no room.
void ButtonGuide::PlaceParts()
{
  const Matrix toWindow = GetObject().GetToWorld().Inverse();
  const auto corners = m_target->GetWorldCorners();
  const Rect hole = Rect::Between(Vec2(toWindow * corners[0]), Vec2(toWindow * corners[2]));
  const Rect screen = GetObject().GetRect();
  const float distance = (m_hand->IsActive() ? 220.0f : 60.0f) + m_tip->GetRect().height / 2;
  if (m_wanted.fromBelow) {
    m_hand->SetPosition({hole.Center().x, hole.y});
    return m_tip->SetPosition({0, hole.y - wellBelow});
  }
  const bool hasRoomBelow = hole.y - 2 * distance > screen.y;
  m_tip->SetPosition({0, hasRoomBelow ? hole.y - distance : hole.Max().y + distance});
  const Vec2 places[] = {hole.Center(), hole.Max() + Vec2(-310, 190), hole.Center() + Vec2(0, 80),
                         hole.Center() + Vec2(240, 95)};
  m_hand->SetPosition(places[m_wanted.move]);
}

void ButtonGuide::OnLateUpdate()
{
  if (!IsShown())
    return;
  if (m_outcome != Outcome::None)
    return Hide();  // The step ended while the window was still opening and couldn't hide yet.
  const Rect place = FindPlace(m_target.Get());
  const bool isTouchedBeside =
      CInput::GetMouseButtonDown() && !(m_touched && place.Contains(Vec2(CInput::mousePosition())));
  const bool isLeft =
      m_wanted.way == Point && m_wanted.endsBeside && (isTouchedBeside || CInput::GetAxis_Wheel() != 0);
  if (isLeft || place.IsEmpty())
    return Leave(Outcome::End);
  PlaceParts();
}

void ButtonGuide::OnTouch(bool onTarget)
{
  if (m_wanted.way == Explain)
    Leave(Outcome::Next);
  else if (!onTarget && m_wanted.endsBeside)
    Leave(Outcome::End);
}

void ButtonGuide::Leave(Outcome outcome)
{
  if (m_outcome != Outcome::None)
    return;
  m_outcome = outcome;
  Hide();
}

void ButtonGuide::OnBeforeHide(UIWindowContextData* hideData)
{
  BasicGuidePanel::OnBeforeHide(hideData);
  m_popUpPause.reset();
  if (m_touched)
    m_touched->onClick.Unsubscribe(this, &ButtonGuide::OnTouchButton);
  if (m_outcome == Outcome::None)
    m_outcome = Outcome::End;
}

}  // namespace vessa
