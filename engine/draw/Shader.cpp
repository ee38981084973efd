/*
 * Holds the table of shaders: the fragment programs as text, and under each name the queue,
 * blending, properties and passes that belong to them. MakeShaders builds the table at the first
 * search and adds a clipped twin for each surface shader; Find and FindProperty then search by
 * name. Properties and programs are tied together by switches: the macro named in m_switch is what
 * a program tests with #ifdef, so both must change together. Colours are premultiplied by their
 * alpha, which is why the programs lay one over another with color * (1.0 - a) + other.
 */
#include "engine/draw/Shader.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {

// Fragment programs. What stands before each is in Program.cpp: what the corners hand on, Surface(uv), Out(colour)
// and the properties.

constexpr std::string_view kLit = R"(
void main()
{
    vec4 color = Surface(v_uv);
    float towards = dot(normalize(v_normal), u_toLight) * 0.5 + 0.5;
#ifdef RAMPED
    vec3 falloff = texture(_Ramp, vec2(towards, 0.5)).rgb;
#else
    float falloff = smoothstep(0.0, 1.0, towards);
#endif
    vec3 light = u_ambient + (1.0 - u_ambient) * u_light * falloff;
    Out(vec4(color.rgb * light, color.a));
})";

// Texture and tint without light. The cutout and additive shaders share it, since their difference
// lies in m_defines and m_blend.
constexpr std::string_view kUnlit = R"(
void main() { Out(Surface(v_uv)); }
)";

// What floats right before the lens fades, so that no petal covers the picture. The distance of a flat camera is always 1.
constexpr std::string_view kFadingNear = R"(
void main() { Out(Surface(v_uv) * smoothstep(0.4, 0.9, 1.0 / gl_FragCoord.w)); }
)";

// Characters. The vertex colour holds the outline's width, the share of shadow, whether it is skin, and the share of
// "_OverlyingColor". Normals are in the camera's axes: the light follows the camera.
constexpr std::string_view kCharacterColor = R"(
#ifdef DYED
vec3 Dyed(vec3 hsv, vec4 dye)
{
    vec3 hue = clamp(abs(fract(hsv.x + dye.x / 360.0 + vec3(0.0, 2.0, 1.0) / 3.0) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
    return mix(vec3(1.0), hue, min(hsv.y * dye.y, 1.0)) * min(hsv.z * dye.z, 1.0);
}
vec3 Hsv(vec3 c)
{
    float most = max(c.r, max(c.g, c.b)), range = most - min(c.r, min(c.g, c.b)) + 1e-6;
    float hue = most == c.r ? (c.g - c.b) / range : most == c.g ? (c.b - c.r) / range + 2.0 : (c.r - c.g) / range + 4.0;
    return vec3(hue / 6.0, range / (most + 1e-6), most);
}
#endif
vec3 Decal(vec3 color, sampler2D picture, vec4 place)
{
    vec2 uv = (v_uv - place.xy) / place.zw;
    vec4 decal = texture(picture, uv);
    return all(lessThanEqual(abs(uv - 0.5), vec2(0.5))) ? color * (1.0 - decal.a) + decal.rgb : color;
}
vec4 CharacterColor()
{
    vec4 base = MainTexture(v_uv) * Premultiplied(_TintColor);
    vec3 color = base.rgb;
#ifdef DYED
#ifdef MASKED
    vec3 mask = texture(_DyeMask, v_uv).rgb * (1.0 - v_color.z);
#else
    vec3 mask = vec3(1.0 - v_color.z, 0.0, 0.0);
#endif
    vec3 hsv = Hsv(color);
    color = mix(mix(mix(color, Dyed(hsv, _DyeValue1), mask.r), Dyed(hsv, _DyeValue2), mask.g), Dyed(hsv, _DyeValue3), mask.b);
#endif
    float overlaid = v_color.w;
#ifdef SOCKS
    overlaid *= 1.0 - texture(_MainTexMask, v_uv).r;
#endif
    color = min(color * mix(vec3(1.0), _OverlyingColor.rgb * 2.0, overlaid), 1.0);
#if defined(TATTOOED) && !defined(OUTLINE)
    color = Decal(Decal(color, _TattooTex1, _TattooPos1), _TattooTex2, _TattooPos2);
    color = Decal(Decal(color, _TattooTex3, _TattooPos3), _TattooTex4, _TattooPos4);
#endif
    return vec4(color, base.a);
}
#ifdef OUTLINE
vec3 OutlineColor()
{
    vec3 color = CharacterColor().rgb;
    return color * color * vec3(0.50, 0.36, 0.46) + vec3(0.05, 0.02, 0.07);
}
#endif
)";

constexpr std::string_view kCharacter = R"(
void main()
{
    vec4 color = CharacterColor();
    vec3 normal = normalize(v_normal);
    float towards = dot(normal, vec3(-0.447, 0.496, -0.744));
#ifdef RAMPED
    float lit = textureLod(_Ramp, vec2(towards * 0.5 + 0.5, 0.5), 0.0).g;
#else
    float lit = smoothstep(0.2, 0.32, towards);
#endif
    vec3 shadow = color.rgb * mix(color.rgb, vec3(1.0), 0.65) * mix(vec3(0.84, 0.80, 0.94), vec3(0.98, 0.85, 0.87), v_color.z);
    float rim = smoothstep(0.62, 0.8, 1.0 + normal.z) * smoothstep(0.0, 0.6, normal.x) * v_color.y * color.a;
    Out(vec4(mix(color.rgb, shadow, (1.0 - lit) * v_color.y) + rim * vec3(0.10, 0.10, 0.14), color.a));
})";

// Here v_color must already hold the edge's finished colour, not the shares that kCharacter reads
// from it. No texture is read for a pixel.
constexpr std::string_view kCharacterOutline = R"(
void main() { Out(vec4(v_color.rgb, 1.0)); }
)";

// A chosen thing keeps its look and gets a bright edge.
constexpr std::string_view kBrightOutline = R"(
void main() { Out(_OutlineColor); }
)";

// v_normal is the direction in which the pixel looks.
constexpr std::string_view kSky = R"(
void main()
{
    vec3 way = normalize(v_normal);
    vec3 color = way.y > 0.0 ? mix(_SkyColor.rgb, _HorizonColor.rgb, (1.0 - way.y) * (1.0 - way.y) * (1.0 - way.y))
                             : mix(_HorizonColor.rgb, _GroundColor.rgb, min(-way.y * 5.0, 1.0));
#ifdef TEXTURED
    vec4 picture = textureLod(_MainTex, vec2(atan(way.x, way.z) / 6.2831853, asin(way.y) / 3.1415927) + 0.5, 0.0);
    color = color * (1.0 - picture.a) + picture.rgb;
#endif
    Out(vec4(color, 1.0));
})";

// The area is left, right, bottom and top, in parts of the screen. The picture has a hole there.
constexpr std::string_view kHighlightArea = R"(
void main()
{
    vec2 place = v_scaled.xy;
    bool isInside = place.x > _HightLightArea.x && place.x < _HightLightArea.y && place.y > _HightLightArea.z && place.y < _HightLightArea.w;
    Out(isInside ? vec4(0.0) : Surface(v_uv));
})";

// A slanted band of light runs across the picture every two seconds.
constexpr std::string_view kWalkingLight = R"(
void main()
{
    vec4 color = Surface(v_uv);
    float band = max(1.0 - abs(v_uv.x + v_uv.y * 0.4 + 0.8 - fract(u_time * 0.5) * 3.0) * 6.0, 0.0);
    Out(vec4(min(color.rgb + band * 0.7 * color.a, color.a), color.a));
})";

// The weights add up to 1, so white stays white and the grey of a premultiplied colour does not
// exceed its alpha. Pure green becomes 0.587.
constexpr std::string_view kGrey = R"(
void main()
{
    vec4 color = Surface(v_uv);
    Out(vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a));
})";

constexpr std::string_view kOverBackground = R"(
void main()
{
    vec4 seen = texture(_MainTex, v_uv);
    Out(seen + texture(_BackgroundTex, v_uv) * (1.0 - seen.a));
})";

// One picture of a square sheet, counted row by row from the top left.
constexpr std::string_view kSheet = R"(
void main()
{
    int size = max(int(_SizeXY), 1), index = max(int(_Index), 0) % (size * size);
    Out(Surface((v_uv + vec2(index % size, size - 1 - index / size)) / float(size)));
})";

// The depth of a reflection is 0 on the mirror and 1 where nothing solid is seen: it may fade on that way.
constexpr std::string_view kMirror = R"(
void main()
{
    vec4 place = _ProjMatrix * vec4(v_scaled, 1.0);
    float share = _Reflectivity * clamp(1.0 - _DepthFade * textureProj(_ReflectionDepthTex, place).r, 0.0, 1.0);
    vec4 seen = textureProj(_ReflectionTex, place) * share;
    Out(Surface(v_uv) * (1.0 - seen.a) + seen);
})";

// A fast blur: four samples while the picture shrinks, then down and across.
constexpr std::string_view kShrink = R"(
void main()
{
    vec2 step = u_pixel * _DownSampleValue;
    Out((texture(_MainTex, v_uv + step) + texture(_MainTex, v_uv - step) +
         texture(_MainTex, v_uv + vec2(step.x, -step.y)) + texture(_MainTex, v_uv + vec2(-step.x, step.y))) * 0.25);
})";
// One sample in the middle, and three at growing distances to both sides, each with its weight.
#define SEVEN_SAMPLES(step, middle, near, ofNear, mid, ofMid, far, ofFar)                                                        \
    "void main()\n{\n    vec2 step = " step ";\n    vec4 sum = texture(_MainTex, v_uv) * " #middle ";\n"                         \
    "    sum += (texture(_MainTex, v_uv + step * " #near ") + texture(_MainTex, v_uv - step * " #near ")) * " #ofNear ";\n"      \
    "    sum += (texture(_MainTex, v_uv + step * " #mid ") + texture(_MainTex, v_uv - step * " #mid ")) * " #ofMid ";\n"         \
    "    sum += (texture(_MainTex, v_uv + step * " #far ") + texture(_MainTex, v_uv - step * " #far ")) * " #ofFar ";\n"         \
    "    Out(sum);\n}\n"
// The weights add up to 1, so the blur keeps the brightness: 0.225 + 2 * (0.205 + 0.1225 + 0.06) =
// 1. Whoever changes one has to balance the others.
#define FAST_BLUR(step) SEVEN_SAMPLES(step, 0.225, 1.0, 0.205, 2.0, 0.1225, 3.0, 0.06)
// One direction in each pass: down and across take 7 samples each, where a square of the same
// reach would take 49.
constexpr std::string_view kFastDown = FAST_BLUR("vec2(0.0, u_pixel.y * _DownSampleValue)");
constexpr std::string_view kFastAcross = FAST_BLUR("vec2(u_pixel.x * _DownSampleValue, 0.0)");

// The soft blur is a Gaussian with a deviation of two pixels. Each sample but the middle one lies between two pixels and weighs
// both.
#define SOFT_BLUR(step) SEVEN_SAMPLES(step, 0.1997, 1.407, 0.2973, 3.294, 0.0919, 5.202, 0.01095)
// These weights add up to 1 as well: 0.1997 + 2 * (0.2973 + 0.0919 + 0.01095). The places between
// pixels hold for a _BlurSpread of 1; another value moves the samples and widens or narrows the
// blur.
constexpr std::string_view kSoftDown = SOFT_BLUR("vec2(0.0, u_pixel.y * _BlurSpread)");
constexpr std::string_view kSoftAcross = SOFT_BLUR("vec2(u_pixel.x * _BlurSpread, 0.0)");
#undef SOFT_BLUR
#undef FAST_BLUR
#undef SEVEN_SAMPLES

using Kind = Shader::Kind;

// Works on its own copy, so the shader passed in stays unclipped. "Unlit" gives a twin that is
// found as "Unlit 1".
Shader ClippedTwin(Shader shader)
{
    // The order is left, bottom, right, top. With the lowest and highest floats the area has no
    // practical bounds, so a twin whose material sets no "_Area" hides nothing.
    constexpr float kFar = std::numeric_limits<float>::max();
    shader.m_name += " 1";
    shader.m_properties.push_back({"_Area", Kind::Vector, {-kFar, -kFar, kFar, kFar}});
    shader.m_isClipped = true;
    return shader;
}

// The common base of the character shaders. What more adds goes behind the shared properties, and
// its switches turn on the matching parts of kCharacterColor, as SOCKS does for "_MainTexMask".
Shader CharacterShader(std::string name, std::vector<Shader::Property> more = {})
{
    // A hue turned by 0 degrees, with saturation and brightness times 1, gives the colour back
    // unchanged. DYED is defined only when a dye differs from this, so undyed characters skip the
    // conversion. A hue of 180 would turn red into cyan.
    const Vec4 undyed(0, 1, 1, 0);
    Shader shader{std::move(name), 2000, Blend::Replace, false,
        {{"_MainTex", Kind::Texture}, {"_TintColor", Kind::Vector, Vec4(1)}, {"_Ramp", Kind::Ramp, {}, "RAMPED"},
            {"_OverlyingColor", Kind::Vector, {0.5f, 0.5f, 0.5f, 1}}, {"_OutlineWidth", Kind::Number, {0.0045f, 0, 0, 0}},
            {"_DyeMask", Kind::Texture, {}, "MASKED"}, {"_DyeValue1", Kind::Vector, undyed, "DYED"},
            {"_DyeValue2", Kind::Vector, undyed, "DYED"}, {"_DyeValue3", Kind::Vector, undyed, "DYED"}},
        {kCharacter, kCharacterOutline}};
    shader.m_properties.insert(shader.m_properties.end(), more.begin(), more.end());
    shader.m_isOutlined = true;
    // Both kCharacter and the outline's colour rely on CharacterColor, which is defined there.
    shader.m_functions = kCharacterColor;
    // "_MainTex" has no switch in the list above, unlike in the other shaders, so TEXTURED is
    // defined here for good.
    shader.m_defines = "#define CHARACTER\n#define TEXTURED\n";
    return shader;
}

// Makes a see-through version of a solid shader. Queue 3000 lies above the 2500 from which
// surfaces are sorted from back to front.
Shader Blended(Shader shader)
{
    shader.m_queue = 3000;
    shader.m_blend = Blend::Normal;
    shader.m_isTwoSided = true;
    // The outline consists of pushed-out back faces, which would show through a see-through body.
    shader.m_isOutlined = false;
    return shader;
}

std::vector<Shader> MakeShaders()
{
    // A Number is read from x alone, so one * 0.5f stands for 0.5.
    const Vec4 one(1, 0, 0, 0);
    const Shader::Property picture{"_MainTex", Kind::Texture, {}, "TEXTURED"}, tint{"_TintColor", Kind::Vector, Vec4(1)};
    const Shader::Property ramp{"_Ramp", Kind::Ramp, {}, "RAMPED"}, cutoff{"_Cutoff", Kind::Number, one * 0.5f};
    // A single tattoo switches TATTOOED on for all four. The empty ones are clear and leave the
    // colour as it is. The property keeps only a view of its name, so the name must outlive the
    // table, as a literal does.
    const auto decal = [](std::string_view name) { return Shader::Property{name, Kind::Decal, {}, "TATTOOED"}; };
    // x and y are the corner, z and w the size, in texture coordinates. The initial value covers
    // the whole texture; {0.5, 0.5, 0.25, 0.25} puts the decal's middle at 0.625. Decal divides by
    // the size, so it must not be 0.
    const auto place = [](std::string_view name) { return Shader::Property{name, Kind::Vector, {0, 0, 1, 1}}; };
    // The values follow the order of the members in Shader. After the passes come m_isOutlined,
    // m_isMoving and m_defines, so a member inserted before them would shift the meaning of these
    // lists. "Unlit/Walk light" is marked as moving because its program reads u_time.
    const Shader forSurfaces[] = {
        CharacterShader("Character"),
        CharacterShader(
            "Character/Tattoo", {decal("_TattooTex1"), decal("_TattooTex2"), decal("_TattooTex3"), decal("_TattooTex4"),
                                    place("_TattooPos1"), place("_TattooPos2"), place("_TattooPos3"), place("_TattooPos4")}),
        CharacterShader("Character/Socks", {{"_MainTexMask", Kind::Texture, {}, "SOCKS"}}),
        Blended(CharacterShader("Character/Transparent")),
        {"Lit/Cutout", 2450, Blend::Replace, true, {picture, tint, ramp, cutoff}, {kLit}, false, false, "#define CUTOUT\n"},
        {"Unlit/Cutout", 2450, Blend::Replace, true, {picture, tint, cutoff}, {kUnlit}, false, false, "#define CUTOUT\n"},
        {"NewEffect/Lightmap/Unlit-SimpleOutLine", 2000, Blend::Replace, false,
            {picture, tint, {"_OutlineWidth", Kind::Number, one * 0.02f}, {"_OutlineColor", Kind::Vector, {1, 0.85f, 0.3f, 1}}},
            {kUnlit, kBrightOutline}, true},
        {"Vazezov/Dance/Vazezov-RidingDanceCircle", 3000, Blend::Normal, true, {picture, tint}, {kUnlit}},
        {"Unlit/Walk light", 3000, Blend::Normal, true, {picture, tint}, {kWalkingLight}, false, true},
        {"Unlit/Highlight Area", 3000, Blend::Normal, true, {picture, tint, {"_HightLightArea", Kind::Vector}}, {kHighlightArea}},
        {"Unlit/Grey", 3000, Blend::Normal, true, {picture, tint}, {kGrey}},
        {"Lit", 2000, Blend::Replace, false, {picture, tint, ramp}, {kLit}},
        {"Lit/Transparent", 3000, Blend::Normal, false, {picture, tint, ramp}, {kLit}},
        {"Unlit", 2000, Blend::Replace, false, {picture, tint}, {kUnlit}},
        {"Unlit/Transparent", 3000, Blend::Normal, true, {picture, tint}, {kFadingNear}},
        {"Unlit/Additive", 3000, Blend::Additive, true, {picture, tint}, {kUnlit}},
        {"Unlit/Sheet", 3000, Blend::Normal, true, {picture, tint, {"_SizeXY", Kind::Number, one}, {"_Index", Kind::Number}},
            {kSheet}},
        {"Mirror", 2000, Blend::Replace, false,
            {picture, tint, {"_ReflectionTex", Kind::Reflection}, {"_ReflectionDepthTex", Kind::Reflection},
                {"_ProjMatrix", Kind::Matrix}, {"_Reflectivity", Kind::Number, one * 0.6f}, {"_DepthFade", Kind::Number}},
            {kMirror}},
    };
    // The sky and the effects on whole pictures get no twin, so "Skybox 1" is not found. The order
    // of their passes counts, because a picture is drawn with a pass given by number: for the
    // rapid blur 0 shrinks, 1 blurs down and 2 blurs across.
    std::vector<Shader> all = {
        {"Skybox", 1000, Blend::Replace, true,
            {picture, {"_SkyColor", Kind::Vector, Vec4(1)}, {"_HorizonColor", Kind::Vector, Vec4(1)},
                {"_GroundColor", Kind::Vector, Vec4(1)}},
            {kSky}},
        {"Quovella/UI/Post Effect/Camera Background", 0, Blend::Replace, true, {picture, {"_BackgroundTex", Kind::Decal}},
            {kOverBackground}},
        {"Blur/RapidBlurEffect", 0, Blend::Replace, true, {picture, {"_DownSampleValue", Kind::Number, one}},
            {kShrink, kFastDown, kFastAcross}},
        {"Vazezov/Post Effect/Gaussian Blur", 0, Blend::Replace, true, {picture, {"_BlurSpread", Kind::Number, one}},
            {kSoftDown, kSoftAcross}},
    };
    for (const Shader& shader : forSurfaces)
        all.insert(all.end(), {shader, ClippedTwin(shader)});
    return all;
}

// Find hands out pointers into this vector. They last because it is built once and not changed
// afterwards; adding a shader later could move the elements and leave those pointers dangling.
const std::vector<Shader>& AllShaders()
{
    static const std::vector<Shader> all = MakeShaders();
    return all;
}

} // namespace

// The whole name must match, with case and the twin's ending: "Unlit" does not find "Unlit/Grey".
const Shader* Shader::Find(std::string_view name)
{
    const auto found = std::ranges::find(AllShaders(), name, &Shader::m_name);
    return found == AllShaders().end() ? nullptr : &*found;
}

// The pointer leads into this shader's own m_properties, so one taken from a copy dies with that
// copy. "_Area" is found only in a twin.
const Shader::Property* Shader::FindProperty(std::string_view name) const
{
    const auto found = std::ranges::find(m_properties, name, &Property::m_name);
    return found == m_properties.end() ? nullptr : &*found;
}

} // namespace engine
