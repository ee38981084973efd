#include "client/core/MessengerEventDef.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/house/BabyHouseScene.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/ui/UIManager.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

BabyInfo BabyOf(Player& parent, u32 id, BabyInfo::Stage stage, u8 sex, std::string name, std::vector<u32> clothes)
{
    BabyInfo baby;
    baby.m_nID = id;
    baby.m_nStage = static_cast<u8>(stage);
    baby.m_nSex = sex;
    baby.m_strName = std::move(name);
    baby.m_listClothTypes = std::move(clothes);
    baby.m_mapIntimacy.Set(parent.Id(), 100);
    return baby;
}

bool StandInTheHouse()
{
    BabyHouseScene* house = BabyHouseScene::s_instance();
    return house && std::ranges::all_of(house->BabyModels(), [](const auto& model) {
               return model.second->IsLoadComplete() && !model.second->IsLoadingCostumes();
           });
}

const std::vector<Station> kBabyStations = {
    {"house", "the bedroom of her two babies",
     [](Tour& tour) {
         GameMsg_S2C_GetBabyRes list;
         list.m_listBaby.Set(1, BabyOf(tour.Me(), 1, BabyInfo::Stage::Child, 1, "Lulu", {26003, 26014}));
         list.m_listBaby.Set(2, BabyOf(tour.Me(), 2, BabyInfo::Stage::Baby, 0, "Bean", {}));
         tour.Push(list);
         Modules::UI::UIManager::CleanAllWnd();
         static const Lifetime life;
         BabyHouseScene::Create({const_cast<Lifetime&>(life), [](BabyHouseScene* house) {
                                     house->CreateOrUpdateBaby(1, 0);
                                     house->CreateOrUpdateBaby(2, 1);
                                 }});
         tour.Until("the babies", StandInTheHouse);
         tour.Wait(1);
     }},
    {"act", "the child dances, and the cat comes to play",
     [](Tour& tour) {
         Messenger::Broadcast(MessengerEventDef::Baby_OnExecuteActionRes, 1u, 5035u);
         tour.Wait(3);
     }},
};
const Chapter kBabyChapter("babies", "rich", kBabyStations);

} // namespace

} // namespace World
