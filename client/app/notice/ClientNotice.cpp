#include "client/app/notice/ClientNotice.h"

#include <nlohmann/json.hpp>

#include "client/app/web/CachedPage.h"
#include "client/player/ClientPlayer.h"
#include "engine/base/Json.h"

namespace ClientData {

namespace {

constexpr std::string_view kPage = "notice";
constexpr std::string_view m_noticeContentName = "notice.txt";
constexpr std::string_view m_noticeImageName = "notice.png";
constexpr std::array<std::string_view, ClientNotice::kPictures> m_TexID{"first", "second", "third"};

std::string CopyOf(int slot, std::string_view name) { return Format("notice/{0}/{1}", slot + 1, name); }

bool IsNotice(const std::string& body) { return Json::parse(body, nullptr, false, true).is_object(); }
bool IsPicture(const std::string& body) { return static_cast<bool>(DecodePicture(body)); }

} // namespace

ClientNotice::ClientNotice() { RegisterMessage(); }

void ClientNotice::RegisterMessage()
{
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {m_registered, this, &ClientNotice::CreateRoleSucceedHandle});
}

void ClientNotice::RemoveMessage() { m_registered.End(); }

void ClientNotice::CreateRoleSucceedHandle()
{
    Clear();
    RemoveMessage();
}

void ClientNotice::Clear()
{
    content.clear();
    textureNotice.fill(nullptr);                               // a window that still shows one keeps it
}

bool ClientNotice::IsEmpty() const
{
    return titleUp.empty() && titleMiddle.empty() && titleDown.empty() && content.empty() &&
           std::ranges::none_of(textureNotice, [](const Shared<const Texture>& picture) { return static_cast<bool>(picture); });
}

void ClientNotice::DownloadNotice(Callback<bool> isOK)
{
    DownloadNoticeContent(isOK);
    DownloadNoticeImage(isOK);
}

void ClientNotice::DownloadNoticeContent(Callback<bool> isOK)
{
    CachedPage::Fetch(CopyOf(0, m_noticeContentName), kPage, "getnoticecontent", {}, IsNotice,
                      {m_life, [this, isOK](const PageAnswer& answer) {
                           if (!answer.m_isAnswered)
                               isOK(false);
                           else if (IsNotice(answer.m_body))
                               TakeContent(answer);
                       }});
}

void ClientNotice::TakeContent(const PageAnswer& answer)
{
    const Json notice = ParseJson(answer.m_body);
    titleUp = JsonText(notice, "titleup");
    titleMiddle = JsonText(notice, "titlemiddle");
    titleDown = JsonText(notice, "titledown");
    content = JsonText(notice, "content");
}

void ClientNotice::DownloadNoticeImage(Callback<bool> isOK)
{
    const auto answered = std::make_shared<int>(0);
    for (int slot = 0; slot < kPictures; ++slot)
        CachedPage::Fetch(CopyOf(slot, m_noticeImageName), kPage, "getnoticeimage", {{"order", std::string(m_TexID.at(slot))}}, IsPicture,
                          {m_life, [this, isOK, answered, slot](const PageAnswer& answer) {
                               if (!answer.m_isAnswered)
                                   return isOK(false);
                               if (const Shared<Texture> picture = DecodePicture(answer.m_body))
                                   textureNotice.at(slot) = picture;
                               else
                                   isOK(false);
                               if (++*answered < kPictures)
                                   return;
                               isOK(true);
                               downloadHaveDone = true;
                           }});
}

} // namespace ClientData
