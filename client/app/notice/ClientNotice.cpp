#include "client/app/notice/ClientNotice.h"

#include "client/platform/web/CachedPage.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/script/Show.h"

namespace ClientData {

namespace {

SHOW_TO_SCRIPTS = {
    script::Show<[](Callback<bool> isOK) { ClientNotice::Singleton().DownloadNotice(std::move(isOK)); }>(
        "ClientNotice.DownloadNotice"),
};

constexpr std::array<std::string_view, ClientNotice::kPictures> m_TexID{"first", "second", "third"};

std::string CopyOf(int slot) { return Format("notice/{0}/notice.png", slot + 1); }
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
    textureNotice.fill(nullptr); // a window that still shows one keeps it
}

bool ClientNotice::IsEmpty() const
{
    return titleUp.empty() && titleMiddle.empty() && titleDown.empty() && content.empty() &&
           std::ranges::none_of(textureNotice, [](const Shared<const Texture>& picture) { return static_cast<bool>(picture); });
}

void ClientNotice::DownloadNotice(Callback<bool> isOK)
{
    const Callback<> halfDone = m_life([isOK, open = std::make_shared<int>(2)] {
        if (--*open == 0)
            isOK(true);
    });
    FetchContent(isOK, halfDone);
    DownloadNoticeImage(m_life([isOK, halfDone](bool areAnswered) { areAnswered ? halfDone() : isOK(false); }));
}

void ClientNotice::DownloadNoticeContent(Callback<bool> isOK) { FetchContent(std::move(isOK), {}); }

void ClientNotice::FetchContent(Callback<bool> isOK, Callback<> ended)
{
    Fetch(m_life([this, isOK, ended](bool isAnswered, const std::optional<NoticeText>& words) {
        if (words)
            static_cast<NoticeText&>(*this) = *words;
        else if (!isAnswered)
            isOK(false);
        ended();
    }));
}

void ClientNotice::DownloadNoticeImage(Callback<bool> isOK)
{
    const auto answered = std::make_shared<int>(0);
    for (int slot = 0; slot < kPictures; ++slot)
        CachedPage::Fetch(CopyOf(slot), "notice", "getnoticeimage", {{"order", std::string(m_TexID.at(slot))}}, IsPicture,
            m_life([this, isOK, answered, slot](const PageAnswer& answer) {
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
            }));
}

} // namespace ClientData
