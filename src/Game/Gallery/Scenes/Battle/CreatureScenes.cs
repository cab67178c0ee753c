using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Map;
using VL2.Gameplay;
using static VL2.Database.Map.AutoSkills.SkillSpline;
using static VL2.Database.Map.MapZonesModule;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Armies that meet creatures or wandering skills.</summary>
internal static class CreatureScenes
{
    private const int Army = 60;

    /// <summary>The toad has eaten about half of its capacity.</summary>
    [GalleryScene("battle/toad")]
    public static Node OpenToad(Pictures pictures) => OpenToad(pictures, eaten: 14);

    /// <summary>The toad is about to burst.</summary>
    [GalleryScene("battle/full-toad")]
    public static Node OpenFullToad(Pictures pictures) => OpenToad(pictures, eaten: 27);

    private static Node OpenToad(Pictures pictures, int eaten)
    {
        var setup = MatchScenes.Prepare();
        setup.map.environment.toad = new() { isEnabled = true, position = new(-450, 40) };
        setup.map.zones.list.Add(new ZoneInfo
        {
            zoneType = ZoneType.Toad, points = [new(-700, -180), new(-200, -180), new(-200, 260), new(-700, 260)],
        });
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            gameplay.battle.environment.toad!.values.unitsCount = eaten;
            Send(gameplay, 1, 2);
            Send(gameplay, 2, 1);
        });
    }

    /// <summary>The pelican crosses the map and drops bombs.</summary>
    [GalleryScene("battle/fly-bomb")]
    public static Node OpenFlyBomb(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        setup.map.environment.flyBomb = new()
        {
            isEnabled = true,
            minIdleDuration = 1,
            maxIdleDuration = 2,
            maxDropBombPeriod = 2,
            health = 6,
            rallyPoints = [new() { start = new(-1500, 260), end = new(1500, 200) }, new() { start = new(1500, -220), end = new(-1500, -200) }],
        };
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            foreach (var i in new[] { 1, 4, 8, 10 }) gameplay.battle.gameplay.points[i].SetOwner(gameplay.battle.players.players[0]);
            Send(gameplay, 1, 8);
        });
    }

    /// <summary>A flame and a cold cloud move around.</summary>
    [GalleryScene("battle/wandering-skills")]
    public static Node OpenWanderingSkills(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        setup.map.environment.autoSkills.skillSplines =
        [
            new()
            {
                skillType = SkillType.MovingFlame, firstEmissionCooldown = 0.5f, emitPeriod = 12,
                points = [new(-1000, 160), new(-700, 120), new(-440, 60), new(-420, -200), new(-200, -400)],
            },
            new()
            {
                skillType = SkillType.FreezeImpulse, firstEmissionCooldown = 0.5f, emitPeriod = 0, loop = true,
                points = [new(300, 300), new(800, 350), new(760, -150), new(400, -200)],
            },
        ];
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            Send(gameplay, 1, 2);
            Send(gameplay, 7, 8);
            Send(gameplay, 8, 9);
        });
    }

    /// <summary>The worm is about to emerge.</summary>
    [GalleryScene("battle/worm")]
    public static Node OpenWorm(Pictures pictures) => OpenWorm(pictures, withArmy: false);

    /// <summary>The worm releases an army.</summary>
    [GalleryScene("battle/worm-army")]
    public static Node OpenWormArmy(Pictures pictures) => OpenWorm(pictures, withArmy: true);

    private static Node OpenWorm(Pictures pictures, bool withArmy)
    {
        var setup = MatchScenes.Prepare("three-wells");
        var environment = setup.map.environment;
        environment.autoSkills.skillSplines = [new()
        {
            skillType = SkillType.SkillSlot1, points = [new(-800, 150), new(-300, 250), new(150, 0), new(500, -200), new(900, -150)],
        }];
        environment.worms = new()
        {
            wormConfigs = [new()
            {
                splines = [SkillType.SkillSlot1],
                undergroundCycles = [new() { minValue = 1, maxValue = 1 }],
                onTheGroundCycles = [new() { minValue = 12, maxValue = 12 }],
                spawnArmyCycles = [new() { minValue = 40, maxValue = 40 }],
            }],
        };
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            gameplay.battle.environment.worm!.values.isArmyNext = withArmy;
            for (var i = 0; i < 6; i++) Send(gameplay, i, i + 1);
        });
    }

    private static void Send(GameplayComponent gameplay, int from, int to)
    {
        var points = gameplay.battle.gameplay.points;
        points[from].garrison.value += Army;
        gameplay.battle.units.Go(points[from], points[to], Army);
    }
}
