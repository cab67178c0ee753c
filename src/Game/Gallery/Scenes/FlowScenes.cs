using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Views.Ground;
using static VL2.Gameplay.Battle.Results;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gallery.Scenes;

/// <summary>What lies before and after a match.</summary>
internal static class FlowScenes
{
    private const int Seconds = 240;

    [GalleryScene("screens/waiting/two")]
    public static Node WaitForTwo(Pictures pictures) => Wait(pictures, "two-fords");

    [GalleryScene("screens/waiting/four")]
    public static Node WaitForFour(Pictures pictures) => Wait(pictures, "frozen-ring");

    [GalleryScene("screens/waiting/teams")]
    public static Node WaitForTeams(Pictures pictures) => Wait(pictures, "market-cross", Mode.COOP);

    [GalleryScene("screens/result/victory")]
    public static Node Win(Pictures pictures)
        => MapScenes.ShowToWinner(() => Show(pictures, LocalStatus.Victory, "two-fords", winner: 0,
            new(AIComplexity.Hard, Seconds) { isFirst = true }));

    [GalleryScene("screens/result/defeat")]
    public static Node Lose(Pictures pictures) => Show(pictures, LocalStatus.Defeat, "crown-hill", winner: 1);

    [GalleryScene("screens/result/four")]
    public static Node WinAgainstThree(Pictures pictures)
        => MapScenes.ShowToWinner(() => Show(pictures, LocalStatus.Victory, "frozen-ring", winner: 0,
            new(AIComplexity.Normal, Seconds) { isFastest = true }));

    [GalleryScene("screens/result/out")]
    public static Node LoseBeforeTheEnd(Pictures pictures) => Show(pictures, LocalStatus.Defeat, "frozen-ring", winner: -1);

    [GalleryScene("screens/result/draw")]
    public static Node EndInADraw(Pictures pictures) => Show(pictures, LocalStatus.Draw, "market-cross", winner: -1);

    [GalleryScene("screens/result/teams")]
    public static Node WinTogether(Pictures pictures)
        => Show(pictures, LocalStatus.Victory, "market-cross", winner: 0, mode: Mode.COOP);

    [GalleryScene("screens/result/friends/2")]
    public static Node WinAgainstAFriend(Pictures pictures) => Show(pictures, LocalStatus.Victory, "two-fords", winner: 1, people: 2);

    [GalleryScene("screens/result/friends/4")]
    public static Node WinAgainstTwoFriends(Pictures pictures) => Show(pictures, LocalStatus.Victory, "market-cross", winner: 0, mode: Mode.COOP, people: 4);

    private static Node Wait(Pictures pictures, string name, Mode mode = Mode.FFA)
    {
        var map = MapScenes.Find(name);
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var match = MatchesManager.instance.Seat(map, 1, parameters, new() { id = PeopleHere.UserId });
        match.mode = mode;
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, parameters, match));
        return new Land();
    }

    /// <summary>A match of four minutes, in which one side after the other falls.</summary>
    private static Node Show(Pictures pictures, LocalStatus outcome, string name, int winner, Victory? victory = null, Mode mode = Mode.FFA, int people = 1)
    {
        var map = MapScenes.Find(name);
        var players = map.players!.Select((seat, i) => new PlayedMatch.Player
        {
            userId = i < people ? PeopleHere.GetId(i) : -i,
            playerInfo = new() { color = seat.player!.color, team = seat.team },
            heroClientId = seat.botInfo!.heroInfo!.clientId,
            win = i == winner || (mode == Mode.COOP && seat.team == map.players![winner].team),
            values = CountDeeds(i == winner ? 3 : 2 - i % 2),
            army = [.. Enumerable.Range(0, Seconds).Select(second => CountArmy(i, second))],
        });
        var match = new PlayedMatch
        {
            mapId = map.mapId, mode = mode, endBattleTime = Seconds * 1000,
            players = [.. players.OrderByDescending(player => player.win).ThenByDescending(player => player.GetEnd())],
        };
        WindowSystem.Show<CompletedMatchScreen>(
            screen => screen.OnParametersPass(outcome, match, victory),
            _ => WindowSystem.Find<CompletedMatchScreen>()!.Hide());
        return new MapPicture(pictures, map);

        static StatisticValues CountDeeds(int luck)
        {
            var deeds = new StatisticValues();
            deeds.Set(Key.PointsCatched, 4 * luck);
            deeds.Set(Key.PointsLost, 9 - 2 * luck);
            deeds.Set(Key.UnitsProduceCount, 97 * luck);
            deeds.Set(Key.UnitsDeadByAttack, 71 * luck);
            return deeds;
        }

        int CountArmy(int side, int second)
        {
            var wave = 18 + second / 4f + 14 * MathF.Sin(second / 17f + side * 2);
            var end = side == winner ? float.PositiveInfinity : Seconds * (1 - 0.2f * ((side - winner + 8) % 4));
            return (int)(wave * float.Clamp((end - second) / 60, 0, 1));
        }
    }
}
