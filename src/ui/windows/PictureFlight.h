#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/widgets/TextureImage.h"
#include "framework/ScreenOpeners.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// A window that carries a picture from one screen to the next. It shows the picture where the last screen had
// it, stays while a list comes up beneath, and then flies it into its place there. However the flight ends,
// the list's own picture is shown again and touches work.
class PictureFlight : public BaseWindow {
public:
  using FindTarget = ScreenOpeners::FindTarget;

  void SetPicPosAndSize(Vec2 lowerLeft, Vec2 upperRight);  // in pixels of the screen
  void SetPicture(std::shared_ptr<Texture> texture);       // null: nothing flies, but everything else happens
  // The target is asked for in every frame, because lists move and use their elements again. While there is
  // none the picture shrinks away.
  Sequence PlayPicAnimation(FindTarget findTarget, std::function<void()> onFinish);
  bool IsFlying() const { return m_findTarget != nullptr; }

  // For openers: the flight of the window of this class.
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
  Maybe<Image> m_img_bg, m_frame;  // what the last screen had around the picture; they fade away in flight
  Ease m_ease = Ease::InOutCubic;

  Rect m_start, m_end;  // in this window
  float m_endRadius = 0;
  bool m_blocksTouches = false;
  FindTarget m_findTarget;
  Ref<SceneObject> m_target;  // hidden: the flying picture stands for it
  std::function<void()> m_onFinish;
  std::optional<PopUpPause> m_popUpPause;
  Sequence m_flight;

  REFLECT_FIELDS_FROM(PictureFlight, BaseWindow, m_rawImage, m_picRoot, m_img_bg, m_frame, m_ease)
};

}  // namespace vessa
