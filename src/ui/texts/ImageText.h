#pragma once

#include <string>
#include <vector>

#include "engine/input/PointerEvent.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"
#include "ui/texts/InlineTags.h"

namespace vessa {

// Text with small pictures between its words: "Get <image=coin> now". The pictures are sprites of the atlas
// "ui_emoji". Code calls SetImageText instead of SetText; SetLocalizationText and LocalizationAgent do so by
// themselves.
class ImageText : public Text {
public:
  void SetImageText(const std::string& text, bool needLocalization = false);

  void OnLateFrame() override;

protected:
  const InlineTags& GetTags() const { return m_tagsOfText; }

  std::string m_herfColor = "linkText";  // name of the links' colour in assets/styles.xml

private:
  void PlaceImages();

  float m_imageSize = 0;  // height of the pictures; 0: the height of a line
  Vec2 m_imageOffset;
  InlineTags m_tagsOfText;
  std::vector<Ref<Image>> m_imagesPool;
  bool m_isPlaced = true;
  unsigned m_seenMoves = 0;

  REFLECT_FIELDS_FROM(ImageText, Text, m_herfColor, m_imageSize, m_imageOffset)
};

// ImageText that can also contain links: "Read the <a href=privacy>Privacy Policy</a>".
class LinkImageText : public ImageText, public TakesPointerClick {
public:
  Event<std::string> onHrefClick;  // the parameter is the link's target, such as "privacy"

  void OnPointerClick(PointerEvent& event) override;

private:
  REFLECT_FIELDS_FROM(LinkImageText, ImageText)
};

}  // namespace vessa
