using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using static VL2.Database.RaceInfo;
using WallType = VL2.Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type;

namespace Simulation.Tests.Battles;

/// <summary>Creates small matches: a few buildings, each connected to all others by a straight route.</summary>
internal sealed class TestMatch
{
    public readonly RaceInfo race = TestRecords.Race();
    public readonly BattleParametersInfo parameters = TestRecords.Parameters();
    public readonly MapHeader header = new() { mapId = 1, suddenDeathDisabled = true };
    public readonly MapData map = new();
    public BattleServices host { get; init; } = new();
    public Mode mode { get; init; } = Mode.FFA;
    public ModType winMode { get; init; } = ModType.Conquest;
    public Battle.Mode battleMode { get; init; }
    public BattleStartParameters startParameters { get; init; }
    public int playersCount { get; init; } = 2;
    public long seed { get; init; } = 7;
    public bool isMultiplayer { get; init; }

    /// <summary>The people of neutral buildings; by default the same as for all players.</summary>
    public RaceInfo? neutralRace { get; init; }

    /// <summary>The skills of each player's hero.</summary>
    public SlotSkillInfo[] skills { get; set; } = [];

    /// <summary>Rules for the first player only.</summary>
    public CustomRule[] rules { get; set; } = [];

    /// <param name="owner">The number of the player, counted from 1; 0 for a neutral building.</param>
    public TestMatch Add(float x, float y, int owner, int units, PointInfo.Type type = PointInfo.Type.House, int level = 1)
    {
        map.points.list.Add(new()
        {
            position = new Vector2(x, y),
            startOwner = owner == 0 ? null : Seat(owner),
            startType = type,
            startLevel = level,
            values = [new() { startValue = units, maxValueNeutral = units }],
        });
        return this;
    }

    /// <summary>Marks the buildings that decide the match.</summary>
    public TestMatch Mark(int[]? domination = null, int hill = -1)
    {
        var points = map.points.list;
        for (var i = 0; i < points.Count; i++)
        {
            points[i].isDominationPoint = domination?.Contains(i) == true;
            points[i].isKingOfTheHillPoint = i == hill;
            points[i].values[0].startDominationValue = points[i].values[0].startKingOfTheHillValue = 5;
        }
        return this;
    }

    /// <summary>Adds a wall across all routes through a position.</summary>
    public TestMatch AddWall(float x, float y, int hp, DestructibleObjectInfo.PointsGroup[]? fallsWith = null)
    {
        map.destructibleObjects.list.Add(new() { position = new(x, y), radius = 100, hp = hp, destroyDuration = 1, destructIfCatched = fallsWith });
        return this;
    }

    public void ChangeBuildings(Action<BuildingParametersInfo> change)
    {
        foreach (var building in race.buildings!) change(building.parameters!);
    }

    public Battle Create() => new(CreateSetup(), host);

    /// <summary>The setup, for tests that change it before they create the match.</summary>
    public BattleSetup CreateSetup()
    {
        var hero = TestRecords.Hero(1, race);
        hero.startSkills = [.. skills.Select(skill => new HeroEquipSkillHeader { levels = [new() { level = 1, skill = skill }] })];
        header.neutralRace = neutralRace ?? race;
        header.players = [.. Enumerable.Range(1, playersCount).Select(i => new PlayerData { player = Seat(i), race = race, team = TeamOf(i) })];
        map.routes.Setup(map.points.list);
        return new()
        {
            mapHeader = header,
            map = map,
            mode = battleMode,
            walls = [new() { type = WallType.Wall1, width = 60, height = 30 }],
            parameters = parameters,
            startParameters = startParameters,
            morale = TestRecords.Morale(),
            neutralPlayer = new() { isNeutral = true },
            findHero = (_, _) => hero,
            findRules = _ => new() { rules = rules },
            matchingParameters = new() { emulator = !isMultiplayer, real = isMultiplayer, aiHero = hero },
            matchingResult = new()
            {
                mode = mode,
                winMode = winMode,
                roomId = seed,
                connectedPlayers = [.. Enumerable.Range(1, playersCount).Select(i => new Matching.PlayerConnectionInfo
                {
                    user = new() { id = i, hero = new() { clientId = 1 }, sharedModifiers = i == 1 ? [1] : [] },
                    info = new() { color = (PlayerColor)i, team = TeamOf(i) },
                })],
            },
        };
    }

    /// <summary>Creates the match, ready for its first tick.</summary>
    public Battle Load()
    {
        var battle = Create();
        battle.Load();
        battle.Start();
        return battle;
    }

    /// <summary>In team matches odd players fight against even ones.</summary>
    private static Team TeamOf(int player) => player % 2 == 1 ? Team.Team1 : Team.Team2;

    private static PlayerInfo Seat(int player) => new() { color = (PlayerColor)player };
}
