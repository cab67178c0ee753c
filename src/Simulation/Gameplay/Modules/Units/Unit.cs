using KX;
using VL2.Database.Skills;

namespace VL2.Gameplay.Modules.Units;

/// <summary>One soldier on its way from building to building.</summary>
public sealed partial class Unit(Module module, int slot) : IMoraleChangeSource, IModifiable
{
    /// <summary>Its place among the records of all units. Another unit may get it after this one is gone.</summary>
    public readonly int slot = slot;

    private Battle battle => module.battle;

    public ref Values values => ref battle.currentState.units[slot];

    public UnitGroup group => module.GetGroup(values.group);

    public Player owner => group.owner;

    public UnitId id => new(slot, values.uniqueId);

    public Vector2 position => values.position;

    public MoraleChangeSourceType GetMoraleChangeSourceType() => MoraleChangeSourceType.Unit;

    public Vector2 GetMoraleChangeSourcePosition() => values.position;
}
