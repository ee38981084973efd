/*
 * Draws the parts of the constellation window: the buttons of the sign list, and the page with the
 * current sign's chart. A chart Reset asks ClientStarSign for the current sign, sets the label and
 * the ring, and hands the sign to ShowCurrentStarSign, which fills one cell per star and one per
 * line. A star cell passes its star's ID on to the inject-sand window when it is tapped. Nothing
 * here changes a star's state; the widgets show what the client data holds at the moment of the
 * call, so they must be reset after it changes. The page's Awake has to run before its Reset,
 * because it makes the two cell lists.
 */
#include "client/progress/stars/StarSignWidgets.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/app/GameApp.h"
#include "client/progress/stars/ClientStarSign.h"
#include "client/progress/stars/UI_ConstellationInjectSandWnd.h"
#include "client/role/record/OwnSex.h"
#include "client/room/directors/Director_Room.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_ConstellationStarSignWidget)
COMPONENT(UI_ConstellationStarWidget)
COMPONENT(UI_ConstellationLightStarWidget)

namespace {

// The value of StarType() at which a star gets the reward background and shows an item. Other
// values get the recharge background and no item.
constexpr i32 kStarWithReward = 1;

// The sprite names are in lower case, whatever the case in the table: a resource name "Leo" gives
// "star_icon_leo".
std::string IconOf(const Item_t_star_sign& sign) { return Format("star_icon_{0}", ToLower(sign.f_ResourceName)); }

} // namespace

// ---- The list of signs

void UI_ConstellationStarSignWidget::Reset(const ClientStarSignData& sign)
{
    // Without a resource name no sprite is set, so the icon keeps the one it had. The name, the
    // lock and the alpha are still updated.
    if (sign.Config().f_ResourceName.empty())
        Log::Error("string.IsNullOrEmpty(config.f_ResourceName)");
    else
        m_signIcon->SetSprite(IconOf(sign.Config()));
    m_signName->SetText(sign.Config().f_StarSignName());
    m_signLock->SetActive(!sign.IsOpen);
    m_signIcon->SetAlpha(sign.IsOpen ? 1 : 0.35f);
}

void UI_ConstellationStarSignWidget::SetSelectedState(bool isSelected)
{
    m_signBg->SetSprite(isSelected ? "boss_bg_slected" : "boss_bg");
    m_arcRoot->SetLocalScale(Vec3(isSelected ? 1.08f : 1));
}

void UI_ConstellationStarSignWidget::LateUpdate()
{
    // Looked up in each frame. A button without a scroll view above it, or whose view has no
    // parent, stays where it is.
    const UIScrollView* view = Object().GetAbove<UIScrollView>();
    if (!view || !view->Object().Parent())
        return;
    // The height is measured against the scroll view's parent, so it changes as the list scrolls
    // beneath it. The shift is the distance from the circle's edge to its vertical tangent. With r
    // = 460, a button at y = 0 is not shifted; at y = 276 the root is 368, which gives -92 on the
    // left and 92 on the right. Beyond the radius the max keeps the root at 0 instead of taking
    // that of a negative number.
    const float y = view->Object().Parent()->ToLocal(Object().Position()).y;
    const float x = (std::sqrt(std::max(r * r - y * y, 0.0f)) - r) * (isLeft ? 1.0f : -1.0f);
    if (x != m_arcRoot->LocalPosition().x) // A list at rest need not be drawn anew.
        m_arcRoot->SetLocalPosition({x, 0, 0});
}

// ---- The chart

void UI_ConstellationStarWidget::Show(const ClientStarData& star)
{
    // A lit star is never clickable in this sense, because TakesSand requires a dark one. A tap
    // opens the window for it all the same, with CanClick false.
    const bool canClick = star.TakesSand(), hasReward = star.StarType() == kStarWithReward;
    m_starBg->SetSprite(hasReward ? (star.IsFinished() ? "thingsBg_done" : "thingsBg")
                                  : (star.IsFinished() ? "rechargeBg_sucess" : "rechargeBg"));
    m_starBg->MakePixelPerfect();
    m_starGlow->SetActive(canClick);
    m_starName->SetText(star.Config().f_StarName());
    m_starName->SetAlpha(star.IsFinished() || canClick ? 1 : 0.5f);

    // The reward text is chosen by the player's sex and parsed only for a star of the reward type.
    // Other stars get an empty list and thus no picture.
    const Rewards rewards =
        hasReward ? TableText::ParseRewards(ForOwnSex(star.Config().f_LightRewardM, star.Config().f_LightRewardF)) : Rewards();
    // Only the first reward is shown. An empty list or an ID without a row gives null, which hides
    // the picture and clears the slot, so that a reused cell does not keep the former star's item.
    const Row<Item_t_item> item = rewards.empty() ? nullptr : Config_t_item::Singleton().GetConfig(rewards.front().ItemID);
    m_starReward->Object().SetActive(bool(item));
    if (item)
        m_icon.Show(*m_starReward, GameHelper::LoadItemIcon(item));
    else
        m_icon.Clear();

    // The tap carries the star's ID and not its record, because a sync from the server replaces
    // the records. CanClick is fixed here and stays as it is until the next Show.
    const UI_ConstellationInjectSandWnd::Content content{star.ID(), canClick};
    OnClick(Object(), m_life([content] {
        UIManager::Open(UIFlag::ui_constellation_inject_sand, {.data = content, .previous = UIFlag::ui_constellation});
    }));
}

void UI_ConstellationLightStarWidget::Awake()
{
    // Both lists must be made from their patterns before ShowCurrentStarSign fills them.
    m_lines.Make(*m_lineRoot, *m_linePattern);
    m_stars.Make(*m_starRoot, *m_starPattern);
    m_btnWatchRewards->OnClick(
        [] { UIManager::Open(UIFlag::ui_constellation_boss_drop, {.previous = UIFlag::ui_constellation}); });
    // The director is looked up at the tap, not at Awake. If there is none then, the tap does
    // nothing.
    m_btnChallengeBoss->OnClick([] {
        if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
            director->ChallengeBoss();
    });
}

void UI_ConstellationLightStarWidget::Reset(u32 litStarId)
{
    // This comes before the test for a sign, so the button is right even when no current sign is
    // known and the rest of the page is left as it was.
    m_btnWatchRewards->Object().SetActive(Quovella::GameApp::Singleton().IsInMainCity());
    const Shared<ClientStarSignData> sign = ClientStarSign::Singleton().CurrStarSign();
    if (!sign)
        return;
    const std::size_t lit = sign->CountLit(), all = sign->ListStar().size();
    const std::string name = sign->Config().f_StarSignName();
    // The label names the star that is next to be lit: with 3 of 8 lit it says 4, and the ring
    // below stands at 4/8 = 0.5. A sign without stars counts as fully lit, and its ring is set to
    // 1 rather than divided by zero.
    m_labelWhichStar->SetText(lit == all ? Format(Localization::Get("{0}已全部点亮"), name)
                                         : Format(Localization::Get("{0}第[44fb33]{1}[-]星"), name, lit + 1));
    m_progressRing->SetFillAmount(all == 0 ? 1 : static_cast<float>(lit + 1) / static_cast<float>(all));
    ShowCurrentStarSign(*sign, litStarId);
}

void UI_ConstellationLightStarWidget::ShowCurrentStarSign(const ClientStarSignData& sign, u32 litStarId)
{
    constexpr float kGrowSeconds = 0.88f;
    if (sign.Config().f_ResourceName.empty()) {
        Log::Error("string.IsNullOrEmpty(config.f_ResourceName)");
        // The former sign's effect must go, or it would stay behind the new chart. The stars and
        // lines are still drawn.
        m_background.Clear();
    } else {
        m_signShade->SetSprite(IconOf(sign.Config()));
        m_background.Show(EffectAssetHelp::Subfolder_UI_StarSign, sign.Config().f_ResourceName, *m_modelRoot);
    }
    const std::vector<Shared<ClientStarData>>& stars = sign.ListStar();
    m_stars.Show(stars.size(), [&](UI_ConstellationStarWidget& cell, int i) {
        cell.Object().SetLocalPosition(stars[i]->LocalPos());
        cell.Show(*stars[i]);
    });

    // A line leads on from each lit star.
    std::vector<std::pair<Shared<ClientStarData>, Shared<ClientStarData>>> lines;
    // Walking from each star back to the one before it gives a line per follower, so a lit star
    // with two followers has two lines. A star that follows no other adds none.
    for (const Shared<ClientStarData>& star : stars)
        if (const Shared<ClientStarData> before = star->PreStar(); before && before->IsFinished())
            lines.emplace_back(before, star);
    m_lines.Show(lines.size(), [&](SceneObject& cell, int i) {
        const auto& [from, to] = lines[i];
        const Vec3 way = to->LocalPos() - from->LocalPos();
        // The cell lies at the star it starts from and is turned towards the other one. From (0,
        // 0) to (30, 40) the length is 50 and the angle about 53 degrees. The length is cut to a
        // whole number for the sprite's width.
        const int length = static_cast<int>(glm::length(way));
        cell.SetLocalPosition(from->LocalPos());
        cell.SetLocalAngles({0, 0, glm::degrees(std::atan2(way.y, way.x))});
        UISprite& line = cell.Need<UISprite>();
        line.SetAlpha(to->IsFinished() ? 1 : 0.45f);
        // A line from the star just lit starts at width 0 and is grown by the tween below; the
        // others get their full width at once. With litStarId 0, the default, nothing grows unless
        // a star has that ID.
        line.SetWidth(from->ID() == litStarId ? 0 : length);
        if (from->ID() == litStarId)
            TweenWidth::Begin(cell, kGrowSeconds, length).m_easing = Easing::EaseInOut;
    });
}

} // namespace Modules::UI
