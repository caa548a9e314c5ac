#pragma once

#include <string>
#include <vector>

#include "engine/input/PointerEvent.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"
#include "ui/texts/InlineTags.h"

namespace vessa {

// A text with small pictures between its words: "Get <image=coin> now". They are sprites of the atlas
// "ui_emoji". SetImageText takes the place of SetText here; SetLocalizationText and LocalizationAgent do so
// by themselves.
class ImageText : public Text {
public:
  void SetImageText(const std::string& text, bool needLocalization = false);

  void OnLateFrame() override;

protected:
  const InlineTags& GetTags() const { return m_tagsOfText; }

  std::string m_herfColor = "linkText";  // of links

private:
  void PlaceImages();

  float m_imageSize = 0;  // the height of the pictures; 0: that of the letters
  Vec2 m_imageOffset;
  InlineTags m_tagsOfText;
  std::vector<Ref<Image>> m_imagesPool;
  bool m_isPlaced = true;
  unsigned m_seenMoves = 0;

  REFLECT_FIELDS_FROM(ImageText, Text, m_herfColor, m_imageSize, m_imageOffset)
};

// The same with links: "Read the <a href=privacy>Privacy Policy</a>".
class LinkImageText : public ImageText, public TakesPointerClick {
public:
  Event<std::string> onHrefClick;  // the target

  void OnPointerClick(PointerEvent& event) override;

private:
  REFLECT_FIELDS_FROM(LinkImageText, ImageText)
};

}  // namespace vessa
