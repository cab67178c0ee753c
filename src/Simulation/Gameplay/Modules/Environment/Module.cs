using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>What the land itself does in a match: weather, wind, creatures and obstacles. On a calm day it does nothing.</summary>
public partial class Module(Battle battle) : ModuleBase(battle)
{
    private readonly List<BossBase> bosses = [];

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public ref Values values => ref battle.currentState.environment.value;

    /// <summary>From 0 to 1 in the middle of a snowstorm.</summary>
    public float GetBlizzardFactor() => 0;

    /// <summary>From 0 to 1 when the rain has filled them.</summary>
    public float GetPuddlesSlowdownFactor() => 0;

    /// <summary>How much faster the wind makes a unit that goes this way.</summary>
    public virtual float GetWindMultiplier(Vector2 unitDirection) => 0;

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

    /// <summary>The weather of this moment, and how far each of its phases has come, from 0 to 1.</summary>
    public struct Values
    {
        /// <summary>0 while rain fills them, 1 while they are full, 2 while they dry, 3 while they are dry.</summary>
        public int puddlesState;
        public float puddlesValue;
        public float rainWaitTimer;
    }
}
