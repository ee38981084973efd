/*
 * Searches for single players and shows one of three views: the start, the list or the note that
 * nobody was found. Both search buttons send the same request, and OnAnswer picks the view from
 * the reply. The cells of the list open the confession window for their player.
 */
#include "client/social/couples/profile/UI_SearchCouple.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/role/others/Friends.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_SearchLoverTargetWidget)
COMPONENT(UI_SearchCouple)
COMPONENT(UI_SearchCoupleWidget)

void UI_SearchLoverTargetWidget::Reset(const CSinglesInfo& info)
{
    // A sex of 0 is a boy, and other values count as a girl. Name colour and background both
    // follow this.
    const bool isGirl = info.m_nSex != 0;
    m_person->Show(info);
    // The name label is optional: a layout without this object just skips the colouring.
    if (SceneObject* name = Object().FindBelow("m_personName"))
        name->Need<UILabel>().SetText(
            ChatCommonDef::ColoredName(ChatCommonDef::NameColor_Chat, isGirl ? Sex_Type::Girl : Sex_Type::Boy, info.m_strName));
    m_spriteBackground->SetSprite(isGirl ? "s_confession_pink" : "s_headicon_back");
    m_labelStar->SetText(GameHelper::GetConstellationName(static_cast<GameHelper::Constellation>(info.m_nConstellation)));
    m_labelPos->SetText(PlainText(Localization::Get(info.m_strCity)));
    // The role id is captured by value, because info belongs to a list that is local to OnAnswer
    // and gone by the time of a click.
    m_btnConfess->OnClick(m_life([roleID = info.m_nRoleID] {
        UIManager::Open(UIFlag::ui_express_love, {.data = roleID, .previous = UIFlag::ui_personal_info_new});
    }));
}

void UI_SearchCouple::Awake()
{
    m_btnSayLove->OnClick({this, &UI_SearchCouple::OnClickSayLove});
    m_btnSearchAgain->OnClick({this, &UI_SearchCouple::OnClickSayLove});
    m_widgets.Make(*m_singlesGrid, *m_targetTemp);
}

void UI_SearchCouple::ShowOnly(const SceneObject* view)
{
    // The views are compared by address, so exactly the one passed in stays active.
    for (const auto& one : {m_start.Get(), m_listRoot.Get(), m_nobodyFound.Get()})
        one->SetActive(one == view);
}

void UI_SearchCouple::Reset() { ShowOnly(m_start.Get()); }

void UI_SearchCouple::OnClickSayLove()
{
    AppInterface::Requests<CoupleRequests>().SendMsg_Couple_RequestSingleList(Masked(this, &UI_SearchCouple::OnAnswer));
}

void UI_SearchCouple::OnAnswer(const GameMSG_S2C_RequestSingleListResult& reply)
{
    // An error is told as a tip and leaves the current view as it was, including an earlier list.
    if (!reply.m_strError.empty())
        return TellResult(reply.m_strError, Tell::Tip);
    std::vector<CSinglesInfo> singles = reply.m_listSingles;
    // Blacklisted players are removed from a copy, as the reply is const. If no one else remains,
    // the player sees the same view as for an empty reply.
    std::erase_if(singles, [](const CSinglesInfo& info) { return Friends::IsInBlackList(info.m_nRoleID); });
    if (singles.empty())
        ShowOnly(m_nobodyFound.Get());
    else
        ShowList(singles);
}

void UI_SearchCouple::ShowList(const std::vector<CSinglesInfo>& list)
{
    ShowOnly(m_listRoot.Get());
    m_widgets.Show(list.size(), [&](UI_SearchLoverTargetWidget& cell, int i) { cell.Reset(list[i]); });
    // A repeated search reuses the list, which may still be scrolled down from the last result.
    m_widgets.ScrollToStart();
}

} // namespace Modules::UI
