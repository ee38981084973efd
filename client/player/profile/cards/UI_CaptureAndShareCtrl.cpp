/*
 * Copies the picture a preview's camera draws into a texture of its own, shows it in a panel, and
 * on request writes it to a PNG file and hands that to the platform's share call. The texture
 * lives from Capture until Discard, which runs on the close button and after sharing; Share needs
 * it in between.
 */
#include "client/player/profile/cards/UI_CaptureAndShareCtrl.h"

#include "client/figures/preview/controls/UIPlayerCtrl.h"
#include "client/platform/VoskSDKManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "engine/io/Files.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_CaptureAndShareCtrl)

void UI_CaptureAndShareCtrl::Awake()
{
    OnClick(*m_buttonClose, {this, &UI_CaptureAndShareCtrl::Discard});
    OnClick(*m_btnShare, {this, &UI_CaptureAndShareCtrl::Share});
}

void UI_CaptureAndShareCtrl::Capture(const PreviewHolder& preview)
{
    Camera* camera = preview.Ctrl().CameraObj();
    if (!camera || !camera->Target())
        return;
    // Rendering now brings the target up to date before its pixels are copied.
    camera->Render();
    const Texture& target = *camera->Target();
    m_textureCapture->SetTexture(MakeShared<Texture>(target.Width(), target.Height(), target.Pixels()));
    Open();
}

void UI_CaptureAndShareCtrl::Share()
{
    const std::string path = Files::InData("cut_personal_bg.png");
    const Bytes png = EncodePng(*m_textureCapture->MainTexture());
    // After a failed write the panel keeps its picture, so Share can run again.
    if (Refused({{!Files::Write(path, std::string(png.begin(), png.end())), "Photo_NotSaved"}}))
        return;
    VoskSDKManager::Singleton().share(GameConfig::ShareType::SHARE_IMAGE, path, {this, &UI_CaptureAndShareCtrl::OnShareFinished});
}

void UI_CaptureAndShareCtrl::OnShareFinished()
{
    UIMessageMgr::ShowMessageTipsById("分享成功");
    Discard();
}

void UI_CaptureAndShareCtrl::Discard()
{
    m_textureCapture->SetTexture(nullptr);
    Shut();
}

} // namespace Modules::UI
