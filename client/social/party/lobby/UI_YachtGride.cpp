/*
 * Fills a panel with a background, the rules text and a set of captioned pictures for the banner
 * it derives from. The base class asks for the pages through MakePages, and each page carries a
 * function that fills its scene object later. Closing only deactivates the object, so enabling it
 * again starts the banner and builds the rules anew.
 */
#include "client/social/party/lobby/UI_YachtGride.h"

#include "client/assets/AssetItems.h"
#include "client/config/room/SceneTables.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

constexpr struct {
    std::string_view m_caption;
    // Chooses which of the page's two caption places is used, the lower one when true.
    bool m_isBelow = false;
} kGuidePages[] = {{"爱的魔力转圈圈～快来一起乘坐浪漫摩天轮吧!"}, {"记录我们爱的足迹", true}, {"今天我要许1000个生日愿望！"},
    {"今晚，你就是夜空最亮的星"}, {"跷鸭跷～跷鸭跷～重拾童年的小开心！～"}, {"私人直升机带你一览游艇好风光！"},
    {"哇！速度太快啦！"}, {"这个水花～我给10分", true}};

} // namespace

COMPONENT(UI_YachtGride)

void UI_YachtGride::Awake()
{
    for (SceneObject* way : {m_YachtShowBg.Get(), m_btnCloseGuide.Get()})
        OnClick(*way, m_life([this] { Object().SetActive(false); }));
    m_bgAsset.Show(*showBgTexture, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "idol_road_popwnd"));
}

void UI_YachtGride::OnEnable()
{
    Show();
    std::string rules;
    for (const Item_t_yachtrule& rule : Config_t_yachtrule::Singleton().Array)
        rules += rule.GetContent() + "\n";
    m_YachtShowLabel->SetText(rules);
}

std::vector<TurningBanner::Page> UI_YachtGride::MakePages()
{
    std::vector<Page> pages;
    for (const auto& [caption, isBelow] : kGuidePages) {
        // The vector owns each slot through a pointer, so this reference outlives the vector's
        // growth while later pages are added.
        ImageSlot& picture = *m_assets.emplace_back(New<ImageSlot>());
        // The number is taken after the slot was added: on an empty list the first page loads
        // YachtGuide_1 and the eighth YachtGuide_8. The order of kGuidePages therefore has to
        // match the numbering of the pictures.
        const auto fill = [&picture, caption, isBelow, number = m_assets.size()](SceneObject& page) {
            const Ref<SceneObject> above = page.Child("Upper"), below = page.Child("Lower");
            above->SetActive(!isBelow);
            below->SetActive(isBelow);
            Ref((isBelow ? below : above)->GetBelow<UILabel>())->SetKey(caption);
            picture.Show(*Ref(page.GetBelow<UITexture>()),
                New<ImageAssetItem>(TextureFolders::Str_PartyRoom, Format("YachtGuide_{0}", number)));
        };
        pages.push_back({.m_fill = m_life(fill)});
    }
    return pages;
}

} // namespace Modules::UI
