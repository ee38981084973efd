/*
 * Loads what the lanes need for one song and hands out copies of it. Load fills m_items in the
 * order of the Kind numbers, and the other methods use a kind as an index into that list, so Load
 * must end before SetNoteRoot or MakeEffect runs. Notes and the light of a double note come from a
 * pool and go back to it, while each effect made is recorded and destroyed with the manager.
 */
#include "client/dance/lanes/VOSNoteManager.h"

#include "client/assets/EffectNameDefine.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/core/UIFlag.h"
#include "client/dance/dancers/PlaceEffect.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/TextureFolders.h"

namespace Dance {

namespace {

// The order here and in kLaneEffects must follow Kind: these four take 0 to 3, the eight effects
// take 4 to 11, and the judge words start at Rank, which is 12.
constexpr std::string_view kLaneNoteTemplates[] = {"ui_single_note", "ui_slider_note", "ui_long_note", "ui_node_note"};
constexpr std::string_view kLaneEffects[] = {EffectNameDefine::UI_VOSNote_DoubleLine, EffectNameDefine::UI_VOSNote_Hit_Normal,
    EffectNameDefine::UI_VOSNote_Hit_Crit, EffectNameDefine::UI_VOSNote_XVLi_1, EffectNameDefine::UI_VOSNote_XVLi_2,
    EffectNameDefine::UI_VOSNote_Combo_02, EffectNameDefine::UI_VOSNote_Combo_03, EffectNameDefine::UI_VOSNote_Combo_04};
constexpr std::string_view kLaneSounds[] = {
    AudioDefine::Effect_VOS_Long_Normal, AudioDefine::Effect_VOS_Long_Critical, "20combo", "50combo", "100combo"};
constexpr int kLaneNotesAhead[] = {16, 4, 4, 8, 6}; // They are indexed by kind.

} // namespace

Own<ImageAssetItem> LanePicture(std::string_view name)
{
    return New<ImageAssetItem>(Modules::UI::TextureFolders::Str_DanceVOS, name);
}
Own<ImageAssetItem> NoteSkinPicture(i64 skin) { return LanePicture(Format("noteskin_{0}", skin)); }

VOSNoteManager::~VOSNoteManager()
{
    for (const Ref<SceneObject>& effect : m_effects)
        Destroy(effect.Get());
}

Task<bool> VOSNoteManager::Load()
{
    AudioManager::InitAndroidAudio(eDanceGameMode::VOS);
    for (const std::string_view sound : kLaneSounds)
        AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, sound);
    for (const std::string_view name : kLaneNoteTemplates)
        m_items.push_back(&m_loads.Add(New<WidgetAssetItem>(UIFlag::ui_dance_vos, name)));
    for (const std::string_view name : kLaneEffects)
        m_items.push_back(&m_loads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_UI, name)));
    // A level's word lies at Rank plus the level, so level 2 is item 14.
    for (int level = 0; level <= static_cast<int>(eNoteJudgeLevel::Perfect); ++level)
        m_items.push_back(&m_loads.Add(New<EffectAssetItem>(
            EffectAssetHelp::Subfolder_UI_Dance, Format("UIFX_Note_{0}", NameOf(static_cast<eNoteJudgeLevel>(level))))));
    m_skin = &m_loads.Add(NoteSkinPicture(ClientSetting::Singleton().VOSNoteSkin()));
    m_loads.Start();
    // DoubleLine is 4, so the check below covers items 0 to 3, the notes, and a missing effect
    // does not fail the load.
    co_await m_loads.Ended();
    // Without its skin a note cannot be seen.
    co_return NoteSkin() &&
        std::all_of(m_items.begin(), m_items.begin() + DoubleLine, [](const auto* item) { return bool(item->AssetObj()); });
}

void VOSNoteManager::SetNoteRoot(SceneObject& root)
{
    // DoubleLine is pooled with the notes, though its template comes from the effects.
    for (int kind = SimpleNote; kind <= DoubleLine; ++kind)
        m_pool.AddKind(kind, m_items.at(static_cast<std::size_t>(kind))->AssetObj(), root, kLaneNotesAhead[kind]);
}

SceneObject* VOSNoteManager::MakeEffect(int kind, SceneObject& parent)
{
    const Shared<const Template>& original = m_items.at(static_cast<std::size_t>(kind))->AssetObj();
    return original ? m_effects.emplace_back(&PlaceEffect(*original, parent)).Get() : nullptr;
}

} // namespace Dance
