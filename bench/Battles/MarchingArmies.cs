using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers.Multiplayer;

namespace Bench;

/// <summary>
/// A match of four sides that keeps a given number of units marching across the map. Garrisons are refilled again and again, so that no building is
/// captured.
/// </summary>
internal sealed class MarchingArmies
{
    private const int Sides = 4;
    private const int Garrison = 120;
    private const int GroupSize = 24;
    private const float LongWay = 1000;

    /// <summary>The number of ticks after which units leave and arrive at a steady rate.</summary>
    private const int FirstWaves = 1500;

    /// <summary>About once a second a player casts a random skill, free of charge.</summary>
    private const int TicksBetweenSkills = 30;
    private static readonly Vector2[] moreTowers = [new(-290, 0), new(290, 0), new(0, 190)];

    /// <summary>How many units should be marching or waiting to leave.</summary>
    private readonly int wantedUnits;
    private readonly Random chance = new(1);
    private readonly List<IModifiable> targets = [];

    public readonly Battle battle;

    public bool castsSkills { get; set; }

    private MarchingArmies(int units, Battle battle) => (wantedUnits, this.battle) = (units * 106 / 100, battle);

    /// <summary>Simulates a match without showing it.</summary>
    public static MarchingArmies Simulate(int units)
    {
        var battle = new Battle(CreateSetup());
        battle.Load();
        battle.Start();
        return SetOut(units, battle, battle.AdvanceTick);
    }

    /// <param name="passTick">Advances the match by one tick.</param>
    public static MarchingArmies SetOut(int units, Battle battle, Action passTick)
    {
        var armies = new MarchingArmies(units, battle);
        while (battle.tick < FirstWaves)
        {
            armies.GiveOrders();
            passTick();
        }
        return armies;
    }

    public static MapHeader FindMap(string name = "maps/market-cross")
        => DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == name)!;

    /// <summary>A match in clear weather, at a fixed time of day.</summary>
    public static BattleSetup CreateSetup()
    {
        var header = DataAsset.Instantiate(FindMap());
        header.aiAlgorithm = Algorithm.None; // this class gives the orders instead
        header.shadowsInfo = null;
        var parameters = new Matching.Parameters { real = true };
        var setup = MatchFactory.Create(header, MatchRecords.AssignSeats(header, 1, parameters), parameters);
        foreach (var player in setup.matchingResult.connectedPlayers) player.user.hero.skills = FindSkills();
        Change(setup.map, header);
        setup.map.AutoBuildAllPaths(setup.parameters);
        return setup;
    }

    /// <summary>Prepares the next tick: refills the garrisons, and sends another group if too few units are marching.</summary>
    public void GiveOrders()
    {
        var points = battle.gameplay.points;
        foreach (var point in points) point.garrison.value = Garrison;
        if (castsSkills && battle.tick % TicksBetweenSkills == 0) CastSkill();
        if (CountUnits() >= wantedUnits) return;
        var from = points[chance.Next(points.Count)];
        var targets = points.FindAll(point => Vector2.Distance(point.position, from.position) > LongWay);
        if (targets.Count > 0) from.owner.MoveUnits([from], targets[chance.Next(targets.Count)], (float)GroupSize / Garrison);
    }

    private void CastSkill()
    {
        var caster = battle.players.players[chance.Next(Sides)];
        var cards = caster.heroInfo!.skills!;
        var skill = cards[chance.Next(cards.Length)]!.skillDescription!.skillResource!;
        skill.items[0].filter!.FindPossible(targets, new(caster, skill, default));
        caster.SetEnergyLevel(1000);
        if (targets.Count > 0) battle.skills.StartSkillForPlayer(caster, targets[chance.Next(targets.Count)].position, skill, checkCooldown: false);
    }

    private static Matching.SkillChoice[] FindSkills()
        => [.. DatabaseManager.GetFiltered<HeroEquipSkillHeader>().Select(card => new Matching.SkillChoice(card.clientId, level: 1))];

    private int CountUnits()
    {
        var count = 0;
        foreach (var group in battle.units.groups)
            count += group.countWithoutDead + (group.closed ? 0 : group.values.needCount - group.values.spawnedCount);
        return count;
    }

    private static void Change(MapData map, MapHeader header)
    {
        var points = map.points.list;
        foreach (var position in moreTowers) points.Add(new() { position = position, startType = PointInfo.Type.Tower, startLevel = 1 });
        points.Find(point => point.position == Vector2.zero)!.startType = PointInfo.Type.Tower;
        for (var i = 0; i < points.Count; i++)
        {
            points[i].startOwner = header.players![i % Sides].player;
            points[i].values = [new() { startValue = Garrison }];
        }
    }
}
