/*
 * Builds a small world out of text, so that avatars can be tested without the game's own assets.
 * The constructor writes templates, clips and patches, loads them, fills the tables and then lays
 * out the ground. Spawn depends on all of that: it loads an avatar from this content and joins it
 * to the loop, after which Reaches and Plays run frames until the avatar is in the wanted state or
 * clip.
 */
#include "tests/client/figures/states/AvatarYard.h"

#include "client/role/record/ClientPlayer.h"

#include "engine/base/Text.h"
#include "engine/navigation/NavMesh.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Loop.h"
#include "tests/client/config/TableFixture.h"
#include "tests/engine/assets/Content.h"

namespace {

// The tests look up these bones by name. Standing at the origin, the head is at height 1 + 0.6 =
// 1.6 and the right hand at x 0.2 + 0.3 + 0.3 = 0.8, height 1.4. The capsule is 1.8 high around
// 0.9, so its lower end touches the ground.
constexpr const char* kYardBody = R"({"name": "body",
    "components": [{"kind": "CapsuleCollider", "m_radius": 0.3, "m_height": 1.8, "m_center": [0, 0.9, 0]}], "layer": 22,
    "children": [{"name": "Bip001", "position": [0, 1, 0], "children": [{"name": "Bip001 Head", "position": [0, 0.6, 0]},
        {"name": "Bip001 R UpperArm", "position": [0.2, 0.4, 0], "children": [{"name": "Bip001 R Forearm", "position": [0.3, 0, 0],
            "children": [{"name": "Bip001 R Hand", "position": [0.3, 0, 0]}]}]}]}]})";

// One key of value 1 keeps the patch at full weight. It draws the asker's right hand to a point a
// little below and in front of the partner's head.
constexpr const char* kYardPatch = R"({"Type": "PositionOffset", "WeightMedium": {"keys": [{"value": 1}]},
    "GirlAskerBones": [{"Source": "RightHand", "TargetBone": "Bip001 Head", "PosOffset": [0, -0.2, 0.3]}]})";

constexpr const char* kYardKiss =
    R"({"Type": "Kiss", "MouthParent": "Bip001 Head", "Bones": ["Bip001 Head"], "DelaySeconds": 0.2})";

// These clips repeat until the state changes. Those in the next list run once, so a state that
// plays one can end with it.
constexpr const char* kYardLoops[] = {"daiji", "zoulu", "paobu", "wq_daiji", "wq_youyong", "xiaweiyi_youyong_zoulu", "sit",
    "diaoyu_daiji", "carry_daiji_01", "carry_daiji_02", "carry_zoulu_01", "carry_zoulu_02"};
constexpr const char* kYardClips[] = {"xiuxian_01", "xiuxian_02", "xiuxian_03", "xiuxian_04", "zhuhe", "down_fly", "slide",
    "diaoyu_shuaigan", "diaoyu_shengli", "clap_01", "clap_02", "carry_qishi_01", "carry_qishi_02", "carry_jieshu_01",
    "carry_jieshu_02"};

} // namespace

AvatarYard::AvatarYard() : m_stage(SceneObject::Create("stage"))
{
    Content content(Folder());
    // The address is also the file name, with the ending chosen by kind. All data is written as a
    // clip, patches included.
    const auto add = [&](const std::string& address, AssetKind kind, const std::string& text) {
        content.Add(address, kind, address + (kind == AssetKind::Template ? ".json" : ".clip"), text);
    };
    add("model@character@body", AssetKind::Template, kYardBody);
    add("model@character@char_shadow", AssetKind::Template, R"({"name": "shadow"})");
    add("model@other@rod", AssetKind::Template, R"({"name": "rod", "components": [{"kind": "Animation", "m_clips": [
        {"name": "shuaigan", "length": 1}, {"name": "idle", "length": 1, "wrap": "Loop"}, {"name": "shengli", "length": 1}]}]})");
    for (const std::string sex : {"male", "female"}) {
        for (const char* clip : kYardLoops)
            add("animation@" + sex + "@" + clip, AssetKind::Data, R"({"length": 1, "wrap": "Loop"})");
        for (const char* clip : kYardClips)
            add("animation@" + sex + "@" + clip, AssetKind::Data, R"({"length": 1})");
    }
    // "Lost" is listed but gets no data below, for the case of a patch that is known and yet
    // cannot be loaded.
    add("ik_list", AssetKind::Data, R"({"Patches": ["Card_2", "Kiss", "Lost"]})");
    add("ik_card_2", AssetKind::Data, kYardPatch);
    add("ik_kiss", AssetKind::Data, kYardKiss);
    content.Load();
    ClientPlayer::Singleton().SetDefaultWalkSpeed(1.5f);
    ClientPlayer::Singleton().SetDefaultRunSpeed(3);
    GiveTable("t_default_fashion", "f_IndexesId", {});
    // Card 3 has another type than the rest, which sets it apart as a couple's card. Rows 2 and
    // 4000 differ in nothing but their ids.
    GiveTable("t_animation_card", "f_id f_animation f_type f_anim_type f_player_count",
        {"1 clap 1 1 2", "2 carry 1 3 2", "3 clap 5 1 2", "4000 carry 1 3 2"});
    // The clip "lost" of the third row is in neither list above, so this interaction has nothing
    // to play.
    GiveTable("t_scene_interaction", "f_Index f_Type f_Animate f_StartAction f_IdleAction",
        {"1 0 1 - sit", "2 1 0 slide -", "3 1 0 lost -"});

    // The floor is 1 thick around -0.5, which puts its top at height 0. The block reaches from
    // there up to 2.
    for (const auto& [center, size] : {std::pair(Vec3(0, -0.5f, 0), Vec3(20, 1, 20)), {{0, 1, 0}, {2, 2, 2}}}) {
        SceneObject& block = Point(m_stage, "block", center);
        block.SetLayer(21);
        block.Add<BoxCollider>().m_size = size;
    }
    // Added last, when the floor and the block are in place with their layers and sizes.
    m_stage.Add<NavMeshSurface>();
}

NewPlayer::Player& AvatarYard::Spawn(const Vec3& position)
{
    // The yard owns the avatar through a pointer, so the returned reference stays good when the
    // list grows.
    NewPlayer::Player& player =
        *m_players.emplace_back(New<NewPlayer::Player>("body", u8{1}, std::vector<std::string>{"daiji", "zoulu", "paobu"}, true));
    player.BeginLoad({}, {}, {}, false, nullptr);
    // Gives up after 3 seconds and prints the log, where the reason for a failed load is most
    // likely to be found.
    if (!Until([&] { return player.IsLoadComplete(); }, 3))
        FAIL(Join(TakeLog(), "\n"));
    player.gameObject->SetPosition(position);
    // Joined after the load and the placing, so the first step already finds a complete avatar at
    // its start position.
    Single<Loop>().Join(Phase::Update, {&player, &NewPlayer::Player::Update});
    Single<Loop>().Join(Phase::Late, {&player, &NewPlayer::Player::LateUpdate});
    return player;
}

bool AvatarYard::Reaches(const NewPlayer::Player& player, eCharState state)
{
    return Until([&] { return player.IsIn({state}); });
}

bool AvatarYard::Plays(const NewPlayer::Player& player, std::string_view clip)
{
    // There may be no current clip between two states, so the pointer is checked on each try.
    return Until([&] { return player.CurrentAnimState() && player.CurrentAnimState()->Name() == clip; });
}

SceneObject& AvatarYard::Point(SceneObject& parent, std::string name, const Vec3& position, float yaw)
{
    SceneObject& point = SceneObject::Create(std::move(name), &parent);
    point.SetLocalPosition(position);
    point.SetLocalAngles({0, yaw, 0});
    return point;
}

Callback<> AvatarYard::Note(std::string word)
{
    // The callback belongs to the yard's owner. Each word is followed by a space, so two calls
    // with "over" read "over over ".
    return m_owner.GetLife()([this, word] { m_record += word + " "; });
}
