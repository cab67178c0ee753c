using System.Runtime.CompilerServices;
using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// An effect of a skill that has been cast. Whatever changes during the match is stored in the state of the match, for example in
/// <see cref="Memory{T}"/>.
/// </summary>
public abstract class ModificatorBase(SkillModificatorInfoBase infoBase) : IMoraleChangeSource
{
    public readonly SkillModificatorInfoBase infoBase = infoBase;

    /// <summary>The index of the effect's values in the state of the match.</summary>
    public int slot { get; private set; }

    public Battle battle { get; private set; } = null!;

    public ref Values values => ref battle.currentState.effects[slot];

    /// <summary>The part of a skill to which the effect belongs.</summary>
    public SkillElement skillElement => battle.skills.GetElement(values.element);

    public Player owner => skillElement.owner;

    public bool IsAppliedTo(PointInfo point) => battle.skills.links.IsAttached(this, toPlayer: false, point.index);

    public bool IsAppliedTo(Player player) => battle.skills.links.IsAttached(this, toPlayer: true, player.index);

    /// <summary>Starts the effect with the targets that the skill has found.</summary>
    /// <returns>False if the effect has nothing to do. It is removed at once then.</returns>
    public virtual bool OnActivate(List<IModifiable>? targets)
    {
        if (!CheckModifiable(targets)) return false;
        values.useTimer = float.Max(infoBase.additionalActivationDelay, 0);
        return true;
    }

    /// <summary>Applies the effect, once, after its delay.</summary>
    /// <returns>False if the effect can't be applied. The player then gets the energy back.</returns>
    public virtual bool Use()
    {
        if (skillElement.element.cameraShakePattern is { } shake) battle.view.ShakeCamera(shake, skillElement.position);
        if (infoBase.grassBurnRadiusOnUse >= 0) battle.grassModule.fire.Burn(skillElement.position, infoBase.grassBurnRadiusOnUse);
        return true;
    }

    /// <summary>Called once when the effect has been applied, for what it does to all targets together.</summary>
    protected virtual void OnUsed() { }

    /// <summary>Called in every tick, beginning with the one in which the effect is applied.</summary>
    protected virtual void OnTick(float deltaTime) { }

    /// <summary>Called when the effect ends, to undo what isn't meant to stay.</summary>
    protected virtual void OnDeactivate() { }

    /// <summary>The position of something that moves over the map with the effect, such as a whirlwind; null if there is nothing.</summary>
    /// <param name="tickProgress">How much of the time until the next tick has passed, from 0 to 1.</param>
    public virtual Vector2? FindMovingPlace(float tickProgress) => null;

    /// <summary>Both ends of something that lies between two places, such as a wall; null if there is nothing.</summary>
    public virtual (Vector2 from, Vector2 to)? FindSpan() => null;

    /// <summary>
    /// Whether the effect is busy with something that it must finish, such as a group that is leaving. Meanwhile the time limits of the skill are
    /// paused.
    /// </summary>
    public virtual bool isBusy => false;

    /// <summary>Called when another effect has started, whoever has cast it.</summary>
    public virtual void OnAnotherModificatorActivated(ModificatorBase other) { }

    /// <summary>Called when units were lost in a fight for a building that has this effect.</summary>
    /// <param name="reason">Whether the units that were lost attacked or defended.</param>
    public virtual void OnUnitsLost(float count, PlayerStatistic.Key reason) { }

    /// <summary>Whether another skill may be cast on a building that has this effect.</summary>
    public virtual bool TestFilter(in SkillCast other) => true;

    public virtual MoraleChangeSourceType GetMoraleChangeSourceType() => MoraleChangeSourceType.Skill;

    public virtual Vector2 GetMoraleChangeSourcePosition() => skillElement.position;

    protected virtual bool CheckModifiable(List<IModifiable>? targets) => targets != null;

    /// <summary>The memory for values that only this type of effect has. All are 0 at first.</summary>
    protected ref T Memory<T>() where T : unmanaged => ref EffectMemory.As<T>(ref values.memory);

    internal void Bind(Battle battle, int slot) => (this.battle, this.slot) = (battle, slot);

    internal void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (!values.isUsed)
        {
            var isWaiting = values.useTimer > 0;
            values.useTimer -= deltaTime;
            if (isWaiting) return;
            if (!Use())
            {
                skillElement.OnUseFail();
                return;
            }
            values.isUsed = true;
            OnUsed();
        }
        if (!values.isDeactivated) OnTick(deltaTime);
    }

    internal void End()
    {
        if (values.isDeactivated) return;
        values.isDeactivated = true;
        OnDeactivate();
    }

    public struct Values
    {
        /// <summary>The number of the effect within the match, from 1 on.</summary>
        public int uniqueId;

        /// <summary>The slot of the part of a skill to which the effect belongs.</summary>
        public int element;

        /// <summary>The number of the effect's record in the match's <see cref="SkillCatalog"/>.</summary>
        public int info;

        /// <summary>Seconds until the effect is applied.</summary>
        public float useTimer;
        public EffectMemory memory;

        /// <summary>The units that the effect remembers.</summary>
        public StateList units;

        /// <summary>Whether the effect has been applied.</summary>
        public bool isUsed;
        public bool isDeactivated;
    }
}

/// <summary>The memory of one effect in the state of the match. The type of the effect decides which struct it contains.</summary>
[InlineArray(Size)]
public struct EffectMemory
{
    private const int Size = 24;
    private int first;

    internal static ref T As<T>(ref EffectMemory memory) where T : unmanaged
    {
        if (LayoutCheck<T>.error is { } error) throw new NotSupportedException(error);
        return ref Unsafe.As<EffectMemory, T>(ref memory);
    }

    /// <summary>
    /// Checks, once for each struct, whether it fits into the memory of an effect. The struct can't have gaps between its values: they could contain
    /// anything, which would change the hash of the match.
    /// </summary>
    private static class LayoutCheck<T> where T : unmanaged
    {
        public static readonly string? error =
            Unsafe.SizeOf<T>() > Size * sizeof(int) ? $"{typeof(T)} is larger than the memory of an effect"
            : StateLayout.Read(typeof(T)).Sum(value => value.size) != Unsafe.SizeOf<T>()
                ? $"{typeof(T)} has gaps: let its values fill whole words, with an int instead of a bool"
            : null;
    }
}
