// The window that creates a wedding room, and the letter that invites to one.

#include "client/assets/AssetItems.h"
#include "client/config/room/SceneTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/lobby/UI_CreateRoomWnd.h"
#include "client/social/couples/MarryCommonDef.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/person/PersonCell.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

/// Collects the name, the password and the scene of a new wedding room, and hands them to the room's director.
class UI_CreateMarryRoomWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_CancelBtn);
    WIDGET(SceneObject, closeBtn);
    WIDGET(SceneObject, m_MakeSureBtn);
    WIDGET(UIInput, m_RoomName);
    WIDGET(UIInput, m_Password);
    WIDGET(CreateRoomContentGrid, m_CreateRoomContentGrid);
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, roomNameLal);

public:
    void InitWndOnAwake() override
    {
        OnClick(*m_CancelBtn, {this, &UI_CreateMarryRoomWnd::Close});
        OnClick(*closeBtn, {this, &UI_CreateMarryRoomWnd::Close});
        OnClick(*m_MakeSureBtn, {this, &UI_CreateMarryRoomWnd::CreateRoom});
        // On submit the field takes back the result of Name(), so the player sees the name in the
        // form that CreateRoom will send.
        m_RoomName->m_onSubmit.Add(m_life([this](UIInput* input) { input->SetValue(Name()); }));
    }

    void RegisterMessage() override
    {
        // The event brings no scene with it: SetRoomName asks the grid which scene is current.
        Messenger::AddListener(
            MessengerEventDef::RefreshCreateRoomSceneName, {m_shown, this, &UI_CreateMarryRoomWnd::SetRoomName});
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        titleLbl->SetKey("创建婚房");
        // Name() recognises this default by comparing the field with the same localized text.
        m_RoomName->SetValue(Localization::Get("CreateRoom_MarryName"));
        m_CreateRoomContentGrid->InitAllItems(
            Config_t_scene::Singleton().GetRoomDatasByType(static_cast<i32>(CreateRoomType::MarryRoom)));
        // This must follow InitAllItems, since the label is looked up from the grid's current
        // scene.
        SetRoomName();
    }

private:
    std::string Name() const
    {
        constexpr i32 kWidest = 12;
        const std::string& typed = m_RoomName->Value();
        // An untouched default name passes uncut, whatever its width; other text goes through
        // GetStringByLength with the limit of 12.
        return typed == Localization::Get("CreateRoom_MarryName") ? typed : CommonFunc::GetStringByLength(typed, kWidest);
    }

    void SetRoomName()
    {
        // A scene id without a row in the table leaves the label with its former text.
        if (const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(m_CreateRoomContentGrid->CurrSceneId()))
            roomNameLal->SetText(scene->f_SceneName());
    }

    void CreateRoom()
    {
        const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current();
        // A missing director and an empty scene list are refused with the same message, and the
        // first test also guards the dereference below. Only the name is shortened; the password
        // goes out as typed.
        if (!Refused({{!director || m_CreateRoomContentGrid->totalSceneCount() == 0, "Room_NotOpenYet"}}))
            director->CreateMarryRoom(Name(), m_Password->Value(), static_cast<i32>(m_CreateRoomContentGrid->CurrSceneId()));
    }
};
WINDOW(UI_CreateMarryRoomWnd, ui_create_marry_room, ui_select_room)

/// A couple's invitation to their wedding. It is opened with the RoomInviterInfo.
class UI_MarryLetterWnd : public UI_VagueBackgroundWnd {
    WIDGET(UITexture, txBG);
    WIDGET(SceneObject, btnOK);
    WIDGET(SceneObject, btnCancel);
    WIDGETS(PersonCell, m_hosts, 2);
    WIDGETS(UILabel, m_names, 2);

public:
    void InitWndOnAwake() override
    {
        UI_VagueBackgroundWnd::InitWndOnAwake();
        OnClick(*btnCancel, m_life([this] {
            Invitations::Singleton().TurnDownShown();
            CloseWindow();
        }));
        OnClick(*btnOK, m_life([this] {
            // A copy is taken first, so the jump at the end does not depend on what AcceptShown
            // and Close do to the window's state. GotoInvitersRoom runs last, once the letter has
            // been answered and closed.
            const RoomInviterInfo invitation = m_inviterInfo;
            Invitations::Singleton().AcceptShown();
            Close();
            GameLogic::GotoInvitersRoom(invitation);
        }));
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        UI_VagueBackgroundWnd::OnShowWnd(wndData);
        m_bgAsset.Show(*txBG, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "BG_MarryLetter"));
        // The record is copied because btnOK needs it at a later click, long after this call's
        // wndData.
        if (const RoomInviterInfo* invitation = wndData.Get<RoomInviterInfo>())
            m_inviterInfo = *invitation;
        for (int i = 0; i < 2; ++i) {
            // The list may hold fewer hosts than the two slots. With one entry, slot 0 is filled
            // and slot 1 is hidden before the index could run past the end; entries beyond the
            // second are not shown.
            const bool isKnown = static_cast<std::size_t>(i) < m_inviterInfo.m_listInfo.size();
            m_hosts[i].Object().SetActive(isKnown);
            m_names[i].Object().SetActive(isKnown);
            if (!isKnown)
                continue;
            const InviterInfo& host = m_inviterInfo.m_listInfo[static_cast<std::size_t>(i)];
            m_hosts[i].Show(Person{host.m_nRoleId, static_cast<Sex_Type>(host.m_nSex), host.m_strName});
            m_names[i].SetText(PlainText(host.m_strName));
            m_names[i].SetColor(MarryCommonDef::GetLoversNameColor(host.m_nSex));
        }
    }

    void OnHideWnd() override
    {
        UI_VagueBackgroundWnd::OnHideWnd();
        // OnShowWnd fills this slot anew at each opening.
        m_bgAsset.Clear();
    }

private:
    RoomInviterInfo m_inviterInfo;
    ImageSlot m_bgAsset;
};
WINDOW(UI_MarryLetterWnd, ui_marry_letter, ui_select_room)

} // namespace Modules::UI
