#pragma once

#include "activities/easter/EggDecorations.h"
#include "activities/easter/ImgEgg.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "ui/pictures/IRenderImageObject.h"

namespace vessa {

// A decorated egg in its scene, a square of 948 units: in the game, in the event's windows and on the card
// for friends. Its template is "ui/EggPicture" of the package.
class EggPicture : public Component {
public:
  static constexpr float side = 948;
  // What it needs, for Resources::Preload.
  static std::vector<std::string> GetPictures(int sceneIndex);

  void Show(const EasterGameRecord& record);

  // For the game, which moves the stickers by itself: all but these. With a new colour the egg is dipped.
  void ShowEgg(const EasterGameRecord& record, bool dips = false);
  void FinishDip() { m_dip.Complete(); }
  bool IsDipping() const { return m_dip.IsActive(); }
  SceneObject& GetStickers() const { return *m_stickers; }  // the last one lies on top
  // What a sticker there is tinted with: on the side away from the light it is a little darker.
  static Color GetLight(Vec2 position);

private:
  void ShowShell(const EggColor& color);

  std::shared_ptr<const EggDecorations> m_table = EggDecorations::Load();
  int m_color = -1;
  Sequence m_dip;
  Ref<Image> m_scene, m_front, m_shell, m_dipped, m_cover, m_first, m_second, m_patch, m_face;
  Ref<ImgEgg> m_bath;
  Ref<SceneObject> m_stickers;

  REFLECT_FIELDS(EggPicture, m_scene, m_front, m_shell, m_dipped, m_cover, m_first, m_second, m_patch, m_face,
                 m_bath, m_stickers)
};

// The egg on a card, as friends get it. Its data is an EasterGameRecord.
class EasterCard : public Component, public IRenderImageObject {
public:
  void SetData(const std::any& data, bool useHighResolution) override;
  Vec2 GetSize() const override { return GetObject().GetRect().Size(); }
  bool IsPictureLoadFinish() const override { return true; }

private:
  Ref<EggPicture> m_picture;

  REFLECT_FIELDS(EasterCard, m_picture)
};

}  // namespace vessa
