#pragma once

#include <optional>

#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "ui/pictures/AskAgain.h"
#include "ui/pictures/BasePictureComp_New.h"

namespace vessa {

// A single picture on a card or in a window, which the player can open. LoadSimplePictureWithNetCheck() also
// requests an unknown record of the picture from the server. If the picture can't be loaded, loading is
// repeated while it is visible.
class SmartPictureComp : public BasePictureComp_New {
public:
  void LoadSimplePictureWithNetCheck(const std::string& picName, MultiPicFromType fromType,
                                     PicViewType viewType);
  void LoadSimplePictureWithoutNetCheck(const std::string& picName, PicViewType viewType);
  void LoadComplexPictureWithoutNetCheck(const std::string& picName, Ref<IPictureWindowAgent> windowAgent,
                                         DataHelper::PicTypeInUI picTypeInUI);
  // Opens the picture. Returns false if it isn't loaded yet.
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
  // reason for requesting the picture's record if it is unknown; no value: it isn't requested
  std::optional<MultiPicFromType> m_fromType;
  NormalPicClickExtraData m_click;
  bool m_isMissing = false;
  Routine m_asking;  // requests the picture's record
  AskAgain m_askAgain;

  REFLECT_FIELDS_FROM(SmartPictureComp, BasePictureComp_New)
};

}  // namespace vessa
