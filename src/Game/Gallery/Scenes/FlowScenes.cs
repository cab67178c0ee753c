using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.UI.BattlePreparing.Waiting;
using VL2.UI.Mobile.Multiplayer.CompletedMatch;
using static VL2.Gameplay.Battle.Results;
using static VL2.ServerApi.HistoryListTO;

namespace VL2.Gallery.Scenes;

/// <summary>What lies before and after a match.</summary>
internal static class FlowScenes
{
    [GalleryScene("screens/waiting/two")]
    public static Node WaitForTwo(Pictures pictures) => Wait(pictures, "two-fords");

    [GalleryScene("screens/waiting/four")]
    public static Node WaitForFour(Pictures pictures) => Wait(pictures, "frozen-ring");

    [GalleryScene("screens/result/victory")]
    public static void Win() => Show(LocalStatus.Victory, "two-fords", winner: 0);

    [GalleryScene("screens/result/defeat")]
    public static void Lose() => Show(LocalStatus.Defeat, "crown-hill", winner: 1);

    [GalleryScene("screens/result/four")]
    public static void WinAgainstThree() => Show(LocalStatus.Victory, "frozen-ring", winner: 0);

    private static Node Wait(Pictures pictures, string name)
    {
        var map = MapScenes.Find(name);
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var match = MatchMaker.Seat(map, 1, parameters, new() { id = LocalProfile.UserId });
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, parameters, match));
        return new Land();
    }

    /// <summary>A match of four minutes, in which one side after the other falls.</summary>
    private static void Show(LocalStatus outcome, string name, int winner)
    {
        const int seconds = 240;
        var map = MapScenes.Find(name);
        var players = map.players!.Select((seat, i) => new HistoryItem.Player
        {
            userId = i == 0 ? LocalProfile.UserId : -i,
            playerInfo = new() { color = seat.player!.color },
            heroClientId = seat.hero!.clientId,
            win = i == winner,
            army = [.. Enumerable.Range(0, seconds).Select(second => CountArmy(i, second))],
        });
        var match = new HistoryItem { mapId = map.mapId, duration = seconds, players = [.. players.OrderByDescending(player => player.GetEnd())] };
        WindowSystem.Show<CompletedMatchScreen>(screen => screen.OnParametersPass(outcome, match));

        int CountArmy(int side, int second)
        {
            var wave = 18 + second / 4f + 14 * MathF.Sin(second / 17f + side * 2);
            var end = side == winner ? float.PositiveInfinity : seconds * (1 - 0.2f * ((side - winner + 8) % 4));
            return (int)(wave * float.Clamp((end - second) / 60, 0, 1));
        }
    }
}
