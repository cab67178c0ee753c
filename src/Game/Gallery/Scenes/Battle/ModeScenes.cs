using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Matches with special win conditions.</summary>
internal static class ModeScenes
{
    /// <summary>The enemy owns all beacons.</summary>
    [GalleryScene("battle/modes/domination")]
    public static Node OpenDomination(Pictures pictures) => Open(pictures, "thunder-heath", battle =>
    {
        foreach (var beacon in battle.gameplay.points.Where(point => point.isDominationPoint)) beacon.SetOwner(battle.players.players[1]);
    });

    /// <summary>The player has just captured a bell.</summary>
    [GalleryScene("battle/modes/bells")]
    public static Node OpenBells(Pictures pictures) => Open(pictures, "valley/three-bells", battle =>
        battle.gameplay.points.First(point => point.isDominationPoint
            && point.owner != battle.players.players[0]).capture.Catch(battle.players.players[0]));

    [GalleryScene("battle/modes/king-of-the-hill")]
    public static Node OpenKingOfTheHill(Pictures pictures) => Open(pictures, "gale-crown", battle =>
    {
        var players = battle.players.players;
        battle.gameplay.points.Single(point => point.isKingOfTheHillPoint).SetOwner(players[1]);
        foreach (var (i, player) in players.Index()) player.kingOfTheHillScore = i == 1 ? 98 : 140 - i * 10;
    });

    /// <summary>The player has held the first throne long enough and reached the second area, where guards block the way.</summary>
    [GalleryScene("battle/modes/king-on-the-run")]
    public static Node OpenKingOnTheRun(Pictures pictures) => Open(pictures, "the-king-moves-out", battle =>
    {
        var road = battle.environment.scroller;
        while (!road.isAwaitingRetreat) road.values.step++;
        battle.multiscreen.SetOffset(default);
        battle.gameplay.points[25].SetOwner(battle.players.players[0]);
    });

    /// <summary>A map on which sudden death comes early, so each player's buildings are counted from the start.</summary>
    [GalleryScene("battle/modes/sudden-death")]
    public static Node OpenSuddenDeath(Pictures pictures) => Open(pictures, "tower-isles", battle =>
        battle.gameplay.points.First(point => point.owner.info.isNeutral).SetOwner(battle.players.players[0]));

    [GalleryScene("battle/modes/timed")]
    public static Node OpenTimed(Pictures pictures) => Open(pictures, "harvest-race", battle => battle.gameMod.values.cooldown = 61);

    /// <summary>The last minute of a tournament match. The player has more buildings, but not enough to win.</summary>
    [GalleryScene("battle/modes/tournament")]
    public static Node OpenTournament(Pictures pictures)
    {
        var setup = MatchScenes.Prepare("harvest-race");
        setup.matchingResult.useCustomTournamentConfig = true;
        setup.matchingResult.customTournamentConfig = new();
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            var battle = gameplay.battle;
            battle.gameMod.values.cooldown = 45;
            foreach (var (i, point) in battle.gameplay.points.Where(point => point.owner.info.isNeutral).Take(3).ToArray().Index())
                point.SetOwner(battle.players.players[i % 2]);
        });
    }

    /// <summary>A match that is won by capturing the castle.</summary>
    [GalleryScene("battle/modes/take-one")]
    public static Node OpenTakeOne(Pictures pictures) => Open(pictures, "north/toy-village", _ => { });

    /// <summary>The castle has just been captured.</summary>
    [GalleryScene("battle/modes/taken-one")]
    public static Node OpenTakenOne(Pictures pictures) => Open(pictures, "north/toy-village", battle =>
    {
        var (points, me) = (battle.gameplay.points, battle.players.players[0]);
        foreach (var target in (int[])[1, 11, 10]) points[0].garrison.Go(points[target], 12);
        Coroutines.RunWaitSeconds(() => points.First(point => point.endsMatchOnCapture).capture.Catch(me), 2);
    });

    private static MatchWithoutCountdown Open(Pictures pictures, string map, Action<VL2.Gameplay.Battle> prepare)
        => new(pictures, MatchScenes.Prepare(map), gameplay => prepare(gameplay.battle));
}
