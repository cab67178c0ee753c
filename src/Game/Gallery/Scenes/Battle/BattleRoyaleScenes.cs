using Stage.Drawing;
using Stage.Scene;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>A match of eight players in the fog, from each player's point of view.</summary>
internal static class BattleRoyaleScenes
{
    private const string Map = "eight-lanterns";
    private const int Seats = 8;

    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenSeats()
        => from seat in Enumerable.Range(0, Seats)
           select ($"battle/lantern/{seat + 1}",
               (Func<Pictures, Node>)(pictures => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(Map, seat), _ => { })));

    /// <summary>The first player is defeated and watches the others.</summary>
    [GalleryScene("battle/lantern/beaten")]
    public static Node OpenBeaten(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(Map), gameplay => gameplay.actor!.Defeat(DefeatStatus.Lose));
}
