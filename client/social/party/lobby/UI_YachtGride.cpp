#include "client/social/party/lobby/UI_YachtGride.h"

#include "client/assets/AssetItems.h"
#include "client/config/room/SceneTables.h"
#include "client/ui/UIManager.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

namespace {

constexpr struct {
    std::string_view m_caption;
    bool m_isBelow = false;
} kGuidePages[] = {{"爱的魔力转圈圈～快来一起乘坐浪漫摩天轮吧!"},
                   {"记录我们爱的足迹", true},
                   {"今天我要许1000个生日愿望！"},
                   {"今晚，你就是夜空最亮的星"},
                   {"跷鸭跷～跷鸭跷～重拾童年的小开心！～"},
                   {"私人直升机带你一览游艇好风光！"},
                   {"哇！速度太快啦！"},
                   {"这个水花～我给10分", true}};

} // namespace

COMPONENT(UI_YachtGride)

void UI_YachtGride::Awake()
{
    OnClick(*m_YachtShowBg, {m_life, [this] { Object().SetActive(false); }});
    OnClick(*m_btnCloseGuide, {m_life, [this] { Object().SetActive(false); }});
    m_pages.m_onChosen.Add({this, &UI_YachtGride::ShowPoint});
}

void UI_YachtGride::OnEnable()
{
    m_restSeconds = 0;
    if (m_pages.Chosen() < 0)
        ShowPages();
    std::string rules;
    for (const Item_t_yachtrule& rule : Config_t_yachtrule::Singleton().Array)
        rules += rule.GetContent() + "\n";
    m_YachtShowLabel->SetText(rules);
}

void UI_YachtGride::ShowPages()
{
    bgAsset.Show(*showBgTexture, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "idol_road_popwnd"));
    m_pages.Make(*centerOnChild, *m_page);
    pointList.Make(*pointGrid, *m_point);
    pointList.Show(std::size(kGuidePages), [](SceneObject&, int) {});
    const auto fill = [this](SceneObject& page, int index) {
        const auto& [caption, isBelow] = kGuidePages[index];
        const Ref<SceneObject> above = page.Child("Upper"), below = page.Child("Lower");
        above->SetActive(!isBelow);
        below->SetActive(isBelow);
        Ref((isBelow ? below : above)->GetBelow<UILabel>())->SetKey(caption);
        assets.push_back(New<ImageSlot>());
        assets.back()->Show(*Ref(page.GetBelow<UITexture>()),
                            New<ImageAssetItem>("PartyRoom", Format("YachtGuide_{0}", index + 1)));
    };
    m_pages.Show(std::size(kGuidePages), fill, 0);
    ShowPoint(0);
}

void UI_YachtGride::ShowPoint(int page)
{
    pointList.Each([page](SceneObject& point, int index) { Ref(point.Child("Lit"))->SetActive(index == page); });
}

void UI_YachtGride::Update()
{
    constexpr float kSecondsForPage = 3;
    m_restSeconds = scrollView->IsMoving() ? 0 : m_restSeconds + Clock::Delta();
    if (m_restSeconds < kSecondsForPage)
        return;
    m_restSeconds = 0;
    m_pages.Choose((m_pages.Chosen() + 1) % static_cast<int>(std::size(kGuidePages)));
}

} // namespace Modules::UI
