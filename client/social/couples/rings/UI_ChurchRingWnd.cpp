/*
 * Shows the couple's rings and effects as cells on two tabs and tries the chosen one on in a
 * preview. OnShowWnd copies the model's shared entries into two lists, ShowLists draws them, and
 * the cells' buttons send requests. This window changes the model only in the answer callbacks,
 * which then call OnChooseTab to return the preview to what is worn. The preview couple needs the
 * partner's profile and the couple actions first, so ShowRingPreview has to cope with there being
 * no preview yet.
 */
#include "client/social/couples/rings/UI_ChurchRingWnd.h"

#include "client/figures/preview/UIPlayer.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomEvents.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/couples/rings/UI_RingLStarsWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ChruchRingItem)
WINDOW(UI_ChurchRingWnd, ui_church_ring, ui_church)

namespace {

constexpr Color kWhite{1, 1, 1, 1}, kLocked{0.4f, 0.4f, 0.45f, 1}, kNoStar{1, 1, 1, 0.18f};

RingManager& Model() { return ClientCouple::Singleton().ringManager; }

/// What is worn comes first, and the rest keeps the model's order.
template <class T>
std::vector<Shared<T>> WornFirst(const OrderedMap<u32, Shared<T>>& entries)
{
    std::vector<Shared<T>> list;
    for (const auto& [id, entry] : entries)
        list.push_back(entry);
    // The partition is stable, so with ring 2 worn, the order 1, 2, 3 becomes 2, 1, 3.
    std::ranges::stable_partition(list, [](const Shared<T>& entry) { return entry->isUse; });
    return list;
}

} // namespace

// Draws one cell from plain values, so that rings and effects can share it. The cell knows nothing
// of the model and passes each click on to the given action.
void UI_Cell_ChruchRingItem::Show(const Look& look, const Actions& actions)
{
    m_labelName->SetText(look.m_name);
    m_icon.Show(*m_textureIcon, New<ImageAssetItem>(TextureFolders::Str_RingIcon, look.m_icon));
    m_textureIcon->SetColor(look.m_isOpen ? kWhite : kLocked);
    m_selectedMark->SetActive(look.m_isSelected);
    m_specialMark->SetActive(look.m_isSpecial);
    m_usingMark->SetActive(look.m_isUsed);
    for (int i = 0; i < std::size(m_stars); ++i) {
        const u32 star = static_cast<u32>(i);
        // A ring at star 2 of 3 shows two bright stars and a faint one. A locked ring shows none,
        // whatever its row says.
        m_stars[i].Object().SetActive(look.m_isOpen && star < look.m_maxStar);
        m_stars[i].SetColor(star < look.m_star ? kWhite : kNoStar);
    }
    // A locked cell offers only the hint. An open one offers either wearing or taking off, and
    // also the star button while it is below its top star. For effects both star values are 0, so
    // that button stays hidden and its empty action is out of reach.
    const std::tuple<UIButton*, bool, const Callback<>*> buttons[] = {
        {m_btnStar.Get(), look.m_isOpen && look.m_star < look.m_maxStar, &actions.m_star},
        {m_btnWear.Get(), look.m_isOpen && !look.m_isUsed, &actions.m_wear},
        {m_btnTakeOff.Get(), look.m_isOpen && look.m_isUsed, &actions.m_takeOff},
        {m_btnHint.Get(), !look.m_isOpen, &actions.m_hint}};
    for (const auto& [button, isShown, action] : buttons) {
        button->Object().SetActive(isShown);
        // The handler takes a copy of the action, because the table and the caller's actions are
        // gone by the time of a click.
        button->OnClick(m_life([run = *action] { run(); }));
    }
    engine::OnClick(Object(), m_life([select = actions.m_select] { select(); }));
}

// ---- The window

void UI_ChurchRingWnd::InitWndOnAwake()
{
    engine::OnClick(*m_BtnGoBack, {this, &UI_ChurchRingWnd::Close});
    m_btnRefresh->OnClick({this, &UI_ChurchRingWnd::ClickRefreshBtn});
    // The index is ignored here, as OnChooseTab reads it from the tabs and can therefore also be
    // called without a click.
    m_tabs->onChooseHandle.Add(m_life([this](int) { OnChooseTab(); }));
    m_rings.Make(*m_ringGrid, *m_ringPattern);
    m_effects.Make(*m_effectGrid, *m_ringPattern);
}

void UI_ChurchRingWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Both lists must be there before OnChooseTab draws them. The ring list is built only here, so
    // the order of the cells holds while the window is open, even when another ring is put on.
    BuildRingList();
    BuildEffectList();
    m_tabs->SetSelectedIndex(0);
    // Called directly, so that the view is filled even if selecting the tab reports no change.
    OnChooseTab();
    m_partner.Ask(ClientCouple::Singleton().CoupleId(), {this, &UI_ChurchRingWnd::OnGetPlayerInfoRes});
}

void UI_ChurchRingWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_partner.Cancel();
    // There is no couple to dispose of if the partner's profile never arrived.
    if (m_animCouple)
        m_animCouple->Dispose();
}

void UI_ChurchRingWnd::RegisterMessage()
{
    // A new star count of the partner makes the model replace its effect entries. The old list
    // would go on showing the replaced ones, so it is built again before drawing.
    const auto rebuild = [this] {
        BuildEffectList();
        ShowLists();
    };
    Messenger::AddListener(ClientCouple::str_UseRingRes, {m_shown, this, &UI_ChurchRingWnd::UseRingCallBack});
    Messenger::AddListener(ClientCouple::str_UseRingEffectRes, {m_shown, this, &UI_ChurchRingWnd::UseRingEffectCallBack});
    // The model opens an effect in place, so the list still holds the right entries and drawing is
    // enough.
    Messenger::AddListener(ClientCouple::str_OpenNewRingEffectRes, m_shown([this](u32) { ShowLists(); }));
    Messenger::AddListener(RoomEvents::str_RingNotifyEquipEffect, m_shown([rebuild](u32) { rebuild(); }));
    Messenger::AddListener(ClientCouple::str_UpdateCoupleStar, m_shown(rebuild));
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, {m_shown, this, &UI_ChurchRingWnd::Close});
}

void UI_ChurchRingWnd::OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& partner)
{
    m_animCouple = &m_stage->Object().Need<AnimationCouple>();
    const auto show = [this, partner] {
        // An empty callback takes this listener's place, so that the couple is set up once for
        // each profile answer.
        ClientCouple::Singleton().ListenCoupleActionDone({});
        // The callback shows the ring or effect again, since earlier calls of ShowRingPreview may
        // have found no preview.
        m_animCouple->Reset(*m_stage, PreviewHolder::Look::Self(), PreviewHolder::Look::Of(*partner),
            ClientCouple::Singleton().UsedCoupleActions(), m_shown([this] { ShowRingPreview(); }));
    };
    ClientCouple::Singleton().ListenCoupleActionDone(m_shown(show));
}

void UI_ChurchRingWnd::OnChooseTab()
{
    m_isRingTabOpen = m_tabs->SelectedIndex() == 0;
    // Puts the preview back to what is worn and clears the other tab's choice. If ring 2 is worn
    // and ring 3 was being tried on, ring 2 shows again. The refresh button and the answers to
    // wear requests rely on this too.
    m_previewRingId = m_isRingTabOpen ? Model().currentUsedLevel() : 0;
    m_previewEffectId = m_isRingTabOpen ? 0 : Model().currentUsedEffectId();
    ShowLists();
    ShowRingPreview();
}

void UI_ChurchRingWnd::BuildRingList() { m_ListRing = WornFirst(Model().ringDic()); }
void UI_ChurchRingWnd::BuildEffectList() { m_ListRingEffect = WornFirst(Model().effectDic()); }

/// A ring that has got a star may also look different.
void UI_ChurchRingWnd::RefreshRingListUI()
{
    ShowLists();
    ShowRingPreview();
}

void UI_ChurchRingWnd::ShowLists()
{
    m_labelStarSum->SetText(std::to_string(Model().ringStarSum()));
    // Both grids are drawn whichever tab is open, so a change of tab never meets old cells.
    m_rings.Show(m_ListRing.size(), [this](UI_Cell_ChruchRingItem& cell, int i) {
        const Shared<Ring> ring = m_ListRing[i];
        const u32 id = ring->data->f_RingID;
        const auto select = [this, id] {
            m_previewRingId = id;
            ShowLists();
            ShowRingPreview();
        };
        // The values are matched to the fields of Look and Actions by position. Two neighbouring
        // flags or callbacks in the wrong order would still compile.
        cell.Show({ring->data->f_RingName(), ring->data->f_RingIcon, ring->isOpen, ring->isUse, id == m_previewRingId,
                      ring->data->f_SpecialEffect == 1, ring->data->f_RingStar, ring->maxStar},
            {m_life(select), m_life([this, id] { WearRing(id); }), m_life([this] { WearRing(0); }),
                m_life([this, ring] { OpenStars(*ring); }), m_life([ring] { ExplainRing(*ring); })});
    });
    m_effects.Show(m_ListRingEffect.size(), [this](UI_Cell_ChruchRingItem& cell, int i) {
        const Shared<RingEffect> effect = m_ListRingEffect[i];
        const u32 id = effect->data->f_EffectID;
        const auto select = [this, id] {
            m_previewEffectId = id;
            ShowLists();
            ShowRingPreview();
        };
        // The special mark and the stars are left at their defaults, because an effect has
        // neither.
        cell.Show(
            {effect->data->f_EffectName(), effect->data->f_EffectIcon, effect->isOpen, effect->isUse, id == m_previewEffectId},
            {m_life(select), m_life([this, id] { WearEffect(id); }), m_life([this] { WearEffect(0); }), {},
                m_life([effect] { ExplainEffect(*effect); })});
    });
}

/// The ring stands beside the player's name, and an effect around the couple.
void UI_ChurchRingWnd::ShowRingPreview()
{
    // The id 0 finds no ring, which hides the name label and takes the ring off the preview.
    const Shared<Ring>* ring = Model().ringDic().Find(m_previewRingId);
    m_labelPlayerName->Object().SetActive(m_isRingTabOpen && ring);
    m_labelPlayerName->SetText(PlainText(ClientPlayer::Singleton().RoleInfo()->RoleName()));
    NewPlayer::UIPlayer* preview = m_stage->Preview();
    if (!preview)
        return;
    // The preview gets the index and not the ring id, because each star of a ring has a row of its
    // own.
    preview->AddRing(m_isRingTabOpen && ring ? (*ring)->data->f_IndexID : 0, *m_labelPlayerName);
    preview->AddRingEffect(m_isRingTabOpen ? 0 : m_previewEffectId);
}

/// Shows again what is worn.
void UI_ChurchRingWnd::ClickRefreshBtn() { OnChooseTab(); }

void UI_ChurchRingWnd::WearRing(u32 ringId)
{
    // The answer to this request brings only a code, so the ring has to be remembered here. The
    // answer for an effect names the effect itself.
    m_askedRing = ringId;
    const Shared<Ring>* ring = Model().ringDic().Find(ringId);
    // The request speaks of indexes, the window of ring ids. An id that is not found, such as 0,
    // is sent as 0 and takes the ring off.
    ClientCouple::Singleton().SendMsgRingEquip(ring ? (*ring)->data->f_IndexID : 0);
}

void UI_ChurchRingWnd::WearEffect(u32 effectId) { ClientCouple::Singleton().SendMsgRingEquipEffect(effectId); }

void UI_ChurchRingWnd::UseRingCallBack(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    // The model has to change first, as OnChooseTab takes the preview from the worn ring. After a
    // refusal both stay as they were.
    Model().UseRing(m_askedRing);
    OnChooseTab();
}

void UI_ChurchRingWnd::UseRingEffectCallBack(u32 code, u32 effectId)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    Model().UseEffect(effectId);
    OnChooseTab();
}

void UI_ChurchRingWnd::OpenStars(const Ring& ring)
{
    // Hands over the ring's id, which the star window looks up in the model for itself.
    UIManager::Open(UIFlag::ui_ring_star, {.data = ring.data->f_RingID, .previous = UIFlag::ui_church_ring});
}

/* static */ void UI_ChurchRingWnd::ExplainRing(const Ring& ring)
{
    // Searches backwards: the row that unlocks this ring carries this ring's index as its
    // f_RequirementsForActivation. If the locked ring has index 4, the row holding 4 there
    // supplies the name and the star for the message.
    const Row<Item_t_marry_ring> key =
        Config_t_marry_ring::Singleton().FirstRow(&Item_t_marry_ring::f_RequirementsForActivation, ring.data->f_IndexID);
    UIMessageMgr::ShowMessageBoxOnlyOK(
        key ? Format(Localization::Get("前一个戒指:{0}，升到{1}星后，自动激活"), key->f_RingName(), key->f_RingStar)
            : Localization::Get("未知错误"));
}

/* static */ void UI_ChurchRingWnd::ExplainEffect(const RingEffect& effect)
{
    // Names both partners' shares beside the needed sum, so with 10 needed, 4 of one's own and 5
    // of the partner's, the player sees that one star is lacking.
    UIMessageMgr::ShowMessageBoxOnlyOK(
        Format(Localization::Get("伴侣双方的戒指星级总和>={0}，自动激活\n自己的戒指星级总和={1}\n伴侣的戒指星级总和={2}"),
            effect.data->f_RequirementsForActivation, Model().mineRingStar(), Model().coupleRingStar()));
}

} // namespace Modules::UI
