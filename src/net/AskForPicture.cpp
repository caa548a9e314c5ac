#include "net/AskForPicture.h"

#include "data/DataHelper.h"
#include "net/AskUntilAnswered.h"
#include "net/NetConfigDataLoadHelper.h"

namespace vessa {

Routine AskForPicture(Ref<const Tracked> owner, std::string picName, MultiPicFromType fromType,
                      std::function<void()> onKnown)
{
  const AskServer ask = [owner, picName, fromType](auto onAnswer) {
    NetConfigDataLoadHelper::LoadMultiPicture(
        owner, {picName}, fromType, [onAnswer, picName](NetLoadResponseType result, const auto*) {
          using enum NetLoadResponseType;
          onAnswer(result == Success && !DataHelper::GetGenericPicData(picName) ? Failed : result);
        });
  };
  const Routine answered = AskUntilAnswered("Picture " + picName, 5, ask);
  co_yield answered;
  onKnown();
}

}  // namespace vessa
