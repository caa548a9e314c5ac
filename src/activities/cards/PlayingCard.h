#pragma once

#include <string>

#include "app/SmartPictureComp.h"
#include "engine/animation/AnimationClip.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "framework/Engine.h"
#include "rewards/RewardItem.h"
#include "ui/effects/UIFlowLight.h"

namespace vessa {

// A card with a back, and a face that shows a picture or a reward. Template: ui/PlayingCard, or another one
// with the same structure.
class PlayingCard : public Component {
public:
  void SetBack(const std::string& sprite);
  // Shows a picture on the card's face, and marks it as finished or still to be painted. Empty name: no
  // picture.
  void ShowPicture(const std::string& picName);
  void ShowPresent(const RewardItem::RewardData& present);
  // copies picture and side; the other content must already be the same
  void ShowSameAs(const PlayingCard& other);
  // shows or hides the marks that tell whether the picture is finished or can be painted
  void SetMarksShown(bool areShown) { m_marks->SetActive(areShown); }

  void SetFaceUp(bool isFaceUp);  // shows a side of the card without animation; ends a running animation
  bool IsFaceUp() const { return m_isFaceUp; }
  // Turns the card over with an animation. IsFaceUp() returns the new side at once.
  Sequence Turn(float seconds = 0.3f);
  void SetGlow(bool glows);  // highlights the card, for example after it was turned

  // For the dealing animation: shows an empty face on a card that lies face down, so that the card can later
  // turn to its back. Returns false if the card lies face up or its template has no empty face.
  bool ShowBlank();
  void PlayLight(float delay, float seconds = 0.5f);  // lets a light run over the card's back

  const std::string& GetPicName() const { return m_picName; }
  bool IsPictureReady() const { return m_picture->TextureIsReady(); }
  SceneObject& GetPicture() const { return m_picture->GetObject(); }
  // icon of the reward, from which it flies to the counter
  SceneObject& GetPresent() const { return m_present->GetIcon(); }
  int index = 0;  // index of the card on its CardBoard
  Event<int> onTouch;

  void OnCreated() override;

private:
  void OnClick() { onTouch.Raise(index); }
  void ShowTurn(float share);
  void ShowSide(bool isFaceUp);

  Ref<SceneObject> m_back, m_front, m_marks, m_paint, m_finishTag;
  Maybe<SceneObject> m_blank;
  Ref<Image> m_glow;
  Ref<SmartPictureComp> m_picture;
  Ref<RewardItem> m_present;
  Ref<UIFlowLightProceduralOverlay> m_flowLight;

  bool m_isFaceUp = false;
  std::string m_picName;
  ClipRun m_run;
  float m_shownShare = 0;
  Sequence m_turn, m_glowing, m_light;

  REFLECT_FIELDS(PlayingCard, m_back, m_front, m_marks, m_paint, m_finishTag, m_blank, m_glow, m_picture,
                 m_present, m_flowLight)
};

}  // namespace vessa
