using System.Runtime.CompilerServices;
using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// What one use of a skill does to somebody, for as long as it lasts. All that changes stands in the state of the match: the record
/// that all effects have, and <see cref="Memory{T}"/> for what only this kind remembers.
/// </summary>
public abstract class ModificatorBase(SkillModificatorInfoBase infoBase) : IMoraleChangeSource
{
    public readonly SkillModificatorInfoBase infoBase = infoBase;

    /// <summary>The place of the effect among the records of all effects.</summary>
    public int slot { get; private set; }

    public Battle battle { get; private set; } = null!;

    public ref Values values => ref battle.currentState.effects[slot];

    /// <summary>The part of a skill to which the effect belongs.</summary>
    public SkillElement skillElement => battle.skills.GetElement(values.element);

    public Player owner => skillElement.owner;

    public bool LiesOn(PointInfo point) => battle.skills.links.IsAttached(this, toPlayer: false, point.index);

    public bool LiesOn(Player player) => battle.skills.links.IsAttached(this, toPlayer: true, player.index);

    /// <summary>Begins with those whom the skill has found.</summary>
    /// <returns>False when there is nothing to do for the effect: then it is gone at once.</returns>
    public virtual bool OnActivate(List<IModifiable>? targets)
    {
        if (!CheckModifiable(targets)) return false;
        values.useTimer = float.Max(infoBase.additionalActivationDelay, 0);
        return true;
    }

    /// <summary>Takes hold, once.</summary>
    /// <returns>False when that isn't possible after all: then the player pays nothing.</returns>
    public virtual bool Use()
    {
        if (skillElement.element.cameraShakePattern is { } shake) battle.view.ShakeCamera(shake, skillElement.position);
        if (infoBase.grassBurnRadiusOnUse >= 0) battle.grassModule.fire.Burn(skillElement.position, infoBase.grassBurnRadiusOnUse);
        return true;
    }

    /// <summary>Called when the effect has taken hold, for what it does only once, and for all together.</summary>
    protected virtual void OnUsed() { }

    /// <summary>Called in every tick from the one in which the effect has taken hold.</summary>
    protected virtual void OnTick(float deltaTime) { }

    /// <summary>Ends the effect, and takes back what isn't meant to stay.</summary>
    protected virtual void OnDeactivate() { }

    /// <summary>The place of something that moves over the map with the effect, such as a whirlwind; none when nothing does.</summary>
    /// <param name="tickProgress">How much of the time until the next tick is over, from 0 to 1.</param>
    public virtual Vector2? FindMovingPlace(float tickProgress) => null;

    /// <summary>Both ends of something that lies between two places, such as a wall; none when nothing does.</summary>
    public virtual (Vector2 from, Vector2 to)? FindSpan() => null;

    /// <summary>The effect has begun something that it will end itself: until then nothing else ends the skill.</summary>
    public virtual bool isUnderway => false;

    /// <summary>Hears that another effect has begun, whoever has cast it.</summary>
    public virtual void OnAnotherModificatorActivated(ModificatorBase other) { }

    /// <summary>Hears that a building on which the effect lies has been fought for.</summary>
    /// <param name="reason">Whether the units that were lost attacked or defended.</param>
    public virtual void OnUnitsLost(float count, PlayerStatistic.Key reason) { }

    /// <summary>Whether another skill may be cast on a building on which this one lies.</summary>
    public virtual bool TestFilter(in SkillCast other) => true;

    public virtual MoraleChangeSourceType GetMoraleChangeSourceType() => MoraleChangeSourceType.Skill;

    public virtual Vector2 GetMoraleChangeSourcePosition() => skillElement.position;

    protected virtual bool CheckModifiable(List<IModifiable>? targets) => targets != null;

    /// <summary>The values that only this kind of effect remembers, in a struct of its own. At first they are all zero.</summary>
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

        /// <summary>Seconds until the effect takes hold.</summary>
        public float useTimer;
        public EffectMemory memory;

        /// <summary>The units that the effect remembers.</summary>
        public StateList units;

        /// <summary>The effect has taken hold.</summary>
        public bool isUsed;
        public bool isDeactivated;
    }
}

/// <summary>Room in the state of a match for what one kind of effect remembers. Each kind sees it as a struct of its own.</summary>
[InlineArray(Size)]
public struct EffectMemory
{
    private const int Size = 24;
    private int first;

    internal static ref T As<T>(ref EffectMemory memory) where T : unmanaged
    {
        if (Fit<T>.fault is { } fault) throw new NotSupportedException(fault);
        return ref Unsafe.As<EffectMemory, T>(ref memory);
    }

    /// <summary>
    /// Says whether a struct fits, and looks at each only once. Gaps between its values could hold anything, and so would the hash of the match.
    /// </summary>
    private static class Fit<T> where T : unmanaged
    {
        public static readonly string? fault =
            Unsafe.SizeOf<T>() > Size * sizeof(int) ? $"{typeof(T)} is larger than the memory of an effect"
            : StateLayout.Read(typeof(T)).Sum(value => value.size) != Unsafe.SizeOf<T>()
                ? $"{typeof(T)} has gaps: let its values fill whole words, with an int instead of a bool"
            : null;
    }
}
