using Stage.Drawing;
using Stage.Testing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Matches;

namespace Tools.Packs;

/// <summary>A battle on a map of somebody else as the player sees it. What is drawn there can ask for more than the battle itself.</summary>
internal static class ShownBattle
{
    private const int FramesPerSecond = 30;

    /// <summary>One frame in a second is painted, too.</summary>
    /// <exception cref="TimeoutException">A frame has taken so much that nobody could leave.</exception>
    public static void Play(MapHeader map, Pictures pictures, int seconds, double longestFrame)
    {
        DatabaseManager.instance.packs.Remember(map);
        var driver = new Driver();
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var setup = MatchMaker.Create(map, OwnSeat.Take(map, 1, parameters, new() { id = PeopleHere.UserId }, seat: 0), parameters);
        var match = WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(new(pictures, setup)))!.gameplay;
        driver.Settle();
        match.battle.Start();
        for (var frame = 0; frame < seconds * FramesPerSecond; frame++)
        {
            var start = Work.soFar;
            driver.Run(0, 1f / FramesPerSecond);
            if (frame % FramesPerSecond == 0) driver.Draw(pictures).Dispose();
            if ((Work.soFar - start).seconds > longestFrame) throw new TimeoutException($"Frame {frame} took {Work.soFar - start}");
        }
    }
}
