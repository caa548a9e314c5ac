#include "support/FeedbackThirdWindow.h"

#include "engine/files/Files.h"
#include "engine/scene/LayoutItem.h"
#include "engine/widgets/TextureImage.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetUrlDefine.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void FeedbackThirdWindow::ShowView(const FAQEntry& answer)
{
  UIManager::Instance()->ShowWindow<FeedbackThirdWindow>(std::make_shared<UIWindowContextData>("", answer));
}

std::vector<std::variant<std::string, int>> FeedbackThirdWindow::SlicedFAQString(std::string_view text)
{
  constexpr std::string_view mark = "<img_";
  std::vector<std::variant<std::string, int>> blocks;
  const auto addText = [&](std::string_view piece) {
    if (!piece.empty())
      blocks.emplace_back(std::string(piece));
  };
  std::size_t from = 0;
  for (std::size_t at = text.find(mark); at != text.npos; at = text.find(mark, at + 1)) {
    const std::size_t digits = at + mark.size();
    const std::size_t end = text.find_first_not_of("0123456789", digits);
    if (end == text.npos || end == digits || text[end] != '>')
      continue;
    addText(text.substr(from, at - from));
    blocks.emplace_back(ParseHelper::TryParseInt(text.substr(digits, end - digits), 0));
    from = end + 1;
  }
  addText(text.substr(from));
  return blocks;
}

void FeedbackThirdWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const FAQEntry answer = *showData->GetData<FAQEntry>();
  const FAQLevelData* const question = answer->LastLevelData;
  const FAQLevelData* const category = question ? question->LastLevelData : nullptr;
  m_subTitle->SetText(question ? question->DescText : "");
  m_mainTitle->SetText(category ? category->DescText : "");
  Clear();
  for (const auto& block : SlicedFAQString(answer->DescText)) {
    if (const std::string* const text = std::get_if<std::string>(&block))
      AddText(*text);
    else if (const int number = std::get<int>(block); number > 0 && number <= int(answer->Pictures.size()))
      AddPicture(answer->Pictures[number - 1]);
  }
  m_rtScroll->StopMovement();
  m_rtScroll->SetNormalizedPosition({0, 1});
}

void FeedbackThirdWindow::AddText(const std::string& text)
{
  SceneObject& block = m_goTextTemplate->CopyTo(*m_trObjRoot);
  block.Find("text")->Get<Text>()->SetText(text);
  block.SetActive(true);
}

void FeedbackThirdWindow::AddPicture(const std::string& file)
{
  if (SafeName(file).empty())
    return;
  const std::string imageId = file.substr(0, file.rfind('.'));
  NetDataHelper::AddOrModifyUiImage(imageId, NetUrlDefine::GetFAQPictureUrl(file).GetContent());
  SceneObject& block = m_goImageTemplate->CopyTo(*m_trObjRoot);
  block.SetActive(true);
  BaseNetPictureComp& picture = *block.Get<BaseNetPictureComp>();
  // Shows the picture in its own size, but never wider than the column.
  picture.onFinishLoadTexture.Set(this, [this, object = Ref<SceneObject>(&block)](bool hasCome) {
    const auto texture =
        hasCome && object ? object->Find("picture")->Get<TextureImage>()->GetTexture() : nullptr;
    if (!texture)
      return;
    const Vec2 size(float(texture->GetWidth()), float(texture->GetHeight()));
    object->Get<LayoutItem>()->SetPreferredSize(size * std::min(1.0f, m_trObjRoot->GetRect().width / size.x));
  });
  picture.LoadPicture(imageId);
}

void FeedbackThirdWindow::Clear()
{
  for (const auto& child : m_trObjRoot->GetChildren()) {
    if (child.get() != m_goTextTemplate.Get() && child.get() != m_goImageTemplate.Get()) {
      child->SetActive(false);
      child->Destroy();
    }
  }
}

void FeedbackThirdWindow::OnAfterHide(UIWindowContextData*)
{
  Clear();
}

}  // namespace vessa
