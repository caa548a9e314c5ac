#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "season/SeasonRecords.h"
#include "ui/lists/ScrollViewItem.h"
#include "ui/pictures/PackageImages.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Row of marks below a season's vase, one for each of its flowers. As many marks are filled as flowers have
// bloomed.
class StageInfoComp : public Component {
public:
  void SetStages(int total, int reached);

  REFLECT_FIELDS(StageInfoComp)
};

// One flower on the shelves of the collection. Its data is the flower's ID; 0: an empty place.
class MainFlowerListItem : public ScrollViewItem {
public:
  // Returns the name of the object at which the guide to the flower's reward points.
  static std::string GetClaimLabel(int flowerId);

  void OnInit() override;
  void OnRefreshData(int, const std::any&) override { OnRefresh(); }
  void OnRefresh() override;

private:
  const GameConfig::TbSeasonFlowerConfig* GetRow() const;
  void OnClick();
  void OnClickClaim();

  Ref<SceneObject> m_content, m_bonus_Obj, m_title_obj, m_lockObj, m_claimLabel;
  Ref<Button> m_btn, m_claim_btn;
  // images of the flower: in bloom, and grey as long as it hasn't bloomed
  Ref<RawImageLoadTextureComp> m_normal_Objs, m_gray_Objs;
  Ref<LocalizationAgent> m_title_txt;
  Ref<Image> m_bonus, m_claim;  // icons of the flower's reward

  REFLECT_FIELDS_FROM(MainFlowerListItem, ScrollViewItem, m_content, m_bonus_Obj, m_title_obj, m_lockObj,
                      m_claimLabel, m_btn, m_claim_btn, m_normal_Objs, m_gray_Objs, m_title_txt, m_bonus,
                      m_claim)
};

// One season's vase on the shelves of the collection. Its data is the cup's ID; 0: an empty place for a later
// season.
class MainCupListItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int, const std::any&) override { OnRefresh(); }
  void OnRefresh() override;

private:
  const GameConfig::TbSeasonCupConfig* GetRow() const;
  void OnClick();

  Ref<SceneObject> m_nodata, m_normal;
  Ref<Button> m_btn;
  Ref<RawImageLoadTextureComp> m_normal_Objs, m_gray_Objs;
  Ref<LocalizationAgent> m_title_txt;
  Ref<StageInfoComp> m_stageInfoComp;

  REFLECT_FIELDS_FROM(MainCupListItem, ScrollViewItem, m_nodata, m_normal, m_btn, m_normal_Objs, m_gray_Objs,
                      m_title_txt, m_stageInfoComp)
};

}  // namespace vessa
