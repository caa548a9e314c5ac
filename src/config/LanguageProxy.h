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
  std::string version = "-1";  // version of the texts received from the server; -1: none received
  std::map<std::string, std::string> dic;
};
REFLECT(NetLanguageData, version, dic)

// The save file with the texts received from the server.
struct LanguageSaveData : BaseSaveData {
  int targetVersion = 1;                               // only written, for other versions of the game
  std::map<std::string, NetLanguageData> languageDic;  // texts by the name of their SystemLanguage
};
REFLECT_FROM(LanguageSaveData, BaseSaveData, targetVersion, languageDic)

// Provides the game's texts. The shipped texts come from assets/texts/. Additions and corrections from the
// server take priority; they are stored, and requested again every day.
class LanguageProxy : public ServerDataProxy {
public:
  LanguageProxy() : ServerDataProxy("LanguageProxy", 3) {}
  static LanguageProxy* Get() { return DataSets<LocalData>::Get<LanguageProxy>(LocalData::Language); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  // Returns the text in the given language, or else in English, or else the key itself. Shipped texts are
  // available even before the game's data is loaded.
  static std::string GetText(const std::string& key, SystemLanguage language);

private:
  void RequestNetLanguageData(std::function<void(NetLoadResponseType result)> onAnswer);
  void OnFinishLoadLanguageConfig(const FinishLoadLanguageConfigArgs& args);

  LanguageSaveData m_saveData;
  DailyQuestion m_question;
};

}  // namespace vessa
