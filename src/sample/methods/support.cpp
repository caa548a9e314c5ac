#include "engine/files/Files.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

// Returns the entries of the help centre in the player's language, or else in English.
static JsonValue AnswerFaq(const SampleQuestion& question)
{
  const std::string language = SafeName(question["language_key"]);
  JsonValue entries = question.content.GetDocument("faq/" + language + ".json", question.today);
  return entries.IsNull() ? question.content.GetDocument("faq/English.json", question.today) : entries;
}

std::vector<SampleMethod> support()
{
  return {
      {"faq", "POST", "v1", {"language_key"}, &AnswerFaq},
      {"guideComment", "GET", "v1", {"sdk_version", "version_code"}},
      {"userCampaign", "GET", "v1"},
  };
}

}  // namespace vessa::methods
