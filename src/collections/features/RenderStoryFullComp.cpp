#include "collections/features/RenderStoryFullComp.h"

#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Utf8.h"
#include "net/NetDataHelper.h"
#include "paint/CacheExtension.h"
#include "ui/texts/Localization.h"

namespace vessa {

// Returns the text's width in Latin letters. A Chinese or Japanese character is as wide as two.
static int MeasureText(std::string_view text)
{
  int width = 0;
  while (!text.empty()) {
    const auto [code, length] = utf8::ReadCharacter(text);
    width += code < 0x2E80 ? 1 : 2;
    text.remove_prefix(length);
  }
  return width;
}

// A long text is placed beside a tall picture. Below the picture, it would turn the card into a narrow strip.
ScreenOpeners::Card RenderStoryFullComp::MakeCard(const std::string& picName)
{
  const FeaturePicInfo* const story = NetDataHelper::GetPicFeaturePicInfo(picName);
  ScreenOpeners::Card card{.templateName = "ui/StoryCard",
                           .fileName = Format("{0}_{1}", story ? story->featureId : "", picName),
                           .data = picName,
                           .useHighResolution = true,
                           .works = {picName}};
  if (DataHelper::IsWallpaperPic(picName)) {
    const std::string text = DataHelper::GetLocalizationText(story ? story->featureStoryDesc : "");
    card.templateName = MeasureText(text) > 200 ? "ui/StoryCardTallLong" : "ui/StoryCardTall";
  }
  return card;
}

void RenderStoryFullComp::SetData(const std::any& data, bool)
{
  const auto& picName = std::any_cast<const std::string&>(data);
  if (const FeaturePicInfo* const story = NetDataHelper::GetPicFeaturePicInfo(picName)) {
    m_picTitle->SetImageText(story->featurePicTile, true);
    m_finishDes->SetImageText(story->featureStoryDesc, true);
    const NetFeatureConfig* const config = NetDataHelper::GetNetFeatureConfig(story->featureId);
    SetLocalizationText(m_story, config ? config->title : "");
    if (m_finishDes->CountLines() <= 3) {
      m_finishDes->SetSize(46);
      m_finishDes->SetAlign(Align::UpperCenter);
    }
  }
  LoadPicture(picName, true);
}

// Loads the thumbnail if the large image isn't available.
void RenderStoryFullComp::LoadPicture(const std::string& picName, bool isHigh)
{
  const PictureRequest request{.picNameID = picName,
                               .type = isHigh ? PicTextureType::Paint_High : PicTextureType::Paint_Low,
                               .aspect = ToAspect(DataHelper::IsWallpaperPic(picName)),
                               .priority = LoadPriority::High};
  CacheExtension::LoadPicture(
      m_rawImage_finishPic.Get(), request,
      [self = Ref<RenderStoryFullComp>(this), picName, isHigh](auto texture, const auto&) {
        if (self && texture)
          CacheExtension::SetTexture(self->m_rawImage_finishPic.Get(), std::move(texture));
        else if (self && isHigh)
          self->LoadPicture(picName, false);
      });
}

Vec2 RenderStoryFullComp::GetSize() const
{
  return m_content->GetRect().Size();
}

}  // namespace vessa
