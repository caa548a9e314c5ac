/*
 * Draws a decorated egg with its scene from a saved record. ShowEgg() sets up everything except
 * the stickers and can animate a change of colour, Show() adds the stickers as child objects, and
 * EasterCard passes on a record that it receives as list data. m_color remembers the last colour
 * shown, from which the next dip starts. m_table is read throughout, so it must be set before an
 * egg is drawn.
 */
#include "activities/easter/EggPicture.h"

#include <algorithm>
#include <cmath>

namespace vessa {

static constexpr int sceneCount = 4;

static std::string GetSceneAtlas(int sceneIndex)
{
  // An index outside the range falls back to the nearest scene, such as 7 to 3.
  return "easter_egg_bg_" + std::to_string(std::clamp(sceneIndex, 0, sceneCount - 1));
}

std::vector<std::string> EggPicture::GetPictures(int sceneIndex)
{
  return {"art/egg", "art/egg-ink", "art/" + GetSceneAtlas(sceneIndex)};
}

// Shows the sprite in this colour. Disables the image if "sprite" is null.
static void Set(Image& image, const std::string* sprite, Color color)
{
  image.SetEnabled(sprite != nullptr);
  if (!sprite)
    return;
  image.SetSprite(*sprite);
  image.SetColor(color);
}

// This is also the final state of a dip: the shell takes over the new colour, and the cover that
// showed it meanwhile is hidden.
void EggPicture::ShowShell(const EggColor& color)
{
  m_shell->SetColor(color.shell);
  m_dipped->SetEnabled(color.dip.a > 0);
  m_dipped->SetColor(color.dip);
  m_cover->SetEnabled(false);
}

void EggPicture::ShowEgg(const EasterGameRecord& record, bool dips)
{
  // A dip that still runs would go on setting its own colours over those set below.
  FinishDip();
  const std::string scene = GetSceneAtlas(record.sceneIndex), back = scene + "/back",
                    front = scene + "/front";
  Set(*m_scene, &back, {});
  Set(*m_front, &front, {});

  const int oldColor = std::exchange(m_color, record.baseColorIndex);
  // These are copies because the tween below needs both colours after this method has returned.
  const EggColor old = m_table->GetColor(oldColor), color = m_table->GetColor(m_color);
  const EggPattern* const pattern = FindDecoration(m_table->patterns, record.patternIndex);
  const EggFace* const face = FindDecoration(m_table->faces, record.expressionIndex);
  Set(*m_first, pattern ? &pattern->first : nullptr, color.first);
  Set(*m_second, pattern ? &pattern->second : nullptr, color.second);
  m_patch->SetEnabled(face != nullptr);
  m_patch->SetColor(color.patch);
  Set(*m_face, face ? &face->sprite : nullptr, {});

  // Nothing is dipped if the colour stayed the same, for instance when just the face was changed.
  if (!dips || oldColor == m_color)
    return ShowShell(color);
  // The shell keeps its old colour until the dip completes. Until then the cover carries the new
  // one, while the patterns and the patch fade with the same progress.
  m_cover->SetEnabled(true);
  m_cover->SetColor(color.shell);
  m_bath->SetDipColor(color.dip);
  m_dip = Tween(0, 1, 0.5f, [this, old, color](float progress) {
    m_bath->SetProgress(progress);
    m_first->SetColor(Lerp(old.first, color.first, progress));
    m_second->SetColor(Lerp(old.second, color.second, progress));
    m_patch->SetColor(Lerp(old.patch, color.patch, progress));
  });
  m_dip.OnComplete([this, color] { ShowShell(color); });
}

Color EggPicture::GetLight(Vec2 position)
{
  // The shade grows with x and with falling y. At the centre the value is 20 / 330, about 0.06,
  // and it reaches 1 when the weighted sum is 310. The power of 1.5 used below holds the shade
  // back: halfway, 0.5 becomes about 0.35.
  const float away = std::clamp((position.x * 0.8f - position.y * 0.6f + 20) / 330, 0.0f, 1.0f);
  const Color dark{236 / 255.0f, 212 / 255.0f, 224 / 255.0f};
  return Lerp(Color(), dark, std::pow(away, 1.5f));
}

void EggPicture::Show(const EasterGameRecord& record)
{
  ShowEgg(record);
  // The stickers are rebuilt from scratch, in the order of the record, so calling this again
  // leaves no duplicates.
  m_stickers->DestroyChildren();
  for (const StickerRecord& each : record.stickerRecords) {
    const EggSticker* const sticker = FindDecoration(m_table->stickers, each.index);
    // A saved index that the table doesn't contain is skipped, and the other stickers still
    // appear.
    if (!sticker)
      continue;
    SceneObject& object = m_stickers->AddChild("sticker");
    object.SetSize(sticker->size);
    object.SetPosition(each.GetV2());
    object.Add<Image>([&](Image& image) {
      image.SetSprite(sticker->sprite);
      image.SetColor(GetLight(each.GetV2()));
      image.m_takesTouches = false;
    });
  }
}

void EasterCard::SetData(const std::any& data, bool)
{
  // Given a pointer, any_cast returns null for another type instead of throwing, and the picture
  // then stays as it was.
  if (const auto* const record = std::any_cast<EasterGameRecord>(&data))
    m_picture->Show(*record);
}

}  // namespace vessa
