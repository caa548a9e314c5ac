#pragma once

#include "activities/easter/EggDecorations.h"
#include "activities/easter/ImgEgg.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "ui/pictures/IRenderImageObject.h"

namespace vessa {

// Picture of a decorated egg in its scene, a square of 948 canvas units. Used in the egg game, in the event's
// windows and on the card for sharing. Template: ui/EggPicture.
class EggPicture : public Component {
public:
  static constexpr float side = 948;
  // Returns the atlases that the picture needs, for Resources::Preload().
  static std::vector<std::string> GetPictures(int sceneIndex);

  void Show(const EasterGameRecord& record);

  // Shows everything except the stickers, which the egg game moves itself. With "dips", a new colour appears
  // in a dipping animation.
  void ShowEgg(const EasterGameRecord& record, bool dips = false);
  void FinishDip() { m_dip.Complete(); }
  bool IsDipping() const { return m_dip.IsActive(); }
  // parent of the stickers; the last child is the topmost one
  SceneObject& GetStickers() const { return *m_stickers; }
  // Returns the tint of a sticker at this position: slightly darker on the side away from the light.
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

// Card with a decorated egg, rendered to an image for saving and sharing. SetData() takes an
// EasterGameRecord.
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
