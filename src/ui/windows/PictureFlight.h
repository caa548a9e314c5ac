#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/widgets/TextureImage.h"
#include "framework/ScreenOpeners.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Base class of windows that carry a picture from one screen to the next. The window shows the picture where
// the last screen had it, stays while a list opens behind it, and then moves the picture to its place in that
// list. However the flight ends, the list's own picture is visible afterwards and touches work.
class PictureFlight : public BaseWindow {
public:
  using FindTarget = ScreenOpeners::FindTarget;

  void SetPicPosAndSize(Vec2 lowerLeft, Vec2 upperRight);  // sets the start of the flight, in screen pixels
  // if the texture is null, no picture is shown, but the rest of the flight still happens
  void SetPicture(std::shared_ptr<Texture> texture);
  // Starts the flight. findTarget is called in every frame, because lists move and reuse their elements. If
  // it returns null, the picture shrinks and disappears.
  Sequence PlayPicAnimation(FindTarget findTarget, std::function<void()> onFinish);
  bool IsFlying() const { return m_findTarget != nullptr; }

  // Starts the flight in the open window of this class, for ScreenOpeners. With atOnce, the flight also ends
  // at once. Returns false if the window isn't shown.
  template <class Window>
  static bool Fly(FindTarget findTarget, bool atOnce, const Tracked* owner, std::function<void()> onFinish)
  {
    return Fly(std::string(Window::className), std::move(findTarget), atOnce, owner, std::move(onFinish));
  }

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnDestroyWindow() override;

protected:
  Ref<TextureImage> m_rawImage;

private:
  static bool Fly(const std::string& className, FindTarget findTarget, bool atOnce, const Tracked* owner,
                  std::function<void()> onFinish);
  void Follow(float share);
  void SetTarget(SceneObject* target);
  void ShowTarget();
  void Place(const Rect& rect, float radius);
  void EndFlight();
  void SetTouchesBlocked(bool blocked);

  Ref<SceneObject> m_picRoot;
  // Background and frame of the picture on the last screen. They fade out during the flight.
  Maybe<Image> m_img_bg, m_frame;
  Ease m_ease = Ease::InOutCubic;

  Rect m_start, m_end;  // places of the picture before and after the flight, in the window's local space
  float m_endRadius = 0;
  bool m_blocksTouches = false;
  FindTarget m_findTarget;
  Ref<SceneObject> m_target;  // element of the list; hidden while the picture flies
  std::function<void()> m_onFinish;
  std::optional<PopUpPause> m_popUpPause;
  Sequence m_flight;

  REFLECT_FIELDS_FROM(PictureFlight, BaseWindow, m_rawImage, m_picRoot, m_img_bg, m_frame, m_ease)
};

}  // namespace vessa
