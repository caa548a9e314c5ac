#include "analytics/PictureEvents.h"

// Nobody counts or sends these events yet.
namespace vessa::StatisticsHelper {

void Send_LoadPicture(Action_LoadPicture, const std::string&, double) {}
void Send_ImageFunnel(Action_ImageFunnel, const std::string&) {}
void Send_ImageFunnel(Action_ImageFunnel, const std::string&, const NormalPicClickExtraData*) {}
void SendFacebookImageEvent(Action_ImageFunnel, const std::string&, int) {}
void Send_FeatureFunnel_Action(Action_FeatureFunner, Sences_FeatureFunner, const std::string&, int) {}
void SendSelectSetFunnelStatistics(Action_SelectSetFunner, Sences_SelectSetFunner, const std::string&, int) {}
void Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic, const std::string&) {}
void Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic, const std::string&,
                                       const NormalPicClickExtraData*)
{
}
void Send_Act_Category_Image(Action_Act_Category_Image, const std::string&, const std::string&, int) {}
void Send_Personalized_Funnel(Action_Personalized_Funnel, const std::string&) {}
void Send_Act_Foru(Action_Act_Foru, Source_Act_Foru, int, int) {}
void CheckToSendForuPicClick(const NormalPicClickExtraData*, Vec3) {}
void Send_Preload(const std::string&, Action_Preload, Source_Preload, int) {}
void Send_ContinuePic(Action_ContinuePic) {}
void Send_V_Detail_Page(Action_V_Detail_Page, Status__V_Detail_Page, Source_V_V_Detail_Page,
                        const std::string&)
{
}
void Send_V_Finish_Recommend(Action_V_Finish_Recommend, ServerConfigHelper::RecommendABTestType,
                             const std::string&)
{
}
void SendRecommended_Share(Type_Recommended_Share, const std::string&) {}
void SendRecommended_PicStart(const std::string&) {}
void SendRecommended_PicFinish(const std::string&) {}
void SendRecommended_PicClick(const std::string&) {}
void RecomImageFunnel::Send_ClickRecommendPic(const std::string&) {}

}  // namespace vessa::StatisticsHelper
