/*
 * Shows who gave which presents to whom, with a picture and an effect, and closes by itself. The
 * sender of the show builds a Content through Add, and OnShowWnd draws the parts that need no
 * profile. Play then waits a limited time for the two profiles, writes the sentence and leaves it
 * up to be read.
 */
#include "client/items/presents/UI_PrecentGiftDoneWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/items/presents/UIGiftCtrl.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/settings/LanguageSetting.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_PrecentGiftDoneWnd, ui_present_gift_done, ui_personal_info_new)

namespace {

std::string NameColouredBySex(const Shared<OtherPlayerInfo>& profile)
{
    // A profile that is missing or has no name gives a general phrase, so the sentence can still
    // be written.
    if (!profile || profile->Name().empty())
        return Localization::Get("a dancer|一位舞者");
    return Format(profile->RoleSex() == Sex_Type::Boy ? "[3ba5ff]{0}[-]" : "[ff458b]{0}[-]", PlainText(profile->Name()));
}

} // namespace

void UI_PrecentGiftDoneWnd::Content::Add(Row<Item_t_present> present, u32 count)
{
    // Count is the sum over all kinds, while each further kind is listed once. Adding 3 of A, 2 of
    // B and 1 of A gives a Count of 6, A as Present and B alone in Others.
    Count += count;
    if (!Present)
        Present = present;
    else if (present != Present && std::ranges::count(Others, present) == 0)
        Others.push_back(present);
}

void UI_PrecentGiftDoneWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    const Content* content = wndData.Get<Content>();
    if (!content || !content->Present)
        return Close();
    m_data = *content;
    m_giftCount->Object().SetActive(m_data.Count > 1);
    m_giftCount->SetText(Format("x {0}", m_data.Count));
    m_image.Show(*m_giftIcon, ItemPicture(m_data.Present->f_Icon));
    const std::string_view effect = m_data.Present->f_EffectsResources;
    // A present that names no effect gets the default one.
    m_effectItem.Show(EffectAssetHelp::Subfolder_UI_Liwu, effect.empty() ? "Liwu_bangbangtang" : effect, *m_effectParent);
    m_shown.Run(Play());
}

Task<> UI_PrecentGiftDoneWnd::Play()
{
    // The receiver is asked for only once the sender's answer is in, so the loop below needs to
    // watch m_receiverInfo alone.
    m_fromIcon->Ask(m_data.SenderId, m_shown([this](const Shared<OtherPlayerInfo>& sender) {
        m_senderInfo = sender;
        m_toIcon->Ask(m_data.ReceiverId, m_shown([this](const Shared<OtherPlayerInfo>& receiver) { m_receiverInfo = receiver; }));
    }));
    constexpr float kStep = 0.1f;
    // The wait has a limit, so a profile that fails to arrive cannot hold the window open.
    for (float waited = 0; !m_receiverInfo && waited < kMostSecondsToWait; waited += kStep)
        co_await Seconds(kStep);
    std::vector<std::string> names{UI_CellGiftItem::GetGiftName(m_data.Present)};
    for (const Row<Item_t_present>& other : m_data.Others)
        names.push_back(UI_CellGiftItem::GetGiftName(other));
    m_content->SetText(Format(Localization::Get("Custom.12"), NameColouredBySex(m_senderInfo), NameColouredBySex(m_receiverInfo),
        Join(names, LanguageSetting::CurrentLanguage() == Language::Chinese ? "、" : ", ")));
    // Closing also lets ClientPresent::Update go on to the next giver, as it does nothing while
    // this window is open.
    co_await Seconds(kSecondsToRead);
    CloseWindow();
}

} // namespace Modules::UI
