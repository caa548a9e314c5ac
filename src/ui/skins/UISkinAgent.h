#pragma once

#include <string>
#include <vector>

#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "ui/skins/UISkinManager.h"

// Components that define how an element looks in the dark skin, where named colours aren't enough. In the
// light skin the element keeps the look that its template gives it, unless there is an entry for Normal.
//
//   <Image sprite="main/sun"/>
//   <UISkinAgent_Image>
//     <SkinInfoList><dark skinType="DarkMode" sprite="main/moon"/></SkinInfoList>
//   </UISkinAgent_Image>
namespace vessa {

// Base class of all skin agents. UISkinManager calls them when the skin changes.
class BaseSkinAgent : public Component {
public:
  void TryChangeSkin(UISkinType skinType, bool tween);
  // Changes the look; colours change with a short blend. Disabled agents change when they are enabled again.
  void ChangeSkin(UISkinType skinType);

  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

protected:
  // Stores the present look for the light skin, unless the template has an entry for it.
  virtual void InitComps() = 0;
  virtual void RefreshSkin(bool tween) = 0;  // shows the look for the current skin

  UISkinType m_currentSkinType{};

  REFLECT_FIELDS(BaseSkinAgent)
};

// An element's colour in one skin of the game.
struct SkinInfo {
  UISkinType skinType{};
  Color tintColor;
};
REFLECT(SkinInfo, skinType, tintColor)

// Base class of agents that change a colour.
class BaseSkinAgent_Color : public BaseSkinAgent {
public:
  // Sets the colour for this skin. If there is none, sets white and returns false.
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

// Changes the colour of its object's graphic.
class UISkinAgent : public BaseSkinAgent_Color {
protected:
  bool CanRefreshSkin() const override { return GetObject().Get<Graphic>(); }
  void RefreshColor(Color color) override { GetObject().Get<Graphic>()->SetColor(color); }
  Color GetCurrentColor() const override { return GetObject().Get<Graphic>()->GetColor(); }

  REFLECT_FIELDS_FROM(UISkinAgent, BaseSkinAgent_Color)
};

// Changes the background colour of the camera on its object or on the nearest ancestor that has one.
class UISkinAgent_CameraBgColor : public BaseSkinAgent_Color {
protected:
  bool CanRefreshSkin() const override { return GetObject().GetAbove<Camera>(); }
  void RefreshColor(Color color) override { GetObject().GetAbove<Camera>()->m_clearColor = color; }
  Color GetCurrentColor() const override { return GetObject().GetAbove<Camera>()->m_clearColor; }

  REFLECT_FIELDS_FROM(UISkinAgent_CameraBgColor, BaseSkinAgent_Color)
};

// An image's sprite in one skin of the game.
struct SkinInfo_Image {
  UISkinType skinType{};
  std::shared_ptr<Sprite> sprite;
};
REFLECT(SkinInfo_Image, skinType, sprite)

// Changes the sprite of its object's image.
class UISkinAgent_Image : public BaseSkinAgent {
protected:
  void InitComps() override;
  void RefreshSkin(bool tween) override;

private:
  std::vector<SkinInfo_Image> m_SkinInfoList;

  REFLECT_FIELDS_FROM(UISkinAgent_Image, BaseSkinAgent, m_SkinInfoList)
};

// Whether a graphic is visible in one skin of the game.
struct SkinInfo_Active {
  UISkinType skinType{};
  bool active = false;
};
REFLECT(SkinInfo_Active, skinType, active)

// Shows or hides its object's graphic.
class UISkinAgent_Active : public BaseSkinAgent {
protected:
  void InitComps() override;
  void RefreshSkin(bool tween) override;

private:
  std::vector<SkinInfo_Active> m_SkinInfoList;

  REFLECT_FIELDS_FROM(UISkinAgent_Active, BaseSkinAgent, m_SkinInfoList)
};

// The skin that a skeleton wears (skinName) while the game is light or dark (skinType).
struct SkinInfo_Skin {
  UISkinType skinType{};
  std::string skinName;
};
REFLECT(SkinInfo_Skin, skinType, skinName)

// Changes what its object's skeleton wears. The light and the dark skin both need an entry.
class UISkinAgent_Skin : public BaseSkinAgent {
protected:
  void InitComps() override {}
  void RefreshSkin(bool tween) override;

private:
  std::vector<SkinInfo_Skin> m_SkinInfoList;

  REFLECT_FIELDS_FROM(UISkinAgent_Skin, BaseSkinAgent, m_SkinInfoList)
};

}  // namespace vessa
