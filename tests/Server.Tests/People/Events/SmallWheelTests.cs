using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>An event with a small wheel of four prizes. One of them is excluded, and another one can't be.</summary>
public sealed class SmallWheelTests
{
    private const int Number = 900;

    private readonly Life life;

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
        life = new Life(economy: economy);
        life.Do(context => context.Grant([new EventTokens { id = Number, count = 9 }]));
    }

    private MiniRouletteContentItemTO wheel => life.FindEvent(Number)!.smallWheel!;

    [Fact]
    public void ExactlyAsManyAreLeftOutAsItAsksForAndOnlyOnce()
    {
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Events.Spin, Spin()));
        foreach (var wrong in (int[]?[])[null, [], [0, 1], [0, 0], [3], [-1], [4]])
            Assert.Equal(ErrorCode.VALIDATION, life.player.Fail(Calls.Events.LeaveOut, LeaveOut(wrong)));
        life.player.Call(Calls.Events.LeaveOut, LeaveOut([1]));
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Events.LeaveOut, LeaveOut([0])));
        Assert.Equal([false, true, false, false], wheel.items!.Select(item => item.excluded));
    }

    [Fact]
    public void EachOtherPrizeComesOnce()
    {
        life.player.Call(Calls.Events.LeaveOut, LeaveOut([1]));
        var gems = life[Currency.Gems];
        foreach (var _ in Enumerable.Range(0, 3)) life.player.Call(Calls.Events.Spin, Spin());
        Assert.Equal(gems + 1 + 3 + 4, life[Currency.Gems]);
        Assert.Equal([true, false, true, true], wheel.items!.Select(item => item.claimed));
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Events.Spin, Spin()));
        Assert.Equal(3, Array.Find(life.profile.challenges!.items!, item => item.id == Number)!.tokens);
    }

    private static MiniRouletteConfirmRequestTO LeaveOut(int[]? fields) => new() { liveActivityId = Number, excludedIndexes = fields };

    private static SpinRouletteRequestTO Spin() => new() { liveActivityId = Number, spinAmount = 1 };
}
