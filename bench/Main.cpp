#include <QCoreApplication>

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <map>

namespace {

// A benchmark is named "<work>/<way>". At the end, each way of doing a work is compared with the last way
// given for it.
class RatioReporter : public benchmark::ConsoleReporter {
public:
    void ReportRuns(const std::vector<Run> &runs) override {
        ConsoleReporter::ReportRuns(runs);
        for (const Run &run : runs) {
            if (run.run_type != Run::RT_Iteration || run.error_occurred)
                continue;
            const std::string &name = run.run_name.function_name;
            const size_t slash = name.find('/');
            Way &way = m_ways[run.family_index];
            way.work = name.substr(0, slash);
            way.name = name.substr(slash + 1);
            way.seconds = std::min(way.seconds, run.real_accumulated_time / double(run.iterations));
        }
    }

    void Finalize() override {
        std::puts("");
        for (auto way = m_ways.begin(); way != m_ways.end(); ++way) {
            const auto last = std::find_if(m_ways.rbegin(), m_ways.rend(), [&](const auto &other) {
                return other.second.work == way->second.work;
            });
            if (last->first != way->first)
                std::printf("%s: %s takes %.2f times as long as %s\n", way->second.work.c_str(),
                            way->second.name.c_str(), way->second.seconds / last->second.seconds,
                            last->second.name.c_str());
        }
    }

private:
    struct Way {
        std::string work, name;
        double seconds = HUGE_VAL; // of its fastest repetition: a busy machine only ever adds time
    };
    std::map<int64_t, Way> m_ways; // in the order of their registration
};

} // namespace

int main(int argc, char **argv) {
    QCoreApplication application(argc, argv);
    // Taking turns, the two sides meet the same weather.
    std::vector<char *> arguments(argv, argv + argc);
    std::string repetitions = "--benchmark_repetitions=7",
                turns = "--benchmark_enable_random_interleaving=true";
    arguments.insert(arguments.begin() + 1, {repetitions.data(), turns.data()});
    argc = static_cast<int>(arguments.size());
    benchmark::Initialize(&argc, arguments.data());
    if (benchmark::ReportUnrecognizedArguments(argc, arguments.data()))
        return 1;
    RatioReporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
}
