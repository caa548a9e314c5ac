#pragma once

#include <optional>

#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "ui/pictures/AskAgain.h"
#include "ui/pictures/BasePictureComp_New.h"

namespace vessa {

// A picture that stands alone, on a card or in a window, and opens when it is touched. Where nobody knows it
// yet, the server is asked for it first. What doesn't come is asked for again, as long as it is in view.
class SmartPictureComp : public BasePictureComp_New {
public:
  void LoadSimplePictureWithNetCheck(const std::string& picName, MultiPicFromType fromType,
                                     PicViewType viewType);
  void LoadSimplePictureWithoutNetCheck(const std::string& picName, PicViewType viewType);
  void LoadComplexPictureWithoutNetCheck(const std::string& picName, Ref<IPictureWindowAgent> windowAgent,
                                         DataHelper::PicTypeInUI picTypeInUI);
  // What a touch asks for; AcceptsPictureTouch is up to the caller. False: the picture isn't there yet.
  bool PaintPicture() const;
  const std::string& GetPicName() const { return m_picName; }

  void OnEnabled() override;

protected:
  void OnReleaseTexture() override;
  void OnStartLoadPicture() override;
  void OnFinishLoadPicture(std::shared_ptr<Texture> texture, const PictureLoadContextInfo& info) override;
  bool GetLoadPictureParam_RecoverFromNetIfNotExist() const override;

private:
  void Show(const std::string& picName, std::optional<MultiPicFromType> fromType,
            NormalPicClickExtraData click);
  void LoadOrAsk();

  std::string m_picName;
  std::optional<MultiPicFromType> m_fromType;  // why its record may be asked for
  NormalPicClickExtraData m_click;
  bool m_isMissing = false;
  Routine m_asking;  // for its record
  AskAgain m_askAgain;

  REFLECT_FIELDS_FROM(SmartPictureComp, BasePictureComp_New)
};

}  // namespace vessa
