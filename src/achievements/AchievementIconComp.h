#pragma once

#include "achievements/AchievementUIData.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/pictures/BaseNetPictureComp.h"

namespace vessa {

// A badge with the count that earns it. Shows a plain badge from the game's own files until the server's
// image is loaded.
class AchievementIconComp : public BaseNetPictureComp {
public:
  void Show(const AchievementUIData& data);
  void Clear();
  bool IsLoadFinish() const { return TextureIsReady(); }
  void TryAgain();

protected:
  void Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish) override;

private:
  Ref<Text> m_numTxt;
  Ref<Image> m_growth;
  std::string m_picName;

  REFLECT_FIELDS_FROM(AchievementIconComp, BaseNetPictureComp, m_numTxt, m_growth)
};

}  // namespace vessa
