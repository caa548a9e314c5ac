#pragma once

#include <functional>
#include <memory>

#include "engine/TextureImage.h"
#include "ui/BaseWindow.h"

namespace vessa {

// A window that carries a picture from one screen to the next. It shows the picture where the last screen had
// it, stays while a list comes up beneath, and then flies it into its place there. However the flight ends,
// the list's own picture is shown again and touches work.
class PictureFlight : public BaseWindow {
public:
  using FindTarget = std::function<SceneObject*()>;

  void SetPicPosAndSize(Vec2 lowerLeft, Vec2 upperRight);  // in pixels of the screen
  void SetPicture(std::shared_ptr<Texture> texture);       // null: nothing flies, but everything else happens
  // The target is asked for in every frame, because lists move and use their elements again. While there is
  // none the picture shrinks away. "hold" is let go at the end of the flight, before onFinish.
  Sequence PlayPicAnimation(FindTarget findTarget, std::function<void()> onFinish,
                            std::shared_ptr<const void> hold = nullptr);
  bool IsFlying() const { return m_findTarget != nullptr; }

  // For openers: with the window of this class, if it is shown.
  static bool Fly(const std::string& className, FindTarget findTarget, bool atOnce,
                  std::function<void()> onFinish, std::shared_ptr<const void> hold);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnDestroyWindow() override;

protected:
  Ref<TextureImage> m_rawImage;

private:
  void Follow(float share);
  void SetTarget(SceneObject* target);
  void Place(const Rect& rect);
  void EndFlight();

  Ref<SceneObject> m_picRoot;
  Maybe<Image> m_img_bg;  // the ground of the last screen, which fades away in flight
  float m_cornerRadius = 0;
  Ease m_ease = Ease::InOutCubic;

  Rect m_start, m_end;  // in this window
  FindTarget m_findTarget;
  Ref<SceneObject> m_target;  // hidden: the flying picture stands for it
  std::function<void()> m_onFinish;
  std::shared_ptr<const void> m_hold;
  Sequence m_flight;

  REFLECT_FIELDS_FROM(PictureFlight, BaseWindow, m_rawImage, m_picRoot, m_img_bg, m_cornerRadius, m_ease)
};

}  // namespace vessa
