#include "client/items/mall/windows/UI_Mall_Hot.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/ShopTables.h"
#include "client/guide/jumps/CommonFunJump.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/guide/unlock/FuncOpenManager.h"
#include "client/player/record/ClientPlayer.h"
#include "client/ui/UIManager.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(UI_Mall_Hot)

namespace {

constexpr float kSecondsPerPage = 3;
constexpr u32 kTraceWell = 12, kTraceSpiritWell = 14, kTraceAngelWell = 15;
enum BannerLink : u16 { kLinkGiftPack = 1, kLinkSpiritWell, kLinkAngelWell, kLinkHatching, kLinkDesignerShop };

} // namespace

void UI_Mall_Hot::Show()
{
    if (std::exchange(isShow, true))
        return;
    if (!pointList.IsMade())
        Build();
    OnCentered();
}

void UI_Mall_Hot::Hide()
{
    isShow = false;
    StopTurning();
}

void UI_Mall_Hot::Build()
{
    std::vector<const Item_t_mall_billboard*> rows;
    for (const Item_t_mall_billboard& row : Config_t_mall_billboard::Singleton().Array)
        if (row.IsShown(ClientPlayer::Singleton().CurDtServerTime()))
            rows.push_back(&row);
    const auto fill = [&](SceneObject& page, int i) {
        assetList.emplace_back().Show(*page.GetBelow<UITexture>(),
                                      New<ImageAssetItem>(UIManager::Str_MallHotTxFolderName, rows[i]->f_AdvertisingPicture));
    };
    m_pages.Make(*centerOnChild, *m_bannerPage);
    m_pages.Show(rows.size(), fill, 0);
    m_pages.Cells().Each([&](SceneObject& page, int i) {
        engine::OnClick(page, {m_life, [this, row = rows[i]] { Jump(*row); }});
    });
    m_pages.m_onChosen.Set({this, &UI_Mall_Hot::OnCentered});
    pointList.Make(*pointGrid, *m_bannerDot);
    pointList.Show(rows.size(), [](SceneObject&, int) {});

    UIScrollView& view = *Ref<UIScrollView>(centerOnChild->GetAbove<UIScrollView>());
    view.m_onDragStarted.Add({this, &UI_Mall_Hot::StopTurning});
    view.m_onPressEnded.Add({this, &UI_Mall_Hot::OnCentered}); // A drag may end on the page where it began.
}

void UI_Mall_Hot::OnCentered()
{
    pointList.Each([&](SceneObject& dot, int i) { dot.ChildAt(0).SetActive(i == NowIndex()); });
    StopTurning();
    if (isShow && pointList.Count() > 1)
        After(kSecondsPerPage, {this, &UI_Mall_Hot::Turn});
}

void UI_Mall_Hot::Turn()
{
    if (IsActive())
        m_pages.Choose((NowIndex() + 1) % pointList.Count());
    OnCentered();
}

void UI_Mall_Hot::Jump(const Item_t_mall_billboard& row)
{
    if (row.f_Link == kLinkGiftPack) {
        m_onGiftPack(row.f_ChooseID);
        return;
    }
    if (UIWndBase* mall = Object().GetAbove<UIWndBase>())
        mall->Close();
    const u32 wellTrace = NoviceGuide::ListeningWishingWell() ? kTraceWell
                          : row.f_Link == kLinkSpiritWell     ? kTraceSpiritWell
                                                              : kTraceAngelWell;
    if (row.f_Link == kLinkSpiritWell || row.f_Link == kLinkAngelWell)
        CommonFunJump::FunWndSkip(wellTrace, UIFlag::ui_mall, UIFlag::ui_mall);
    else if (row.f_Link == kLinkHatching && FuncOpenManager::IsEnabled(eFuncOpenKey::Spirit))
        UIManager::ShowUISync(UIFlag::ui_spirit, UIFlag::ui_spirit_hatch_eggs, UIFlag::ui_mall, false, i32{row.f_SpiritType},
                              UIFlag::ui_mall);
    else if (row.f_Link == kLinkHatching)
        FuncOpenManager::PopLockTips(eFuncOpenKey::Spirit);
    else if (row.f_Link == kLinkDesignerShop)
        UIManager::ShowUISync(UIFlag::ui_designer_shop); // TODO(progress): Call UI_DesignerShopWnd::Create.
}

} // namespace Modules::UI
