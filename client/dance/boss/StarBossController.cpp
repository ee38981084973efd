/*
 * Plays a star boss through a song from the marks that the server sent. InitData turns the marks
 * into nodes and joins neighbours with the same skill into runs; ScoreNodes and TimeSkills then
 * work on those lists, so both need InitData first. Update walks the runs in order with
 * m_skillIndex, announces each over Messenger and shows its effects. The effects come from a pool
 * filled out of one loaded prefab; until that load ends, skills still fire but show nothing.
 */
#include "client/dance/boss/StarBossController.h"

#include "client/assets/AssetHelp.h"
#include "client/assets/AssetItems.h"
#include "client/config/progress/StarSignTables.h"
#include "client/dance/boss/BossEvents.h"
#include "client/dance/boss/UI_StarBossDanceCtrl.h"
#include "client/dance/charts/ScoreSheet.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/avatar/Player.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/widgets/effects/UIRenderQueueSorter.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Template.h"

namespace Dance {

namespace {

// A ratio of one, which also stands in when the table gives no usable number.
constexpr i32 kWholeCoefficient = 10'000;
// The boss waits this far above his place from InitBossEffect until ShowBossEnterEffect puts him
// back.
constexpr float kHiddenBossHeight = 20;

// It is null while the dance window does not exist, and callers must allow for that.
SceneObject* DanceWindowObject()
{
    Modules::UI::UIWndBase* window = Modules::UI::UIManager::GetUIWnd(UIFlag::ui_dance);
    return window ? &window->Object() : nullptr;
}

} // namespace

/* static */ BossNode BossNode::Of(const S2CRankMark& mark)
{
    // Ranks count from one and levels from zero, so rank 3 gives level 2. The clamp keeps odd
    // ranks in the enum: 0 gives level 0, and 9 gives level 4.
    BossNode node{.judgeLevel = static_cast<eNoteJudgeLevel>(std::clamp(mark.m_nRank - 1, 0, 4)), .nodeLevel = mark.m_nNodeLevel};
    // Skill 0 means no skill, so config stays null and skillType stays None.
    if (mark.m_nSkillID == 0)
        return node;
    node.config = Config_t_star_sign_skill::Singleton().GetConfig(mark.m_nSkillID);
    if (node.config)
        node.skillType = static_cast<eBossSkillType>(node.config->f_SkillEffect);
    else
        Log::Warning("The boss's script names the unknown skill {0}, which is left out", mark.m_nSkillID);
    return node;
}

// The column lists one ratio for each number of dancers, split by bars. With "10000|8000|6000",
// two dancers give 8000, while none or five fall back to the first entry, 10000. A missing row, an
// empty list or an entry that is not a number gives the whole coefficient.
i32 BossScoreRatio(u32 bossID, i32 dancerCount)
{
    const Row<Item_t_star_sign_boss> boss = Config_t_star_sign_boss::Singleton().GetConfig(bossID);
    const auto ratios = boss ? Split(boss->f_ScoreCoefficient, "|", Empty::Drop) : std::vector<std::string_view>();
    if (ratios.empty())
        return kWholeCoefficient;
    const bool isListed = dancerCount >= 1 && dancerCount <= std::ssize(ratios);
    return Parse<i32>(ratios[isListed ? static_cast<std::size_t>(dancerCount) - 1 : 0]).value_or(kWholeCoefficient);
}

StarBossController::StarBossController(u32 bossID) : m_bossID(bossID) {}

// The answer is only as fresh as the panel's last CheckScoreRank, and it is false when the window
// or the panel is not there.
bool StarBossController::IsBeatBoss()
{
    const SceneObject* window = DanceWindowObject();
    const auto* panel = window ? window->GetBelow<Modules::UI::UI_StarBossDanceCtrl>() : nullptr;
    return panel && panel->isBeatBoss;
}

// ---- The script

void StarBossController::InitData()
{
    ListBossNode.clear();
    ListSkillInfo.clear();
    m_skillIndex = 0;
    for (const S2CRankMark& mark : ClientRoom::Singleton().TakeBossRank()) {
        const i32 index = static_cast<i32>(ListBossNode.size());
        const BossNode& node = ListBossNode.emplace_back(BossNode::Of(mark));
        if (!node.config)
            continue;
        // Only a direct neighbour extends a run: the skills 0, 7, 7, 0, 7 give the runs 1 to 2 and
        // 4 to 4. For the first node the index is -1, which yields skill 0 and so starts a new
        // run. A match means that the node before had a skill, so the list is not empty when
        // back() is called.
        if (GetNodeSkillID(index - 1) == node.config->f_SkillID)
            ListSkillInfo.back().endIndex = index;
        else
            ListSkillInfo.push_back({node.config, index, index});
    }
}

void StarBossController::ScoreNodes(const MusicTool::ScoreSheet& sheet, i32 dancerCount)
{
    sheet.ScoreBoss(ListBossNode, BossScoreRatio(m_bossID, dancerCount));
}

void StarBossController::TimeSkills(i32 count, const std::function<std::pair<float, float>(i32)>& spanOf)
{
    // The script may be longer than the chart, and spanOf knows only the first count nodes. With a
    // count of 10, a run from 8 to 12 closes with node 9, and a run that begins at 10 is dropped.
    std::erase_if(ListSkillInfo, [count](const BossSkillInfo& skill) { return skill.beginIndex >= count; });
    for (BossSkillInfo& skill : ListSkillInfo) {
        skill.releasedTime = spanOf(skill.beginIndex).first;
        skill.closeTime = spanOf(std::min(skill.endIndex, count - 1)).second;
    }
}

// Indices outside the script, negative ones included, give null. The other lookups rest on this to
// treat such nodes as having no skill.
const BossNode* StarBossController::FindNode(i32 nodeIndex) const
{
    return nodeIndex >= 0 && nodeIndex < std::ssize(ListBossNode) ? &ListBossNode[static_cast<std::size_t>(nodeIndex)] : nullptr;
}

bool StarBossController::IsSufferSkillEffect(i32 nodeIndex, eBossSkillType skillType) const
{
    const BossNode* node = FindNode(nodeIndex);
    return node && node->skillType == skillType;
}

Row<Item_t_star_sign_skill> StarBossController::GetNodeSkill(i32 nodeIndex) const
{
    const BossNode* node = FindNode(nodeIndex);
    return node ? node->config : nullptr;
}

u32 StarBossController::GetNodeSkillID(i32 nodeIndex) const
{
    const Row<Item_t_star_sign_skill> skill = GetNodeSkill(nodeIndex);
    return skill ? skill->f_SkillID : 0;
}

// Under XuRuo the score is scaled by the skill's own coefficient. Under RuoShi whatever is below
// Perfect counts against the dancer, so 300 becomes -300. BossNode::Of sets a skill type only
// together with a config, so the XuRuo branch can read the row without a null check.
i32 StarBossController::AdjustScore(i32 nodeIndex, eNoteJudgeLevel level, i32 score) const
{
    if (IsSufferSkillEffect(nodeIndex, eBossSkillType::XuRuo))
        return ScaleScore(score, GetNodeSkill(nodeIndex)->f_WeakCoefficient);
    return IsSufferSkillEffect(nodeIndex, eBossSkillType::RuoShi) && level != eNoteJudgeLevel::Perfect ? -score : score;
}

void StarBossController::Update(float time)
{
    // At most one skill fires in a call, so if several are overdue the rest follow on later calls.
    if (m_skillIndex < ListSkillInfo.size() && time >= ListSkillInfo[m_skillIndex].releasedTime) {
        const BossSkillInfo skill = ListSkillInfo[m_skillIndex++];
        Messenger::Broadcast(MessengerEventDef::BossReleasedSkill, skill.config->f_SkillID, skill.closeTime - skill.releasedTime);
        BossReleasedSkill(*skill.config);
        // This must come after BossReleasedSkill, which closes the previous skill and thereby
        // clears m_closeTime.
        m_closeTime = skill.closeTime;
    }
    if (m_closeTime && time >= *m_closeTime)
        CloseSkill();
}

// Scores only move forward: a node that was already shown, or one before it, is ignored, so
// several judgements on one node broadcast its total once.
void StarBossController::ShowBossScore(i32 nodeIndex)
{
    const BossNode* node = FindNode(nodeIndex);
    if (!node || nodeIndex <= m_currentShowIndex)
        return;
    m_currentShowIndex = nodeIndex;
    Messenger::Broadcast(MessengerEventDef::RefreshBossScore, node->totalScore);
}

// ---- The effects

void StarBossController::InitBossEffect(
    NewPlayer::Player& bossChar, std::vector<Ref<SceneObject>> playersPos, Callback<> callback)
{
    m_bossCharacter = &bossChar;
    m_playersList = std::move(playersPos);
    if (SceneObject* body = bossChar.ModelObj()) {
        // The place is saved before the lift, since ShowBossEnterEffect returns the boss to it.
        m_bossOriginPos = body->Position();
        body->SetPosition(m_bossOriginPos + Vec3(0, kHiddenBossHeight, 0));
    }
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, AudioDefine::Effect_BossSkill);
    const Ref<EffectAssetItem> item = &m_loads->Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Scene, "BossSkill"));
    // The callback runs even if the prefab failed to load, so whoever waits for it goes on without
    // effects.
    m_loads->Start(m_life([this, item, callback] {
        OnLoadSkillEffFinish(item->Prefab());
        callback();
    }));
}

void StarBossController::OnLoadSkillEffFinish(const Shared<const Template>& effects)
{
    if (!effects)
        return;
    SceneObject& root = Quovella::QVDanceRoot::Singleton().Object();
    // The instance serves only as a store of originals. It stays inactive, and each child becomes
    // a pool kind under its sibling index, which GetEffect uses to find it again by name.
    m_skillTemplateRoot = &Instantiate(*effects, &root);
    m_skillTemplateRoot->SetActive(false);
    for (SceneObject* effect : m_skillTemplateRoot->Children())
        m_effects->AddKind(effect->SiblingIndex(), *effect, root);
}

// Returns a pooled copy placed under the parent, or null if the effects are not loaded, the parent
// is missing or the name is unknown. The caller keeps the copy and must give it back to the pool.
SceneObject* StarBossController::GetEffect(const std::string& name, SceneObject* parent)
{
    if (!m_skillTemplateRoot || !parent)
        return nullptr;
    const SceneObject* original = m_skillTemplateRoot->Child(name);
    if (!original) {
        Log::Error("The boss's effect '{0}' is missing and is left out", name);
        return nullptr;
    }
    SceneObject* effect = m_effects->Take(original->SiblingIndex());
    if (!effect)
        return nullptr;
    effect->SetParent(parent, Keep::Local);
    // A copy may have served under another parent before, such as the dance window, so it takes on
    // the layer of the new one.
    effect->SetLayerOfTree(parent->Layer());
    return effect;
}

void StarBossController::PlayOpenEffect()
{
    // The last opening effect goes back first, so no more than one is out at a time.
    m_effects->Give(m_openEffect.Get());
    m_openEffect = GetEffect("open", m_bossCharacter ? &m_bossCharacter->FootTrans() : nullptr);
}

void StarBossController::ShowBossEnterEffect()
{
    AudioManager::PlayAudio(AudioDefine::Effect_Slider, eAudioChannel::Sound_UI);
    if (m_bossCharacter && m_bossCharacter->ModelObj())
        m_bossCharacter->ModelObj()->SetPosition(m_bossOriginPos);
    PlayOpenEffect();
}

void StarBossController::BossReleasedSkill(const Item_t_star_sign_skill& skill)
{
    // m_curSkillList holds the effects of one skill, so those of the previous skill must be
    // returned before new ones are added.
    CloseSkill();
    AudioManager::PlayAudio(AudioDefine::Effect_BossSkill, eAudioChannel::Sound_UI);
    PlayOpenEffect();
    const std::string name = Format("skill_{0}", skill.f_SkillEffect);
    // The fog lies over the dance window, whatever its f_SkillType. Of the others, a nonzero type
    // shows at each dancer's feet, and type 0 at the boss's feet and left hand: effect 1 there
    // takes "skill_1" and "skill_hand_1".
    if (static_cast<eBossSkillType>(skill.f_SkillEffect) == eBossSkillType::MiWu) {
        if (SceneObject* fog = GetEffect(name, DanceWindowObject())) {
            fog->Need<UISelfParticalEffectAutoSort>();
            m_curSkillList.push_back(fog);
        }
    } else if (skill.f_SkillType != 0) {
        for (const Ref<SceneObject>& foot : m_playersList)
            m_curSkillList.push_back(GetEffect(name, foot.Get()));
    } else if (m_bossCharacter) {
        m_curSkillList.push_back(GetEffect(name, &m_bossCharacter->FootTrans()));
        m_curSkillList.push_back(
            GetEffect(Format("skill_hand_{0}", skill.f_SkillEffect), m_bossCharacter->GetBone("Bip001 L Hand")));
    }
}

// It sends no message. The panel's countdowns run on the duration that was broadcast and hide
// themselves.
void StarBossController::CloseSkill()
{
    for (const Ref<SceneObject>& effect : std::exchange(m_curSkillList, {}))
        m_effects->Give(effect.Get());
    m_closeTime.reset();
}

void StarBossController::Dispose()
{
    // The load callback is bound to m_life, so this ends before the pool and the template that the
    // callback would fill are taken down.
    m_life.End();
    m_effects->Clear();
    Destroy(m_skillTemplateRoot.Get());
    m_loads->Clear();
}

} // namespace Dance
