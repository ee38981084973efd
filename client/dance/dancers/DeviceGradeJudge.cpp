/*
 * Grades the device's performance once and keeps the result for later calls. The processor's name
 * is looked up in three lists first, from high to low. Only a name found in none of them is graded
 * by clock speed, memory and cores, which are read from Linux system files and calls.
 */
#include "client/dance/dancers/DeviceGradeJudge.h"

#include <unistd.h>

#include <fstream>
#include <thread>

#include "engine/base/Singleton.h"
#include "engine/base/Text.h"

namespace Common {

namespace {

constexpr DeviceGrade defaultDeviceGrade = DeviceGrade::High;
// Memory is in megabytes and frequency in megahertz, the units that ThisDevice fills in.
constexpr i32 lowMemorySize = 1024, highMemorySize = 3072;
constexpr i32 lowProcessorFrequency = 1500, highProcessorFrequency = 1800, highProcessorCount = 4;

// A longer name stands in a higher list than its stem, and the lists are tried from the top.
constexpr std::string_view HighAndroidDeviec[] = {
    "MSM8998", "EXYNOS8895", "Kirin960", "hi3660", "MSM8996", "mt6797T", "MSM8994", "EXYNOS8890", "Kirin955", "Kirin950"};
// The entry mt6797 also matches a processor called mt6797T, which is why that one stands in the
// high list and is found first.
constexpr std::string_view MiddleAndroidDeviec[] = {"MSM8976", "MSM8956", "MSM8953", "MSM8992", "MSM8974", "MSM8952", "MSM8940",
    "MSM8939", "EXYNOS7420", "EXYNOS7880", "Kirin935", "Kirin930", "EXYNOS7870", "EXYNOS7580", "EXYNOS5433", "EXYNOS5430",
    "EXYNOS5422", "EXYNOS5420", "Kirin659", "Kirin658", "Kirin655", "Kirin650", "mt6797", "mt6795", "mt6757", "mt6755", "mt6753",
    "mt6752", "mt6750", "mt6595"};
constexpr std::string_view LowAndroidDeviec[] = {"MSM8937", "MSM8929", "MSM8928", "MSM8926", "MSM8917", "MSM8916", "MSM8909",
    "MSM8960", "MSM8930", "MSM8660", "MSM8625", "Kirin925", "Kirin920", "Kirin910", "Kirin620", "EXYNOS5410", "EXYNOS5260",
    "EXYNOS5250", "EXYNOS4412", "EXYNOS4210", "mt6738", "mt6737", "mt6735", "mt6732", "mt6592", "mt6589", "mt6582", "mt6580",
    "mt6577", "mt6575", "mt6573", "mt6572", "mt6516"};

// None means that no grade has been worked out yet; GetDeviceGrade replaces it on its first call.
struct GradedDevice {
    DeviceGrade currentDeviceGrade = DeviceGrade::None;
};

DeviceGradeJudge::Device ThisDevice()
{
    DeviceGradeJudge::Device device;
    std::ifstream processors("/proc/cpuinfo");
    // Each matching line overwrites the one before, so the last in the file counts. In a line
    // without a colon, npos + 1 wraps to 0 and the whole line is taken.
    for (std::string line; std::getline(processors, line);)
        if (line.starts_with("Hardware") || line.starts_with("model name"))
            device.m_processor = Trim(std::string_view(line).substr(line.find(':') + 1));
    // The file holds kilohertz, so 2400000 becomes 2400. If it cannot be read, the value stays 0,
    // which GradeOf takes as unknown.
    i32 kilohertz = 0;
    std::ifstream("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq") >> kilohertz;
    device.m_megahertz = kilohertz / 1000;
    // The shift by 20 turns bytes into whole megabytes: 786432 pages of 4096 bytes make 3072.
    device.m_megabytes = static_cast<i32>(sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) >> 20);
    device.m_cores = static_cast<i32>(std::thread::hardware_concurrency());
    return device;
}

} // namespace

/* static */ DeviceGrade DeviceGradeJudge::GetDeviceGrade()
{
    DeviceGrade& grade = Single<GradedDevice>().currentDeviceGrade;
    if (grade == DeviceGrade::None)
        grade = GradeOf(ThisDevice());
    return grade;
}

/* static */ bool DeviceGradeJudge::IsContains(std::span<const std::string_view> list, std::string_view name)
{
    const std::string lower = ToLower(name);
    // An entry counts wherever it stands in the name and in either case, so "board msm8953 rev 2"
    // matches MSM8953.
    return std::ranges::any_of(list, [&](std::string_view entry) { return lower.find(ToLower(entry)) != std::string::npos; });
}

/* static */ DeviceGrade DeviceGradeJudge::GradeOf(const Device& device)
{
    const std::tuple<std::span<const std::string_view>, DeviceGrade, std::string_view> lists[] = {
        {HighAndroidDeviec, DeviceGrade::High, "CPU-high-"}, {MiddleAndroidDeviec, DeviceGrade::Middle, "CPU-middle-"},
        {LowAndroidDeviec, DeviceGrade::Low, "CPU-low-"}};
    for (const auto& [names, grade, logged] : lists) {
        if (IsContains(names, device.m_processor)) {
            Log::Info("{0}{1}", logged, device.m_processor);
            return grade;
        }
    }
    Log::Info("CPU-processorFrequency-{0}--memory--{1}--cores--{2}", device.m_megahertz, device.m_megabytes, device.m_cores);
    // With no clock speed to judge by, memory and cores are not looked at either.
    if (device.m_megahertz == 0)
        return defaultDeviceGrade;
    // One weak figure is enough for Low, while High needs all three to be good. A device with 2048
    // megabytes, 2000 megahertz and 8 cores meets neither test and gets Middle.
    if (device.m_megabytes <= lowMemorySize || device.m_megahertz <= lowProcessorFrequency)
        return DeviceGrade::Low;
    const bool isHigh = device.m_megabytes >= highMemorySize && device.m_megahertz >= highProcessorFrequency &&
                        device.m_cores >= highProcessorCount;
    return isHigh ? DeviceGrade::High : DeviceGrade::Middle;
}

} // namespace Common
