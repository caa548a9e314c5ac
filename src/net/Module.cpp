/*
 * Connects the classes that load the server's data to the framework. RegisterNet() fills one
 * start-up step, a slot of DataSets for each kind of server data listed here, and two functions of
 * ConditionHelper. Other code can then reach the data by its ServerData key without naming the
 * concrete class.
 */
#include "framework/Ask.h"
#include "framework/StartUp.h"
#include "net/CDNTestManager.h"
#include "net/NetAdStrategyDataProxy.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetBannerDataProxy.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetEventDataProxy.h"
#include "net/NetFeatureDataProxy.h"
#include "net/NetGalleryRecomHotDataProxy.h"
#include "net/NetPictureDataProxy.h"
#include "net/NetRecommendDataProxy.h"
#include "net/NetSelectSetDataProxy.h"
#include "net/NetSpecialConfigDataProxy.h"

namespace vessa {

void RegisterNet()
{
  StartUp::Fill<CDNTestManager>(StartUpStep::CDNTestManager);
  DataSets<ServerData>::Fill<NetAdStrategyDataProxy>(ServerData::AdStrategy);
  // This function and the next look up the ad strategy data when they are called and not here, so
  // they see values that ReadAttribution() or the setters store later. Conditions can thus depend
  // on the campaign and the network.
  ConditionHelper::GetInstallCampaign.Fill([] {
    return Ask<NetAdStrategyDataProxy>([](auto& strategies) { return strategies.GetData().installCampaign; });
  });
  ConditionHelper::GetInstallNetwork.Fill([] {
    return Ask<NetAdStrategyDataProxy>([](auto& strategies) { return strategies.GetData().installNetwork; });
  });
  DataSets<ServerData>::Fill<NetAssetDataProxy>(ServerData::Asset);
  DataSets<ServerData>::Fill<NetBackupPictureDataProxy>(ServerData::BackupPicture);
  DataSets<ServerData>::Fill<NetDailyDataProxy>(ServerData::Daily);
  DataSets<ServerData>::Fill<NetFeatureDataProxy>(ServerData::Feature);
  DataSets<ServerData>::Fill<NetGalleryRecomHotDataProxy>(ServerData::GalleryRecomHot);
  DataSets<ServerData>::Fill<NetPictureDataProxy>(ServerData::Picture);
  DataSets<ServerData>::Fill<NetRecommendDataProxy>(ServerData::Recommend);
  DataSets<ServerData>::Fill<NetSpecialConfigDataProxy>(ServerData::SpecialConfig);
  DataSets<ServerData>::Fill<NetSelectSetDataProxy>(ServerData::SelectSet);
  DataSets<ServerData>::Fill<NetEventDataProxy>(ServerData::Event);
  DataSets<ServerData>::Fill<NetBannerDataProxy>(ServerData::Banner);
}

}  // namespace vessa
