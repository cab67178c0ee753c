using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules;

/// <summary>What the skills of all heroes do at the moment, and to whom.</summary>
public sealed class SkillsModule(Battle battle) : ModuleBase(battle)
{
    /// <summary>By their numbers. An effect that is created again in a repeated tick gets its old number.</summary>
    private readonly List<ModificatorBase?> modificators = [null];

    public override ModuleGroup group => ModuleGroup.Gameplay;

    private ref BattleState.Lists lists => ref battle.currentState.lists.value;

    /// <summary>None for a number that nobody has.</summary>
    public ModificatorBase? GetModificator(int uniqueId)
        => uniqueId > 0 && uniqueId < modificators.Count ? modificators[uniqueId] : null;

    public void RegisterModificator(ModificatorBase effect)
    {
        effect.uniqueId = ++lists.lastEffectId;
        while (modificators.Count <= effect.uniqueId) modificators.Add(null);
        modificators[effect.uniqueId] = effect;
    }

    /// <summary>Nothing happens when the effect acts there already.</summary>
    internal void Attach(ModificatorBase effect, bool toPlayer, int target)
    {
        if (FindLink(effect, toPlayer, target) != 0) return;
        var links = battle.currentState.effectLinks;
        links[links.Add(ref lists.effectLinks)] = new() { effectId = effect.uniqueId, isPlayer = toPlayer, target = target };
    }

    internal void Detach(ModificatorBase effect, bool fromPlayer, int target)
    {
        if (FindLink(effect, fromPlayer, target) is not 0 and var slot)
            battle.currentState.effectLinks.Remove(ref lists.effectLinks, slot);
    }

    /// <summary>The effects on a player or a building, in the order in which they came. They may come and go meanwhile.</summary>
    internal List<T> GetEffectsOn<T>(bool isPlayer, int target) where T : ModificatorBase
    {
        if (lists.effectLinks.first == 0) return NoEffects<T>.list;
        var found = new List<T>();
        foreach (var slot in battle.currentState.effectLinks.In(lists.effectLinks))
        {
            var link = battle.currentState.effectLinks[slot];
            if (link.isPlayer == isPlayer && link.target == target && GetModificator(link.effectId) is T effect) found.Add(effect);
        }
        return found;
    }

    private int FindLink(ModificatorBase effect, bool isPlayer, int target)
    {
        foreach (var slot in battle.currentState.effectLinks.In(lists.effectLinks))
        {
            var link = battle.currentState.effectLinks[slot];
            if (link.effectId == effect.uniqueId && link.isPlayer == isPlayer && link.target == target) return slot;
        }
        return 0;
    }

    /// <summary>Nearly always there is nothing to go through, and that costs nothing.</summary>
    private static class NoEffects<T>
    {
        public static readonly List<T> list = [];
    }
}
