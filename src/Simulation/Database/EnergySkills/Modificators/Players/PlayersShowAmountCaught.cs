using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Its players still see for a while how many units are in a building that they have lost.</summary>
public sealed class PlayersShowAmountCaught : SkillLostPointsModificatorInfoBase
{
    /// <summary>In seconds.</summary>
    public float showTime = 5;

    public override float duration { get => showTime; set => showTime = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PlayersShowAmountCaught info) : LostPointsModificatorBase(info)
    {
        public override bool IsShowingCount(PointInfo point) => LiesOn(point);
    }
}
