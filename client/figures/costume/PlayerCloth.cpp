/*
 * Loads, shows and removes one skinned garment, and gives its mesh the textures, tints and dye
 * that its config row and the dye records ask for. PutOn does nothing until LoadAssets has
 * finished; it then makes the instance, applies foot offset, textures, tints and face cosmetics,
 * and dyes last. The ResetDiscolor overloads end in one that stores the record and dyes again, so
 * a dye may change before or during wearing. PutOff clears m_owner and CostumeObj but keeps the
 * loaded garment for the next PutOn.
 */
#include "client/figures/costume/PlayerCloth.h"

#include <charconv>

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/Discolor.h"
#include "client/figures/costume/Garment.h"
#include "client/figures/costume/PlayerTattooLoader.h"
#include "client/role/bag/ItemKinds.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/base/Text.h"
#include "engine/draw/SkinnedMeshRenderer.h"

namespace NewPlayer {

namespace {

/// Reads RRGGBB or RRGGBBAA, with or without a hash before it. Anything else is the grey that changes nothing.
Color OverlayColorOf(std::string_view text)
{
    text = Trim(text, " #");
    u32 value = 0;
    const char* const end = text.data() + text.size();
    // The length is checked first, so the digits fit into 32 bits. Parsing must also reach the
    // very end: 12345G has six characters but stops at the G and is refused.
    if ((text.size() != 6 && text.size() != 8) || std::from_chars(text.data(), end, value, 16).ptr != end)
        return {0.5f, 0.5f, 0.5f, 1};
    // Six digits gain an opaque alpha: FF8000 becomes FF8000FF, which part() splits into 1, 0.502,
    // 0 and 1.
    value = text.size() == 6 ? value << 8 | 0xFF : value;
    const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255; };
    return {part(24), part(16), part(8), part(0)};
}

/// Pairs a cell's pieces with the mesh's materials. The piece "-" leaves its material alone.
std::vector<std::pair<Shared<Material>, std::string_view>> PiecesByMaterial(
    const MeshRenderer& mesh, Cell cell, std::string_view separators)
{
    std::vector<std::pair<Shared<Material>, std::string_view>> pairs;
    int index = 0;
    // The index moves on for a "-" too, so later pieces keep their place: "[a],[-],[b]" pairs a
    // with material 0 and b with material 2. Empty pieces are dropped and take no index.
    for (const std::string_view piece : Split(cell, separators, Empty::Drop))
        if (Shared<Material> material = mesh.SharedMaterial(index++); material && piece != "-")
            pairs.emplace_back(std::move(material), piece);
    return pairs;
}

} // namespace

PlayerCloth::PlayerCloth(const DiscolorCustomData& request)
    : PlayerCostumeBase(request, eCostumeType::Cloth), m_itemDiscolor(request.discolor), m_discolorScript(request.discolorScript)
{}

PlayerCloth::~PlayerCloth() = default;

void PlayerCloth::LoadAssets()
{
    if (m_garment)
        return;
    // A missing row still reports the load as done, so that nobody waits forever. PutOn then gets
    // no instance from the null garment and returns before it reads equipConfig.
    if (!equipConfig) {
        Log::Error("t_equip 表中没有配置，item id: {0}", ItemID);
        return OnLoaded();
    }
    const bool isForBabies = itemConfig && itemConfig->f_Type1 == static_cast<u16>(ClientData::Item_1stType::BabyEquip);
    const std::string_view folder = isForBabies ? ModelAssetHelp::SubFolder_BabyCloth : ModelAssetHelp::SubFolder_Cloth;
    m_garment = New<Garment>(New<ClothAssetItem>(folder, equipConfig->f_Model), ItemID);
    m_garment->Load(m_life([this] { OnLoaded(); }));
}

float PlayerCloth::PercentComplete() const { return m_garment ? m_garment->PercentComplete() : 0; }

SkinnedMeshRenderer* PlayerCloth::GetClothRenderer(ItemCloth_3rdType type, const PlayerCostumeBase& cloth)
{
    if (!cloth.CostumeObj)
        return nullptr;
    if (SkinnedMeshRenderer* own = cloth.CostumeObj->Get<SkinnedMeshRenderer>())
        return own;
    const std::string slot = ToLower(NameOf(type));
    // Just the direct children are searched, in lower case. The first name that matches ends the
    // search, even if that child has no mesh to return.
    for (const SceneObject* child : cloth.CostumeObj->Children())
        if (ToLower(child->Name()).find(slot) != std::string::npos)
            return child->Get<SkinnedMeshRenderer>();
    return nullptr;
}

// ---- On and off

void PlayerCloth::PutOn(ICharacterCostumeFun& wearer)
{
    if (!IsLoadComplete || IsPutOn() || !wearer.gameObject)
        return;
    // The owner is set before the steps below, because SwitchOptimize, the foot offset, the
    // cosmetics and the dye all read m_owner.
    m_owner = &wearer;
    CostumeObj = m_garment ? m_garment->PutOn(wearer, equipConfig->f_CanEffect != 0) : nullptr;
    if (!CostumeObj)
        return;
    FillRamps(*CostumeObj);
    SwitchOptimize();
    CheckObjActiveState();
    ApplyEquipConfig();
    if (IsFace()) {
        wearer.SetSmrFace(CostumeObj->Get<SkinnedMeshRenderer>(), equipConfig->f_FaceType == 1);
        if (wearer.PinchFace)
            wearer.PinchFace->Revert(true);
    }
    // The dye has to come last: it gives the mesh other materials, while the steps before it work
    // on the ones the garment came with.
    ApplyDiscolor();
}

void PlayerCloth::PutOff()
{
    if (!IsPutOn())
        return;
    // The garment needs the wearer to come off, so m_owner is cleared after this call. The
    // cosmetics loader remembers its own meshes and can follow later.
    if (m_garment)
        m_garment->PutOff(*m_owner);
    CostumeObj = nullptr;
    m_owner = nullptr;
    if (m_faceCosmeticsLoader)
        m_faceCosmeticsLoader->PutOff();
}

void PlayerCloth::Destroy()
{
    // PutOff takes the instance off through m_garment, so it must run before the garment is given
    // away.
    PutOff();
    m_imageAssets.clear();
    if (m_garment)
        Retire(std::move(m_garment)); // Its load may be what has called us.
}

void PlayerCloth::SwitchOptimize()
{
    if (m_owner && m_garment)
        m_garment->ShowEffects(IsBodyShown() && !m_owner->IsOpenOptimize && !m_owner->IsPlayingEnterEffect);
}

// ---- What the equipment row asks for

void PlayerCloth::ApplyEquipConfig()
{
    ApplyFootOffset();
    if (SkinnedMeshRenderer* mesh = Renderer()) {
        ApplyMainTexture(*mesh);
        ApplyOverlyColor(*mesh);
    }
    ResetFaceDefaultCosmetics();
}

std::optional<float> PlayerCloth::GetFootOffset() const
{
    if (!m_owner || !equipConfig || !itemConfig || itemConfig->f_Type1 != 0 || ItemType != ItemCloth_3rdType::Shoes)
        return std::nullopt;
    const float legs = m_owner->gameObject ? Quovella::QVPinchFace::GetNavAgentOffset(
                                                 *m_owner->gameObject, PlayerSexType == 1 ? Sex_Type::Girl : Sex_Type::Boy)
                                           : 0;
    // The row holds hundredths: 5 gives 0.05, plus the offset of the wearer's legs. Without the
    // cast before the division, 5 / 100 would be 0.
    return static_cast<float>(equipConfig->f_FootOffset) / 100 + legs;
}

void PlayerCloth::ApplyFootOffset()
{
    if (const std::optional<float> offset = GetFootOffset())
        m_owner->ApplyFootOffset(*offset);
}

void PlayerCloth::ApplyMainTexture(SkinnedMeshRenderer& mesh)
{
    for (const auto& [material, name] : PiecesByMaterial(mesh, equipConfig->f_MainTexture, ",[]")) {
        if (const Shared<const Texture> shown = material->GetTexture("_MainTex"); shown && shown->Name() == name)
            continue;
        // One image is kept per name, so two materials with the same picture share one load. The
        // map holds it until Destroy.
        Own<ImageAssetItem>& image = m_imageAssets[std::string(name)];
        if (!image) {
            image = New<ImageAssetItem>(ImageAssetHelp::Subfolder_Cloth, name);
            image->Load();
        }
        // The mesh is asked again then, because a dye gives it other materials.
        const int index = static_cast<int>(std::ranges::find(mesh.Materials(), material) - mesh.Materials().begin());
        // The material's index is captured, not the place in the list of pairs, since a "-" makes
        // the two differ. The callback is tied to the mesh's life because it holds a bare
        // reference to the mesh.
        image->OnLoadedEvent(mesh.GetLife()([&mesh, index, &loaded = *image] {
            if (loaded.TexObject())
                mesh.SharedMaterial(index)->SetTexture("_MainTex", loaded.TexObject());
        }));
    }
}

void PlayerCloth::ApplyOverlyColor(SkinnedMeshRenderer& mesh) const
{
    // A text that is no colour still sets the neutral grey, so it replaces an earlier tint.
    for (const auto& [material, text] : PiecesByMaterial(mesh, equipConfig->f_OverlyColor, ",[]()"))
        material->SetColor("_OverlyingColor", OverlayColorOf(text));
}

void PlayerCloth::ResetFaceDefaultCosmetics()
{
    if (!IsFace() || !CostumeObj)
        return;
    // TryCreate gives null for a face without cosmetics. A loader that exists is put on again,
    // which fills the slots that the character has emptied since.
    if (!m_faceCosmeticsLoader)
        m_faceCosmeticsLoader = Quovella::PlayerFaceCosmeticsLoader::TryCreate(ItemID);
    if (m_faceCosmeticsLoader)
        m_faceCosmeticsLoader->PutOn(*m_owner);
}

// ---- Dye

void PlayerCloth::ResetDiscolor(const DiscolorCustomData& request)
{
    // A request without a script keeps the earlier one, while its dye record replaces the old one
    // even when it is empty. The script is set first because the dyeing below runs it.
    if (request.discolorScript)
        m_discolorScript = request.discolorScript;
    ResetDiscolor(request.discolor);
}

void PlayerCloth::ResetDiscolor(const OrderedMap<u32, ItemDiscolor>& byItem)
{
    const ItemDiscolor* record = byItem.Find(ItemID);
    ResetDiscolor(record ? std::optional(*record) : std::nullopt);
}

void PlayerCloth::ResetDiscolor(std::optional<ItemDiscolor> record)
{
    m_itemDiscolor = std::move(record);
    ApplyDiscolor();
}

/// Without a record only the player's clothes are dyed. A figure without a role is nobody, so it gets the dye of a copy that was
/// named, but never that of what she wears herself.
ItemDiscolor PlayerCloth::DyeFor(u32 wearer) const
{
    if (m_itemDiscolor)
        return *m_itemDiscolor;
    const ClientDiscolor& own = ClientDiscolor::Singleton();
    // The test for 0 keeps a figure without a role from passing for the player while the player's
    // RoleID is 0 too.
    const bool isPlayer = wearer != 0 && wearer == ClientPlayer::Singleton().RoleID();
    Shared<ItemDiscolor> stored;
    // With SingleID 7, the player and a figure with role 0 both get the dye stored for copy 7.
    // With SingleID 0, the player's dye is looked up by ItemID and the figure gets a default one,
    // as does another player's role in either case.
    if (SingleID != 0 && (isPlayer || wearer == 0))
        stored = own.GetMyDiscolor(SingleID);
    else if (isPlayer)
        stored = own.EquipedDiscolor(ItemID);
    return stored ? *stored : ItemDiscolor();
}

void PlayerCloth::ApplyDiscolor()
{
    // The cast gives null for a missing owner as well as for a wearer that is no Player, so one
    // test covers both.
    const auto* avatar = dynamic_cast<Player*>(m_owner);
    if (!CanDiscolor || !CostumeObj || !avatar)
        return;
    Modules::UI::Discolor& dye = CostumeObj->Need<Modules::UI::Discolor>();
    dye.SetItemId(ItemID);
    dye.Apply(DyeFor(avatar->RoleId));
    // The script runs after Apply, so what it does to the dye comes on top of the record.
    m_discolorScript(&dye);
}

} // namespace NewPlayer
