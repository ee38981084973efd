/*
 * Shows a baby's particulars, gives it a new name or has it forgotten, and opens a page that
 * explains closeness. The first two windows get the baby's id as they open and look the baby up in
 * ClientBaby. Both listen for changed babies and look it up again, so their text follows the data.
 * After a successful request the window closes, and the baby house is drawn again if it is open.
 */
#include "client/pets/babies/care/UI_BabyDataWnd.h"

#include "client/config/pets/BabyTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/care/UI_BabyQuickActionWnd.h"
#include "client/pets/babies/home/UI_BabyEmbryoWnd.h"
#include "client/pets/babies/home/UI_BabyHouseWnd.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/GemPayment.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_BabyDataWnd, ui_baby_data, ui_baby_house)
WINDOW(UI_BabyFixNameWnd, ui_baby_fix_name, ui_baby_house)
WINDOW(UI_BabyCloseDetailWnd, ui_baby_close_detail, ui_baby_house)

namespace {

// Indexed by the baby's stage, so the order must follow BabyInfo::Stage and a new stage needs an
// entry here.
constexpr std::string_view kStages[] = {"胚胎期", "婴儿期", "儿童期"};

void ShowHouseAgain()
{
    // The house may not be open, in which case there is nothing to refresh.
    if (auto* house = UIManager::GetUIWnd<UI_BabyHouseWnd>(UIFlag::ui_baby_house))
        house->ResetWnd();
}

} // namespace

// ---- The particulars

/* static */ void UI_BabyDataWnd::Create(u32 babyID) { UIManager::Open(UIFlag::ui_baby_data, {.data = babyID}); }

Shared<BabyInfo> UI_BabyDataWnd::TheBaby() const { return ClientBaby::Singleton().GetBabyByID(m_babyID); }

void UI_BabyDataWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    m_btnChangeName->OnClick(m_life([this] { UI_BabyFixNameWnd::Create(m_babyID); }));
    m_btnForget->OnClick({this, &UI_BabyDataWnd::OnClickForget});
    m_btnCloseDetail->OnClick(m_life([] { UI_BabyCloseDetailWnd::Create(); }));
}

void UI_BabyDataWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Baby_OnBabyInfoChangedRes, {m_shown, this, &UI_BabyDataWnd::ResetWnd});
}

void UI_BabyDataWnd::OnShowWnd(const UIWndData& wndData)
{
    BabyDialog::OnShowWnd(wndData);
    m_babyID = wndData.Number<u32>().value_or(0);
    // The picture is chosen once per showing; ResetWnd renews the texts and the star sign but not
    // this.
    if (const Shared<BabyInfo> baby = TheBaby())
        m_imageAsset.Show(*m_babyPicture, New<ImageAssetItem>("baby/icon", UI_BabyQuickActionWnd::PictureOf(*baby)));
    ResetWnd();
}

void UI_BabyDataWnd::ResetWnd()
{
    const Shared<BabyInfo> baby = TheBaby();
    // If the baby is gone, the labels keep what they showed last.
    if (!baby)
        return;
    const auto show = [](UILabel& label, std::string_view format, std::string_view value) {
        label.SetText(Format(Localization::Get(format), value));
    };
    // A parent without an entry in the map counts as zero.
    const auto intimacyWith = [&](u32 parent) {
        const u32* intimacy = baby->m_mapIntimacy.Find(parent);
        return intimacy ? *intimacy : 0;
    };
    // The date and the star sign both come from this one value, so they can't disagree.
    const DateTime birth = UI_BabyEmbryoWnd::BirthOf(*baby);
    show(*m_labelName, "昵称：{0}", PlainText(baby->m_strName));
    // Zero is a boy, and every other value a girl.
    show(*m_labelSex, "性别：{0}", Localization::Get(baby->m_nSex != 0 ? "女孩" : "男孩"));
    show(*m_labelBirthday, "出生日期：{0}", Format("{0}-{1}-{2}", birth.Year(), birth.Month(), birth.Day()));
    show(*m_labelStage, "阶段：{0}", Localization::Get(kStages[static_cast<std::size_t>(baby->EnumStage())]));
    // The player's own closeness stands first and the partner's second: 120 with the player and no
    // entry for the partner reads "120 | 0".
    show(*m_labelClose, "亲密度：{0}",
        Format("{0} | {1}", intimacyWith(ClientPlayer::Singleton().RoleID()), intimacyWith(Relation::CoupleId())));
    const Row<Item_t_baby_star> star = UI_BabyEmbryoWnd::GetBabyStar(birth);
    show(*m_labelStar, "星座：{0}", star ? star->f_StarName() : std::string());
    m_spriteStar->SetSprite(star ? Format("constellation/{0}", star->f_StarID) : std::string());
}

void UI_BabyDataWnd::OnClickForget()
{
    // The box names the hours of grace from the rules, or 0 when the table has no row.
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("宝宝被遗忘，{0}小时后才会消失，是否继续？（倒计时内，可随时取消遗忘操作）"),
            rules ? rules->f_ForgetTime : 0),
        {m_shown, this, &UI_BabyDataWnd::ForgetBaby});
}

void UI_BabyDataWnd::ForgetBaby()
{
    // The baby is looked up afresh, because it may have changed or gone while the question stood
    // open. A forget time other than zero means that its countdown already runs.
    const Shared<BabyInfo> baby = TheBaby();
    if (!baby || Refused({{baby->m_nForgetTime != 0, "此宝宝已被遗忘", Tell::Box}}))
        return;
    ClientBaby::Singleton().Forget(m_babyID, true, m_shown([this](u32 code) {
        if (code != 0)
            return TellCode(code, Tell::Box);
        TellKey("遗忘成功", Tell::Tip);
        Close();
        ShowHouseAgain();
    }));
}

// ---- A new name

/* static */ void UI_BabyFixNameWnd::Create(u32 babyID) { UIManager::Open(UIFlag::ui_baby_fix_name, {.data = babyID}); }

void UI_BabyFixNameWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    m_btnCancel->OnClick({this, &UI_BabyFixNameWnd::Hide});
    m_btnConfirm->OnClick({this, &UI_BabyFixNameWnd::OnClickConfirm});
    // Cuts the text to the limit at each change, so an overlong name is shortened while it is
    // typed.
    m_inputNewName->m_onChange.Add(m_life([this] {
        m_inputNewName->SetValue(CommonFunc::GetStringByLength(m_inputNewName->Value(), ClientPlayer::NickNameLengthLimit));
    }));
}

void UI_BabyFixNameWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Baby_OnBabyInfoChangedRes, m_shown([this] { ShowBaby(m_baby->m_nID); }));
}

void UI_BabyFixNameWnd::OnShowWnd(const UIWndData& wndData)
{
    BabyDialog::OnShowWnd(wndData);
    ShowBaby(wndData.Number<u32>().value_or(0));
    ShowPrice();
}

/// The partner may give it another name meanwhile.
void UI_BabyFixNameWnd::ShowBaby(u32 babyID)
{
    // When the baby no longer exists there is nothing to rename, so the dialog closes and keeps
    // its former record.
    const Shared<BabyInfo> baby = ClientBaby::Singleton().GetBabyByID(babyID);
    if (!baby)
        return Close();
    m_baby = baby;
    m_labelOldName->SetText(m_baby->ColoredName());
}

void UI_BabyFixNameWnd::ShowPrice()
{
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    const u32 cost = rules ? rules->f_ChangeNameCost : 0;
    const u32 points = Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Pt);
    // Gems cover what the points lack. With a cost of 100, 40 points and ten points to a gem, 60
    // are lacking, which makes 6 gems.
    const u64 gems = GemPayment::Of(cost, points, kFeaturePointsPerGem).m_gems;
    m_isEnough = gems <= Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Gem);
    // Both prices show together only if the gems suffice: in that example 6 gems and 40 points. If
    // they don't, the full 100 stands in points alone, and confirming is refused.
    const bool needsGems = points < cost && m_isEnough;
    m_gem->SetActive(needsGems);
    m_labelGemPrice->SetText(std::to_string(gems));
    // A player without any points pays wholly in gems, so the points part is hidden rather than
    // showing 0.
    m_pt->SetActive(!needsGems || points > 0);
    m_labelPtPrice->SetText(std::to_string(needsGems ? points : cost));
}

void UI_BabyFixNameWnd::OnClickConfirm()
{
    const std::string name = m_inputNewName->Value();
    // The checks stop at the first refusal, so the player gets one message at a time. An empty
    // name is caught first and the lack of money last, when the name itself is fine.
    if (NameRefused(name, {{NameFault::Empty, "输入不能为空。"}}, Tell::Box) ||
        Refused({{name == m_baby->m_strName, "新名字与老名字一样。", Tell::Box}}) ||
        NameRefused(name,
            {{NameFault::Sensitive, "ContainSensitiveWords"},
                {NameFault::TooLong, "昵称过长", ClientPlayer::NickNameLengthLimit}},
            Tell::Box) ||
        Refused({{!m_isEnough, "货币不足！"}}))
        return;
    ClientBaby::Singleton().ChangeName(m_baby->m_nID, name, {m_shown, this, &UI_BabyFixNameWnd::OnRenamed});
}

void UI_BabyFixNameWnd::OnRenamed(u32 code)
{
    // After a failure the dialog stays open with the typed name, ready for another try.
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("改名成功", Tell::Tip);
    Close();
    // The particulars may lie open beneath this dialog, so they are redrawn with the new name, and
    // then the house.
    if (auto* data = UIManager::GetUIWnd<UI_BabyDataWnd>(UIFlag::ui_baby_data))
        data->ResetWnd();
    ShowHouseAgain();
}

/* static */ void UI_BabyCloseDetailWnd::Create() { UIManager::Open(UIFlag::ui_baby_close_detail); }

} // namespace Modules::UI
