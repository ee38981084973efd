/*
 * Connects the dance window's buttons and toggles with the stage, the camera, the sound and the
 * settings. InitButtons loads the saved settings into the toggles, and from then on each toggle's
 * handler reads its toggle, applies the value and saves it. The list of buttons folds away on a
 * click and unfolds on a swipe. Leaving goes through a question first.
 */
#include "client/core/app/AppInterface.h"
#include "client/dance/hud/UI_Dance.h"
#include "client/dance/round/DanceModule.h"
#include "client/role/room/ClientRoom.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

// The dance window's foldable list of buttons.

namespace Modules::UI {

namespace {

constexpr float kUnfoldSwipe = 50, kButtonStep = 60;

// Outside a room, or while the player's own entry is missing, the answer is no, and leaving then
// follows the path of a dancer.
bool IsSpectator()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    return room.isInRoom && room.meInfo && room.meInfo->roleRoomType == RoleRoomType::Audience;
}

} // namespace

void UI_Dance::InitButtons()
{
    OnClick(*m_btnBack, {this, &UI_Dance::onClickBackBtn});
    OnClick(*m_ChatBtn, {this, &UI_Dance::onClickChatBtn});
    OnClick(*m_btnHideBtnList, {this, &UI_Dance::OnClickHideBtnList});
    UIEventListener& handle = UIEventListener::Get(*m_btnShowBtnList);
    handle.m_onPress.Set({this, &UI_Dance::OnShowBtnListPress});
    handle.m_onDrag.Set({this, &UI_Dance::OnShowBtnListDrag});

    ClientSetting& setting = ClientSetting::Singleton();
    // The handler is attached after the value is set, and it is called by hand only for a toggle
    // that is off.
    const auto bind = [this](UIToggle& toggle, bool isOn, void (UI_Dance::*onChange)()) {
        toggle.Set(isOn, false);
        toggle.m_onChange.Set({this, onChange});
        if (!isOn) // A round begins with everything on.
            (this->*onChange)();
    };
    bind(*m_ToggleScene, setting.IsOpenScene(), &UI_Dance::OnClickSceneToggle);
    bind(*m_ToggleMusic, setting.IsOpenAudioEffect(), &UI_Dance::OnClickMusicToggle);
    bind(*m_ToggleCam, setting.IsOpenCameraMove(), &UI_Dance::OnClickCamToggle);
    bind(*m_ToggleNpc, setting.IsOpenNpc(), &UI_Dance::OnClickNpcToggle);
}

void UI_Dance::OnClickHideBtnList()
{
    m_btnList->SetActive(false);
    m_btnShowBtnList->SetActive(true);
}

void UI_Dance::OnShowBtnListPress() { m_pressPos = UITouches::LastPosition(); }

void UI_Dance::OnShowBtnListDrag()
{
    const Vec2 way = UITouches::LastPosition() - m_pressPos;
    // The swipe must cover 50 and go right more than up or down. A way of (30, 30) is only about
    // 42 long and does nothing.
    if (glm::length(way) < kUnfoldSwipe || way.x < std::abs(way.y))
        return;
    m_btnList->SetActive(true);
    m_btnShowBtnList->SetActive(false);
}

void UI_Dance::ShowNpcToggle()
{
    // The message may come more than once, and each pass below would push the hide button one more
    // step aside.
    if (m_ToggleNpc->Object().ActiveSelf())
        return;
    m_ToggleNpc->Object().SetActive(true);
    m_btnHideBtnList->SetLocalPosition(m_btnHideBtnList->LocalPosition() + Vec3(kButtonStep, 0, 0));
}

void UI_Dance::HideAllToggleBtn()
{
    // The handle goes as well, or a swipe could bring the list back.
    m_btnList->SetActive(false);
    m_btnShowBtnList->SetActive(false);
}

void UI_Dance::OnClickSceneToggle()
{
    // During show time the stage stays as it is. OnEndShowTime calls this method again and so
    // applies the toggle's value late.
    if (m_isInShowTime)
        return;
    AppInterface::GetDanceModule().ShowStage(m_ToggleScene->Value());
    // OnEndShowTime also calls this when nobody has touched the toggle, so an unchanged value
    // isn't saved again.
    if (ClientSetting& setting = ClientSetting::Singleton(); setting.IsOpenScene() != m_ToggleScene->Value())
        setting.SetIsOpenScene(m_ToggleScene->Value());
}

void UI_Dance::OnClickCamToggle()
{
    AppInterface::GetDanceModule().EnableCameraMove(m_ToggleCam->Value());
    ClientSetting::Singleton().SetIsOpenCameraMove(m_ToggleCam->Value());
}

void UI_Dance::OnClickMusicToggle()
{
    const bool isOn = m_ToggleMusic->Value();
    AudioManager::SetAudioVolume(
        eAudioChannel::Sound_Effect, isOn ? AudioManager::GetAudioVolume(eAudioChannel::Sound_Effect) : 0);
    ClientSetting::Singleton().SetIsOpenAudioEffect(isOn);
}

void UI_Dance::OnClickNpcToggle()
{
    Messenger::Broadcast(m_ToggleNpc->Value() ? ClientRoom::str_NotifyDancingShowNpc : ClientRoom::str_NotifyDancingHideNpc);
    ClientSetting::Singleton().SetIsOpenNpc(m_ToggleNpc->Value());
}

void UI_Dance::onClickBackBtn()
{
    const std::string_view question = IsSpectator() ? "IsSureQuitRoom" : "All_EscPressed"; // A spectator has nothing to lose.
    Lifetime& canQuit = UIEventListener::Get(*m_btnBack).ActiveLife(); // The song may end while she reads.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get(question), {canQuit, this, &UI_Dance::OkHandle});
}

void UI_Dance::OkHandle()
{
    // The role is looked up anew when the answer comes. A spectator leaves the room, while a
    // dancer only ends the dance.
    if (IsSpectator())
        return ClientRoom::Singleton().SendMsgQuitRoom();
    AppInterface::GetDanceModule().FinishDance();
}

void UI_Dance::onClickChatBtn() { UIManager::Open(UIFlag::ui_chat); }

} // namespace Modules::UI
