using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>From time to time, shows an alarm over one more building of the player: the one on which the most enemies are marching.</summary>
public sealed class PlayersNotifyAttacks : SkillPlayersModificatorInfoBase, IModifiableEffectDurationRange, IModifiableCustomFlag
{
    // The shortest time until the first alarm, and between two alarms, in seconds.
    public float secondsInitialCooldown;
    public float secondsInterval = 30;

    /// <summary>Whether the alarm also says how many enemies are coming.</summary>
    public bool showAmount;

    float IModifiableEffectDurationRange.effectDurationFromValue { get => secondsInitialCooldown; set => secondsInitialCooldown = value; }
    float IModifiableEffectDurationRange.effectDurationToValue { get => secondsInterval; set => secondsInterval = value; }
    bool IModifiableCustomFlag.useCustom { set => showAmount = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The effect attaches to the buildings over which it shows an alarm.</summary>
    public sealed class Modificator(PlayersNotifyAttacks info) : PlayersModificatorBase(info)
    {
        public bool isShowingAmount => info.showAmount;

        protected override void OnUsed() => Memory<State>().pause = info.secondsInitialCooldown;

        protected override void OnTick(float deltaTime)
        {
            foreach (var point in points)
                if (!IsInDanger(point)) point.RemoveModificator(this);
            ref var pause = ref Memory<State>().pause;
            pause -= deltaTime;
            if (pause > 0 || FindMostAttacked() is not { } attacked) return;
            attacked.AddModificator(this);
            pause = info.secondsInterval;
        }

        private PointInfo? FindMostAttacked()
            => battle.gameplay.points.Where(point => IsInDanger(point) && !IsAppliedTo(point)).MaxBy(point => point.fight.CountAttackers());

        private bool IsInDanger(PointInfo point) => IsAppliedTo(point.owner) && point.fight.CountAttackers() > 0;

        private struct State
        {
            /// <summary>Seconds until the next alarm is possible.</summary>
            public float pause;
        }
    }
}
