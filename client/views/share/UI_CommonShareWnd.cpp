/*
 * Shows a share button over another window and, on a tap, saves the whole screen as a picture and
 * passes its path on for sharing. CreateUI names the window below as the previous one, and
 * OnShowWnd places the logo, the QR code and the buttons by it. A tap runs Capture, which swaps
 * the button for the two stamps, waits for SaveScreen and swaps them back before it shares.
 */
#include "client/views/share/UI_CommonShareWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/app/PackageConfig.h"
#include "client/platform/VoskSDKManager.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/share/ScreenPicture.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_CommonShareWnd, ui_common_share, ui_facebook)

namespace {

constexpr std::string_view kFolder = "Share/";
constexpr std::string_view kCapture = "CutImage.png";

/// Where things stand, by the window below.
struct Places {
    Vec2 m_logo, m_qrCode, m_buttons;
};

// The logo's x over ui_item_reward depends on the screen, so it is worked out at each showing: a
// width of 1920 gives 960.
Places PlacesOver(UIFlag window)
{
    switch (window) {
    case UIFlag::ui_item_reward: return {{Screen::Width() / 2, -75}, {-30, 30}, {0, -267}};
    case UIFlag::ui_settlement:
    case UIFlag::ui_starlight_theatre_settlement: return {{252, -46}, {-716, 174}, {-54, -311}};
    case UIFlag::ui_wedding: return {{190, -75}, {-30, 30}, {530, -300}};
    default: return {{140, -75}, {-30, 30}, {0, -267}};
    }
}

} // namespace

/* static */ void UI_CommonShareWnd::CreateUI(Lifetime& opener, UIFlag preUI)
{
    if (FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Facebook))
        opener.Run(UIManager::OpenAsync(UIFlag::ui_common_share, {.previous = preUI}), TaskHost::UI); // It may go meanwhile.
}

/* static */ void UI_CommonShareWnd::HideUI()
{
    if (UIManager::IsUIShowing(UIFlag::ui_common_share))
        UIManager::HideUIWnd(UIFlag::ui_common_share);
}

void UI_CommonShareWnd::InitWndOnStart()
{
    for (SceneObject* button : {btnFBShare.Get(), btnShare.Get()})
        if (button)
            OnClick(*button, {this, &UI_CommonShareWnd::OnClickShare});
    txShareLogo->Object().SetActive(false);
    txShareQRCode->Object().SetActive(false);
    // The logo can take its picture's size only once that has come, hence the callback. The QR
    // code is not resized here.
    m_logoImage.Show(*txShareLogo, New<ImageAssetItem>(kFolder, "logo"), m_life([this] { txShareLogo->MakePixelPerfect(); }));
    m_qrCodeImage.Show(*txShareQRCode, New<ImageAssetItem>(kFolder, "qrcode"));
}

void UI_CommonShareWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Places places = PlacesOver(PreUIID());
    txShareLogo->Object().SetLocalPosition(Vec3(places.m_logo, 0));
    txShareQRCode->Object().SetLocalPosition(Vec3(places.m_qrCode, 0));
    for (SceneObject* button : {btnFBShare.Get(), btnShare.Get()})
        if (button)
            button->SetLocalPosition(Vec3(places.m_buttons, 0));
}

void UI_CommonShareWnd::OnClickShare() { m_shown.Run(Capture()); }

Task<> UI_CommonShareWnd::Capture()
{
    // Chosen once, before anything is hidden: asking ActiveSelf() again later would find btnShare
    // inactive and pick the other button.
    const Ref<SceneObject> button(btnShare && btnShare->ActiveSelf() ? btnShare.Get() : btnFBShare.Get());
    const auto showStamps = [&](bool isShown) {
        button->SetActive(!isShown);
        txShareLogo->Object().SetActive(isShown);
        txShareQRCode->Object().SetActive(isShown && PackageConfig::IsCN());
    };
    // The stamps must be on before SaveScreen is awaited, since it captures the next frame.
    showStamps(true);
    const std::string path = Files::InData(kCapture);
    const bool isWritten = co_await SaveScreen(path, 0, 0, Screen::Width(), Screen::Height());
    co_await NextFrame();
    // This runs after a failed write too, so that the button comes back.
    showStamps(false);
    if (!Refused({{!isWritten, "Photo_NotSaved"}}))
        VoskSDKManager::Singleton().share(GameConfig::ShareType::SHARE_IMAGE, path, {this, &UI_CommonShareWnd::HandleResult});
}

void UI_CommonShareWnd::HandleResult() { UIMessageMgr::ShowMessageTips(Localization::Get("分享成功")); }

} // namespace Modules::UI
