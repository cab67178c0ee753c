using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Map;
using VL2.Gameplay;
using static VL2.Database.Map.AutoSkills.SkillSpline;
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

    /// <summary>A flame and a cold cloud go round, and the next flame comes soon.</summary>
    [GalleryScene("battle/wandering-skills")]
    public static Node OpenWanderingSkills(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        setup.map.environment.autoSkills.skillSplines =
        [
            new() { skillType = SkillType.MovingFlame, firstEmissionCooldown = 0.5f, emitPeriod = 12, points = [new(-1000, 160), new(-700, 120), new(-440, 60), new(-420, -200), new(-200, -400)] },
            new() { skillType = SkillType.FreezeImpulse, firstEmissionCooldown = 0.5f, emitPeriod = 0, loop = true, points = [new(300, 300), new(800, 350), new(760, -150), new(400, -200)] },
        ];
        return new BegunMatch(pictures, setup, gameplay =>
        {
            Send(gameplay, 1, 2);
            Send(gameplay, 7, 8);
            Send(gameplay, 8, 9);
        });
    }

    private static void Send(GameplayComponent gameplay, int from, int to)
    {
        var points = gameplay.battle.gameplay.points;
        points[from].garrison.value += Army;
        gameplay.battle.units.Go(points[from], points[to], Army);
    }
}
