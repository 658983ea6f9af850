// Kills the host, the game server or the connection at random moments of many purchases: money_trial [KILLS]
// Run it in the project's folder.
#include <cstdio>
#include <cstdlib>
#include <random>

#include "engine/base/settings.h"
#include "tools/money_trial/money_trial.h"

int main(int count, char** arguments) try {
    int kills = count > 1 ? std::atoi(arguments[1]) : 100;
    Engine::Settings::Load("settings/host");
    auto folder = std::filesystem::temp_directory_path() / "money_trial";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directory(folder);
    Tools::MoneyTrial trial(folder);
    std::mt19937 random(std::random_device{}());

    std::size_t failures = 0;
    for (int number = 1; number <= kills; ++number) {
        auto victim = Tools::MoneyTrial::Victim(std::uniform_int_distribution(0, 2)(random));
        trial.Kill(victim, std::chrono::milliseconds(std::uniform_int_distribution(0, 3000)(random)));
        if (number % 25 && number < kills) continue;
        auto wrong = trial.Settle();
        failures += wrong.size();
        for (const auto& what : wrong) std::printf("%s\n", what.c_str());
        std::printf("%d kills, %zu payments, %zu failures\n", number, trial.Payments(), failures);
        std::fflush(stdout);
    }
    if (!failures) std::filesystem::remove_all(folder);
    return failures ? 1 : 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
