#include "sample/SampleMethod.h"

namespace vessa::methods {

// Returns the event to which a link leads, by its ID.
static JsonValue GetEvent(const SampleQuestion& question)
{
  const std::string& id = question["event_id"];
  JsonValue event = question.content.GetDocument("events.json", question.today)[id];
  if (event.IsNull())
    return event;
  JsonValue pictures = JsonValue::List();
  for (const JsonValue& record : event["picList"].GetElements()) {
    JsonValue picture;
    picture.Set("picId", record["picName"]);
    picture.Set("deeplinkPicAsset", record["picAssets"]);
    pictures.Add(picture);
  }
  event.Set("eventId", id);
  event.Set("picList", pictures);
  return event;
}

std::vector<SampleMethod> signin()
{
  return {
      {"getDeeplinkPicConfig", "GET", "v1", {"event_id"}, &GetEvent},
      {"recordDeeplinkReward", "GET", "v1", {"event_id"}},
  };
}

}  // namespace vessa::methods
