using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>What the land itself does in a match: weather, wind, creatures and obstacles. On a calm day it does nothing.</summary>
public partial class Module : ModuleBase
{
    private readonly List<BossBase> bosses = [];

    public Module(Battle battle) : base(battle) => wind = new(this, battle.map.environment.wind);

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public Wind wind { get; }

    public ref Values values => ref battle.currentState.environment.value;

    public override void OnLoadBegin()
    {
        SetStartWeather();
        wind.SetupIdleTime();
    }

    public override void AdvanceTick(float deltaTime)
    {
        AdvanceWeather(deltaTime);
        wind.AdvanceTick(deltaTime);
        foreach (var boss in bosses) boss.AdvanceTick(deltaTime);
        AdvanceSkillObjects(deltaTime);
    }

    public override void OnStateRestored()
    {
        foreach (var boss in bosses) boss.RestoreState();
    }

    public override void OnUnload()
    {
        foreach (var boss in bosses) boss.OnUnload();
    }

    /// <summary>How much faster the wind makes a unit that goes this way, in units of the map a second.</summary>
    public float GetWindMultiplier(Vector2 unitDirection) => wind.GetWindMultiplier(unitDirection);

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
}
