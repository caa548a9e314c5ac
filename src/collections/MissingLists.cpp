#include "collections/MissingLists.h"

#include "config/ServerConfigHelper.h"
#include "data/DataHelper.h"
#include "engine/Application.h"
#include "framework/events/Common.h"
#include "framework/events/Network.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetEventDataProxy.h"
#include "net/NetFeatureDataProxy.h"
#include "net/NetSelectSetDataProxy.h"

namespace vessa {

namespace {

// They are asked for at the start; this is for those that didn't come. Whoever shows a list asks for it, too:
// that is one request.
struct MissingLists : Tracked {
  void OnDataInitFinish(const DataInitFinishArgs&) { m_asking = KeepAsking(this).Start(this); }
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
  {
    if (args.status != NetworkStatus::None && !m_asking.IsDone())
      Ask();
  }

private:
  static Routine KeepAsking(MissingLists* self)
  {
    for (;;) {
      co_yield Seconds{10};
      self->Ask();
    }
  }
  void Ask()
  {
    AskForDays();
    const auto ask = [](auto* list) {
      if (list && list->IsNeedRequestData())
        list->LoadConfigByPullDown({});
    };
    ask(NetFeatureDataProxy::Get());
    ask(NetEventDataProxy::Get());
    if (ServerConfigHelper::GetSelectedTestStatus())
      ask(NetSelectSetDataProxy::Get());
  }
  // A server without any picture isn't asked twice a day.
  void AskForDays()
  {
    const DateTime today = DataHelper::GetDate().Date();
    NetDailyDataProxy* const days = NetDailyDataProxy::Get();
    if (!days || !days->IsNeedRequestData() || m_answeredDay == today)
      return;
    days->LoadPictureListByPullDown([this, today](NetLoadResponseType result) {
      if (result == NetLoadResponseType::Success)
        m_answeredDay = today;
    });
  }

  Routine m_asking;
  DateTime m_answeredDay;
};
PerRun<MissingLists> missingLists;

}  // namespace

void AskForMissingLists()
{
  GameResponse::Common::onDataInitFinish.Subscribe(&*missingLists, &MissingLists::OnDataInitFinish);
  GameResponse::Network::onNetworkStatusChanged.Subscribe(&*missingLists,
                                                          &MissingLists::OnNetworkStatusChanged);
}

}  // namespace vessa
