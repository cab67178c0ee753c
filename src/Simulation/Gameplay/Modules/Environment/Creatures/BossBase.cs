using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// A creature that belongs to the map and to no player. What it remembers from tick to tick stands in a table of the
/// <see cref="BattleState"/>, like everything else.
/// </summary>
public abstract class BossBase(Module module)
{
    protected readonly Module module = module;

    /// <summary>The match is built, and hasn't begun yet.</summary>
    public virtual void OnLoad() { }

    public virtual void AdvanceTick(float deltaTime) { }

    /// <summary>The match has gone back in time: forget what was derived from its state.</summary>
    public virtual void RestoreState() { }

    public virtual void OnUnload() { }

    public virtual void OnGroupStarted(UnitGroup group) { }

    /// <summary>All units of the group have set out.</summary>
    public virtual void OnGroupClosed(UnitGroup group) { }

    public virtual void OnGroupRemoving(UnitGroup group) { }

    public virtual void OnPlayerVictory(Player player) { }

    public virtual void OnStartAttack(PointInfo point, int groupId) { }

    public virtual void OnEndAttack(PointInfo point, int groupId) { }

    /// <summary>The match itself has cast a skill for a player.</summary>
    public virtual void OnSkillActivated(Player player, Vector2 position, SkillData skill) { }
}
