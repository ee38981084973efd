/*
 * Pictures dressed avatars into the 50 cells of one sheet and writes it to a file. Standing
 * dresses an avatar and lets it take its pose; Shoot renders it alone, copies the pixels into the
 * next cell and checks them. The shots fill the sheet exactly: ten outfits, ten dyes, ten faces
 * and two dances of ten steps. Whoever adds a shot has to raise kRows as well.
 */
#include "tests/client/figures/costume/FittingRoom.h"

#include "engine/base/Rotation.h"
#include "engine/draw/Camera.h"
#include "engine/io/Files.h"
#include "engine/motion/Animation.h"
#include "engine/window/Application.h"

namespace {

/// Pictures avatars one by one into the cells of a sheet.
struct ContactSheet : FittingRoom {
    static constexpr int kColumns = 10, kCellWidth = 190, kCellHeight = 300, kRows = 5, kLayer = 30;

    Texture m_sheet{kColumns * kCellWidth, kRows* kCellHeight};
    Camera& m_camera = SceneObject::Create("camera").Add<Camera>();
    std::vector<Bytes> m_cells;

    ContactSheet()
    {
        Application::Open({"test", 64, 64});
        const Shared<Texture> target = Texture::Target(kCellWidth, kCellHeight);
        target->SetSamples(4);
        m_camera.SetTarget(target);
        // While disabled, the camera draws when Shoot calls Render rather than with each frame.
        m_camera.SetEnabled(false);
        m_camera.m_layers = 1u << kLayer;
        m_camera.m_fieldOfView = 20;
        m_camera.m_background = {0.93f, 0.91f, 0.98f, 1};
    }

    void Shoot(NewPlayer::Player& avatar, bool isClose = false)
    {
        const float height = avatar.BodyHeight();
        // A close shot aims at 83 percent of the body's height, where the face is. The other takes
        // in the whole figure from a little above and to the side.
        const Vec3 middle(0, isClose ? height * 0.83f : 1.02f, 0),
            away = isClose ? Vec3(0, 0, height * 1.25f) : Vec3(-0.8f, 0.5f, 6.3f);
        m_camera.Object().SetPosition(middle + away);
        m_camera.Object().SetRotation(LookRotation(-away));
        // The camera sees kLayer alone, so the avatar moves there for its picture. Those of
        // earlier shots stay on layer 0 and are left out, although they may stand in the same
        // place.
        avatar.gameObject->SetLayerOfTree(kLayer);
        m_camera.Render();
        avatar.gameObject->SetLayerOfTree(0);

        const Bytes& pixels = m_camera.Target()->Pixels();
        const int cell = static_cast<int>(m_cells.size());
        // The cells fill row by row: cell 13 goes to column 3 of row 1, at pixel 570, 300.
        m_sheet.SetPixels(cell % kColumns * kCellWidth, cell / kColumns * kCellHeight, kCellWidth, kCellHeight, pixels.data());
        CAPTURE(cell);
        // The background's channels are 0.91 or more, about 232 of 255, so bytes below 200 come
        // from the avatar. More than 190 * 300 / 20 = 2850 of them are needed.
        CHECK(std::ranges::count_if(pixels, [](u8 part) { return part < 200; }) > kCellWidth * kCellHeight / 20);
        // A picture equal to an earlier one means that a change of clothes, dye or pose did not
        // show.
        CHECK(std::ranges::find(m_cells, pixels) == m_cells.end());
        m_cells.push_back(pixels);
    }

    NewPlayer::Player& Standing(u32 model, const std::vector<u32>& items)
    {
        NewPlayer::Player& avatar = Avatar(model, items, {"daiji", "dance_sweet", "dance_street"});
        avatar.CharacterAim()->Play("daiji");
        Frames(20);
        return avatar;
    }
};

} // namespace

TEST_CASE("the contact sheet: every outfit, dye, make-up and step of a dance shows, and looks different")
{
    ContactSheet sheet;
    const std::vector<u32> outfits[] = {{50002, 58001, 58002, 57002}, {50005, 52003, 53005, 56002, 20031}, {20002, 54005},
        {50010, 58005, 54006, 20011, 56003}, {50008, 52007, 53003, 55003, 21003}, {12002, 13002, 17002, 20041},
        {10004, 13005, 14003, 20012}, {10002, 12003, 15004, 20013, 16003}, {10005, 18002, 14004, 21001},
        {10007, 12007, 13003, 14005, 20021, 16002}};
    // The first five outfits are the girl's and the last five the boy's, which is why index 5
    // stands for his first one below.
    for (std::size_t i = 0; i < std::size(outfits); ++i)
        sheet.Shoot(sheet.Standing(i < 5 ? sheet.kGirl : sheet.kBoy, outfits[i]));

    NewPlayer::Player &girl = sheet.Standing(sheet.kGirl, outfits[0]), &boy = sheet.Standing(sheet.kBoy, outfits[5]);
    for (const auto& [avatar, hair, garment, shoes] : {std::tuple{&girl, 50002u, 58001u, 58002u}, {&boy, 10001u, 12002u, 13002u}})
        for (const u32 hue : {500, 2000, 3500, 6500, 8000}) {
            // Hair and garment get mirrored hues, such as 9500 and 500, and the shoes are not
            // dyed.
            avatar->ChangeAllCostumeWithDiscolor(
                {sheet.Dyed(hair, 0, 10000 - hue), sheet.Dyed(garment, 0, hue), {.itemId = shoes}});
            sheet.Shoot(*avatar);
        }

    const std::vector<u32> makeUp[] = {
        {}, {23003, 23022}, {23004, 23021, 23031, 23002}, {23005, 23032, 23012, 23051}, {23006, 23033, 23011, 55003}};
    for (const std::vector<u32>& items : makeUp)
        sheet.Shoot(sheet.Standing(sheet.kGirl, items), true);
    NewPlayer::Player& actor = sheet.Standing(sheet.kGirl, {50005});
    for (const std::vector<int>& shapes :
        {std::vector{8}, {1, 9}, {2, 5}, {0, 6}, {17, 20, 30, 41, 52}}) { // The last are pinch shapes.
        // All 59 weights are written each time, so the shapes of the last picture go back to 0
        // while the listed ones get 100.
        for (int shape = 0; shape < 59; ++shape)
            sheet.MeshOf(actor, "face")
                .SetBlendShapeWeight(shape, 100.0f * static_cast<float>(std::ranges::count(shapes, shape)));
        sheet.Frames(1);
        sheet.Shoot(actor, true);
    }

    for (const auto& [model, outfit, dance] : {std::tuple{sheet.kGirl, 0, "dance_sweet"}, {sheet.kBoy, 5, "dance_street"}}) {
        NewPlayer::Player& dancer = sheet.Standing(model, outfits[outfit]);
        dancer.CharacterAim()->Play(dance);
        for (int beat = 0; beat < sheet.kColumns; ++beat) {
            // Ten pictures, 16 frames apart, fill one row for each dance.
            sheet.Frames(16);
            sheet.Shoot(dancer);
        }
    }
    const Bytes png = EncodePng(sheet.m_sheet, false);
    CHECK(Files::Write("out/tests/contact-sheet.png", {reinterpret_cast<const char*>(png.data()), png.size()}));
}
