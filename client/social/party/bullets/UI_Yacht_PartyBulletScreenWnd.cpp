/*
 * Shows the guests' lines running from right to left across the screen. A server message goes
 * through ShowLine, which gathers the text and the hosts' names, draws a starting lane, and takes
 * a cell from the pool for the gift's level. The cell joins m_listButtle, and Update moves it on
 * each frame until its end has passed endPos, then gives it back. OnShowWnd must fill the gift
 * list and the pools before the first line arrives.
 */
#include "client/social/party/bullets/UI_Yacht_PartyBulletScreenWnd.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Random.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_BulletScreen)
WINDOW(UI_Yacht_PartyBulletScreenWnd, ui_yacht_partybuttlescreen, ui_select_room)

void UI_Cell_BulletScreen::OnShow(const BulletScreenData& data)
{
    const std::string content = PlainText(data.content);
    // The level comes from the cell's own settings, not from the data, so the template decides
    // whether the cost is shown.
    lblContent->SetText(bsType == BulletScreenType::eLevel0 ? content : Format("{0} {1}", data.cost, content));
    if (spCost)
        spCost->SetSprite(CommonClass::GetCurrencySpriteName(data.costType));
    if (lblName) {
        const std::string sender = PlainText(data.senderName), first = PlainText(data.ownerName1),
                          second = PlainText(data.ownerName2);
        lblName->SetText(data.isBirthday
                             ? Format(Localization::Get("玩家{0}祝贺玩家{1}{2}"), sender, first, Localization::Get("生日快乐"))
                             : Format(Localization::Get("玩家{0}祝贺玩家{1}和{2}{3}"), sender, first, second,
                                   Localization::Get("结婚纪念日快乐")));
    }
    if (txIcon)
        m_photo.ShowHead(*txIcon, data.senderID, data.senderSex != 0 ? Sex_Type::Girl : Sex_Type::Boy);
    if (m_rainbow)
        m_rainbowAsset.Show(EffectAssetHelp::Subfolder_UI, "UIFX_BulletScreen_001", *m_rainbow);
    // The start is kept because the cell moves away from it. GetBeginPosition compares it with the
    // lanes to learn which lane the line is in.
    m_beginPos = data.beginPos;
    Object().SetPosition(m_beginPos);
}

void UI_Yacht_PartyBulletScreenWnd::SetWndFlag() { m_UIID = UIFlag::ui_yacht_partybuttlescreen; }

void UI_Yacht_PartyBulletScreenWnd::RegisterMessage()
{
    Messenger::AddListener(ClientParty::str_NotifyPartyBulletSceen, {m_shown, this, &UI_Yacht_PartyBulletScreenWnd::ShowLine});
}

void UI_Yacht_PartyBulletScreenWnd::OnShowWnd(const UIWndData& wndData)
{
    constexpr int kCellsAhead = 5;
    UIWndBase::OnShowWnd(wndData);
    if (const BulletScreenExtend* hosts = wndData.Get<BulletScreenExtend>())
        m_extend = *hosts;
    m_currencylist = PartyGifts();
    // The pools outlast a closing of the window, so a second opening must not add the same kinds
    // again.
    for (int level = 0; level < m_templates.size(); ++level)
        if (!m_dicPools.HasKind(level)) {
            m_templates[level].Object().SetActive(false);
            m_dicPools.AddKind(level, m_templates[level].Object(), *m_lines, kCellsAhead);
        }
}

BulletScreenType UI_Yacht_PartyBulletScreenWnd::GetCostType(MallCurrencyType type, u32 cost) const
{
    // Both currency and amount must match a gift exactly. The second gift in the list has index 1
    // and so gets level 2. An unknown amount, or a level for which there is no template, falls
    // back to level 0.
    const auto gift = std::ranges::find(m_currencylist, CurrencyItem{type, cost});
    const std::ptrdiff_t level = gift - m_currencylist.begin() + 1;
    const bool isGift = cost != 0 && gift != m_currencylist.end() && level < m_templates.size();
    return isGift ? static_cast<BulletScreenType>(level) : BulletScreenType::eLevel0;
}

/// Draws a lane by lot, if possible among those whose last line has come in whole.
Vec3 UI_Yacht_PartyBulletScreenWnd::GetBeginPosition() const
{
    std::vector<Vec3> lanes, freeLanes;
    for (const SceneObject* lane : beginPosRoot->Children())
        lanes.push_back(lane->Position());
    // A lane is taken while the end of one of its lines is still at or right of the start. For a
    // lane at x = 900, an end at 950 blocks it and an end at 890 frees it.
    std::ranges::copy_if(lanes, std::back_inserter(freeLanes), [this](const Vec3& lane) {
        return std::ranges::none_of(m_listButtle, [&](const Ref<UI_Cell_BulletScreen>& line) {
            return line && line->BeginPos() == lane && line->EndPos().x >= lane.x;
        });
    });
    // If all lanes are taken, the line is drawn among all of them and may overlap another rather
    // than wait.
    const std::vector<Vec3>& choice = freeLanes.empty() ? lanes : freeLanes;
    return choice.empty() ? beginPosRoot->Position()
                          : choice[static_cast<std::size_t>(Random::Range(0, static_cast<i32>(choice.size())))];
}

void UI_Yacht_PartyBulletScreenWnd::ShowLine(const GameMsg_S2C_NotifyPartyBulletScreen& msg)
{
    constexpr i32 kWidest = 120; // No player can send as much.
    BulletScreenData line{msg.m_nSenderID, msg.m_strSenderName, msg.m_nSex};
    line.ownerName1 = m_extend.player1 ? m_extend.player1->Name() : "";
    line.ownerName2 = m_extend.player2 ? m_extend.player2->Name() : "";
    // This is twice the 60 that the input window allows, so a line written there is not shortened
    // again.
    line.content = CommonFunc::GetStringByLength(msg.m_strContent, kWidest);
    line.costType = static_cast<MallCurrencyType>(msg.m_nType);
    line.cost = msg.m_nCost;
    line.isBirthday = ClientRoom::Singleton().CurrRoomInfo().roomType == CreateRoomType::Birthday;
    line.beginPos = GetBeginPosition();
    // The level serves as the pool's kind, in the same order as m_templates. Without a cell the
    // line is dropped.
    SceneObject* cell = m_dicPools.Take(static_cast<int>(GetCostType(line.costType, line.cost)));
    if (!cell)
        return;
    m_listButtle.emplace_back(&cell->Need<UI_Cell_BulletScreen>())->OnShow(line);
}

void UI_Yacht_PartyBulletScreenWnd::Update()
{
    // Finished lines leave the list before the rest are moved. Entries whose cell no longer exists
    // go too, which the loop below needs, as it uses each entry unchecked.
    std::erase_if(m_listButtle, [this](const Ref<UI_Cell_BulletScreen>& line) {
        if (line && line->EndPos().x >= endPos->Position().x)
            return false;
        if (line)
            m_dicPools.Give(&line->Object());
        return true;
    });
    // Scaling by the frame time keeps the pace the same at any frame rate: a Speed of 1 moves 0.02
    // units in a frame of 0.02 seconds.
    for (const Ref<UI_Cell_BulletScreen>& line : m_listButtle)
        line->Object().SetLocalPosition(line->Object().LocalPosition() - Vec3(line->Speed * Clock::Delta(), 0, 0));
}

} // namespace Modules::UI
