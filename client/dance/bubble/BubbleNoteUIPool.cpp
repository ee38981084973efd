/*
 * Loads the templates for bubbles, bursts, judge words and the extras a note carries, and lends
 * out copies of them by kind number. Load has to finish before SetNoteRoot, which registers each
 * template under its index in the stock table; the getters then ask the pool by that same index.
 * Bursts are asked for by a broadcast message and judge words by a direct call, and both go back
 * to the pool through a finish callback. Bubbles and their critical rings go back through
 * DisposeNote.
 */
#include "client/dance/bubble/BubbleNoteUIPool.h"

#include "client/assets/AssetItems.h"
#include "client/assets/EffectNameDefine.h"
#include "client/core/UIFlag.h"
#include "client/dance/bubble/BubbleNotes.h"
#include "client/dance/dancers/UI_Judge_Rank.h"
#include "engine/scene/Loop.h"

namespace Dance {

using Modules::UI::UI_BubbleNoteBase, Modules::UI::UI_DoubleNote, Modules::UI::UI_LongNote, Modules::UI::UI_Judge_Rank;

namespace {

struct BubbleStock {
    std::string_view m_name;
    int m_ahead;
};

/// The kinds of the pool. Bubbles, bursts and judge words stand in the order of their enumerations.
constexpr BubbleStock kBubbleStock[] = {
    {"ui_single_note", 8},
    {"ui_double_note", 3},
    {"ui_long_note", 3},
    {"ui_slide_note", 3},
    {EffectNameDefine::UI_BubbleNote_Boom_Common, 4},
    {EffectNameDefine::UI_BubbleNote_Boom_Hold, 2},
    {EffectNameDefine::UI_BubbleNote_Boom_CritBlue, 2},
    {EffectNameDefine::UI_BubbleNote_Boom_CritPurple, 2},
    {EffectNameDefine::UI_BubbleNote_Boom_CritYellow, 2},
    {EffectNameDefine::UI_BubbleNote_Boom_CritRed, 2},
    {EffectNameDefine::UI_BubbleNote_Miss, 2},
    {EffectNameDefine::UI_BubbleNote_Bad, 2},
    {EffectNameDefine::UI_BubbleNote_Cool, 2},
    {EffectNameDefine::UI_BubbleNote_Great, 2},
    {EffectNameDefine::UI_BubbleNote_Perfect, 3},
    {"UIFX_BubbleNote_Light_Crit", 6},
    {EffectNameDefine::UI_BubbleNote_LongTrail, 3},
    {EffectNameDefine::UI_BubbleNote_LongHold, 2},
    {EffectNameDefine::UI_BubbleNote_Lighting, 3},
};
// These are indexes into kBubbleStock, so a row that is added or moved there must be matched here.
// Rows 0 to 3 are bubbles, 4 to 9 bursts, 10 to 14 judge words, and 15 to 18 the extras.
enum BubbleKind { kFirstBoom = 4, kFirstRank = 10, kCritRound = 15, kHoldTrail, kHoldGlow, kLightning };

} // namespace

COMPONENT(BubbleNoteBoom)

void BubbleNoteBoom::OnEnable()
{
    // A burst that is enabled again before its time is up still has the old call pending, which
    // would hand it back too early.
    Cancel({this, &BubbleNoteBoom::OnOver});
    After(life, {this, &BubbleNoteBoom::OnOver});
}

Task<bool> BubbleNoteUIPool::Load()
{
    // The size of m_items is the index of the row being added. So the first four rows load as
    // widgets and the rest as effects, and the position in m_items becomes the kind number.
    for (const BubbleStock& stock : kBubbleStock)
        if (m_items.size() < kFirstBoom)
            m_items.push_back(&m_loads.Add(New<WidgetAssetItem>(UIFlag::ui_dance_bubble, stock.m_name)));
        else
            m_items.push_back(&m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_UI_Dance, stock.m_name)));
    m_loads.Start();
    co_await m_loads.Ended();
    Messenger::AddListener(MessengerEventDef::BubbleModeShowNoteBoom, {this, &BubbleNoteUIPool::ShowBoom});
    // Only the four bubble templates decide the result, since the callers below cope with an
    // effect that comes back null.
    co_return std::all_of(m_items.begin(), m_items.begin() + kFirstBoom, [](const auto* item) { return bool(item->AssetObj()); });
}

void BubbleNoteUIPool::SetNoteRoot(SceneObject& root)
{
    // A kind is added even if its template did not load, so that the numbers after it do not
    // shift.
    for (std::size_t kind = 0; kind < m_items.size(); ++kind)
        m_pool.AddKind(static_cast<int>(kind), m_items[kind]->AssetObj(), root, kBubbleStock[kind].m_ahead);
}

eBoomEffectType BubbleNoteUIPool::GetCritBoomType(i32 comboLvl)
{
    using enum eBoomEffectType;
    // Any level other than 0, 1 or 2 gets the red burst.
    return comboLvl == 0 ? CritBlue : comboLvl == 1 ? CritPurple : comboLvl == 2 ? CritYellow : CritRed;
}

SceneObject* BubbleNoteUIPool::TakeAt(int kind, const Vec2& place)
{
    SceneObject* object = m_pool.Take(kind);
    if (object)
        object->SetLocalPosition(Vec3(place, 0));
    return object;
}

UI_BubbleNoteBase* BubbleNoteUIPool::GetNote(eNoteChannel channel, eBoomEffectType boomType, bool isCritical)
{
    // The channels count from 1 and the kinds from 0. Without the range check another channel
    // would fetch an object of a wrong kind.
    SceneObject* object =
        channel >= eNoteChannel::Single && channel <= eNoteChannel::Slide ? m_pool.Take(static_cast<int>(channel) - 1) : nullptr;
    UI_BubbleNoteBase* note = object ? object->Get<UI_BubbleNoteBase>() : nullptr;
    if (!note)
        return nullptr;
    note->BoomType = boomType;
    // The lightning and the trail stay on their bubble when DisposeNote returns it, so they are
    // taken only if the bubble has none yet.
    if (auto* pair = dynamic_cast<UI_DoubleNote*>(note); pair && !pair->Lightning && (pair->Lightning = m_pool.Take(kLightning)))
        pair->Lightning->SetParent(object, Keep::Local);
    if (auto* hold = dynamic_cast<UI_LongNote*>(note); hold && !hold->Trail)
        if (SceneObject* trail = m_pool.Take(kHoldTrail))
            hold->CarryTrail(*trail);
    // Each face gets its own ring, so a double bubble takes two. The ring hangs under the closing
    // circle and shrinks or grows with it.
    for (const UI_BubbleNoteBase::Face& face : note->Faces())
        if (SceneObject* ring = isCritical ? m_pool.Take(kCritRound) : nullptr) {
            ring->SetParent(&face.m_circle->Object(), Keep::Local);
            note->critRounds.emplace_back(ring);
        }
    // This comes after the rings are attached, because it keeps the plain ring visible if the pool
    // gave none.
    note->ShowCritical(isCritical);
    return note;
}

void BubbleNoteUIPool::DisposeNote(UI_BubbleNoteBase& note)
{
    // The list is emptied as the rings go back. A reused bubble that kept it would go on changing
    // rings that another note may hold by then.
    for (const Ref<SceneObject>& ring : std::exchange(note.critRounds, {}))
        m_pool.Give(ring.Get());
    m_pool.Give(&note.Object());
}

SceneObject* BubbleNoteUIPool::GetLongHoldObj(const Vec2& place) { return TakeAt(kHoldGlow, place); }

void BubbleNoteUIPool::ShowBoom(eBoomEffectType type, float x, float y)
{
    // Common is 1 and lands on kind 4, CritRed is 6 and lands on kind 9. A 7 would already reach
    // the judge words at 10.
    if (type < eBoomEffectType::Common || type > eBoomEffectType::CritRed)
        return;
    if (SceneObject* boom = TakeAt(kFirstBoom + static_cast<int>(type) - 1, {x, y}))
        boom->Need<BubbleNoteBoom>().finishCallback = {this, &BubbleNoteUIPool::DisposeEffect};
}

void BubbleNoteUIPool::ShowRank(eNoteJudgeLevel rank, const Vec2& place)
{
    // Ranks are used without subtracting 1, unlike the burst types, so the lowest rank has to be
    // 0.
    SceneObject* word = TakeAt(kFirstRank + static_cast<int>(rank), place);
    if (!word)
        return;
    auto& timer = word->Need<UI_Judge_Rank>();
    timer.Rank = rank;
    timer.finishCallback = m_life([this](UI_Judge_Rank& over) { DisposeEffect(&over.Object()); });
}

} // namespace Dance
