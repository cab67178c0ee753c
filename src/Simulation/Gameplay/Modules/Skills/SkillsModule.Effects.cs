using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>The active effects of skills.</summary>
public sealed partial class SkillsModule
{
    /// <summary>
    /// The objects that represent effects, by slot. They have no state of their own, so an object is reused when its slot gets the same effect again.
    /// </summary>
    private ModificatorBase?[] effectObjects = [];

    public Effects GetEffects(in StateList list) => new(this, battle.currentState.effects.In(list));

    public ModificatorBase GetEffect(int slot)
    {
        if (slot >= effectObjects.Length) Array.Resize(ref effectObjects, int.Max(slot + 1, effectObjects.Length * 2));
        var info = catalog.GetEffect(battle.currentState.effects[slot].info);
        if (effectObjects[slot] is { } shell && ReferenceEquals(shell.infoBase, info)) return shell;
        var effect = effectObjects[slot] = info.Create();
        effect.Bind(battle, slot);
        return effect;
    }

    /// <summary>All active effects of a type, of all players.</summary>
    public List<T> FindEffects<T>() where T : ModificatorBase
    {
        if (!HasEffects<T>()) return EmptyList<T>.value;
        List<T>? found = null;
        foreach (var item in items)
            foreach (var element in item.elements)
                foreach (var effect in element.modificators)
                    if (effect is T { values.isDeactivated: false } wanted) (found ??= []).Add(wanted);
        return found ?? EmptyList<T>.value;
    }

    /// <summary>
    /// Whether there is any effect of this type. Usually there is none, and this check finds that out faster than a search through all skills.
    /// </summary>
    private bool HasEffects<T>() where T : ModificatorBase
    {
        var effects = battle.currentState.effects;
        for (var slot = 1; slot < effects.slotsEnd; slot++)
            if (effects[slot].info != 0 && GetEffect(slot) is T) return true;
        return false;
    }

    internal ModificatorBase CreateEffect(SkillElement element, SkillModificatorInfoBase info)
    {
        var slot = battle.currentState.effects.Add(ref element.values.effects);
        battle.currentState.effects[slot] = new() { uniqueId = ++lists.lastEffectId, element = element.slot, info = catalog.IndexOf(info) };
        return GetEffect(slot);
    }

    internal void Remove(ModificatorBase effect)
    {
        links.Remove(effect);
        units.Forget(effect);
        battle.currentState.effects.Remove(ref effect.skillElement.values.effects, effect.slot);
    }

    public struct Effects(SkillsModule module, StatePool<ModificatorBase.Values>.Slots slots)
    {
        private StatePool<ModificatorBase.Values>.Slots slots = slots;

        public readonly ModificatorBase Current => module.GetEffect(slots.Current);

        public readonly Effects GetEnumerator() => this;

        public bool MoveNext() => slots.MoveNext();
    }
}
