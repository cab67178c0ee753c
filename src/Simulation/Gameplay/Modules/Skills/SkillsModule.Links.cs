using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;

namespace VL2.Gameplay.Modules;

/// <summary>Which effects lie on a player or a building.</summary>
public sealed partial class SkillsModule
{
    /// <summary>Nothing happens when the effect acts there already.</summary>
    internal void Attach(ModificatorBase effect, bool toPlayer, int target)
    {
        if (IsAttached(effect, toPlayer, target)) return;
        var links = battle.currentState.effectLinks;
        links[links.Add(ref lists.effectLinks)] = new() { effect = effect.slot, isPlayer = toPlayer, target = target };
    }

    internal bool IsAttached(ModificatorBase effect, bool toPlayer, int target) => FindLink(effect, toPlayer, target) != 0;

    internal void Detach(ModificatorBase effect, bool fromPlayer, int target)
    {
        if (FindLink(effect, fromPlayer, target) is not 0 and var slot)
            battle.currentState.effectLinks.Remove(ref lists.effectLinks, slot);
    }

    /// <summary>
    /// The effects on a player or a building, in the order in which they came. They may come and go meanwhile: those that another has ended
    /// are left out.
    /// </summary>
    internal IEnumerable<T> GetEffectsOn<T>(bool isPlayer, int target) where T : ModificatorBase
    {
        List<T>? found = null;
        foreach (var slot in battle.currentState.effectLinks.In(lists.effectLinks))
        {
            var link = battle.currentState.effectLinks[slot];
            if (link.isPlayer == isPlayer && link.target == target && GetEffect(link.effect) is T effect) (found ??= []).Add(effect);
        }
        return found?.Where(effect => !effect.values.isDeactivated) ?? [];
    }

    /// <summary>The first effect of this kind on a player or a building. Makes no list, since much is asked in this way in each tick.</summary>
    internal T? FindEffectOn<T>(bool isPlayer, int target, Func<T, bool>? isMeant) where T : ModificatorBase
    {
        var links = battle.currentState.effectLinks;
        foreach (var slot in links.In(lists.effectLinks))
            if (links[slot].isPlayer == isPlayer && links[slot].target == target && GetEffect(links[slot].effect) is T { values.isDeactivated: false } effect
                && isMeant?.Invoke(effect) != false) return effect;
        return null;
    }

    /// <summary>The players or buildings on which an effect lies. They may come and go while somebody goes through them.</summary>
    internal List<T> GetTargetsOf<T>(ModificatorBase effect) where T : class, IModifiable
    {
        List<T>? found = null;
        var links = battle.currentState.effectLinks;
        foreach (var slot in links.In(lists.effectLinks))
            if (links[slot].effect == effect.slot && GetTarget(links[slot]) is T target) (found ??= []).Add(target);
        return found ?? NoEffects<T>.list;
    }

    /// <summary>What the effect has done to one of its targets.</summary>
    internal ref BattleState.EffectLink GetLink(ModificatorBase effect, bool isPlayer, int target)
        => ref battle.currentState.effectLinks[FindLink(effect, isPlayer, target)];

    private IModifiable? GetTarget(in BattleState.EffectLink link)
        => link.isPlayer ? battle.players.GetByIndex(link.target) : battle.gameplay.points[link.target];

    private int FindLink(ModificatorBase effect, bool isPlayer, int target)
    {
        var links = battle.currentState.effectLinks;
        foreach (var slot in links.In(lists.effectLinks))
            if (links[slot].effect == effect.slot && links[slot].isPlayer == isPlayer && links[slot].target == target) return slot;
        return 0;
    }

    /// <summary>Nearly always there is nothing to go through, and that costs nothing.</summary>
    private static class NoEffects<T>
    {
        public static readonly List<T> list = [];
    }
}
