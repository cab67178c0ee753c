using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>What the land itself does in a match: weather, wind, creatures and obstacles. On a calm day it does nothing.</summary>
public class Module : ModuleBase
{
    private readonly List<BossBase> bosses = [];

    public Module(Battle battle) : base(battle)
    {
        weather = new(battle);
        lightning = new(battle);
        wind = new(this, battle.map.environment.wind);
        skillObjects = new(battle);
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public Weather weather { get; }
    public Lightning lightning { get; }
    public Wind wind { get; }

    /// <summary>The things that skills have put on the map.</summary>
    public SkillObjects skillObjects { get; }

    public override void OnLoadBegin()
    {
        weather.SetStartWeather();
        wind.SetupIdleTime();
    }

    public override void AdvanceTick(float deltaTime)
    {
        weather.AdvanceTick(deltaTime);
        lightning.AdvanceTick(deltaTime);
        wind.AdvanceTick(deltaTime);
        foreach (var boss in bosses) boss.AdvanceTick(deltaTime);
        skillObjects.AdvanceTick(deltaTime);
    }

    public override void OnStateRestored()
    {
        foreach (var boss in bosses) boss.RestoreState();
    }

    public override void OnUnload()
    {
        foreach (var boss in bosses) boss.OnUnload();
    }

    /// <summary>Something stands in the way.</summary>
    public virtual bool IsClosed(Route route) => false;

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

    /// <summary>Some walls fall when certain buildings are taken.</summary>
    public virtual void OnOwnerChanged(PointInfo point, Player oldOwner, Player newOwner) { }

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
    }
}
