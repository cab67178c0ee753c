using VL2.Gameplay;
using VL2.Gameplay.Host;

namespace Simulation.Tests.Battles;

/// <summary>Helpers for running matches.</summary>
internal static class TestBattle
{
    /// <summary>The number of ticks per second. A victory or defeat is reported after this many.</summary>
    public const int TicksOfASecond = 31;

    public static void Run(this Battle battle, int ticks)
    {
        for (var i = 0; i < ticks; i++) battle.AdvanceTick();
    }

    /// <summary>Runs the match until something has happened, for at most two minutes.</summary>
    public static void RunUntil(this Battle battle, Func<bool> hasHappened)
    {
        for (var ticks = 0; !hasHappened(); ticks++)
        {
            Assert.True(ticks < 3600, "It never happens");
            battle.AdvanceTick();
        }
    }

    /// <summary>Runs a frame this much later.</summary>
    public static void PlayFrame(this Battle battle, long milliseconds = 33)
    {
        ((ManualClock)battle.host.clock).now += milliseconds;
        battle.clock.UpdateTick();
    }

    public static void Take(this Battle battle, int point, int player)
        => battle.gameplay.points[point].capture.Catch(battle.players.players[player]);

    /// <returns>The outcomes reported to the local player, in their order.</returns>
    public static List<string> Listen(this Battle battle)
    {
        List<string> heard = [];
        battle.reports.onVictory += _ => heard.Add("victory");
        battle.reports.onDefeat += _ => heard.Add("defeat");
        battle.reports.onDraw += () => heard.Add("draw");
        return heard;
    }

    public static void AssertWinners(this Battle battle, params int[] winners)
    {
        Assert.Equal(winners, battle.players.players.Where(player => player.values.winner).Select(player => player.index));
        Assert.All(battle.players.players, player => Assert.True(player.values.ended));
    }
}
