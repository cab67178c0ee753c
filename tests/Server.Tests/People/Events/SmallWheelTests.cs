using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>An event with a small wheel of four prizes. One of them is excluded, and another one can't be.</summary>
public sealed class SmallWheelTests
{
    private const int Number = 900;

    private readonly PlayerSimulation simulation;

    public SmallWheelTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9], days = 3,
                smallWheel = new()
                {
                    tokens = 2, exclusions = 1,
                    fields = [.. Enumerable.Range(0, 4)
                        .Select(index => new SmallWheel.Field { weight = 1 + index, reward = [new Gems { count = 1 + index }], stays = index == 3 })],
                },
            },
        ];
        simulation = new PlayerSimulation(economy: economy);
        simulation.Do(context => context.Grant([new EventTokens { id = Number, count = 9 }]));
    }

    private MiniRouletteContentItemTO wheel => simulation.FindEvent(Number)!.smallWheel!;

    [Fact]
    public void ExcludedPrizesAreValidatedAndChosenOnce()
    {
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Events.Spin, Spin()));
        foreach (var wrong in (int[]?[])[null, [], [0, 1], [0, 0], [3], [-1], [4]])
            Assert.Equal(ErrorCode.VALIDATION, simulation.player.Fail(Calls.Events.ExcludePrizes, LeaveOut(wrong)));
        simulation.player.Call(Calls.Events.ExcludePrizes, LeaveOut([1]));
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Events.ExcludePrizes, LeaveOut([0])));
        Assert.Equal([false, true, false, false], wheel.items!.Select(item => item.excluded));
    }

    [Fact]
    public void EachRemainingPrizeIsWonOnce()
    {
        simulation.player.Call(Calls.Events.ExcludePrizes, LeaveOut([1]));
        var gems = simulation[Currency.Gems];
        foreach (var _ in Enumerable.Range(0, 3)) simulation.player.Call(Calls.Events.Spin, Spin());
        Assert.Equal(gems + 1 + 3 + 4, simulation[Currency.Gems]);
        Assert.Equal([true, false, true, true], wheel.items!.Select(item => item.claimed));
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Events.Spin, Spin()));
        Assert.Equal(3, Array.Find(simulation.profile.challenges!.items!, item => item.id == Number)!.tokens);
    }

    private static MiniRouletteConfirmRequestTO LeaveOut(int[]? fields) => new() { liveActivityId = Number, excludedIndexes = fields };

    private static SpinRouletteRequestTO Spin() => new() { liveActivityId = Number, spinAmount = 1 };
}
