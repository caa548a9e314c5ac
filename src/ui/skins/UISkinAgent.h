#pragma once

#include <string>
#include <vector>

#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "ui/skins/UISkinManager.h"

// What an element looks like in the dark skin, where colours with names aren't enough. In the light one it
// keeps the look that its template gives it, unless a Normal entry tells another.
//
//   <Image sprite="main/sun"/>
//   <UISkinAgent_Image>
//     <SkinInfoList><dark skinType="DarkMode" sprite="main/moon"/></SkinInfoList>
//   </UISkinAgent_Image>
namespace vessa {

class BaseSkinAgent : public Component {
public:
  void TryChangeSkin(UISkinType skinType, bool tween);
  void ChangeSkin(UISkinType skinType);  // softly; those that are off follow when they are switched on

  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

protected:
  virtual void InitComps() = 0;              // notes the light look
  virtual void RefreshSkin(bool tween) = 0;  // shows that of the present skin

  UISkinType m_currentSkinType{};

  REFLECT_FIELDS(BaseSkinAgent)
};

struct SkinInfo {
  UISkinType skinType{};
  Color tintColor;
};
REFLECT(SkinInfo, skinType, tintColor)

class BaseSkinAgent_Color : public BaseSkinAgent {
public:
  // False, and white: this skin has no colour of its own.
  bool TryGetSkinTypeColor(UISkinType skinType, Color& color) const;

  void OnDisabled() override { m_blend.Complete(); }

protected:
  virtual bool CanRefreshSkin() const { return true; }
  virtual void RefreshColor(Color color) = 0;
  virtual Color GetCurrentColor() const = 0;
  void InitComps() override;
  void RefreshSkin(bool tween) override;

private:
  std::vector<SkinInfo> m_SkinInfoList;
  Sequence m_blend;

  REFLECT_FIELDS_FROM(BaseSkinAgent_Color, BaseSkinAgent, m_SkinInfoList)
};

// The colour of the graphic beside it.
class UISkinAgent : public BaseSkinAgent_Color {
protected:
  bool CanRefreshSkin() const override { return GetObject().Get<Graphic>(); }
  void RefreshColor(Color color) override { GetObject().Get<Graphic>()->SetColor(color); }
  Color GetCurrentColor() const override { return GetObject().Get<Graphic>()->GetColor(); }

  REFLECT_FIELDS_FROM(UISkinAgent, BaseSkinAgent_Color)
};

// What the camera here or above clears the screen with.
class UISkinAgent_CameraBgColor : public BaseSkinAgent_Color {
protected:
  bool CanRefreshSkin() const override { return GetObject().GetAbove<Camera>(); }
  void RefreshColor(Color color) override { GetObject().GetAbove<Camera>()->m_clearColor = color; }
  Color GetCurrentColor() const override { return GetObject().GetAbove<Camera>()->m_clearColor; }

  REFLECT_FIELDS_FROM(UISkinAgent_CameraBgColor, BaseSkinAgent_Color)
};

struct SkinInfo_Image {
  UISkinType skinType{};
  std::shared_ptr<Sprite> sprite;
};
REFLECT(SkinInfo_Image, skinType, sprite)

class UISkinAgent_Image : public BaseSkinAgent {
protected:
  void InitComps() override;
  void RefreshSkin(bool tween) override;

private:
  std::vector<SkinInfo_Image> m_SkinInfoList;

  REFLECT_FIELDS_FROM(UISkinAgent_Image, BaseSkinAgent, m_SkinInfoList)
};

struct SkinInfo_Active {
  UISkinType skinType{};
  bool active = false;
};
REFLECT(SkinInfo_Active, skinType, active)

// Whether the graphic beside it shows.
class UISkinAgent_Active : public BaseSkinAgent {
protected:
  void InitComps() override;
  void RefreshSkin(bool tween) override;

private:
  std::vector<SkinInfo_Active> m_SkinInfoList;

  REFLECT_FIELDS_FROM(UISkinAgent_Active, BaseSkinAgent, m_SkinInfoList)
};

struct SkinInfo_Skin {
  UISkinType skinType{};
  std::string skinName;
};
REFLECT(SkinInfo_Skin, skinType, skinName)

// What the skeleton beside it wears. Both skins are named.
class UISkinAgent_Skin : public BaseSkinAgent {
protected:
  void InitComps() override {}
  void RefreshSkin(bool tween) override;

private:
  std::vector<SkinInfo_Skin> m_SkinInfoList;

  REFLECT_FIELDS_FROM(UISkinAgent_Skin, BaseSkinAgent, m_SkinInfoList)
};

}  // namespace vessa
