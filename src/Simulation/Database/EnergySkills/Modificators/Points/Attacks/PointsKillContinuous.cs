using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Disables a building, and kills a share of its units one after the other. The skill needs a finite duration.</summary>
public sealed class PointsKillContinuous : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>The share of the initial garrison that has died when the skill ends, from 0 to 1.</summary>
    public float percentDestroyTotal = 0.1f;

    float IModifiableEffectProportion.effectProportion { get => percentDestroyTotal; set => percentDestroyTotal = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsKillContinuous info) : PointsModificatorBase(info)
    {
        public override bool Use() => skillElement.maxDuration is > 0 and < float.PositiveInfinity && base.Use();

        /// <summary>Disables the building, and stores how many of its units die per second.</summary>
        protected override void Apply(PointInfo point)
        {
            ValueOf(point) = point.garrison.value * info.percentDestroyTotal / skillElement.maxDuration;
            point.shutdown.DisableByModificator();
        }

        protected override void Undo(PointInfo point) => point.shutdown.EnableByModificator();

        protected override void OnTick(float deltaTime)
        {
            ref var time = ref Memory<State>().time;
            var before = time;
            time += deltaTime;
            foreach (var point in points)
                if ((int)(ValueOf(point) * time) - (int)(ValueOf(point) * before) is > 0 and var due)
                    point.garrison.KillBySkill(owner, info, due, silentKill: true);
        }

        private struct State
        {
            /// <summary>Seconds since the effect was applied.</summary>
            public float time;
        }
    }
}
