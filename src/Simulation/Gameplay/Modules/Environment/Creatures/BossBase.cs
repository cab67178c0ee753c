using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>A creature of the map, such as the worm. Its state is part of the <see cref="BattleState"/>.</summary>
public abstract class BossBase(Module module)
{
    protected readonly Module module = module;

    /// <summary>Called when the match is loaded, before it starts.</summary>
    public virtual void OnLoad() { }

    public virtual void AdvanceTick(float deltaTime) { }

    /// <summary>Called when another state of the match has been restored. Everything derived from the state must be reset.</summary>
    public virtual void RestoreState() { }

    public virtual void OnUnload() { }

    public virtual void OnGroupStarted(UnitGroup group) { }

    /// <summary>Called when no more units of the group will leave their building.</summary>
    public virtual void OnGroupClosed(UnitGroup group) { }

    public virtual void OnGroupRemoving(UnitGroup group) { }

    public virtual void OnPlayerVictory(Player player) { }

    public virtual void OnStartAttack(PointInfo point, int groupId) { }

    public virtual void OnEndAttack(PointInfo point, int groupId) { }

    /// <summary>Called when the match itself has cast a skill for a player.</summary>
    public virtual void OnSkillActivated(Player player, Vector2 position, SkillData skill) { }
}
