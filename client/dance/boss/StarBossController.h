#pragma once
#include "client/assets/Loads.h"
#include "client/dance/charts/JudgeWindows.h"
#include "client/ui/bricks/PoolByKind.h"

/// What a skill does. The value is the column f_SkillEffect of its row.
ENUM(eBossSkillType, i32, None = -1, KuangBao = 0, FengKuang, XuRuo, MiWu, KuShou, RuoShi)

struct Item_t_star_sign_skill;

namespace GMClient {
struct S2CRankMark;
}
namespace NewPlayer {
class Player;
}
namespace Dance::MusicTool {
struct ScoreSheet;
}

namespace Dance {

/// What the boss does on one note or group of the song.
struct BossNode {
    Row<Item_t_star_sign_skill> config; // It is null on a node without a skill.
    eNoteJudgeLevel judgeLevel = eNoteJudgeLevel::Miss;
    eBossSkillType skillType = eBossSkillType::None;
    i32 totalScore = 0, nodeScore = 0;
    i32 specialScore = 0; // The bonus at the end of a run of critical notes.
    u8 nodeLevel = 0;

    /// An unknown skill is left out.
    static BossNode Of(const S2CRankMark& mark);
};

/// Returns what the boss earns of his points against so many dancers, in ten-thousandths.
i32 BossScoreRatio(u32 bossID, i32 dancerCount);

/// A run of nodes with the same skill.
struct BossSkillInfo {
    Row<Item_t_star_sign_skill> config;
    i32 beginIndex = 0, endIndex = 0;
    float releasedTime = 0, closeTime = 0; // They are on the music clock.
};

/// Plays the script that the server has sent for a star boss: its scores, its skills and their effects.
/// A node that the script lacks counts as a Miss without a skill.
class StarBossController : public Owner {
public:
    explicit StarBossController(u32 bossID);

    /// Whether the dancers together are ahead of the boss, as the score panel last saw it.
    static bool IsBeatBoss();

    // The round calls these.
    void InitData();
    void InitBossEffect(NewPlayer::Player& bossChar, std::vector<Ref<SceneObject>> playersPos, Callback<> callback);
    void ShowBossEnterEffect();
    void Dispose();

    // A mode calls these when it starts.
    void ScoreNodes(const MusicTool::ScoreSheet& sheet, i32 dancerCount);
    /// Times the skills. The function gives the times at which one of the first nodes appears and ends.
    void TimeSkills(i32 count, const std::function<std::pair<float, float>(i32)>& spanOf);

    // A mode calls these while it plays.
    void Update(float time);
    void ShowBossScore(i32 nodeIndex);
    /// Returns what is left of a dancer's score on a node under XuRuo or RuoShi.
    i32 AdjustScore(i32 nodeIndex, eNoteJudgeLevel level, i32 score) const;
    bool IsSufferSkillEffect(i32 nodeIndex, eBossSkillType skillType) const;
    Row<Item_t_star_sign_skill> GetNodeSkill(i32 nodeIndex) const;
    u32 GetNodeSkillID(i32 nodeIndex) const;
    i32 GetBossScoreRatio(i32 dancerCount) const { return BossScoreRatio(m_bossID, dancerCount + 1); } // One less than there are.

    std::vector<BossNode> ListBossNode;
    std::vector<BossSkillInfo> ListSkillInfo;

private:
    const BossNode* FindNode(i32 nodeIndex) const;
    void OnLoadSkillEffFinish(const Shared<const Template>& effects);
    SceneObject* GetEffect(const std::string& name, SceneObject* parent);
    void PlayOpenEffect();
    void BossReleasedSkill(const Item_t_star_sign_skill& skill);
    void CloseSkill();

    const u32 m_bossID;
    std::size_t m_skillIndex = 0; // The next skill to fire.
    std::optional<float> m_closeTime; // When the skill that shows will end.
    i32 m_currentShowIndex = -1;

    Ref<NewPlayer::Player> m_bossCharacter;
    Vec3 m_bossOriginPos{0};
    std::vector<Ref<SceneObject>> m_playersList; // The dancers' feet.
    Own<Loads> m_loads = New<Loads>();
    Ref<SceneObject> m_skillTemplateRoot;
    Own<PoolByKind> m_effects = New<PoolByKind>(); // A kind is the index of a child of the template root.
    Ref<SceneObject> m_openEffect;
    std::vector<Ref<SceneObject>> m_curSkillList;
};

} // namespace Dance
