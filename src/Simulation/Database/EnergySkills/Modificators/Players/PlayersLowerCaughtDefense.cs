using VL2.Database.Values;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A building that its players have lost is easier to take for a while.</summary>
public sealed class PlayersLowerCaughtDefense : SkillLostPointsModificatorInfoBase
{
    /// <summary>What becomes of its defence.</summary>
    public FloatValue defenseChange = new();

    /// <summary>In seconds.</summary>
    public float effectTime = 5;

    public override float duration { get => effectTime; set => effectTime = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersLowerCaughtDefense info) : LostPointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point) => ValueOf(point) = point.defence.Change(info.defenseChange);

        protected override void Undo(PointInfo point) => point.defence.values.personalDefenceValue /= ValueOf(point);
    }
}
