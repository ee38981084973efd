/*
 * Runs the couple tab of the player's own profile. UICoupleCtrl::Reset either shows the search for
 * a partner or asks for the partner's profile, and the answer fills UI_CoupleInfo and puts both
 * avatars on the stage. m_shownPartner holds the role id of the partner on the stage, or 0, and
 * decides whether an answer stages the pair anew or just refreshes the panel. Leave has to be
 * called when the tab is left, since it stops the pending work and takes the couple off the stage.
 */
#include "client/social/couples/profile/UICoupleCtrl.h"

#include "client/config/player/ProfileTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/jumps/CommonFunJump.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/couples/diary/LoverDiaryWindows.h"
#include "client/social/couples/letters/RelationWindows.h"
#include "client/social/couples/postures/UI_SelectCouplePostureWnd.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_CoupleInfo)
COMPONENT(UICoupleCtrl)

// ---- The couple

/* static */ std::string UI_CoupleInfo::GetDeclaration(const CCoupleInfo& coupleInfo, u32 roleId)
{
    std::string text;
    coupleInfo.TryGetDeclaration(roleId, text);
    // A missing declaration and an empty one are treated alike. The default words are returned
    // like a real declaration, so OnDeclared compares the input with them too.
    return text.empty() ? Localization::Get("请接受我舞蹈的邀请，让我的心跳离你更近……") : text;
}

/* static */ void UI_CoupleInfo::ShowIntimacy(
    i32 intimacy, std::string_view levelFormat, UILabel& level, UISlider& bar, UILabel& exp)
{
    // A negative intimacy is raised to 0 before the cast, since -5 would otherwise become
    // 4294967291 as a u32.
    const LoversProgress progress = Config_t_lovers_level::Singleton().GetProgress(static_cast<u32>(std::max(intimacy, 0)));
    // This also covers a wanted amount of 0, which would otherwise be a divisor below. With 30
    // gathered of 120 the bar stands at 0.25 and the text is \"30/120\"; with 120 of 120 they are
    // 1 and \"Max\".
    const bool isFull = progress.m_gathered >= progress.m_wanted;
    level.SetText(Format(Localization::Get(levelFormat), progress.m_level));
    bar.Set(isFull ? 1 : static_cast<float>(progress.m_gathered) / static_cast<float>(progress.m_wanted));
    exp.SetText(isFull ? "Max" : Format("{0}/{1}", progress.m_gathered, progress.m_wanted));
}

void UI_CoupleInfo::Awake()
{
    // The marriage is checked at the click, so the window that opens fits the couple's state at
    // that moment and not the one when the panel was filled.
    m_breakUP->OnClick([] {
        const UIFlag window =
            ClientCouple::Singleton().IsMarried() ? UIFlag::ui_confirm_break_marriage : UIFlag::ui_confirm_break_up;
        UIManager::Open(window, {.previous = UIFlag::ui_personal_info_new});
    });
    // m_animCouple is read at the click, because Reset assigns it after this handler is made.
    m_selectAnim->OnClick(m_life([this] { UI_SelectCouplePostureWnd::Create(m_animCouple); }));
    // A married couple goes to the rings, an unmarried one to the marriage lobby, since Reset
    // looks for a worn ring just for married couples.
    m_addRing->OnClick([] {
        if (ClientCouple::Singleton().IsMarried())
            UIManager::Open(UIFlag::ui_church_ring, {.previous = UIFlag::ui_personal_info_new});
        else
            CommonFunJump::OpenMarrayLobby(UIFlag::ui_personal_info_new, UIFlag::ui_personal_info_new);
    });
    m_Diary->OnClick([] { UI_LoverDiaryWnd::CreateOwn(); });
    m_btnDeclare->OnClick({this, &UI_CoupleInfo::OnDeclared});
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, m_life([this] { m_playerHeadLeft->Show(Person::Self()); }));
}

void UI_CoupleInfo::Reset(const Shared<OtherPlayerInfo>& partner, const Ref<AnimationCouple>& animCouple)
{
    const ClientCouple& couple = ClientCouple::Singleton();
    // The couple's record must exist here. UICoupleCtrl calls this from the partner's answer,
    // which it requests for a player who isn't single.
    const CCoupleInfo& info = *couple.CoupleInfo();
    m_animCouple = animCouple;
    m_playerHeadLeft->Show(Person::Self());
    m_playerHeadRight->Show(partner->BaseInfo());
    ShowIntimacy(info.m_nIntimacy, "LV.{0}", *m_labelIntimacyLevel, *m_barIntimacyExp, *m_labelExp);
    // The player's own words go into an input, the partner's into a label. The key holds the
    // couple's record id, so a new couple gets a key of its own.
    m_declaration.Show(*m_inputLoveDeclaration1, GetDeclaration(info, ClientPlayer::Singleton().RoleID()),
        Format("declaration of couple {0}", info.m_nDBIndexID));
    m_labelLoveDeclaration2->SetText(PlainText(GetDeclaration(info, couple.CoupleId())));
    m_labelDay->SetText(couple.IsMarried() ? couple.WeddingDay() : Localization::Get("Not married yet|尚未结婚"));
    m_Diary->Object().SetActive(FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_CoupleDiary));

    const Shared<Ring> worn = couple.IsMarried() ? couple.ringManager.usedRing() : nullptr;
    m_addRing->Object().SetActive(!worn);
    // The old effect is cleared first, because no other one replaces it when no ring is worn.
    m_effectRing.Clear();
    if (worn)
        m_effectRing.Show(EffectAssetHelp::Subfolder_UI_Ring, worn->data->f_RingEffect, *m_ownRing);
}

void UI_CoupleInfo::OnDeclared()
{
    const std::string text = m_inputLoveDeclaration1->Value();
    // The filter gets a copy, so the text that is sent further down is the one the player typed. A
    // sensitive word rejects the whole declaration.
    std::string masked = text, word;
    if (FilterSensitiveWords::IsContainSensitiveWords(masked, word))
        return TellText(Format(Localization::Get("ContainSensitiveWords"), word), Tell::Tip);
    const ClientCouple& couple = ClientCouple::Singleton();
    // This has to come before CoupleInfo() is dereferenced: the player may have become single
    // while the panel was open.
    if (Refused({{couple.Single(), "当前是单身状态"}}))
        return;
    const CCoupleInfo& info = *couple.CoupleInfo();
    // Unchanged words cause no request. That includes the default words when nothing has been
    // declared yet.
    if (GetDeclaration(info, ClientPlayer::Singleton().RoleID()) != text)
        AppInterface::Requests<CoupleRequests>().SendMsg_Couple_ChangeLoveDeclaration(info.m_nDBIndexID, text);
}

// ---- The tab

void UICoupleCtrl::Awake()
{
    Messenger::AddListener(MessengerEventDef::RefreshCoupleCards, {this, &UICoupleCtrl::RefreshCoupleCards});
}

void UICoupleCtrl::Reset(PreviewHolder& stage, const Callback<>& onAlone)
{
    m_stage = &stage;
    const ClientCouple& couple = ClientCouple::Singleton();
    // The panel stays visible just for the partner it already shows. For another one it is hidden
    // until the answer arrives, so the former partner's data isn't seen in the meantime.
    m_coupleInfoRoot->Object().SetActive(!couple.Single() && couple.CoupleId() == m_shownPartner); // She may be writing there.
    m_searchCoupleRoot->Object().SetActive(couple.Single());
    if (!couple.Single()) {
        m_wasSingle = false;
        m_request.Ask(couple.CoupleId(), {this, &UICoupleCtrl::OnGetPlayerInfoRes});
        return;
    }
    // The search goes back to its start on the first Reset as a single player. Later ones keep the
    // list that was found, until a couple has been shown in between.
    if (!std::exchange(m_wasSingle, true))
        m_searchCoupleRoot->Reset();
    // The player's own avatar is put back just when a couple stood on the stage. Otherwise Leave
    // returns false and the stage is not touched.
    if (Leave())
        stage.Show(PreviewHolder::Look::SelfAsSeen(), onAlone);
}

void UICoupleCtrl::OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& partner)
{
    m_animCouple = &m_stage->Object().Need<AnimationCouple>();
    m_coupleInfoRoot->Object().SetActive(true);
    m_coupleInfoRoot->Reset(partner, m_animCouple);
    // The exchange stores the new partner and yields the former one. For partner 42 the first
    // answer finds 0 and goes on; the next finds 42 and stops here, so the running animation isn't
    // restarted by a refresh.
    if (std::exchange(m_shownPartner, partner->RoleID()) == partner->RoleID())
        return;
    const Row<Item_t_animation_card> mount =
        ClientBeautify::Singleton().IsShowMountAnim()
            ? Config_t_animation_card::Singleton().GetConfig(ClientBeautify::Singleton().CurSetHorseCardID())
            : nullptr;
    // The last argument announces a mount in advance, while Ride waits for the callback. The
    // callback is bound to m_visit, which Leave ends.
    m_animCouple->Reset(*m_stage, PreviewHolder::Look::Self(), PreviewHolder::Look::Of(*partner),
        ClientCouple::Singleton().UsedCoupleActions(), m_visit([this, mount] {
            if (mount)
                m_animCouple->Ride(mount->f_item);
        }),
        bool(mount));
}

void UICoupleCtrl::RefreshCoupleCards()
{
    // m_animCouple stays set after Dispose, so the partner's id is what tells whether a couple is
    // on the stage.
    if (m_animCouple && m_shownPartner != 0)
        m_animCouple->ResetCards(ClientCouple::Singleton().UsedCoupleActions());
}

bool UICoupleCtrl::Leave()
{
    // Both steps come before the early return, because a request can be pending while no partner
    // is shown yet.
    m_request.Cancel();
    m_visit.End();
    if (std::exchange(m_shownPartner, 0) == 0)
        return false;
    Dispose();
    return true;
}

void UICoupleCtrl::Dispose()
{
    // Cleared here as well because Dispose can be called without Leave. The next answer then
    // stages the couple again instead of taking it for already shown.
    m_shownPartner = 0;
    if (m_animCouple)
        m_animCouple->Dispose();
}

} // namespace Modules::UI
