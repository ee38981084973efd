/*
 * Fills the plate over a character's head and arranges its optional parts around the name. Show
 * writes the name before it places the VIP icon, because the icon, like the ring, is placed by the
 * printed width of that label. Ring, moving title and party panel sit in effect slots, so each can
 * still be loading when another call arrives. The party panel covers the rest of the plate, and
 * the parts it switched off are remembered until it goes. Hide empties the slots and turns the
 * children on again, ready for the next Show.
 */
#include "client/figures/plates/UI_Billboard_CharacterTop.h"

#include "client/config/progress/QuestTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/UIFlag.h"
#include "client/figures/plates/RoomStateStyle.h"
#include "client/figures/plates/UI_YachtPlayerHeadInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/plates/PlateSpacing.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/views/person/UI_VIPIcon.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_CharacterTop)

namespace {

void SetHeightOf(SceneObject& object, float y) { object.SetLocalPosition({object.LocalPosition().x, y, 0}); }

} // namespace

void UI_Billboard_CharacterTop::Show(const CharacterTopParam& param)
{
    FollowPos().isAutoScale = true;
    FollowPos().QuickUpdate();
    RoleID = param.roleID;
    // The tag is written on each Show, so a plate that passes from the player to another role
    // loses kOwn.
    Object().SetTag(std::string(RoleID == ClientPlayer::Singleton().RoleID() ? PlateSpacing::kOwn : ""));
    lbl_Name->SetText(PlainText(param.name));
    ClearRoomState();
    ShowDanceGroupName(param.danceGroupName);
    ShowTitle(param);
    Object().SetActive(true);
    // This comes after SetText, since ShowVip measures the printed name.
    ShowVip(param.vipLevel, param.isHideVIP);
}

void UI_Billboard_CharacterTop::ShowDanceGroupName(const std::string& danceGroupName)
{
    const bool hasGroup = !danceGroupName.empty();
    // A group line needs room: with one the name rises from 0 to 27 and the title from 40 to 70.
    SetHeightOf(*obj_Title, hasGroup ? 70 : 40);
    SetHeightOf(lbl_Name->Object(), hasGroup ? 27 : 0);
    lbl_DanceName->SetText(Format("<{0}>", PlainText(danceGroupName)));
    lbl_DanceName->Object().SetActive(hasGroup);
}

void UI_Billboard_CharacterTop::ShowTitle(const CharacterTopParam& param)
{
    const Row<Item_t_title> title = Config_t_title::Singleton().GetConfig(param.titleId);
    const float height = param.danceGroupName.empty() ? 40 : 60;
    // The old moving title goes first, so a change to a plain title, or to none, leaves nothing of
    // it behind.
    DestrotEffectTitleObj();
    // A title without a table row counts as not common, and SwithOptimize below then hides
    // obj_Title.
    m_isShowCommonTitle = title && title->f_TitleType == 0;
    if (m_isShowCommonTitle) {
        spr_TitleBg->SetSprite(title->f_TextBG);
        lbl_Title->SetKey(title->f_TitleName_old);
        SetHeightOf(*obj_Title, height);
    } else if (title && title->f_TitleType == 1 && !title->f_TextBG.empty()) {
        // The moving title hangs beside obj_Title, not under it, so it stays visible while
        // obj_Title is switched off. It sits 3 higher: at 43, or at 63 above a group line.
        m_effectTitle.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, title->f_TextBG), *obj_Title->Parent(),
            {.m_position = {0, height + 3, 0}});
    }
    // The setting has the last word on visibility, so it is applied once both kinds of title are
    // settled.
    SwithOptimize(ClientSetting::Singleton().IsOpenClothOptimize());
}

void UI_Billboard_CharacterTop::SwithOptimize(bool isOpen)
{
    obj_Title->SetActive(m_isShowCommonTitle && !isOpen);
    SetEffectTitleState(!isOpen);
}

void UI_Billboard_CharacterTop::SetEffectTitleState(bool active)
{
    if (active)
        m_effectTitle.Restart();
    else
        m_effectTitle.Hide();
}

void UI_Billboard_CharacterTop::DestrotEffectTitleObj() { m_effectTitle.Clear(); }

void UI_Billboard_CharacterTop::ClearEffectTitle()
{
    m_ring.Clear();
    // With the flag down, a later SwithOptimize(false) does not bring the plain title back.
    m_isShowCommonTitle = false;
    DestrotEffectTitleObj();
}

void UI_Billboard_CharacterTop::ShowVip(u16 vipLevel, bool hideVIP)
{
    const int level = hideVIP ? 0 : vipLevel;
    // The icon stands to the left of the name. A name 101 wide gives floor(50.5) = 50 and so x =
    // -85.
    const Vec3 place(-35 - std::floor(lbl_Name->PrintedSize().x / 2), -4, 0);
    // An icon that exists is reused, and it is told of level 0 too. A new one is made just for a
    // level above 0, and if the template is there.
    if (m_vipIcon)
        m_vipIcon->SetVipLevel(level, place);
    else if (level > 0 && UI_VIPIcon::Template())
        m_vipIcon = &UI_VIPIcon::AddNewVipIcon(level, lbl_Name->Object(), place, 0.8f, false);
}

void UI_Billboard_CharacterTop::ShowRing(bool isWaitRoom, u32 ringId)
{
    m_isWaitRoom = isWaitRoom;
    const Row<Item_t_marry_ring> ring = Config_t_marry_ring::Singleton().GetConfig(static_cast<u16>(ringId));
    if (!ring || ringId == 0)
        return m_ring.Clear();
    // The ring may appear later than this call, so RingPos runs as its callback. Until then
    // RingPos finds no ring and does nothing.
    m_ring.Show(EffectAssetHelp::Subfolder_UI_Ring, ring->f_RingEffect, lbl_Name->Object(),
        {.m_onShown = {this, &UI_Billboard_CharacterTop::RingPos}});
}

void UI_Billboard_CharacterTop::RingPos()
{
    constexpr int kClearance = 30; // A long state text, as English has them, pushes the ring further out.
    const int name = static_cast<int>(lbl_Name->PrintedSize().x), state = static_cast<int>(lbl_Ready->PrintedSize().x);
    // The second term wins once the state is wider than 60. Name 100 and state 80 give max(150,
    // 160) = 160; outside a waiting room the same name gives 80.
    const int x = m_isWaitRoom ? std::max((name + state) / 2 + 60, name / 2 + state + kClearance) : name / 2 + 30;
    if (SceneObject* ring = m_ring.Shown())
        ring->SetLocalPosition(Vec3(x, 0, 0));
}

void UI_Billboard_CharacterTop::ShowSelfPartyScore(u32 score, bool isShow, bool isTarget)
{
    if (!isShow)
        return DestroyPartyGameAsset();
    m_currentScore = score;
    if (SceneObject* panel = m_partyPanel.Shown())
        return panel->GetBelow<UI_YachtPlayerHeadInfo>()->SetScore(score);
    // Neither shown nor empty means that the panel is still loading. The score stored above is
    // enough, as fill reads m_currentScore when the panel arrives.
    if (!m_partyPanel.IsEmpty())
        return;
    for (SceneObject* child : Object().Children())
        if (child->ActiveSelf()) {
            child->SetActive(false);
            m_coveredByParty.emplace_back(child);
        }
    const auto fill = [this, isTarget](SceneObject* panel) {
        UI_YachtPlayerHeadInfo* info = panel ? panel->GetBelow<UI_YachtPlayerHeadInfo>() : nullptr;
        // If the panel did not load, the covered parts come back at once.
        if (!info)
            return DestroyPartyGameAsset();
        info->SetName(lbl_Name->Text());
        info->SetScore(m_currentScore);
        info->SetAimShow(isTarget);
    };
    m_partyPanel.Show(New<WidgetAssetItem>(UIFlag::ui_select_room, "ui_yachtplayerinfo"), Object(), {.m_onShown = m_life(fill)});
}

void UI_Billboard_CharacterTop::DestroyPartyGameAsset()
{
    m_partyPanel.Clear();
    // The exchange empties the list before the loop, so a second call restores nothing twice. A
    // child may have gone in the meantime, hence the test.
    for (const Ref<SceneObject>& covered : std::exchange(m_coveredByParty, {}))
        if (covered)
            covered->SetActive(true);
}

void UI_Billboard_CharacterTop::Hide()
{
    UI_Billboard::Hide();
    ClearEffectTitle();
    DestroyPartyGameAsset();
    // Everything is switched on for the next user of the plate; Show then turns off the state, the
    // group line and the title where they are not wanted.
    for (SceneObject* child : Object().Children())
        child->SetActive(true);
}

// ---- The state in a waiting room

void UI_Billboard_CharacterTop::ShowRoomState(std::string_view key, std::string_view format, const Color& outline)
{
    lbl_Ready->m_effectColor = outline;
    lbl_Ready->SetText(Format(format, Localization::Get(key)));
    lbl_Ready->Object().SetActive(true);
    // The state's width has just changed, and in a waiting room the ring stands beyond it.
    RingPos();
}

void UI_Billboard_CharacterTop::ClearRoomState() { lbl_Ready->Object().SetActive(false); }
void UI_Billboard_CharacterTop::ShowRoomStateOwner()
{
    ShowRoomState("WaitRoom_Owner", RoomStateStyle::LblFormatOwner, RoomStateStyle::LblEffectOwne);
}
void UI_Billboard_CharacterTop::ShowRoomStateReady()
{
    ShowRoomState("WaitRoom_Ready", RoomStateStyle::LblColorFormatReady, RoomStateStyle::LblEffectReady);
}
void UI_Billboard_CharacterTop::ShowRoomStateBusy()
{
    ShowRoomState("WaitRoom_Busy", RoomStateStyle::LblColorFormatBusy, RoomStateStyle::LblEffectBusy);
}
void UI_Billboard_CharacterTop::ShowRoomStateUnReady()
{
    ShowRoomState("WaitRoom_UnReady", RoomStateStyle::LblColorFormatUnReady, RoomStateStyle::LblEffectUnReady);
}
void UI_Billboard_CharacterTop::ShowRoomAudience()
{
    ShowRoomState("旁观", RoomStateStyle::LblColorFormatAudience, RoomStateStyle::LblEffectAudience);
}

} // namespace Modules::UI
