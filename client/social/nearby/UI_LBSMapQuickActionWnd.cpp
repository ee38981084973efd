/*
 * Lays out a ring of buttons around one player on the map and carries out the action that is
 * pressed. OnShowWnd takes a Content from the window data, moves the root to its position and has
 * ShowItems fill the ring from kMapActions. Each item keeps the player's info and settles in
 * InitInfo whether it can be pressed. A press goes on to the chat, friend, gift, love or profile
 * code, after which the ring is hidden.
 */
#include "client/social/nearby/UI_LBSMapQuickActionWnd.h"

#include <numbers>

#include "client/core/events/MessengerEventDef.h"
#include "client/items/presents/UI_PresentGiftWnd.h"
#include "client/role/others/ChatParam.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_LBSMapQuickActionItem)
WINDOW(UI_LBSMapQuickActionWnd, ui_lbsmap_quick_action, ui_quick_action)

namespace {

// The order here is the order around the ring, and ShowItems takes its count from this table. A
// new action also needs its own case in OnClickBtn, or it opens the profile, and a pair of sprites
// ending in _can and _cant.
constexpr std::pair<QuickActionType, std::string_view> kMapActions[] = {{QuickActionType::Chat, "roomPersonalChat"},
    {QuickActionType::Friend, "roomAddFriend"}, {QuickActionType::Gift, "赠送礼物"}, {QuickActionType::Personal, "个人资料"},
    {QuickActionType::SayLove, "向TA表白"}};

} // namespace

void UI_LBSMapQuickActionItem::InitInfo(const Shared<OtherPlayerInfo>& data, QuickActionType actionType, const Vec3& pos)
{
    m_player = data;
    m_ActionType = actionType;
    Object().SetName(ToLower(NameOf(actionType)));
    Object().SetLocalPosition(pos);
    for (const auto& [type, key] : kMapActions)
        if (type == actionType)
            actionText->SetKey(key);
    OnClick(m_Btn->Object(), {this, &UI_LBSMapQuickActionItem::OnClickBtn});
    SetBtnState(CanBePressed());
}

bool UI_LBSMapQuickActionItem::CanBePressed() const
{
    // On the player's own marker just the profile can be pressed. For other players the love
    // action needs both sides to be single, and the rest are on.
    if (m_player->RoleID() == ClientPlayer::Singleton().RoleID())
        return m_ActionType == QuickActionType::Personal;
    return m_ActionType != QuickActionType::SayLove || (Relation::Single() && m_player->IsSingle());
}

void UI_LBSMapQuickActionItem::SetBtnState(bool isCanClick)
{
    m_Btn->SetSprite(isCanClick ? "canbg" : "cantbg");
    m_Btn->Object().Need<UIButton>().SetOn(isCanClick);
    m_Icon->SetSprite(ToLower(NameOf(m_ActionType)) + (isCanClick ? "_can" : "_cant"));
    actionText->SetAlpha(isCanClick ? 1 : 0.4f); // as in the ring of a room
}

void UI_LBSMapQuickActionItem::OnClickBtn()
{
    const OtherPlayerInfo& player = *m_player;
    switch (m_ActionType) {
    case QuickActionType::Chat:
        UI_ChatWnd::Create(ChatParam{player.RoleID(), player.Name(), player.VipLevel(), player.IsHideVIP(), player.RoleSex()});
        break;
    case QuickActionType::Friend: PlayerActions::FriendApply(player.RoleID(), player.RoleSex(), player.Name()); break;
    case QuickActionType::Gift: UI_PresentGiftWnd::Create(player.RoleID(), player.Name()); break;
    case QuickActionType::SayLove:
        UIManager::Open(UIFlag::ui_express_love, {.data = player.RoleID(), .previous = UIFlag::ui_world});
        break;
    default: PlayerActions::ShowProfile(player.RoleID(), UIFlag::ui_lbsmap); break;
    }
    Messenger::Broadcast(MessengerEventDef::RoomHideQuickOperationPanel);
    UIManager::HideUIWnd(UIFlag::ui_lbsmap_quick_action);
}

// ---- The ring

void UI_LBSMapQuickActionWnd::InitWndOnAwake()
{
    // A press on the background only starts hiding m_animWindow; the window itself closes from the
    // hide callback that is set next.
    OnClick(*m_bgBtn, {m_animWindow.Get(), &BackAndForthWindow::Hide});
    m_animWindow->SetOnHide({this, &UI_LBSMapQuickActionWnd::Close});
    m_listWidget.Make(*m_ring, *m_template);
}

void UI_LBSMapQuickActionWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Content* content = wndData.Get<Content>();
    if (!content)
        return Close();
    m_effect.Show(EffectAssetHelp::Subfolder_UI_WaitRoom, "uifx_jiesuan", *m_root);
    m_root->SetLocalPosition(content->WidgetPos);
    ShowItems(content->PlayerInfo);
}

void UI_LBSMapQuickActionWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_effect.Clear();
}

void UI_LBSMapQuickActionWnd::ShowItems(const Shared<OtherPlayerInfo>& player)
{
    constexpr float kRadius = 160;
    const std::size_t count = player ? std::size(kMapActions) : 0;
    m_listWidget.Show(count, [&](UI_LBSMapQuickActionItem& item, int i) {
        // With five actions the step is 72 degrees: item 0 sits at (160, 0) and item 1 near (49,
        // 152). A null player makes the count 0, so the ring stays empty.
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(count);
        item.InitInfo(player, kMapActions[i].first, Vec3(std::cos(angle), std::sin(angle), 0) * kRadius);
    });
}

} // namespace Modules::UI
