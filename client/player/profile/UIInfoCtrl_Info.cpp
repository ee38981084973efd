/*
 * Runs the info page of the player's own profile. Awake connects clicks and messages; after that
 * the page is drawn from the role record in ClientPlayer. Reset draws everything, ShowValues just
 * the part that changes by itself, and each message is tied to the one it needs. A click on the
 * head opens m_ChangePanel, which leads to the album or the head frames.
 */
#include "client/player/profile/UIInfoCtrl_Info.h"

#include "client/config/player/LevelTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/player/profile/editors/UI_FixHeadFrameWnd.h"
#include "client/player/rename/UI_FixNameWnd.h"
#include "client/progress/blindboxes/ClientBlindBox.h"
#include "client/progress/honours/HonourEvents.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientDressup.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/views/photos/PhotoLoadHelp.h"
#include "engine/draw/TextLayout.h"

namespace Modules::UI {

COMPONENT(UIInfoCtrl_Info)

void UIInfoCtrl_Info::Awake()
{
    OnClick(*m_buttonChangeName, [] { UI_FixNameWnd::CreateUI(false); });
    OnClick(m_SpriteVip->Object(), [] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndRecharge); });
    // Wrapped in m_life because the lambda uses this component; the two handlers above capture
    // nothing and need no such tie.
    OnClick(m_head->Object(), m_life([this] { m_ChangePanel->SetActive(true); }));
    OnClick(*m_ChangePanel, m_life([this] { m_ChangePanel->SetActive(false); }));
    OnClick(*m_spriteMorePhoto, {this, &UIInfoCtrl_Info::OpenAlbum});
    OnClick(*m_SpriteChangeHead, {this, &UIInfoCtrl_Info::OpenAlbum});
    OnClick(*m_SpriteChangeHeadFrame, {this, &UIInfoCtrl_Info::OpenHeadFrames});
    m_SignInput->m_onSubmit.Add({this, &UIInfoCtrl_Info::OnSignSubmit});
    // One loop can serve these events because they all carry no data; an Event with arguments has
    // another type and could not stand in the list.
    for (const Event<>* event : {&ClientPlayer::str_ChangeInfoRes, &ClientPlayer::str_ChangeNickNameResHandle,
             &ClientDressup::Str_OnChangeHeadFrameSuc, &ClientPlayer::Str_OnChangeMoodSuc})
        Messenger::AddListener(*event, {this, &UIInfoCtrl_Info::Reset});
    for (const Event<>* event : {&ClientPlayer::Str_OnRefreshFameHandle, &ClientPlayer::Str_OnRefreshExpHandle,
             &MessengerEventDef::OnRefreshVIPInfo, &MessengerEventDef::RefreshLocalPlayerTopUI})
        Messenger::AddListener(*event, {this, &UIInfoCtrl_Info::ShowValues});
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, {this, &UIInfoCtrl_Info::ShowValues});
    Messenger::AddListener(MessengerEventDef::OnAchievementsChanged, m_life([this] { m_achievements->ResetMine(); }));
}

void UIInfoCtrl_Info::Reset()
{
    // The role record is dereferenced at once, so it has to exist before the page is reset.
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    ShowValues();
    int year = 0, month = 0, day = 0;
    GameHelper::GetMyBirthday(year, month, day);
    ShowBirthday(month, day);
    ShowMood();
    m_achievements->ResetMine();
    m_signature.Show(*m_SignInput, role.m_strSignature, "signature");
    ShowBadges(ClientBlindBox::Singleton().ListBadge());
    // Null for an unmarried player, and also for a married one who has no ring in use.
    const Shared<Ring> ring = Relation::IsMarried() ? ClientCouple::Singleton().ringManager.usedRing() : nullptr;
    m_RingEffect->SetActive(ring != nullptr);
    if (ring)
        m_effectRing.Show(EffectAssetHelp::Subfolder_UI_Ring, ring->data->f_RingEffect, *m_RingEffect);
    else
        m_effectRing.Clear();
    // The album comes last because the method ends here when photos are switched off.
    if (!CheckIsPhotoOpen())
        return;
    // Draws what is known at once; if the album still has to be loaded, the same call is repeated
    // when it arrives.
    m_Photo->ResetMine(true);
    if (role.photoData().empty()) // The album did not come at the login, so full slots would look free.
        PhotoLoadHelp::instance().LoadAlbum(ClientPlayer::Singleton().RoleInfo(), m_life([this] { m_Photo->ResetMine(true); }));
}

/// All that may change by itself while the player looks at it.
void UIInfoCtrl_Info::ShowValues()
{
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    Person self = Person::Self();
    self.m_vipLevel = role.VipLevel(); // The player sees the badge even while it is hidden from others.
    ShowPerson(self, role.Popularity(), role.Wealth());
    m_labelExp->SetText(GetExpStr());
    m_expBar->Set(GetExpProgress());
    my_CrewName->SetText(PlainText(ClientDanceRegiment::Singleton().SelfDGName()));
}

void UIInfoCtrl_Info::ShowMood()
{
    // A mood without a row in the table gives an empty label.
    const Row<Item_t_mood> mood = Config_t_mood::Singleton().GetConfig(ClientPlayer::Singleton().RoleInfo()->Mood());
    m_labelMood->SetText(mood ? mood->f_Name() : "");
    if (mood)
        m_spriteMood->SetSprite(mood->f_IconName);
}

/* static */ std::string UIInfoCtrl_Info::GetExpStr()
{
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    const Row<Item_t_level> next = Config_t_level::Singleton().GetConfig(role.Level() + 1);
    // The second number is the total the next level asks for, not what is still lacking: 1500
    // points towards 2000 read "1500/2000". At the highest level there is no next row, so the
    // player's own points stand on both sides.
    return Format("{0}/{1}", role.Exp(), next ? next->f_RoleExp : role.Exp());
}

/* static */ float UIInfoCtrl_Info::GetExpProgress()
{
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    const Row<Item_t_level> level = Config_t_level::Singleton().GetConfig(role.Level());
    const Row<Item_t_level> next = Config_t_level::Singleton().GetConfig(role.Level() + 1);
    // Being a double, it makes the sum below run in floating point; whole numbers would give 0
    // until the level is full.
    const double start = level ? level->f_RoleExp : 0;
    // The share of the way from this level's points to the next one's: with 1000 and 3000, a
    // player at 1500 gets 500 / 2000 = 0.25. Without a next level, or if it asks for no more than
    // this one, the bar is full, which also avoids dividing by zero.
    return next && next->f_RoleExp > start ? static_cast<float>((role.Exp() - start) / (next->f_RoleExp - start)) : 1;
}

void UIInfoCtrl_Info::OnSignSubmit()
{
    std::string text = m_SignInput->Value();
    // Submitting an unchanged signature sends nothing.
    if (text == ClientPlayer::Singleton().RoleInfo()->m_strSignature)
        return;
    // The filter works on a copy, which replaces the text just when it reports a hit.
    if (std::string masked = text, word; FilterSensitiveWords::IsContainSensitiveWords(masked, word))
        text = masked;
    GameMsg_C2S_ChangeSignature msg;
    // Cut after masking, so that the limit holds for the text that is really sent.
    msg.m_strChangeSignature = CommonFunc::GetStringByLength(text, m_SignMaxCharLength);
    m_SignInput->SetValue(msg.m_strChangeSignature);
    // The result is ignored because both outcomes need the same step: after a refusal the record
    // still holds the old signature, and the field goes back to it.
    ClientPlayer::Singleton().SendMsgChangeSignature(msg, m_life([this](bool) { // The field shows the text in force.
        m_SignInput->SetValue(ClientPlayer::Singleton().RoleInfo()->m_strSignature);
    }));
}

void UIInfoCtrl_Info::OpenAlbum()
{
    // Closed first, so that the panel does not still lie open when the player comes back from the
    // album.
    m_ChangePanel->SetActive(false);
    UI_MorePhotoWnd::Create({true, UIInfoCtrl_Photo::OwnCellCount()});
}

void UIInfoCtrl_Info::OpenHeadFrames()
{
    m_ChangePanel->SetActive(false);
    UI_FixHeadFrameWnd::Create(UI_FixHeadFrameWnd::WornFrame());
}

} // namespace Modules::UI
