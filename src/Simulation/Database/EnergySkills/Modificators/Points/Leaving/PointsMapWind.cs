using KX.Content;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// The next order to send units raises a wind instead. It blows over the whole map, in the direction from the building to the target.
/// </summary>
public sealed class PointsMapWind : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>How much faster units move with the wind, and how much slower against it, in map units per second.</summary>
    public float windSpeed = 80;

    /// <summary>The largest random deviation from <see cref="windSpeed"/>.</summary>
    public float windSpeedFluctuation = 10;

    /// <summary>The owners of the units that feel the wind, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter affectedOwner = PlayersModule.PlayersFilter.AllExceptMe;

    /// <summary>The sound of the rising wind.</summary>
    public SoundId audioWindStart;

    float IModifiableEffectForce.effectForce { get => windSpeed; set => windSpeed = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsMapWind info) : PointsModificatorBase(info)
    {
        private bool isBlowing => Memory<State>().isBlowing != 0;

        public override bool IsReplacingUnitsMoveWithSomethingElse() => !isBlowing;

        public override bool CanReplaceSend(PointInfo from, PointInfo to) => values.isUsed && !isBlowing;

        public override void ReplaceSend(PointInfo from, PointInfo to)
        {
            foreach (var other in battle.skills.FindEffects<Modificator>())
                if (other.isBlowing) other.skillElement.Deactivate();
            var strength = battle.random.GetFloat(info.windSpeed - info.windSpeedFluctuation, info.windSpeed + info.windSpeedFluctuation);
            battle.environment.wind.Call((to.position - from.position).normalized * strength, owner, info.affectedOwner);
            Memory<State>().isBlowing = 1;
            skillElement.EnableSecondStage();
            battle.view.PlaySound(info.audioWindStart, null);
        }

        protected override void OnDeactivate()
        {
            if (isBlowing) battle.environment.wind.EndCalledWind();
            base.OnDeactivate();
        }

        private struct State
        {
            public int isBlowing;
        }
    }
}
