using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>The environment of a match, such as its weather and creatures.</summary>
public class Module : ModuleBase
{
    private readonly List<BossBase> bosses = [];

    public Module(Battle battle) : base(battle)
    {
        weather = new(battle);
        lightning = new(battle);
        wind = new(this, battle.map.environment.wind);
        skillObjects = new(battle);
        outmapUnits = new(this);
        autoSkills = new(this);
        scroller = new(this);
        dangers = new(this);
    }

    public ref Values values => ref battle.currentState.environment.value;

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public Weather weather { get; }
    public Lightning lightning { get; }
    public Wind wind { get; }

    /// <summary>Objects that skills have placed on the map.</summary>
    public SkillObjects skillObjects { get; }

    /// <summary>Armies that come from outside the map.</summary>
    public OutmapUnitsHandler outmapUnits { get; }

    /// <summary>Skills that the map casts by itself.</summary>
    public MapAutoSkills autoSkills { get; }

    /// <summary>Moves the match across a map of several screens.</summary>
    public MapScroller scroller { get; }

    /// <summary>Predicts the dangers on an army's route.</summary>
    public DangerForecast dangers { get; }

    // The creatures of the map, if it has any.
    public Toad? toad { get; private set; }
    public FlyBomb? flyBomb { get; private set; }
    public Worm? worm { get; private set; }
    public GorvakBoss? gorvak { get; private set; }

    public override void OnLoadBegin()
    {
        weather.SetStartWeather();
        wind.SetupIdleTime();
        if (battle.HasMode(Battle.Mode.Editor)) return;
        var map = battle.map.environment;
        if (map.toad.isEnabled) bosses.Add(toad = new(this, map.toad));
        if (map.flyBomb.isEnabled) bosses.Add(flyBomb = new(this, map.flyBomb));
        if (map.worms?.GetByComplexity(battle.setup.matchingParameters.aiComplexity) is { } wormConfig) bosses.Add(worm = new(this, wormConfig));
        if (map.gorvak is { isEnabled: true }) bosses.Add(gorvak = new(this, map.gorvak));
    }

    public override void OnLoadEnd()
    {
        autoSkills.InitSkills();
        foreach (var boss in bosses) boss.OnLoad();
    }

    public override void AdvanceTick(float deltaTime)
    {
        weather.AdvanceTick(deltaTime);
        lightning.AdvanceTick(deltaTime);
        wind.AdvanceTick(deltaTime);
        foreach (var boss in bosses) boss.AdvanceTick(deltaTime);
        outmapUnits.AdvanceTick(deltaTime);
        autoSkills.AdvanceTick(deltaTime);
        skillObjects.AdvanceTick(deltaTime);
        scroller.AdvanceTick(deltaTime);
    }

    public override void OnStateRestored()
    {
        foreach (var boss in bosses) boss.RestoreState();
    }

    public override void OnUnload()
    {
        foreach (var boss in bosses) boss.OnUnload();
    }

    public void OnGroupStarted(UnitGroup group)
    {
        foreach (var boss in bosses) boss.OnGroupStarted(group);
    }

    public void OnGroupClosed(UnitGroup group)
    {
        foreach (var boss in bosses) boss.OnGroupClosed(group);
    }

    public void OnGroupRemoving(UnitGroup group)
    {
        foreach (var boss in bosses) boss.OnGroupRemoving(group);
    }

    public void OnPlayerVictory(Player player)
    {
        foreach (var boss in bosses) boss.OnPlayerVictory(player);
    }

    public void OnStartAttack(PointInfo point, int groupId)
    {
        foreach (var boss in bosses) boss.OnStartAttack(point, groupId);
    }

    public void OnEndAttack(PointInfo point, int groupId)
    {
        foreach (var boss in bosses) boss.OnEndAttack(point, groupId);
    }

    public void OnSkillActivated(Player player, Vector2 position, SkillData skill)
    {
        foreach (var boss in bosses) boss.OnSkillActivated(player, position, skill);
    }

    public struct Values
    {
        public Weather.Values weather;
        public Lightning.Values lightning;
        public Wind.Values wind;
        public Toad.Values toad;
        public FlyBomb.Values flyBomb;
        public Worm.Values worm;
        public GorvakBoss.Values gorvak;
        public OutmapUnitsHandler.Values outmapUnits;
        public MapScroller.Values scroller;
    }
}
