#include "config/LanguageProxy.h"

#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"
#include "framework/events/NetLoad.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

static constexpr const char* fileKey = "__LanguageDataProxy";

namespace {

using Texts = std::map<std::string, std::string>;

// The shipped texts of all languages, read at their first use.
struct BuiltinPacks {
  BuiltinPacks();

  std::map<SystemLanguage, Texts> packs;
};
PerRun<BuiltinPacks> builtin;

// Reads the shipped texts. If a language or a key occurs twice, the first one is used.
BuiltinPacks::BuiltinPacks()
{
  JsonValue file;
  if (!FromJson(Resources::ReadBytes("Data/Language.json").value_or("{}"), file))
    Log::Error("Data/Language.json, the texts of the game, can't be read");
  for (const auto& [name, entries] : file.GetMembers()) {
    SystemLanguage language = SystemLanguage::English;
    if (!ZephTools::TryParseEnum(name, language))
      language = SystemLanguage::English;
    if (!entries.IsObject())
      continue;
    const auto [pack, isNew] = packs.try_emplace(language);
    if (!isNew) {
      Log::Warning("本地多语言包存在相同的语言种类 , language = " + name);
      continue;
    }
    for (const auto& [key, text] : entries.GetMembers()) {
      if (key.empty())
        Log::Warning("本地多语言包存在null的语言key值 , language = " + name);
      else if (!pack->second.emplace(key, text.ToText()).second)
        Log::Warning(Format("本地多语言包存在相同的语言key值 , language = {0}, key = {1}", name, key));
    }
  }
}

const std::string* Find(const Texts& texts, const std::string& key)
{
  const auto found = texts.find(key);
  return found == texts.end() ? nullptr : &found->second;
}

}  // namespace

std::string LanguageProxy::GetText(const std::string& key, SystemLanguage language)
{
  const LanguageProxy* const proxy = Get();
  for (const SystemLanguage spoken : {language, SystemLanguage::English}) {
    const std::string* text = nullptr;
    if (proxy) {
      const auto stored = proxy->m_saveData.languageDic.find(ZephTools::GetEnumName(spoken));
      if (stored != proxy->m_saveData.languageDic.end())
        text = Find(stored->second.dic, key);
    }
    if (!text)
      text = Find(builtin->packs[spoken], key);
    if (text)
      // Texts contain line breaks as the two characters \ and n.
      return ParseHelper::Replace(*text, "\\n", "\n");
  }
  return key;
}

void LanguageProxy::Init()
{
  GameResponse::NetLoad::onFinishLoadLanguageConfig.Subscribe(this,
                                                              &LanguageProxy::OnFinishLoadLanguageConfig);
}

void LanguageProxy::Load()
{
  const auto read = [path = PathDefine::GetNewConfigSavePath(fileKey)](bool isOldVersion) {
    return ReadArchive<LanguageSaveData>(path, isOldVersion, fileKey);
  };
  LoadBeside(read, [this](LanguageSaveData stored) {
    m_saveData = std::move(stored);
    m_question.Ask("Language", 30, [this](auto onAnswer) { RequestNetLanguageData(std::move(onAnswer)); });
  });
}

void LanguageProxy::WriteToFile()
{
  SaveArchive(PathDefine::GetNewConfigSavePath(fileKey), m_saveData);
}

void LanguageProxy::RequestNetLanguageData(std::function<void(NetLoadResponseType result)> onAnswer)
{
  const SystemLanguage language = GetSystemLanguage();
  const NetLanguageData& pack = m_saveData.languageDic[ZephTools::GetEnumName(language)];
  const std::string version = pack.dic.empty() ? "-1" : pack.version;
  NetConfigDataLoader::RequestLanguageConfig(this, language, version, version == "-1", std::move(onAnswer));
}

void LanguageProxy::OnFinishLoadLanguageConfig(const FinishLoadLanguageConfigArgs& args)
{
  if (!args.config || args.config->dic.empty())
    return Log::Info("当前多语言不需要更新");
  const std::string name = ZephTools::GetEnumName(args.languageKey);
  NetLanguageData& pack = m_saveData.languageDic[name];
  if (!args.config->version.empty())
    pack.version = args.config->version;
  const std::size_t before = pack.dic.size();
  for (const auto& [key, text] : args.config->dic)
    pack.dic.insert_or_assign(key, text);
  const std::size_t added = pack.dic.size() - before;
  Log::Info(Format("更新多语言{0}, 本次新增{1}条, 更新{2}条, 语言包总共{3}条数据", name, added,
                   args.config->dic.size() - added, pack.dic.size()));
  WriteToFile();
}

}  // namespace vessa
