/*
 * Lets the player pick three jigsaw pieces from the bag and trade them at the server for the
 * configured reward. Taps on list cells and on filled places both arrive in OnClickFrag, which
 * edits m_selectedFrags and then has ResetSelectionState redraw places, marks, count limit and
 * reward from it. A change of the bag runs the same redraw after the list is rebuilt. The exchange
 * sends item ids and a count, and its answer starts the flight of the pieces, after which the
 * reward window opens.
 */
#include "client/progress/travel/jigsaw/UI_FragmentExchangeWnd.h"

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/bag/BagChanged.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace Modules::UI {

COMPONENT(UI_FragmentSlot)
WINDOW(UI_FragmentExchangeWnd, ui_fragment_exchange, ui_travel_world)

namespace {

// Parsed anew from the first row of the constant table at each call. An empty table makes at(0)
// throw.
RewardItemElem ExchangeReward()
{
    return TableText::ParseRewardItem(Config_t_world_constant::Singleton().Array.at(0).f_ExchangeReward);
}

} // namespace

// ---- A place

void UI_FragmentSlot::Show(FragmentCell::Piece piece, Callback<SceneObject*> onTap)
{
    Empty->SetActive(!piece);
    Icon->Object().SetActive(static_cast<bool>(piece));
    // The early return leaves the old count text and tap handler in place. Both belong to a place
    // without a piece, whose Icon was just switched off.
    if (!piece)
        return m_picture.Clear();
    m_picture.Show(*Icon, ItemPicture(Config_t_item::Singleton().GetConfig(piece->f_RelationItemID)));
    Count->SetText(Format("X{0}", FragmentCell::CountOf(piece)));
    engine::OnClick(Icon->Object(), std::move(onTap));
}

void UI_FragmentSlot::FlyTo(const SceneObject& root) { m_flight.Start(Object(), *m_transEffectBoom, root); }

// ---- The window

/* static */ void UI_FragmentExchangeWnd::Create() { UIManager::Open(UIFlag::ui_fragment_exchange); }

void UI_FragmentExchangeWnd::InitWndOnAwake()
{
    m_btnClose->OnClick({this, &UI_FragmentExchangeWnd::Close});
    m_btnExchange->OnClick({this, &UI_FragmentExchangeWnd::OnClickExchange});
    m_exchangeCount.Bind(
        {.m_minus = &m_btnReduceNum->Object(), .m_plus = &m_btnAddNum->Object(), .m_input = m_inputExchangeCount.Get()});
    m_exchangeCount.m_onChange.Add({this, &UI_FragmentExchangeWnd::ShowReward});
    m_frags.Make(*m_gridFrags, *m_objFrag);
    // The reward item depends on the configuration alone, so its picture is set once here. Its
    // amount follows the chosen count and is redone in ShowReward.
    m_rewardPicture.Show(*m_textureReward, ItemPicture(Config_t_item::Singleton().GetConfig(ExchangeReward().m_nItemID)));
}

void UI_FragmentExchangeWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The selection is cleared before the callback below is handed over, because that callback
    // draws the places from it.
    m_selectedFrags = {};
    FollowBag(m_shown([this] {
        // The list comes first: ResetSelectionState marks the cells that ResetFrags has just
        // filled.
        ResetFrags();
        ResetSelectionState();
    }));
}

void UI_FragmentExchangeWnd::ResetFrags()
{
    const std::vector<FragmentCell::Piece> held = FragmentCell::Held();
    m_objScroll->SetActive(!held.empty());
    m_objNoFragTips->SetActive(held.empty());
    m_frags.Show(held.size(), [&](UI_Cell_ExchangFrag& cell, int index) {
        const FragmentCell::Piece piece = held.at(static_cast<std::size_t>(index));
        cell.Reset(piece);
        engine::OnClick(cell.Object(), m_shown([this, piece] { OnClickFrag(piece); }));
    });
}

void UI_FragmentExchangeWnd::OnClickFrag(FragmentCell::Piece target)
{
    // A second tap on a chosen piece takes it out again, and this also keeps the three pieces
    // different from each other.
    if (const auto slot = std::ranges::find(m_selectedFrags, target); slot != m_selectedFrags.end()) {
        *slot = {};
        return ResetSelectionState();
    }
    // A default Piece stands for a free place, so the search ends at end() when the three are
    // taken. The refusal must return before the write through free.
    const auto free = std::ranges::find(m_selectedFrags, FragmentCell::Piece());
    if (Refused({{free == m_selectedFrags.end(), "最多只能选择3个碎片"}, {FragmentCell::CountOf(target) == 0, "您没有此碎片"}}))
        return;
    *free = target;
    ResetSelectionState();
}

void UI_FragmentExchangeWnd::ResetSelectionState()
{
    // The limit is the smallest held count among the chosen pieces. With 4, 2 and 7 held it
    // becomes 2; with nothing chosen it stays at 255.
    u32 most = std::numeric_limits<u8>::max(); // The request has one byte for the count.
    for (int i = 0; i < m_slots.Count(); ++i) {
        FragmentCell::Piece& piece = m_selectedFrags.at(static_cast<std::size_t>(i));
        // A chosen piece that the bag no longer holds, for instance after an exchange, gives its
        // place back here.
        if (FragmentCell::CountOf(piece) == 0)
            piece = {};
        else
            most = std::min(most, FragmentCell::CountOf(piece));
        // The handler captures a copy of the piece, not the reference into m_selectedFrags, so a
        // tap concerns the piece that was drawn.
        m_slots[i].Show(piece, m_shown([this, piece] { OnClickFrag(piece); }));
    }
    m_frags.Each([this](UI_Cell_ExchangFrag& cell, int) {
        cell.SetSelected(std::ranges::find(m_selectedFrags, cell.ConfigFrag()) != m_selectedFrags.end());
    });
    m_exchangeCount.Set(1, static_cast<int>(most), m_exchangeCount.Value());
    ShowReward();
}

void UI_FragmentExchangeWnd::ShowReward()
{
    // The product is widened to 64 bits before multiplying. A count of 3 and a reward of 5 show
    // X15.
    m_labelRewardCount->SetText(Format("X{0}", u64{ExchangeCount()} * ExchangeReward().m_nCount));
}

void UI_FragmentExchangeWnd::OnClickExchange()
{
    std::vector<u32> items;
    // The count is tested before the piece is dereferenced, so empty places are skipped and leave
    // items shorter than three, which is refused below.
    for (const FragmentCell::Piece& piece : m_selectedFrags)
        if (FragmentCell::CountOf(piece) > 0)
            items.push_back(piece->f_RelationItemID);
    if (Refused({{items.size() < m_selectedFrags.size(), "必须选中3个碎片才能兑换哦"}}))
        return;
    ClientWorld::Singleton().FragmentExchange(ExchangeCount(), items,
        m_shown([this](const RewardItemElem& reward) { m_shown.Run(PlaySynthesis(UnseenRewards({reward}))); }));
}

// The reward is taken by value, so the coroutine owns it while it waits for the flight.
Task<> UI_FragmentExchangeWnd::PlaySynthesis(UnseenRewards reward)
{
    for (const Ref<UI_FragmentSlot>& slot : m_slots)
        slot->FlyTo(*m_transEffectRoot);
    co_await MaterialsArrive(m_transEffectRoot.Get());
    UI_ItemRewardWnd::Create(reward.Take());
}

} // namespace Modules::UI
