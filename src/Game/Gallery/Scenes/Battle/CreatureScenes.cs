using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Map;
using VL2.Gameplay;
using static VL2.Database.Map.MapZonesModule;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Creatures on a land that mostly has none, with armies that walk into them.</summary>
internal static class CreatureScenes
{
    private const int Army = 60;

    /// <summary>It has eaten half of what it can.</summary>
    [GalleryScene("battle/toad")]
    public static Node OpenToad(Pictures pictures) => OpenToad(pictures, eaten: 14);

    /// <summary>After the next bites it bursts.</summary>
    [GalleryScene("battle/full-toad")]
    public static Node OpenFullToad(Pictures pictures) => OpenToad(pictures, eaten: 27);

    private static Node OpenToad(Pictures pictures, int eaten)
    {
        var setup = MatchScenes.Prepare();
        setup.map.environment.toad = new() { isEnabled = true, position = new(-450, 40) };
        setup.map.zones.list.Add(new ZoneInfo { zoneType = ZoneType.Toad, points = [new(-700, -180), new(-200, -180), new(-200, 260), new(-700, 260)] });
        return new BegunMatch(pictures, setup, gameplay =>
        {
            gameplay.battle.environment.toad!.values.unitsCount = eaten;
            Send(gameplay, 1, 2);
            Send(gameplay, 2, 1);
        });
    }

    private static void Send(GameplayComponent gameplay, int from, int to)
    {
        var points = gameplay.battle.gameplay.points;
        points[from].garrison.value += Army;
        gameplay.battle.units.Go(points[from], points[to], Army);
    }
}
