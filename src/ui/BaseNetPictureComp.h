#pragma once

#include "framework/events/Network.h"
#include "ui/BasePictureComp_New.h"

namespace vessa {

// Shows an image of the server, by its name. One that doesn't come is asked for again, as long as it is in
// view.
class BaseNetPictureComp : public BasePictureComp_New {
public:
  void LoadPicture(const std::string& picName);  // an empty name shows none

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { m_askAgain.Kill(); }

protected:
  void OnReleaseTexture() override;
  void OnFinishLoadPicture(std::shared_ptr<Texture> texture, const PictureLoadContextInfo& info) override;

private:
  void Ask();
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);

  std::string m_picName;  // that is still missing
  Sequence m_askAgain;

  REFLECT_FIELDS_FROM(BaseNetPictureComp, BasePictureComp_New)
};

}  // namespace vessa
