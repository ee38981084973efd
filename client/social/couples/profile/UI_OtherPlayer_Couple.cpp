/*
 * Shows the couple tab of another player's profile in three stages. Reset paints what the profile
 * already holds and asks for the partner; AskForCouple puts both on the stage and requests the
 * couple's record; ShowCouple fills in the declarations and the intimacy from the reply. Each
 * stage relies on members that the one before has stored. Leave ends the visit and clears the
 * stage.
 */
#include "client/social/couples/profile/UI_OtherPlayer_Couple.h"

#include "client/assets/AssetHelp.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/DateTime.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/diary/LoverDiaryWindows.h"
#include "client/social/couples/letters/RelationWindows.h"
#include "client/social/couples/profile/UICoupleCtrl.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"

namespace Modules::UI {

COMPONENT(UI_OtherPlayer_Couple)

void UI_OtherPlayer_Couple::Awake()
{
    m_BtnDiary->OnClick({this, &UI_OtherPlayer_Couple::ClickOpenDiary});
    m_BtnExpressLove->OnClick({this, &UI_OtherPlayer_Couple::ClickExpressLove});
}

void UI_OtherPlayer_Couple::Reset(const Shared<OtherPlayerInfo>& otherPlayerInfo, PreviewHolder& stage)
{
    m_selfInfo = otherPlayerInfo;
    m_stage = &stage;
    // The former visit ends before the new callbacks are bound to m_visit, so the two profiles
    // don't share one.
    m_visit.End();
    m_SearchCouple->SetActive(m_selfInfo->IsSingle());
    // A confession needs two single players: the one shown and the local one.
    m_BtnExpressLove->Object().SetActive(m_selfInfo->IsSingle() && ClientCouple::Singleton().Single());
    m_CoupleRoot->SetActive(!m_selfInfo->IsSingle());
    // The diary button stays hidden until ShowCouple has stored the two records that its click
    // passes on.
    m_BtnDiary->Object().SetActive(false);
    if (m_selfInfo->IsSingle())
        return;
    m_PlayerHeadLeft->Show(m_selfInfo->BaseInfo());
    m_PlayerHeadRight->Ask(
        m_selfInfo->CoupleID(), m_visit([this](const Shared<OtherPlayerInfo>& partner) { AskForCouple(partner); }));

    // A day of 0 means that the couple isn't married. The wedding line is hidden then, and neither
    // date nor ring is looked up.
    const u32 weddingDay = m_selfInfo->CoupleDayData();
    m_weddingLine->SetActive(weddingDay != 0);
    if (weddingDay == 0)
        return;
    const DateTime date = CommonFunc::ConvertIntDateTime(weddingDay);
    // Month and day are padded to two digits, as in 2021/03/05.
    m_labelMarryDate->SetText(Format("{0:D4}/{1:D2}/{2:D2}", date.Year(), date.Month(), date.Day()));
    if (const Row<Item_t_marry_ring> ring = Config_t_marry_ring::Singleton().GetConfig(m_selfInfo->RingID()))
        m_effectRing.Show(EffectAssetHelp::Subfolder_UI_Ring, ring->f_RingEffect, *m_coupleRing);
    else
        m_effectRing.Clear();
}

void UI_OtherPlayer_Couple::AskForCouple(const Shared<OtherPlayerInfo>& partner)
{
    // Stored before the request goes out, because the diary button that ShowCouple reveals needs
    // the partner's id, name and sex.
    m_otherInfo = partner;
    AppInterface::Requests<CoupleRequests>().SendMsg_Couple_GetCoupleInfo(
        m_selfInfo->RoleID(), Masked(this, &UI_OtherPlayer_Couple::ShowCouple));
    // A card id without a table row gives no mount, and the pair is then shown without a ride.
    const Row<Item_t_animation_card> mount = Config_t_animation_card::Singleton().GetConfig(m_selfInfo->HorseCardID());
    m_animCouple = &m_stage->Object().Need<AnimationCouple>();
    m_animCouple->Reset(*m_stage, PreviewHolder::Look::Of(*m_selfInfo), PreviewHolder::Look::Of(*partner),
        m_selfInfo->CoupleActions, m_visit([this, mount] {
            if (mount)
                m_animCouple->Ride(mount->f_item);
        }),
        bool(mount));
}

void UI_OtherPlayer_Couple::ShowCouple(const GameMSG_S2C_GetCoupleInfoResult& reply)
{
    // The records are copied out of the reply, since the diary can be opened long after this
    // handler has returned.
    m_CoupleInfo = MakeShared<CCoupleInfo>(reply.m_coupleInfo);
    m_CoupleDiary = MakeShared<CoupleDiary>(reply.m_coupleDiary);
    m_BtnDiary->Object().SetActive(FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_CoupleDiary));
    // Both sides come from the same record and differ just by the role id. The helpers of the
    // player's own tab supply the default words and the limits of the bar.
    m_labelLoveDeclarationLeft->SetText(PlainText(UI_CoupleInfo::GetDeclaration(*m_CoupleInfo, m_selfInfo->RoleID())));
    m_labelLoveDeclarationRight->SetText(PlainText(UI_CoupleInfo::GetDeclaration(*m_CoupleInfo, m_selfInfo->CoupleID())));
    UI_CoupleInfo::ShowIntimacy(
        m_CoupleInfo->m_nIntimacy, "LV{0}", *m_labelIntimacyLevel, *m_BarIntimacyExp, *m_labelIntimacyExp);
}

void UI_OtherPlayer_Couple::ClickOpenDiary()
{
    UI_LoverDiaryWnd::CreateWnd(false, m_CoupleInfo, m_CoupleDiary,
        UI_LoverDiaryWnd::ColorAuthors(m_selfInfo->RoleID(), m_selfInfo->Name(), m_selfInfo->RoleSex(), m_otherInfo->RoleID(),
            m_otherInfo->Name(), m_otherInfo->RoleSex()));
}

void UI_OtherPlayer_Couple::ClickExpressLove()
{
    // Whether the player is online is checked at the click, and a refusal keeps the confession
    // window from opening.
    if (!Refused({{!UI_ExpressLoveWnd::IsOnline(m_selfInfo->RoleID()), "该玩家不在线"}}))
        UIManager::Open(UIFlag::ui_express_love, {.data = m_selfInfo->RoleID(), .previous = UIFlag::ui_other_player_info_new});
}

bool UI_OtherPlayer_Couple::Leave()
{
    m_visit.End();
    // Taking the reference out makes a second Leave return false. The same result tells the caller
    // that no couple was put on the stage, for instance for a single player.
    const Ref<AnimationCouple> shown = std::exchange(m_animCouple, nullptr);
    if (!shown)
        return false;
    shown->Dispose();
    return true;
}

} // namespace Modules::UI
