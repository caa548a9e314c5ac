#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"
#include "framework/SystemLanguage.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// Makes the text's object as wide as its words, between a minimum and a maximum.
class Text_SetWidth : public Component {
public:
  void RefreshWidth();
  void RefreshWidth(float maxWidth, float minWidth = -1);  // a negative minWidth keeps the present minimum

  void OnCreated() override;
  void OnEnabled() override { RefreshWidth(); }

private:
  float m_maxWidht = 0;  // maximum width; 0: the width is never changed
  float m_minWidht = 0;
  bool m_UseRectWidhtAsMax = false;

  REFLECT_FIELDS(Text_SetWidth, m_maxWidht, m_minWidht, m_UseRectWidhtAsMax)
};

// The font size of a text in one language.
struct LanguageStruct {
  SystemLanguage m_language{};
  int m_fontSize = 0;
};
REFLECT(LanguageStruct, m_language, m_fontSize)

// Sets another font size for some languages. For texts with a LocalizationAgent.
class AutoFontSizeCtrl : public Component {
public:
  void OnCreated() override;

private:
  void CallSetFontSize();

  std::vector<LanguageStruct> m_languageStructList;

  REFLECT_FIELDS(AutoFontSizeCtrl, m_languageStructList)
};

// Reports how far a text must move to the right so that its letters are centred in its rectangle.
class Text_OffsetListener : public Component, public MeshEffect {
public:
  CallbackSlot<float> Act_OffsetChanged;
  float GetHoffset() const { return m_hoffset; }

  void ChangeMesh(Mesh& mesh) override;

private:
  float m_hoffset = 0;

  REFLECT_FIELDS(Text_OffsetListener)
};

// Centres the letters of its object's text horizontally in the text's rectangle.
class Text_AutoMiddle : public Component, public MeshEffect {
public:
  void ChangeMesh(Mesh& mesh) override;

  REFLECT_FIELDS(Text_AutoMiddle)
};

// Prevents line breaks at the spaces of its object's text.
class UITextSpaceCharacterAdaptor : public Component {
public:
  void OnLateFrame() override;

private:
  std::string m_seen;

  REFLECT_FIELDS(UITextSpaceCharacterAdaptor)
};

// Text that raises an event whenever its width on a single line changes.
class MyText : public Text {
public:
  Event<float> onWidthChange;

  void OnLateFrame() override;

private:
  float m_lastWidth = -1;

  REFLECT_FIELDS_FROM(MyText, Text)
};

// Underline of a text. It is exactly as long as the text only on screens of 9:16, or if m_fixParam is 0.
class MyUnderLine : public Component {
public:
  void OnCreated() override;

private:
  void OnWidthChange(float width);

  Ref<MyText> m_myText;
  float m_fixParam = 1;  // how much the line shortens with the screen's aspect ratio; 0: not at all

  REFLECT_FIELDS(MyUnderLine, m_myText, m_fixParam)
};

// Base class of components that return the total height of elements that are stacked vertically, so that
// other layouts can make room for them.
class ZephLayoutVertical : public Component {
public:
  virtual float GetTotalVertical() const { return 0; }

  REFLECT_FIELDS(ZephLayoutVertical)
};

// Returns the height of its object's text.
class ZephLayoutVertical_Text : public ZephLayoutVertical {
public:
  float GetTotalVertical() const override;

  REFLECT_FIELDS_FROM(ZephLayoutVertical_Text, ZephLayoutVertical)
};

struct ZephPadding {
  float up = 0, down = 0, left = 0, right = 0;
};
REFLECT(ZephPadding, up, down, left, right)

// Returns the total height of a vertical stack of objects and nested layouts, with gaps and padding. Returns
// 0 if m_isVertical is false.
class ZephLayout : public ZephLayoutVertical {
public:
  float GetTotalVertical() const override;

private:
  bool m_isVertical = false;
  std::vector<Ref<SceneObject>> m_rectList;
  std::vector<Ref<ZephLayoutVertical>> m_iRectList;
  float m_verticalSpace = 0;
  ZephPadding m_padding;

  REFLECT_FIELDS_FROM(ZephLayout, ZephLayoutVertical, m_isVertical, m_rectList, m_iRectList, m_verticalSpace,
                      m_padding)
};

}  // namespace vessa
