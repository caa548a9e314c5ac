#include "ui/windows/PictureFlight.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Group.h"
#include "framework/OwnedCallback.h"
#include "ui/effects/CutToFit.h"
#include "ui/effects/UICornerRadius.h"
#include "ui/windows/Panel_TopMaskWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr float flightTime = 0.5f, landingTime = 0.12f;

// Returns the thumbnail in a list item, or the whole item if it doesn't have exactly one. Only the thumbnail
// is hidden during the flight; the card and frame around it stay.
static SceneObject* FindThumbnail(SceneObject* target)
{
  const auto images = target ? target->GetAllBelow<TextureImage>() : std::vector<TextureImage*>();
  return images.size() == 1 ? &images.front()->GetObject() : target;
}

void PictureFlight::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup2;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void PictureFlight::OnBeforeShow(UIWindowContextData*)
{
  m_popUpPause.emplace();
  m_picRoot->SetActive(false);
  m_rawImage->SetAlpha(1);
  GetObject().GetOrAdd<Group>().m_takesTouches = true;
  for (Image* const image : {m_img_bg.Get(), m_frame.Get()}) {
    if (image)
      image->SetAlpha(1);
  }
}

void PictureFlight::SetPicPosAndSize(Vec2 lowerLeft, Vec2 upperRight)
{
  const Canvas& canvas = *GetPanelCanvas();
  m_start = Rect::Between(canvas.ScreenToLocal(lowerLeft, GetObject()),
                          canvas.ScreenToLocal(upperRight, GetObject()));
  Place(m_start, 0);
}

void PictureFlight::SetPicture(std::shared_ptr<Texture> texture)
{
  m_picRoot->SetActive(texture != nullptr);
  m_rawImage->SetTexture(std::move(texture));
  Place(m_start, 0);
}

void PictureFlight::Place(const Rect& rect, float radius)
{
  m_rawImage->SetRadius(radius);
  m_picRoot->SetSize(rect.Size());
  m_picRoot->SetLocalPosition(Vec3(rect.Center()));
  if (const auto texture = m_rawImage->GetTexture())
    m_rawImage->SetUv(CutToFit::GetUv(texture->GetSize(), rect.Size()));
}

Sequence PictureFlight::PlayPicAnimation(FindTarget findTarget, std::function<void()> onFinish)
{
  EndFlight();
  SetTouchesBlocked(true);
  m_findTarget = std::move(findTarget);
  m_onFinish = std::move(onFinish);
  m_end = {};
  m_endRadius = 0;
  m_flight = Tween(0, 1, flightTime, [this](float share) { Follow(share); })
                 .SetEase(m_ease)
                 .InsertCall(flightTime, [this] { ShowTarget(); })
                 .Insert(flightTime, FadeTo(*m_rawImage, 0, landingTime))
                 .OnComplete([this] { Hide(false); });
  for (Image* const image : {m_img_bg.Get(), m_frame.Get()}) {
    if (image)
      m_flight.Insert(0, FadeTo(*image, 0, flightTime));
  }
  return m_flight;
}

// Touches are blocked in the first half of the flight, because they are still meant for the last screen, such
// as a second tap on its button. After that they reach the list, and the first one ends the flight.
void PictureFlight::SetTouchesBlocked(bool blocked)
{
  if (std::exchange(m_blocksTouches, blocked) == blocked)
    return;
  GetObject().GetOrAdd<Group>().m_takesTouches = blocked;
  if (blocked)
    Panel_TopMaskWindow::OpenTopMask(this);
  else
    Panel_TopMaskWindow::CloseTopMask(this);
}

void PictureFlight::Follow(float share)
{
  const auto hasBegun = [](const Touch& touch) { return touch.phase == TouchPhase::Began; };
  if (!m_blocksTouches && std::ranges::any_of(Input::GetTouches(), hasBegun))
    return Hide(false);
  if (share >= 0.5f)
    SetTouchesBlocked(false);
  SetTarget(FindThumbnail(m_findTarget()));
  if (m_target) {
    const auto corners = m_target->GetWorldCorners();
    const Matrix toLocal = GetObject().GetToWorld().Inverse();
    m_end = Rect::Between(Vec2(toLocal * corners[0]), Vec2(toLocal * corners[2]));
    const auto* const effect = m_target->Get<CornerEffect>();
    // The flying picture can't round single corners. It stays square if the element rounds only some of them.
    const bool isRound = effect && !effect->GetCornerPos().enable;
    m_endRadius = isRound ? effect->GetCornerRadius() * std::min(m_end.width, m_end.height) : 0;
  } else {
    m_end = Rect::Between(m_end.Center(), m_end.Center());
  }
  Place(Rect::Between(Lerp(m_start.Min(), m_end.Min(), share), Lerp(m_start.Max(), m_end.Max(), share)),
        m_endRadius * share);
}

void PictureFlight::SetTarget(SceneObject* target)
{
  if (m_target.Get() == target)
    return;
  ShowTarget();
  m_target = target;
  if (m_target)
    m_target->SetActive(false);
}

// Shows the list's own picture. The flying picture then fades out above it, so that everything that the list
// draws over its picture, such as a tag, appears softly.
void PictureFlight::ShowTarget()
{
  if (m_target)
    m_target->SetActive(true);
}

void PictureFlight::EndFlight()
{
  if (!IsFlying())
    return;
  m_findTarget = nullptr;
  m_flight.Kill();
  SetTarget(nullptr);
  SetTouchesBlocked(false);
}

void PictureFlight::OnBeforeHide(UIWindowContextData*)
{
  EndFlight();
}

void PictureFlight::OnAfterHide(UIWindowContextData*)
{
  m_popUpPause.reset();
  m_rawImage->SetTexture(nullptr);
  if (const auto onFinish = std::exchange(m_onFinish, nullptr))
    onFinish();
}

void PictureFlight::OnDestroyWindow()
{
  SetTarget(nullptr);
}

bool PictureFlight::Fly(const std::string& className, FindTarget findTarget, bool atOnce,
                        const Tracked* owner, std::function<void()> onFinish)
{
  UIManager* const manager = UIManager::Instance();
  auto* const window = manager && manager->IsWindowShown(className)
                           ? dynamic_cast<PictureFlight*>(manager->GetWindow(className))
                           : nullptr;
  if (!window)
    return false;
  Sequence flight = window->PlayPicAnimation(std::move(findTarget), OwnedBy(owner, std::move(onFinish)));
  if (atOnce)
    flight.Complete();
  return true;
}

}  // namespace vessa
