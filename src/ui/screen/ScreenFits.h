#pragma once

#include <vector>

#include "engine/drawing/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

// Components for screens whose shape differs from the design's. Anchors handle most cases, these components
// the rest.
namespace vessa {

// Functions that adapt lengths of the 1080 x 1920 design. LengthFromWidth() returns longer ones if the screen
// is relatively wider than the design, LengthFromHeight() if it is relatively higher. Lengths never shrink.
namespace ScreenAdaptUtil {
float LengthFromWidth(float length);
float LengthFromHeight(float length);
int LengthFromWidth(int length);
int LengthFromHeight(int length);
}  // namespace ScreenAdaptUtil

// Base class of components that fit their object to the canvas. Fit() is called at the start and whenever the
// canvas size changes.
class BaseScreenFit : public Component {
public:
  void OnEnabled() override { FitIfNeeded(); }
  void OnFrame() override { FitIfNeeded(); }

protected:
  virtual void Fit() = 0;

private:
  void FitIfNeeded();

  Vec2 m_fittedTo;

  REFLECT_FIELDS(BaseScreenFit)
};

// Shrinks its object if the screen is relatively narrower than the design.
class ScreenAdaptScaler : public BaseScreenFit {
public:
  void Adapt() { Fit(); }

protected:
  void Fit() override;

private:
  // size of the design for which the object was made
  int m_designWidth = 1920, m_designHeight = 1080;

  REFLECT_FIELDS_FROM(ScreenAdaptScaler, BaseScreenFit, m_designWidth, m_designHeight)
};

// Enlarges a full-size background if the canvas is wider than the design.
class BgAutoScaler : public BaseScreenFit {
protected:
  void Fit() override;

private:
  int m_designWidth = 1080;

  REFLECT_FIELDS_FROM(BgAutoScaler, BaseScreenFit, m_designWidth)
};

// Shows decorations in the free space on tablets. If there are four, they are copies of one picture, mirrored
// into the corners in this order: lower left, upper left, upper right, lower right.
class ViewportBgCtrl : public BaseScreenFit {
protected:
  void Fit() override;

private:
  std::vector<Ref<SceneObject>> m_imageObjList;
  std::shared_ptr<Sprite> m_sprite;
  float m_space = 150;  // gap between the lower and the upper decorations, in canvas units

  REFLECT_FIELDS_FROM(ViewportBgCtrl, BaseScreenFit, m_imageObjList, m_sprite, m_space)
};

// Moves its object outwards in proportion to the screen's extra width or height.
class UIAdaptPosFromDesign : public BaseScreenFit {
public:
  void OnCreated() override { m_designPos = GetObject().GetLocalPosition(); }

protected:
  void Fit() override;

private:
  bool m_adaptX = true, m_adaptY = true;
  Vec3 m_designPos;

  REFLECT_FIELDS_FROM(UIAdaptPosFromDesign, BaseScreenFit, m_adaptX, m_adaptY)
};

// Scales its object, or the spacing of its row, with the width of the canvas.
class AutoAdjust : public BaseScreenFit {
public:
  enum class AutoAdjustType : std::int32_t { none, HorizontalLayoutGroup_Space, AutoBigger };

  void OnCreated() override;

protected:
  void Fit() override;

private:
  AutoAdjustType m_curType{};
  float m_ownSpacing = 0;

  REFLECT_FIELDS_FROM(AutoAdjust, BaseScreenFit, m_curType)
};
REFLECT_ENUM(AutoAdjust::AutoAdjustType, none, HorizontalLayoutGroup_Space, AutoBigger)

// Scales its object with the width of the canvas.
class DecorateAutoScale : public BaseScreenFit {
protected:
  void Fit() override;

  REFLECT_FIELDS_FROM(DecorateAutoScale, BaseScreenFit)
};

// Enlarges a picture that was made for the design's screen size, so that it covers the whole screen.
class DecorateAutoScale_splash : public BaseScreenFit {
protected:
  void Fit() override;

  REFLECT_FIELDS_FROM(DecorateAutoScale_splash, BaseScreenFit)
};

// Keeps its object at the position of another object, even if that one moves.
class dialogPos : public Component {
public:
  void OnLateFrame() override;

private:
  Ref<SceneObject> m_dialogPosRootGo;

  REFLECT_FIELDS(dialogPos, m_dialogPosRootGo)
};

}  // namespace vessa
