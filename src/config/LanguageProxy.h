#pragma once

#include <map>
#include <string>

#include "framework/SystemLanguage.h"
#include "net/DailyQuestion.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct FinishLoadLanguageConfigArgs;

// The texts of one language, by their keys.
struct NetLanguageData {
  std::string version = "-1";  // of the server's texts; -1: none have come
  std::map<std::string, std::string> dic;
};
REFLECT(NetLanguageData, version, dic)

struct LanguageSaveData : BaseSaveData {
  int targetVersion = 1;                               // for others; no reader asks for it
  std::map<std::string, NetLanguageData> languageDic;  // by the languages' names
};
REFLECT_FROM(LanguageSaveData, BaseSaveData, targetVersion, languageDic)

// The game's texts. Packs for some languages ship with it, joined from assets/texts/; what the server adds or
// corrects goes before them, is kept, and is asked for on each day.
class LanguageProxy : public ServerDataProxy {
public:
  LanguageProxy() : ServerDataProxy("LanguageProxy", 3) {}
  static LanguageProxy* Get() { return DataSets<LocalData>::Get<LanguageProxy>(LocalData::Language); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // In this language, or else in English; a key without a text stays as it is. Shipped texts are there before
  // the game's data.
  static std::string GetText(const std::string& key, SystemLanguage language);

private:
  void RequestNetLanguageData(std::function<void(NetLoadResponseType result)> onAnswer);
  void OnFinishLoadLanguageConfig(const FinishLoadLanguageConfigArgs& args);

  LanguageSaveData m_saveData;
  DailyQuestion m_question;
};

}  // namespace vessa
