/*
 * Shows friends as assistants of a theatre dance: in a place that can be filled, in a list to
 * choose from, and in the result. The widgets take their state through Reset, and the first two
 * share AssistantPerson for the head. The request window fills its rows from the friends it was
 * given, and a click reports the friend through OnSelected and closes the window.
 */
#include "client/dance/theatre/TheatreAssistants.h"

#include "client/assets/AssetItems.h"
#include "client/config/dance/StarlightTables.h"
#include "client/role/others/Friends.h"
#include "client/role/room/RoomPlayerData.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

// Without a table row for friends the bonus is 0, so callers need no check of their own.
u32 ClientData::AssistScoreAddition()
{
    const Row<Item_t_perform_assist> row =
        Config_t_perform_assist::Singleton().GetByRoleType(static_cast<i32>(AssistType::Friend));
    return row ? row->f_ScoreAddition : 0;
}

namespace {

// The cast comes before the division to keep fractions: 250 gives 2.5 percent, where whole numbers
// would give 2.
std::string AssistBonusText() { return Format(Localization::Get("分数+{0}%"), static_cast<float>(AssistScoreAddition()) / 100); }

Person AssistantPerson(const FriendInfo& info)
{
    return {.m_roleID = info.m_RoleID, .m_sex = info.m_Sex, .m_name = info.m_Name, .m_headFrame = info.frameID};
}

} // namespace

COMPONENT(UI_StarlightTheatreReqButton)
COMPONENT(UI_StarlightTheatreFriendWidget)
COMPONENT(UI_StarlightTheatreAssistPlayerInfo)

void UI_StarlightTheatreReqButton::Reset(const Shared<FriendInfo>& assistant)
{
    m_assistant = assistant;
    m_objNone->SetActive(!assistant);
    m_objExit->Object().SetActive(bool(assistant));
    // A freed place has nobody to show, so the head is only hidden and keeps its last content.
    if (assistant)
        m_objExit->Show(AssistantPerson(*assistant));
}

void UI_StarlightTheatreFriendWidget::Reset(const FriendInfo& candidate)
{
    m_head->Show(AssistantPerson(candidate));
    m_labelName->SetText(Format("{0}  Lv.{1}", PlainText(candidate.m_Name), candidate.m_Level));
    m_labelType->SetKey("好友");
    m_labelScroe->SetText(AssistBonusText());
}

void UI_StarlightTheatreAssistPlayerInfo::Reset(const Shared<RoomPlayerData>& player)
{
    m_textureIcon->Object().SetActive(bool(player));
    m_objTempIcon->SetActive(!player);
    m_labelScoreTip->Object().SetActive(bool(player));
    // The text is set even for an empty place, where the label is already hidden.
    m_labelScoreTip->SetText(AssistBonusText());
    m_labelName->SetText(player ? PlainText(player->roleName) : Localization::Get("无助战玩家"));
    if (player)
        m_photo.ShowHead(*m_textureIcon, player->roleId, player->sextype);
}

namespace Modules::UI {

WINDOW(UI_StarlightTheatreRequestFriendWnd, ui_starlight_theatre_request_friend, ui_starlight_theatre)

void UI_StarlightTheatreRequestFriendWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    // Opened without Content, the window keeps the friends and the callback from before.
    if (const Content* content = wndData.Get<Content>())
        m_content = *content;
    // The rows are made once, and later openings only pass a new count to Show.
    if (!m_widgets.IsMade())
        m_widgets.Make(*m_grid, Template::Of(*m_widgetTemp), {this, &UI_StarlightTheatreRequestFriendWnd::FillWidget});
    m_widgets.Show(m_content.Friends.size());
    m_mascot.Show(*m_textureDabai, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BabaiXiaohuli"));
    m_background.Show(*m_textureBackground, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_Red1"));
}

void UI_StarlightTheatreRequestFriendWnd::FillWidget(UI_StarlightTheatreFriendWidget& widget, int item)
{
    const FriendInfo& candidate = *m_content.Friends.at(static_cast<std::size_t>(item));
    widget.Reset(candidate);
    // The click captures the role id and not the row, so it still means this friend if the row is
    // filled with another one later.
    OnClick(widget.Object(), m_shown([this, roleId = candidate.m_RoleID] { OnClickWidget(roleId); }));
}

// Looks the friend up again in the current friend list. If the friend has gone from it since the
// rows were filled, nothing is reported and the window stays open.
void UI_StarlightTheatreRequestFriendWnd::OnClickWidget(u32 roleId)
{
    for (const Shared<FriendInfo>& present : Friends::ListFriend()) {
        if (present->m_RoleID == roleId) {
            m_content.OnSelected(present);
            return CloseWindow();
        }
    }
}

} // namespace Modules::UI
