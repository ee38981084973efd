#pragma once
#include "client/idol/goods/UI_Idol_GoodItemBase.h"
#include "client/protocol/SharedRecords.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"

struct Item_t_idolroad_chapter;
struct Item_t_idolroad_level;

namespace Modules::UI {

/// A city on the map of the idol road. It is dark until the city before it is finished.
class CityItem : public Component {
    WIDGET(UITexture, CityTexture);
    WIDGET(UILabel, CityName);
    WIDGET(SceneObject, m_feet);
    WIDGETS(SceneObject, footList, 3); // One for each event that is finished.

public:
    static constexpr std::string_view GreyShader = "Unlit/Grey";

    void InitItem(const Item_t_idolroad_level& config, u32 finished, bool open);
    void ShowDarkMode(bool showDark);
    void RefreshFinishdEventCount(u32 count);
    bool IsDarkMode() const { return !CityTexture->ShaderName().empty(); }

private:
    ImageSlot m_picture;
};

/// The map of one country with its twelve cities.
class UI_IdolRoad : public QVFullScreenWnd {
    WIDGET(UITexture, BgTexture);
    WIDGET(UITexture, BeautTexture);
    WIDGET(UITexture, PathTexture);
    WIDGET(UITexture, CountryTexture);
    WIDGET(SceneObject, m_cities); // Its middle is that of the screen.
    WIDGET(SceneObject, CityItemPrefab);
    WIDGET(SceneObject, BtnBack);
    WIDGET(SceneObject, BtnSelectCountry);
    WIDGET(SceneObject, BtnPrevious);
    WIDGET(SceneObject, RedPoint);
    WIDGET(UILabel, CountryName);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

    // The country that was shown last, which the player's preferences keep.
    static u32 ChapterID();
    static void SetChapterID(u32 id);

private:
    void refreshIdolRoad(Row<Item_t_idolroad_chapter> config);

    Row<Item_t_idolroad_chapter> m_config;
    CellList<CityItem> m_cityItemList;
    ImageSlot m_background, m_decoration, m_path, m_country;
    bool m_hasDoneAllEvent = false;
};

/// A country to choose. It is open once the one before it is finished.
class CountryItem : public Component {
    WIDGET(UILabel, CountryName);
    WIDGET(UITexture, CountryTexture);
    WIDGET(SceneObject, ClearTag);
    WIDGET(SceneObject, m_lock);

public:
    /// Returns whether the country is finished.
    bool InitItem(const Item_t_idolroad_chapter& config, bool open);

private:
    ImageSlot m_picture;
};

/// The countries of the idol road.
class UI_IdolRoad_SelectCountry : public UI_PopupWnd {
    WIDGET(UITexture, BgTexture);
    WIDGET(UIScrollView, ScrollView);
    WIDGET(SceneObject, Grid);
    WIDGET(SceneObject, CountryPrefab);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void TweenToTargetPos(); // It shows the newest of the open countries.

private:
    CellList<CountryItem> m_countryList;
    ImageSlot m_background;
    i32 m_hasOpenChapterCount = 0;
};

/// A reward of a country. It is there for a number of footprints and a price, once a day.
class ExchargeItem : public Component {
    WIDGET(UI_Idol_GoodItemBase, From);
    WIDGET(UI_Idol_GoodItemBase, To);
    WIDGET(UILabel, Tip);
    WIDGET(UILabel, CanChargeOrNotLabel);
    WIDGET(SceneObject, ChargeSprite);

public:
    void Awake() override;
    void ShowItem(u32 haveFoot, u32 needFoot, const TableText::RewardItem& from, const TableText::RewardItem& to, u32 chapter);
    void RefreshUI();

private:
    void OnClaimed(u32 chapter, u32 footprints, const std::vector<RewardItemElem>& rewards);

    u32 m_chapterID = 0, m_haveFootCount = 0, m_needFootCount = 0;
};

/// What the footprints in a country can be exchanged for.
class UI_IdolRoad_RewardPrevious : public UI_PopupWnd {
    WIDGET(UITexture, BgTexture);
    WIDGET(UILabel, Title);
    WIDGET(SceneObject, Grid);
    WIDGET(SceneObject, ItemPrefab);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    CellList<ExchargeItem> m_itemList;
    ImageSlot m_background;
};

} // namespace Modules::UI
