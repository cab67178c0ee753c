using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.HUD;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Lessons, and explanations for new players.</summary>
internal static class BattleLessonScenes
{
    /// <summary>The lesson waits for the player's first action.</summary>
    [GalleryScene("battle/lesson/send")]
    public static Node Send(Pictures pictures) => Open(pictures, "valley/goose-green", _ => { });

    [GalleryScene("battle/lesson/next")]
    public static Node Next(Pictures pictures) => Open(pictures, "valley/goose-green", gameplay =>
    {
        var points = gameplay.battle.gameplay.points;
        gameplay.actor!.MoveUnits([points[0]], points[1], 1);
    });

    [GalleryScene("battle/lesson/build")]
    public static Node Build(Pictures pictures) => Open(pictures, "valley/new-roofs", _ => { });

    /// <summary>A lesson's message while the menu of a building is open.</summary>
    [GalleryScene("battle/lesson/menu")]
    public static Node Menu(Pictures pictures) => Open(pictures, "valley/new-roofs", gameplay =>
        gameplay.hud!.OnTogglePoint(gameplay.actor!, gameplay.battle.gameplay.points.First(point => point.owner == gameplay.actor)));

    [GalleryScene("battle/lesson/cast")]
    public static Node Cast(Pictures pictures) => Open(pictures, "valley/first-spark", _ => { });

    /// <summary>The short lessons that belong to articles of the library.</summary>
    [GalleryScenes, GalleryMoment(3)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from map in MapScenes.FindNames()
           where map.StartsWith("lessons/", StringComparison.Ordinal)
           select ($"battle/lesson/short/{Path.GetFileName(map)}", (Func<Pictures, Node>)(pictures => Open(pictures, map, _ => { })));

    /// <summary>A match in which the player meets gates for the first time.</summary>
    [GalleryScene("battle/lesson/gates")]
    public static Node Gates(Pictures pictures) => Open(pictures, "valley/toll-gate", _ => { });

    /// <summary>The hint that units are produced more slowly, because the player's villages are filling up.</summary>
    [GalleryScene("battle/lesson/beds")]
    public static Node Beds(Pictures pictures) => Open(pictures, "two-fords", gameplay =>
    {
        var points = gameplay.battle.gameplay.points;
        points[0].garrison.value = 45;
        gameplay.actor!.MoveUnits([points[0]], points[1], 0.25f);
        gameplay.hud!.hints.AddText("Sight|Beds", time: 60);
    });

    /// <summary>The match is paused until the player has read about a new creature.</summary>
    [GalleryScene("battle/lesson/hint")]
    public static Node Hint(Pictures pictures) => Open(pictures, "valley/toad-pond", gameplay =>
        WindowSystem.Show<HintsScreen>(screen =>
            screen.OnParametersPass(gameplay.hud!, "Sight|Toad", [gameplay.battle.environment.toad!.config.position])));

    /// <summary>An army reaches terrain that changes its speed.</summary>
    [GalleryScenes, GalleryMoment(5)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OnGround()
    {
        yield return ("battle/lesson/ford", pictures => OpenWay(pictures, "two-fords", 2, 10));
        yield return ("battle/lesson/rain", pictures => OpenWay(pictures, "tower-isles", 0, 12));
        yield return ("battle/lesson/ice", pictures => OpenWay(pictures, "north/frost-fair", 5, 11));

        static MatchWithoutCountdown OpenWay(Pictures pictures, string map, int from, int to) => Open(pictures, map, gameplay =>
        {
            var points = gameplay.battle.gameplay.points;
            points[from].SetOwner(gameplay.actor!);
            points[from].garrison.value = 12;
            gameplay.actor!.MoveUnits([points[from]], points[to], 1);
        });
    }

    private static MatchWithoutCountdown Open(Pictures pictures, string map, Action<GameplayComponent> arrange)
        => new(pictures, MatchScenes.Prepare(map), arrange, isFirst: true);
}
