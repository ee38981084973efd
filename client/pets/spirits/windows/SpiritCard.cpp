/*
 * Fills a card with a spirit's picture, name, stars and skill tags. A spirit that is not owned
 * appears as its chip item, if the table has one.
 */
#include "client/pets/spirits/windows/SpiritCard.h"

#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/views/goods/ItemPictures.h"

namespace Modules::UI {

std::string ShownName(const ClientSpiritData& spirit)
{
    if (spirit.IsOwned() || !spirit.Config())
        return PlainText(spirit.SpiritName());
    const Row<Item_t_item> chip = Config_t_item::Singleton().GetConfig(spirit.Config()->f_SpiritChipID);
    return chip ? chip->f_Name() : spirit.Config()->f_SpiritName();
}

void SpiritCard::ShowSpirit(const Shared<ClientSpiritData>& spirit)
{
    // Stored first because ShowName reads it. The spirit must have a Config if it is not owned or
    // its chip is unknown.
    m_spiritData = spirit;
    const Row<Item_t_item> chip =
        spirit->IsOwned() ? Row<Item_t_item>() : Config_t_item::Singleton().GetConfig(spirit->Config()->f_SpiritChipID);
    m_icon.Show(*tx_Icon, chip ? ItemPicture(chip) : ItemPicture(spirit->Config()->f_SpiritResources));
    for (int star = 0; star < starArray.size(); ++star)
        starArray[star].SetActive(star < static_cast<int>(spirit->StarLevel()));
    // The skill types are counted from 1 and the tags from 0, so tag 0 stands for type 1.
    for (int tag = 0; tag < tagArray.size(); ++tag)
        tagArray[tag].SetActive(spirit->WhetherHasFullSkill(static_cast<eSpiritSkillType>(tag + 1)));
    ShowName();
}

void SpiritCard::ShowName()
{
    lbl_Name->SetText(ShownName(*m_spiritData));
    SpiritCommonDef::SetSpiritNameColor(lbl_Name.Get(), m_spiritData->Quality());
}

} // namespace Modules::UI
