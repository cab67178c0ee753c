/*
 * Builds the race, hero, morale and battle parameters from which TestMatch sets up its matches.
 * Each call creates new records, so a test can change its own without affecting others. Race is
 * the only one with links between its records: it creates the buildings first and then connects
 * their levels.
 */
using KX;
using VL2.Database;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles;

/// <summary>Records with simple numbers, from which tests can calculate the expected results.</summary>
internal static class TestRecords
{
    /// <summary>Houses that produce one unit per second, towers with a range of 250, and forges. Each has four levels.</summary>
    public static RaceInfo Race()
    {
        // The arrays fix the records, so the links below and the final list share the same
        // objects. A change made through TestMatch.ChangeBuildings therefore also shows in the
        // upgrades of other buildings.
        var kinds = new[] { PointType.House, PointType.Tower, PointType.Smithy }
            .ToDictionary(type => type, type => Enumerable.Range(1, 4).Select(level => Building(type, level)).ToArray());
        foreach (var levels in kinds.Values)
            for (var i = 0; i < 4; i++)
            {
                // Index 0 is level 1, which has no downgrade, and index 3 is level 4, which has no
                // upgrade.
                levels[i].upgrade = i < 3 ? levels[i + 1] : null;
                levels[i].downgrade = i > 0 ? levels[i - 1] : null;
                // A building can become the first level of another kind or its own next level: a
                // house of level 2 offers tower 1, smithy 1 and house 3. OfType drops the null
                // that level 4 appends. This needs the upgrade set above.
                levels[i].upgrades = [.. kinds.Values.Where(other => other != levels).Select(other => other[0]).Append(levels[i].upgrade)
                    .OfType<BuildingParametersInfo>()];
            }
        // These have a single level and no links.
        BuildingParametersInfo[] special = [Building(PointType.Cave, 1), Building(PointType.Graveyard, 1), Building(PointType.Domination, 1),
            Building(PointType.KingOfTheHill, 1)];
        var unit = new UnitInfo { animations = new() { walk = new(), upgrading = new(), downgrading = new() } };
        return new()
        {
            raceType = RaceInfo.Race.Race1,
            skinsInfo = new() { header = new() { data = new() { unit = unit } } },
            buildings = [.. kinds.Values.SelectMany(levels => levels).Concat(special).Select(building => new BuildingInfo { parameters = building })],
        };
    }

    /// <summary>
    /// Has no skills yet; TestMatch adds them. Sudden death tests rely on the slow passive energy
    /// to recognise a bonus of 30.
    /// </summary>
    public static HeroInfo Hero(int clientId, RaceInfo race) => new()
    {
        clientId = clientId,
        race = race,
        maxSkillEnergy = 100,
        energyPerUnit = 1,
        passiveEnergyPerSecond = 1,
    };

    /// <summary>Three levels of morale: all bonuses are 1, 2 and 3 times the normal value.</summary>
    public static MoraleInfo Morale() => new()
    {
        levels = [.. new[] { 0, 100, 250 }.Select((points, i) => new MoraleInfo.Level
        {
            requiredPoints = points,
            damagePercent = 1 + i,
            shieldPercent = 1 + i,
            speedPercent = 1 + i,
            subtractPointsTime = 1,
            subtractPointsValue = i,
            subtractCooldown = 10,
        })],
    };

    public static BattleParametersInfo Parameters() => new()
    {
        weather = new() { blizzardUnitKillSpeed = 1, blizzardUnitKillFactor = Vector2.one },
        unitsAttack = new()
        {
            configs = [new()
        {
            attackTime = 0.5f, shootDelayTime = 0.3f, deathDelayTime = 0.2f, moveDelayTime = 0.3f, attackDistance = 150, attackDamage = 1,
        }]
        },
        grass = new() { sizeX = 40, sizeY = 40, nearByDistance = 65, invisibilityInfo = new() { fadeinDuration = 1, fadeoutDuration = 1 } },
        units = new() { killBombRange = Vector2.zero, killBulletRange = Vector2.zero },
    };

    /// <summary>
    /// Only a smithy raises the global factors, from 2 at level 1 to 5 at level 4; for the others
    /// they stay at 1. Only houses get an increase time and only towers a range and a rate of fire.
    /// </summary>
    private static BuildingParametersInfo Building(PointType type, int level) => new()
    {
        type = type,
        level = level,
        cost = 5 * level,
        buildingTime = 1,
        maxValue = 50,
        increaseTime = type == PointType.House ? 1 : 0,
        fireRange = type == PointType.Tower ? 250 : 0,
        firePerSecond = type == PointType.Tower ? 1 : 0,
        fireMetersPerSecond = 600,
        shieldGlobalPercent = type == PointType.Smithy ? 1 + level : 1,
        damageGlobalPercent = type == PointType.Smithy ? 1 + level : 1,
        playUnitsAnimation = type == PointType.Smithy,
    };
}
