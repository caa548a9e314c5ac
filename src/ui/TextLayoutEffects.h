#pragma once

#include <vector>

#include "engine/SceneObject.h"
#include "engine/Text.h"
#include "framework/Engine.h"
#include "framework/SystemLanguage.h"
#include "sdk/CallbackSlot.h"

// What stands beside a text and follows from it.
namespace vessa {

// Makes the text's object as wide as its words, within two bounds.
class Text_SetWidth : public Component {
public:
  void RefreshWidth();
  void RefreshWidth(float maxWidth, float minWidth = -1);  // a minimum below 0 stays as it was

  void OnCreated() override;
  void OnEnabled() override { RefreshWidth(); }

private:
  float m_maxWidht = 0;  // 0: nothing is done
  float m_minWidht = 0;
  bool m_UseRectWidhtAsMax = false;

  REFLECT_FIELDS(Text_SetWidth, m_maxWidht, m_minWidht, m_UseRectWidhtAsMax)
};

struct LanguageStruct {
  SystemLanguage m_language{};
  int m_fontSize = 0;
};
REFLECT(LanguageStruct, m_language, m_fontSize)

// Another letter size in some languages, for texts with a LocalizationAgent.
class AutoFontSizeCtrl : public Component {
public:
  void OnCreated() override;

private:
  void CallSetFontSize();

  std::vector<LanguageStruct> m_languageStructList;

  REFLECT_FIELDS(AutoFontSizeCtrl, m_languageStructList)
};

// Tells how far its text must move to the right so that the letters stand in the middle of its rect.
class Text_OffsetListener : public Component, public MeshEffect {
public:
  CallbackSlot<float> Act_OffsetChanged;
  float GetHoffset() const { return m_Hoffset; }

  void ChangeMesh(Mesh& mesh) override;

private:
  float m_Hoffset = 0;

  REFLECT_FIELDS(Text_OffsetListener)
};

}  // namespace vessa
