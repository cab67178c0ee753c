using KX;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Database.Map;

/// <summary>The special features of a map, such as wind, creatures, tall grass and extra rules.</summary>
public sealed partial class MapEnvironmentModule : MapModuleBase
{
    public BattleRoyal battleRoyal = new();
    public Wind wind = new();
    public Toad toad = new();
    public FlyBomb flyBomb = new();
    public WormConfigs? worms;
    public OutmapUnits outmapUnits = new();
    public SkillPair[]? skillPairs;
    public AutoSkills autoSkills = new();
    public Graveyard graveyard = new();
    public MapScrollerConfig mapScrollerConfig = new();
    public GorvakConfig? gorvak;

    /// <summary>The corners of each area where tall grass grows, except in winter.</summary>
    public Vector2[][] grass = [];
    public CustomRulesConfig customRulesConfig = new();
    public bool enableVignette = true;

    /// <summary>The time of year and day, and the weather.</summary>
    public struct SeasonConfig
    {
        public MapSeason mapSeason;
        public MapLight mapLight;
        public MapWeather mapWeather;
    }

    public struct SkillPair
    {
        public AutoSkills.SkillSpline.SkillType skillType;
        public EnergySkills.SkillData? skillDataResource;
    }

    public sealed class Graveyard
    {
        public Mode localGame = new();
        public Mode networkGame = new();

        public sealed class Mode
        {
            public int graveyardLimit = 200;
            public float awaitDuration = 2;
            public int blinkCount = 3;
        }
    }

    /// <summary>How a battle moves across a map of several screens.</summary>
    public sealed class MapScrollerConfig
    {
        /// <summary>The middle of the first screen.</summary>
        public Vector2 startPosition;
        public MapScrollerActionBase[]? actionSequence;
    }

    public sealed class CustomRulesConfig
    {
        public bool enabled;
        public CustomRulesInfo[]? customRules;
        public float showMessageAfterSeconds = 100;
    }
}
