#pragma once

#include "app/SmartPictureComp.h"
#include "config/TableRows.h"
#include "rewards/PlayerRewards.h"
#include "ui/pictures/PackageImages.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Shows a large picture of one flower of the collection: animated if it has bloomed, otherwise grey.
class Panel_WarehouseFlowerDetail : public DialogWindow {
public:
  static void ShowView(const GameConfig::TbSeasonFlowerConfig* row);  // does nothing if "row" is null
  // Replaces the children of "place" by the flower in full bloom. Returns null if the flower has no template.
  static SceneObject* MakeBloom(const GameConfig::TbSeasonFlowerConfig& row, SceneObject& place);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Close(); }
  void OnAndroidBackDown() override { Close(); }

private:
  void ShowPresent(const PlayerRewards& present);
  void ShowTip(const GameConfig::TbSeasonFlowerConfig& row);

  Ref<SceneObject> m_card, m_btn_close, m_bonus_obj, m_skeletalRoot, m_specialEffect, m_tips;
  Ref<RawImageLoadTextureComp> m_gray;
  Ref<LocalizationAgent> m_title, m_tip;
  Ref<SmartPictureComp> m_picture;
  Ref<RewardItem> m_props;  // reward shown instead of a picture that the player already has

  REFLECT_FIELDS_FROM(Panel_WarehouseFlowerDetail, DialogWindow, m_card, m_btn_close, m_bonus_obj,
                      m_skeletalRoot, m_specialEffect, m_tips, m_gray, m_title, m_tip, m_picture, m_props)
};

}  // namespace vessa
