/*
 * Dresses avatars and checks what ends up on them: models, bones, materials, effects, chains and
 * mounts. FittingRoom supplies the avatars and the helpers that look into their meshes.
 * LoadAndPutOnCostume returns before its items have loaded, so tests that call it wait with Settle
 * or Until before they look. Some use this gap to take an item off, or to stop a sound, while it
 * is still on its way. Others set a twin beside the girl to show that a change stays with its
 * wearer.
 */
#include "tests/client/figures/costume/FittingRoom.h"

#include "client/config/items/CostumeTables.h"
#include "client/figures/costume/Discolor.h"
#include "client/figures/costume/Garment.h"
#include "client/figures/costume/PlayerSocks.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/costume/SkinManager.h"
#include "client/figures/costume/VehicleEffectAudio.h"
#include "client/protocol/items/DiscolorMessages.h"
#include "client/role/look/ClientDiscolor.h"
#include "engine/motion/Animation.h"
#include "engine/motion/SpringBone.h"
#include "engine/sound/Sound.h"
#include "tests/InGame.h"

namespace {

using NewPlayer::Player;
using WornSlot = ItemCloth_3rdType;

/// Returns the items whose models are on the body, by rising id.
std::vector<u32> WornModels(const Player& avatar)
{
    std::vector<u32> items;
    // A part can be listed before its model exists, and a mount's model stands beside the avatar,
    // so a part counts once its object is below the avatar.
    for (const auto& [slot, part] : avatar.CurrentCostumeDic())
        if (part->CostumeObj && part->CostumeObj->IsBelow(*avatar.gameObject))
            items.push_back(part->ItemID);
    std::ranges::sort(items);
    return items;
}

std::size_t ChainsOf(const Player& avatar) { return avatar.gameObject->AllBelow<SpringBone>().size(); }

} // namespace

TEST_CASE("garments are bound to the wearer's bones, and give back their chains and meshes")
{
    FittingRoom room;
    Player& girl = room.Avatar(room.kGirl);
    const std::vector<u32> defaults{50001, 52001, 53001, 54001, 56001, 57001};
    CHECK(WornModels(girl) == defaults);
    // These counts of the default outfit are compared again after everything is put off, where a
    // bone, mesh or chain that a garment left behind would show.
    const std::size_t bones = girl.BoneCollectDic.size(), meshes = girl.CostumeSmrList.size(), chains = ChainsOf(girl);

    room.Wear(girl, {50002, 58001});
    // The suit 58001 takes the place of the coat 52001 and the pants 53001, and 50002 that of the
    // default hair.
    CHECK(WornModels(girl) == std::vector<u32>{50002, 54001, 56001, 57001, 58001});
    CHECK(ChainsOf(girl) >= 2);
    CHECK_FALSE(girl.gameObject->Get<SpringBone>()->m_colliders.empty());
    for (const SkinnedMeshRenderer* mesh : girl.gameObject->AllBelow<SkinnedMeshRenderer>())
        for (std::size_t i = 0; i < mesh->Bones().size(); ++i) {
            const Ref<SceneObject>& bone = mesh->Bones()[i];
            // Skinning goes by index: bone i has to be the wearer's own bone with the name of
            // joint i, or the mesh would follow the wrong one.
            CHECK((bone->IsBelow(*girl.Bip001()) && bone->Name() == mesh->GetMesh()->Skin()->m_joints.at(i).m_name));
        }

    girl.PutOffAllCostume();
    CHECK(WornModels(girl) == defaults);
    CHECK((girl.BoneCollectDic.size() == bones && girl.CostumeSmrList.size() == meshes && ChainsOf(girl) == chains));
    CHECK_FALSE(room.Logged("setRenderBones"));
    CHECK_FALSE(room.Logged("dynamic bone is repeat"));
}

TEST_CASE("a batch shows at once, without what was taken off while it loaded")
{
    FittingRoom room;
    Player& girl = room.Avatar(room.kGirl);
    // The batch holds hair, a suit, shoes and an id that leads to no model.
    girl.LoadAndPutOnCostume(std::vector<u32>{50005, 58001, 54004, 99999999});
    girl.PutOffOneCostume(WornSlot::All);
    // Waits for the moment when the default hair 50001 goes. The shoes are checked without another
    // frame, so they must have come together with the new hair.
    REQUIRE(room.Until([&] { return WornModels(girl).front() != 50001; }));
    // The suit was put off while it loaded, so the default coat and pants are still on, and the
    // last id costs the others nothing.
    CHECK(WornModels(girl) == std::vector<u32>{50005, 52001, 53001, 54004, 56001, 57001});
}

TEST_CASE("faulty assets cost a garment only what they describe")
{
    FittingRoom room;
    Content broken(room.Folder() + "/broken");
    // Four letters are not a whole model, so loading the boots fails.
    broken.Add("model@cloth@item_54004", AssetKind::Template, "boots.glb", "glTF");
    // The first bone is one that the body lacks, the second one that it has.
    broken.Add("config@bone@item_50005@hair", AssetKind::Data, "bones.json",
        R"({"BoneNames": ["Nobody", "Bip001 Head"], "RootBone": "Bip001"})");
    // The effect does not exist, and the chain's bone lists itself and an absent bone as its
    // children.
    broken.Add("item_50005_config", AssetKind::Data, "config.json", R"({
        "Effects": [{"EffectName": "missing", "RootName": "root"}],
        "DynamicBones": [{"RootBone": "ring", "Bones": [{"BoneName": "ring", "RootName": "Bip001 Head", "ChildList": ["ring", "lost"]}]}]})");
    broken.Load();

    Player& girl = room.Avatar(room.kGirl, {50005, 54004});
    // The faulty shoes are not on the body, and neither are the default ones, 54001; the rest is
    // as asked for.
    CHECK(WornModels(girl) == std::vector<u32>{50005, 52001, 53001, 56001, 57001});
    CHECK(room.Logged("Load asset failed, full path: model@cloth@item_54004"));
    // The root bone stands in for the unknown one, so that the bones after it keep their index.
    CHECK(room.MeshOf(girl, "hair").Bones() == std::vector<Ref<SceneObject>>{girl.Bip001(), girl.GetBone("Bip001 Head")});
    // The ring names itself as a child, but must not be hung below itself.
    CHECK(girl.GetBone("ring")->ChildCount() == 0);
    CHECK(room.Logged("DynamicBone Root:ring not include bone:lost"));
}

TEST_CASE("garments hang up their effects, and the later of two chains of one name stays")
{
    FittingRoom room;
    Content content(room.Folder() + "/shared");
    content.Add("effect@cloth@glow", AssetKind::Template, "glow.json", R"({"name": "glow"})");
    for (const std::string model : {"item_52002", "item_53002"})
        content.Add(model + "_config", AssetKind::Data, model + ".json", R"({
            "Effects": [{"EffectName": "glow", "RootName": "Bip002"}, {"EffectName": "glow", "RootName": "Bip001 Head", "LocalOffset": [1, 2, 3]}],
            "DynamicBones": [{"RootBone": "sash", "Bones": [{"BoneName": "sash", "RootName": "Bip001 Spine"}]}]})");
    content.Load();
    Player& girl = room.Avatar(room.kGirl);
    // Makes a garment straight from the name of its model. The callback writes to a local flag, so
    // the wait for it has to end before this returns.
    const auto wear = [&](const char* model, bool hasEffects) {
        auto garment = New<NewPlayer::Garment>(New<ClothAssetItem>(ModelAssetHelp::SubFolder_Cloth, model), 0);
        bool isLoaded = false;
        garment->Load(girl.GetLife()([&] { isLoaded = true; }));
        REQUIRE(room.Until([&] { return isLoaded; }));
        garment->PutOn(girl, hasEffects);
        return garment;
    };
    const auto coat = wear("item_52002", true), skirt = wear("item_53002", false);
    // The effect for Bip002 hangs on FootTrans. There is one child and not two, because the skirt
    // is put on without its effects.
    CHECK(girl.FootTrans().ChildCount() == 1);
    const Ref<SceneObject> glow = girl.GetBone("Bip001 Head")->Child("glow");
    CHECK(glow->LocalPosition() == Vec3(1, 2, 3));
    // Hiding switches the effect off but leaves it in place; PutOff removes it.
    coat->ShowEffects(false);
    CHECK_FALSE(glow->ActiveSelf());

    coat->PutOff(girl);
    // Both garments bring a chain named sash. That of the skirt came later and took the place of
    // the coat's, so it must survive when the coat goes.
    CHECK((!glow && girl.GetBone("sash") && room.Logged("#QV dynamic bone is repeat: sash")));
    skirt->PutOff(girl);
    CHECK_FALSE(girl.GetBone("sash"));
}

TEST_CASE("who is seen as a baby shows no effects of clothes, and afterwards only those that are switched on")
{
    FittingRoom room;
    Content content(room.Folder() + "/shared");
    content.Add("effect@cloth@glow", AssetKind::Template, "glow.json", R"({"name": "glow"})");
    content.Add(
        "item_52003_config", AssetKind::Data, "coat.json", R"({"Effects": [{"EffectName": "glow", "RootName": "root"}]})");
    content.Load();
    // The row is changed before the avatar is dressed, so that the coat brings its effect along.
    const_cast<Item_t_equip&>(*Config_t_equip::Singleton().GetConfig(52003)).f_CanEffect = 1;
    Player& girl = room.Avatar(room.kGirl, {52003});
    const Ref<SceneObject> glow = girl.gameObject->Child("glow");
    REQUIRE(glow);
    for (const bool isSimple : {true, false}) {
        girl.UsingBabyView(true);
        // The detail mode is switched while the baby view is on. Full detail must not bring the
        // effect back at once; it counts when the view ends.
        girl.SwitchOptimize(isSimple);
        CHECK_FALSE(glow->ActiveSelf());
        girl.UsingBabyView(false);
        CHECK(glow->ActiveSelf() != isSimple);
    }
}

TEST_CASE("a mount's move sound that arrives after the stop stays silent")
{
    FittingRoom room;
    Content content(room.Folder() + "/sounds");
    content.Add("audio_effect@engine", AssetKind::Sound, "engine.ogg",
        Files::Read(DemoContent::Folder() + "/audio_effect/showtime.ogg").value());
    content.Load();
    Item_t_equip row;
    row.f_MoveEffAudio = "engine";
    VehicleEffectAudio& sounds = SceneObject::Create("mount").Add<VehicleEffectAudio>();
    sounds.Init(&row);
    const AudioSource& source = *sounds.Object().Get<AudioSource>();
    sounds.PlayMoveEffectAudio();
    // The clip has not been waited for yet, so this has to cancel a start that is still pending,
    // not just a sound that plays.
    sounds.StopMoveEffectAudio();
    REQUIRE(room.Until([&] { return static_cast<bool>(source.Clip()); }));
    CHECK_FALSE(source.IsPlaying());
    sounds.PlayMoveEffectAudio();
    // The earlier stop must not hold back a new start.
    CHECK(source.IsPlaying());
}

TEST_CASE("a dye goes into its wearer's materials and is read back")
{
    FittingRoom room;
    Player &girl = room.Avatar(room.kGirl), &twin = room.Avatar(room.kGirl, {52003});
    // The values count in ten-thousandths, and GetColor returns them as 1, 1 and 0.25. In the
    // material a hue of 10000 becomes (1 - 0.5) * 360 = 180 degrees, and the 2500 becomes a factor
    // of 0.5.
    NewPlayer::DiscolorCustomData request = room.Dyed(52003, 1, 10000, 10000, 2500);
    Vec4 read(0);
    request.discolorScript = girl.GetLife()([&](Modules::UI::Discolor* dye) { read = dye->GetColor(0, 1); });
    girl.LoadAndPutOnCostume({request});
    room.Settle(girl);
    const auto dyeOf = [&](const Player& avatar, const char* channel) {
        return room.MeshOf(avatar, "coat").SharedMaterial()->GetVector(channel);
    };
    CHECK(dyeOf(girl, "_DyeValue2") == Vec4(180, 3, 0.5f, 0));
    CHECK(read == Vec4(1, 1, 0.25f, 1));
    // The request dyes the part with index 1, which is _DyeValue2. The other part keeps the
    // neutral 0, 1, 1, and so does the twin's coat, so the two must not share a material.
    CHECK(dyeOf(girl, "_DyeValue1") == Vec4(0, 1, 1, 0));
    CHECK(dyeOf(twin, "_DyeValue2") == Vec4(0, 1, 1, 0));

    // A request of zeros leaves the present dye as it is.
    girl.ChangeAllCostumeWithDiscolor({room.Dyed(52003, 1, 0, 0, 0)});
    CHECK(dyeOf(girl, "_DyeValue2") == Vec4(180, 3, 0.5f, 0));
    girl.ChangeAllCostumeWithDiscolor({room.Dyed(52003, 1, 2500)});
    // The hue is (0.25 - 0.5) * 360 = -90. The two values left out go to the neutral 1 instead of
    // keeping 3 and 0.5.
    CHECK(dyeOf(girl, "_DyeValue2") == Vec4(-90, 1, 1, 0));
}

TEST_CASE("a default garment has its own colours again when the dyed copy of it is taken off")
{
    FittingRoom room;
    Player& girl = room.Avatar(room.kGirl);
    const auto dye = [&] { return room.MeshOf(girl, "coat").SharedMaterial()->GetVector("_DyeValue1").x; };
    for (const std::vector<NewPlayer::DiscolorCustomData>& next :
        {std::vector<NewPlayer::DiscolorCustomData>{}, {{.itemId = 58001}}}) { // She bares herself, or wears something over it.
        // The item is already on as the default coat, so its dye shows without a wait: (0.75 -
        // 0.5) * 360 = 90.
        girl.ChangeAllCostumeWithDiscolor({room.Dyed(52001, 0, 7500)});
        CHECK(dye() == 90);
        girl.ChangeAllCostumeWithDiscolor(next);
        room.Settle(girl);
        // With nothing asked for, the default coat is on again in both rounds, and the hue of 90
        // must not have stayed in its material.
        girl.ChangeAllCostumeWithDiscolor({});
        room.Settle(girl);
        CHECK(dye() == 0);
    }
}

TEST_CASE("the local player's stored dye shows on his own avatars only")
{
    InGame game;
    GameMsg_S2C_Item_GetDiscolorInfoRes stored;
    stored.itemsDiscolor.Set(77, *FittingRoom::Dyed(52003, 0, 7500).discolor);
    // The answer has to be in place before GetDiscolorData asks for it.
    game.Answer<GameMsg_C2S_Item_GetDiscolorInfo>(stored);
    ClientDiscolor::Singleton().GetDiscolorData();
    for (const auto& [roleId, hueShift] : {std::pair{0u, 90.0f}, {987654u, 0.0f}}) {
        game.Frames(3);
        const Own<Player> girl = New<Player>(FittingRoom::kGirl, std::vector<std::string>());
        // RoleId 0 gets the stored dye and 987654 does not. The role is set before BeginLoad, so
        // that it is known when the clothes are loaded.
        girl->RoleId = roleId;
        // The item brings no dye of its own, just the single id 77 under which the stored one is
        // found.
        girl->BeginLoad({}, {}, {{.itemId = 52003, .itemSingleId = 77}}, false, nullptr);
        game.Until("the avatar is dressed", [&] { return girl->IsDone(); });
        CHECK(FittingRoom::MeshOf(*girl, "coat").SharedMaterial()->GetVector("_DyeValue1").x == hueShift);
    }
}

TEST_CASE("a skin reaches the skin meshes of later garments too")
{
    FittingRoom room;
    Player& girl = room.Avatar(room.kGirl, {55004});
    room.Wear(girl, {58001});
    const auto toneOf = [&](const char* mesh) {
        // A mesh without an override reads as 0, which tells it apart from one that was given a
        // tone.
        return room.MeshOf(girl, mesh).Override("_OverlyingColor").value_or(Vec4(0)).r * 255;
    };
    // The suit came after the skin, and these meshes must have its tone of 84 all the same, while
    // the suit's own mesh below has none.
    for (const char* mesh : {"leg", "body", "face", "gloves"})
        CHECK(toneOf(mesh) == doctest::Approx(84));
    CHECK(toneOf("all") == 0);
    CHECK(room.TextureOf(girl, "leg", "_MainTex") == "skin_leg");
    girl.PutOffOneCostume(WornSlot::Skin);
    // Without the skin item the legs go to a tone of 128, not to no tone at all.
    CHECK(toneOf("leg") == doctest::Approx(128));

    using Type = Quovella::SkinManager::SkinType;
    // The type follows from the names of the mesh and its parent. Of the garment meshes, UpBody_01
    // counts as no skin, and neither does a face that hangs on a spine bone.
    for (const auto& [name, parent, type] : {std::tuple{"Leg_Body", "cloth", Type::Leg}, {"UpBody_01", "cloth", Type::None},
             {"Hand_Gloves", "cloth", Type::Body}, {"face", "Bip001 Spine", Type::None}})
        CHECK(Quovella::SkinManager::GetSkinType(&SceneObject::Create(name, &SceneObject::Create(parent)).Add<MeshRenderer>()) ==
              type);
}

TEST_CASE("decals and eyelashes keep to their layers and their wearer, and follow a change of clothes")
{
    FittingRoom room;
    Player &girl = room.Avatar(room.kGirl, {23003, 23021, 23051, 20002, 23042}), &twin = room.Avatar(room.kGirl);
    // The new face and pants come after the decals, which have to show again on what is worn now.
    room.Wear(girl, {56002, 53002});
    CHECK(room.TextureOf(girl, "face", "_TattooTex1") == "item_23003");
    CHECK(room.TextureOf(girl, "face", "_TattooTex3") == "item_23021");
    CHECK(room.TextureOf(girl, "leg", "_TattooTex1") == "item_23042");
    CHECK(room.TextureOf(girl, "leg", "_TattooTex4") == "item_20002");
    CHECK(room.TextureOf(girl, "eyelash", "_MainTex") == "item_23051");
    CHECK(room.MeshOf(girl, "face").SharedMaterial()->ShaderName() == "Character/Tattoo");
    // The layers belong to the girl's own material, so the twin's face stays without them.
    CHECK(room.TextureOf(twin, "face", "_TattooTex1") == "none");

    // Each layer is cleared by itself: the lips go, while the other picture on the face stays.
    girl.PutOffOneCostume(WornSlot::Lip);
    girl.PutOffOneCostume(WornSlot::Eyelash);
    CHECK(room.TextureOf(girl, "face", "_TattooTex3") == "none");
    CHECK(room.TextureOf(girl, "face", "_TattooTex1") == "item_23003");
    CHECK(room.TextureOf(girl, "eyelash", "_MainTex") == room.TextureOf(twin, "eyelash", "_MainTex"));

    // Keeps the texture itself, so that the end compares the very same picture and not just its
    // name.
    const Shared<const Texture> lashes = room.MeshOf(twin, "eyelash").SharedMaterial()->GetTexture("_MainTex");
    twin.LoadAndPutOnCostume(std::vector<u32>{23002});
    twin.PutOffOneCostume(WornSlot::Eyelash); // Its picture has not come yet.
    room.Settle(twin);
    // The picture may still arrive after the item is off, and must then not be put on.
    CHECK(room.MeshOf(twin, "eyelash").SharedMaterial()->GetTexture("_MainTex") == lashes);
}

TEST_CASE("a face's own cosmetics show wherever no item replaces them")
{
    FittingRoom room;
    Player& girl = room.Avatar(room.kGirl, {56003});
    const auto showsLips = [&](const char* name) {
        // The pictures can arrive after the avatar is dressed, so this waits for the name instead
        // of looking once.
        return room.Until([&] { return room.TextureOf(girl, "face", "_TattooTex3") == name; });
    };
    CHECK(showsLips("item_23022"));
    room.Wear(girl, {23021});
    CHECK(showsLips("item_23021"));
    girl.PutOffOneCostume(WornSlot::Lip);
    // The item had replaced the lips that belong to the face 56003, and they must come back
    // without the face being put on again.
    CHECK(showsLips("item_23022"));
}

TEST_CASE("socks with a material replace that of the legs until they are taken off")
{
    FittingRoom room;
    Player& girl = room.Avatar(room.kGirl, {55004});
    // The socks are made, loaded and put on by hand here, so Destroy has to undo what PutOn did to
    // the legs.
    const Own<NewPlayer::PlayerSocks> socks = New<NewPlayer::PlayerSocks>(NewPlayer::DiscolorCustomData{.itemId = 20001});
    socks->BeginLoad();
    REQUIRE(room.Until([&] { return socks->IsDone(); }));
    socks->PutOn(girl);
    const auto material = [&] { return room.MeshOf(girl, "leg").SharedMaterial(); };
    CHECK((socks->CostumeObj && material()->Name() == "sock_leg_1"));
    // The legs have a copy of the sock material, so what is changed on this girl does not reach
    // the shared asset.
    CHECK(material().get() != girl.sock_leg_materialAsset->material().get());
    socks->Destroy();
    CHECK((!socks->CostumeObj && material()->Name() == "g_leg_1"));
    // The material that comes back must also carry the skin's tone.
    CHECK(material()->GetColor("_OverlyingColor").r * 255 == doctest::Approx(84));
}

TEST_CASE("an accessory hangs on its slot's bone and hides in the low-detail mode")
{
    FittingRoom room;
    Player& boy = room.Avatar(room.kBoy);
    boy.gameObject->SetLayerOfTree(22);
    // The layer and the detail mode are set before the crown arrives, which has to take over both.
    boy.SwitchOptimize(true);
    room.Wear(boy, {20011});
    const Ref<SceneObject> crown = boy.GetCurCloth(WornSlot::Top)->CostumeObj;
    CHECK((crown->Parent() == boy.GetBone("Bip001 Head") && crown->Layer() == 22 && !crown->ActiveSelf()));
    CHECK(crown->Position().y > boy.GetBone("Bip001 Head")->Position().y);
    boy.SwitchOptimize(false);
    CHECK(crown->ActiveSelf());
    room.Wear(boy, {20012});
    // The next item for this slot destroys the crown's object, which empties the Ref.
    CHECK_FALSE(crown);
}

TEST_CASE("a mount is built beside its rider, drives the states of both on it, and goes with the item")
{
    FittingRoom room;
    Player& boy = room.Avatar(room.kBoy, {22001});
    SceneObject& floor = SceneObject::Create("floor");
    boy.gameObject->SetParent(&floor);
    boy.gameObject->SetLocalPosition({3, 0, 4});
    const Ref<NewPlayer::PlayerVehicle> mount = boy.CurrentVehicle();
    // The item is on, but its model is not built until RideOnVehicle.
    CHECK_FALSE(mount->CostumeObj);

    boy.RideOnVehicle();
    const Ref<SceneObject> model = mount->CostumeObj;
    // The model becomes a sibling of the rider, below the same floor and at his local position.
    CHECK((model->Parent() == &floor && model->Name() == "item_22001" && model->LocalPosition() == Vec3(3, 0, 4)));
    CHECK((mount->PlayMoveAnim()->Name() == "move" && model->Get<Animation>()->IsPlaying("move")));

    Player& girl = room.Avatar(room.kGirl);
    const auto areIn = [&](eCharState rider, eCharState passenger) { return boy.IsIn({rider}) && girl.IsIn({passenger}); };
    girl.PassengerOnVehicle(*mount);
    CHECK(areIn(eCharState::RideIdle, eCharState::PassengerIdle));
    // The states of rider and passenger change within this call, as no frame runs before the
    // check. The same goes for Stop.
    mount->MoveTo({9, 0, 4});
    CHECK(areIn(eCharState::RideMove, eCharState::PassengerMove));
    mount->Stop();
    CHECK(areIn(eCharState::RideIdle, eCharState::PassengerIdle));
    // The passenger has to be let off as well, although the item was on the boy; otherwise she
    // would go on pointing to a mount that is gone.
    boy.PutOffOneCostume(WornSlot::Vehicle);
    CHECK(areIn(eCharState::Idle, eCharState::Idle));
    CHECK((!model && !boy.CurrentVehicle() && !girl.AskerVehicle));
}
