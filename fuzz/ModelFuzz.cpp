// Feeds the model loader. What it accepts is also instantiated, posed and blended, and its pictures are decoded.
#include <cstring>
#include <fstream>

#include "engine/base/Format.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/model/Model.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Loop.h"
#include "tests/engine/model/TestGlb.h"

using namespace engine;

namespace {

/// An input is JSON, a zero byte and the binary data. The lengths are filled in here, or hardly any change would pass them.
std::string Framed(std::string_view input)
{
    const std::size_t zero = std::min(input.find('\0'), input.size());
    std::string text(input.substr(0, zero)), data(input.substr(std::min(zero + 1, input.size())));
    text.append(-text.size() % 4, ' ');
    data.append(-data.size() % 4, '\0');
    return TestGlb::Framed(text, data);
}

void Use(const Template& model)
{
    SceneObject& object = Instantiate(model);
    for (Animation* clips : object.AllBelow<Animation>())
        clips->Play();
    Single<Loop>().Step(0.3);
    for (MeshRenderer* renderer : object.AllBelow<MeshRenderer>()) {
        if (renderer->HasTriangles())
            renderer->BoundingBall(renderer->MeshFor(glm::mat4(1)));
        for (const Shared<Material>& material : renderer->Materials())
            if (const Shared<const Texture> picture = material ? material->GetTexture("_MainTex") : nullptr)
                picture->Pixels(); // It is decoded only now.
    }
    Destroy(&object);
    Single<Loop>().Step(0);
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int* argc, char*** argv)
{
    constexpr std::string_view kSeeds = "--seeds=";
    const TestGlb seed = TestGlb::TwoSquares();
    for (const std::string_view argument : std::span(*argv, static_cast<std::size_t>(*argc)))
        if (argument.starts_with(kSeeds)) {
            std::ofstream(Format("{0}/parts", argument.substr(kSeeds.size()))) << seed.Text() << '\0' << seed.m_data;
            std::ofstream(Format("{0}/whole", argument.substr(kSeeds.size()))) << seed.Bytes();
        }
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const u8* data, std::size_t size)
{
    const std::string_view input(reinterpret_cast<const char*>(data), size);
    try {
        Use(*DecodeModel({"model", IsBinaryModel(input) ? std::string(input) : Framed(input)}));
    } catch (const std::exception&) {
        // A refusal is a right answer.
    }
    return 0;
}
