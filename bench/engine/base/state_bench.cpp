#include "engine/base/state.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

struct Clock {
    float deltaTime = 0.0f;
};

void ReadState(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(State<Clock>().deltaTime);
}
BENCHMARK(ReadState);

}  // namespace
}  // namespace engine
