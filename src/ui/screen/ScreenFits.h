#pragma once

#include <vector>

#include "engine/drawing/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

// What screens of another shape than the design's need. Anchors do most of that; these are for the rest.
namespace vessa {

// Lengths of the design, which has 1080 x 1920: longer on a screen that is wider, or higher.
namespace ScreenAdaptUtil {
float LengthFromWidth(float length);
float LengthFromHeight(float length);
int LengthFromWidth(int length);
int LengthFromHeight(int length);
}  // namespace ScreenAdaptUtil

// Fits its object when it is made, and again whenever the canvas has another size.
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

// Smaller where the screen is narrower than the design.
class ScreenAdaptScaler : public BaseScreenFit {
public:
  void Adapt() { Fit(); }

protected:
  void Fit() override;

private:
  int m_designWidth = 1920, m_designHeight = 1080;  // templates for phones give their own

  REFLECT_FIELDS_FROM(ScreenAdaptScaler, BaseScreenFit, m_designWidth, m_designHeight)
};

// Larger where the canvas is wider than the design: full-size backgrounds.
class BgAutoScaler : public BaseScreenFit {
protected:
  void Fit() override;

private:
  int m_designWidth = 1080;

  REFLECT_FIELDS_FROM(BgAutoScaler, BaseScreenFit, m_designWidth)
};

// Decorations for the free room on tablets. Four are one picture, mirrored into the corners: lower left,
// upper left, upper right, lower right.
class ViewportBgCtrl : public BaseScreenFit {
protected:
  void Fit() override;

private:
  std::vector<Ref<SceneObject>> m_imageObjList;
  std::shared_ptr<Sprite> m_sprite;
  float m_space = 150;  // between the lower and the upper ones

  REFLECT_FIELDS_FROM(ViewportBgCtrl, BaseScreenFit, m_imageObjList, m_sprite, m_space)
};

// Moves its object as far outwards as the screen is wider or higher.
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

// As large as the canvas is wide, or with as much more room between the children of a row.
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

class DecorateAutoScale : public BaseScreenFit {
protected:
  void Fit() override;

  REFLECT_FIELDS_FROM(DecorateAutoScale, BaseScreenFit)
};

// Covers the screen with what was drawn for the design's.
class DecorateAutoScale_splash : public BaseScreenFit {
protected:
  void Fit() override;

  REFLECT_FIELDS_FROM(DecorateAutoScale_splash, BaseScreenFit)
};

// Stays at the place of another object, wherever that goes.
class dialogPos : public Component {
public:
  void OnLateFrame() override;

private:
  Ref<SceneObject> m_dialogPosRootGo;

  REFLECT_FIELDS(dialogPos, m_dialogPosRootGo)
};

}  // namespace vessa
