/*
 * Shows handbook entries as models, a page at a time. HandbookModels cuts its list into pages and
 * hands each entry of the current page to a slot. The slot turns on the one cell that fits the
 * entry's type and fills it with texts and a figure. Cells remember the entry from their last
 * InitUI, and their click and claim handlers read it later, so a cell must be filled before it is
 * used. The old page's figures are cleared before the next page is filled.
 */
#include "client/progress/handbook/ModelCells.h"

#include "client/config/OtherSex.h"
#include "client/figures/preview/CloseView.h"
#include "client/pets/babies/views/ChildSex.h"
#include "client/progress/handbook/UI_IllPrevious.h"
#include "client/progress/handbook/UI_IllSpilit_Detail.h"
#include "client/progress/handbook/ui_IllCloth_detail.h"
#include "client/role/record/OwnSex.h"
#include "client/social/couples/postures/UI_LoversClothsShowWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ModelPlayer)
COMPONENT(UI_Cell_ModelSpirit)
COMPONENT(UI_Cell_ModelChild)
COMPONENT(HandbookSlot)
COMPONENT(HandbookModels)

namespace {

std::string_view GetIconNameById(u16 grade)
{
    // The grade is the index: 2 gives icon_cloth1. From 5 on it lies outside the table and gives
    // an empty name.
    constexpr std::string_view kSprites[] = {"", "icon_cloth3", "icon_cloth1", "icon_cloth14", "icon_cloth2"};
    return grade < std::size(kSprites) ? kSprites[grade] : "";
}

std::string_view GetSkillIconName(i32 skill)
{
    constexpr std::string_view kSprites[] = {"", "btn_heti", "btn_lingji", "btn_huanhua", "btn_huashen"};
    // The skill is signed, so values below 1 are kept from the index as well as those past the
    // end.
    return skill > 0 && skill < std::ssize(kSprites) ? kSprites[skill] : "";
}

} // namespace

// ---- An avatar

void UI_Cell_ModelPlayer::Awake()
{
    // The handlers are set once and read the members at the time of the click, so they fit
    // whichever entry the cell shows by then.
    OnClick(*BtnLover, m_life([this] { UI_LoversClothsShowWnd::CreateUI(m_loversShowIndex); }));
    // The whole cell is filled again for the other sex, since name, pieces and lovers' look depend
    // on it.
    OnClick(*BtnSex, m_life([this] { InitUI(m_curConfig, OtherSex(m_sex)); }));
    OnClick(textureCtrl->Object(), {this, &UI_Cell_ModelPlayer::OpenDetails});
    // GetParent is the claim widget and not an accessor. After a claim only the collected text is
    // renewed.
    GetParent->m_onClaimed.Set(m_life([this] { Tip->SetText(Collection::CollectedText(*m_curConfig, m_sex)); }));
}

void UI_Cell_ModelPlayer::InitUI(const Row<Collection::Entry>& entry, Sex_Type sex)
{
    // This must come first, because IsSuit and IsWingOrRide below read m_curConfig.
    m_curConfig = entry;
    m_sex = sex;
    const std::vector<u32>& pieces = Collection::PiecesOf(*entry, sex);
    Icon->SetSprite(GetIconNameById(entry->f_ItemLevel));
    Name->SetText(Collection::NameOf(*entry, sex));
    Tip->SetText(Collection::CollectedText(*entry, sex));
    sexSprite->SetSprite(sex == Sex_Type::Girl ? "btn_female" : "btn_male");
    // An index of 0 means that the pieces have no lovers' look, and the button is hidden.
    m_loversShowIndex = Collection::LoversLookOf(pieces);
    BtnLover->SetActive(m_loversShowIndex != 0);
    ClothParent->SetActive(IsSuit());
    // Only wings and mounts can be claimed in this cell; for other types the claim widget is
    // hidden and not filled.
    GetParent->Object().SetActive(IsWingOrRide());
    if (IsWingOrRide())
        GetParent->Show(entry);
    PreviewHolder::Look look = PreviewHolder::Look::Dummy(sex, pieces);
    look.isPlayCostumsAnim = true;
    // HideRoleModel may have switched the figure off for the entry before.
    textureCtrl->Object().SetActive(true);
    textureCtrl->Show(look, m_life([this] { ViewClosely(*textureCtrl); }));
}

void UI_Cell_ModelPlayer::HideRoleModel([[maybe_unused]] bool isDestroy) { textureCtrl->Object().SetActive(false); }

bool UI_Cell_ModelPlayer::IsWingOrRide() const
{
    return m_curConfig->f_Type == HandBookType::Wing || m_curConfig->f_Type == HandBookType::Ride;
}

bool UI_Cell_ModelPlayer::IsSuit() const
{
    return m_curConfig->f_Type == HandBookType::Cloth || m_curConfig->f_Type == HandBookType::StarCloth;
}

void UI_Cell_ModelPlayer::OpenDetails()
{
    // Types that are neither, such as accessories, open nothing.
    if (IsWingOrRide())
        UI_IllPrevious::Create(m_curConfig);
    else if (IsSuit())
        ui_IllCloth_detail::Create(m_curConfig);
}

// ---- A spirit

void UI_Cell_ModelSpirit::Awake()
{
    OnClick(spiritCtrl->Object(), m_life([this] { UI_IllSpilit_Detail::Create(m_config); }));
}

void UI_Cell_ModelSpirit::InitUI(const Row<Collection::Entry>& entry)
{
    m_config = entry;
    // Spirits have no name for each sex here: the female name serves for both.
    Name->SetText(entry->f_FemaleName());
    Tip->SetText(Collection::CollectedText(*entry, OwnSex()));
    const std::vector<i32>& skills = entry->SpilitClassFicationList();
    if (!m_icons.IsMade()) // A window is filled before its cells wake.
        m_icons.Make(*IconGrid, *IconPrefab);
    // One icon for each skill, in the order of the table: skills 1 and 3 show btn_heti and
    // btn_huanhua.
    m_icons.Show(
        skills.size(), [&](UISprite& icon, int i) { icon.SetSprite(GetSkillIconName(skills[static_cast<std::size_t>(i)])); });
    spiritCtrl->ShowSpirit(Collection::SpiritOf(*entry));
}

// ---- A child

void UI_Cell_ModelChild::Awake()
{
    GetParent->m_onClaimed.Set(m_life([this] { Tip->SetText(Collection::CollectedText(*m_config, m_sex)); }));
}

void UI_Cell_ModelChild::InitUI(const Row<Collection::Entry>& entry, Sex_Type sex)
{
    m_config = entry;
    m_sex = sex;
    Icon->SetSprite(GetIconNameById(entry->f_ItemLevel));
    Name->SetText(Collection::NameOf(*entry, sex));
    Tip->SetText(Collection::CollectedText(*entry, sex));
    GetParent->Show(entry);
    // The old child is cleaned away first, and the renderer must be created before BabyRenderer()
    // is used for the model.
    babyTextureCtrl->Clean();
    babyTextureCtrl->CreateBabyRenderer();
    babyTextureCtrl->BabyRenderer()->CreateModel(BabyInfo::Stage::Child, sex, Collection::PiecesOf(*entry, sex));
}

// ---- Pages

void HandbookSlot::Show(const Row<Collection::Entry>& entry)
{
    const bool isSpirit = entry->f_Type == HandBookType::Spirit, isForBabies = Collection::IsForBabies(entry->f_Type);
    // Exactly one cell is shown. Spirits are tested first, then entries for babies, and the avatar
    // takes the rest.
    m_playerCell->SetIsShow(!isSpirit && !isForBabies);
    m_spiritCell->SetIsShow(isSpirit);
    m_childCell->SetIsShow(isForBabies);
    if (isSpirit)
        m_spiritCell->InitUI(entry);
    else if (isForBabies)
        m_childCell->InitUI(entry, Collection::SexFor(*entry, OwnSex(), ChildSex()));
    else
        m_playerCell->InitUI(entry, OwnSex());
}

void HandbookSlot::Clear()
{
    // Each of the cells may hold a figure from an earlier entry, so the hidden ones are cleared
    // too.
    m_playerCell->Clear();
    m_spiritCell->Clear();
    m_childCell->Clear();
}

void HandbookModels::Awake()
{
    m_slots.Make(*m_modelGrid, *m_modelSlot);
    m_pages.Bind({.m_previous = BtnLeft.Get(), .m_next = BtnRight.Get()});
    m_pages.m_onPage.Set({this, &HandbookModels::ShowPage});
}

void HandbookModels::Show(Collection::Entries entries)
{
    m_entries = std::move(entries);
    // The division rounds up: 7 entries at 3 a page give (7 + 2) / 3 = 3 pages, and none give 0.
    // m_perPage must be above 0.
    m_pages.SetPages((static_cast<int>(m_entries.size()) + m_perPage - 1) / m_perPage, 0);
    m_noModels->SetActive(m_entries.empty());
    ShowPage(0);
}

void HandbookModels::Clear()
{
    m_slots.Each([](HandbookSlot& slot, int) { slot.Clear(); });
    Messenger::Broadcast(Str_DestoryUIPlayerMangerObj);
}

void HandbookModels::ShowPage(int page)
{
    Clear();
    const std::size_t first = static_cast<std::size_t>(page * m_perPage);
    // The last page may be short: with 7 entries, page 2 starts at 6 and shows 1 slot. The
    // subtraction is unsigned, so a page must never start past the end of the list. An empty list
    // on page 0 shows no slots.
    m_slots.Show(std::min<std::size_t>(m_entries.size() - first, static_cast<std::size_t>(m_perPage)),
        [&](HandbookSlot& slot, int i) { slot.Show(m_entries[first + static_cast<std::size_t>(i)]); });
}

} // namespace Modules::UI
