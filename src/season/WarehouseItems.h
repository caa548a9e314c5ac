#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "season/SeasonRecords.h"
#include "ui/lists/ScrollViewItem.h"
#include "ui/pictures/PackageImages.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// How many flowers of a season are in its vase: a mark for each child.
class StageInfoComp : public Component {
public:
  void SetStages(int total, int reached);

  REFLECT_FIELDS(StageInfoComp)
};

// A place on the flowers' shelves. Its data is the flower's id; 0: nothing stands there.
class MainFlowerListItem : public ScrollViewItem {
public:
  static std::string GetClaimLabel(int flowerId);  // the name of what guides point at

  void OnInit() override;
  void OnRefreshData(int, const std::any&) override { OnRefresh(); }
  void OnRefresh() override;

private:
  const GameConfig::TbSeasonFlowerConfig* GetRow() const;
  void OnClick();
  void OnClickClaim();

  Ref<SceneObject> m_content, m_bonus_Obj, m_title_obj, m_lockObj, m_claimLabel;
  Ref<Button> m_btn, m_claim_btn;
  Ref<RawImageLoadTextureComp> m_normal_Objs, m_gray_Objs;  // in bloom, and still to come
  Ref<LocalizationAgent> m_title_txt;
  Ref<Image> m_bonus, m_claim;  // what its present looks like

  REFLECT_FIELDS_FROM(MainFlowerListItem, ScrollViewItem, m_content, m_bonus_Obj, m_title_obj, m_lockObj,
                      m_claimLabel, m_btn, m_claim_btn, m_normal_Objs, m_gray_Objs, m_title_txt, m_bonus,
                      m_claim)
};

// A place for the vase of a season. Its data is the cup's id; 0: one will stand there some day.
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
