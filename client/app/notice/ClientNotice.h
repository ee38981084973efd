#pragma once
#include "client/app/notice/NoticeText.h"
#include "client/core/Singleton.h"
#include "engine/draw/Texture.h"

namespace ClientData {

/// What the operators announce on the login screen: three title lines, a text, and up to three pictures. Copies of the
/// last notice are kept on this device. It is forgotten once the player is in the game.
class ClientNotice : public CSingleton<ClientNotice>, public Owner, public NoticeText {
public:
    static constexpr int kPictures = 3;

    std::array<Shared<const Texture>, kPictures> textureNotice;
    bool downloadHaveDone = false; // all pictures of some download were answered

    ClientNotice();

    /// The callback gets false for each part that fails and each missing picture. It gets true once, when the text and all
    /// pictures have been answered.
    void DownloadNotice(Callback<bool> isOK);
    void DownloadNoticeContent(Callback<bool> isOK);
    void DownloadNoticeImage(Callback<bool> isOK);

    bool IsEmpty() const; // neither words nor pictures
    void Clear();

private:
    void RegisterMessage();
    void RemoveMessage();
    void CreateRoleSucceedHandle();
    void FetchContent(Callback<bool> isOK, Callback<> ended);

    Lifetime m_registered;
};

} // namespace ClientData
