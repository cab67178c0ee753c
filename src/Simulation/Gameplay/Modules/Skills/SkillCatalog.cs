using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules;

/// <summary>
/// All skills of a match, with their effects. The state of the match stores their indexes, which must be the same on every machine.
/// </summary>
public sealed class SkillCatalog
{
    private readonly List<(SkillData data, SlotSkillInfo? card)> skills = [];

    /// <summary>All effects by index. Index 0 stands for no effect.</summary>
    private readonly List<SkillModificatorInfoBase?> effects = [null];
    private readonly OrderedDictionary<SkillModificatorInfoBase, int> numbers = new(ReferenceEqualityComparer.Instance);
    private bool isClosed;

    public (SkillData data, SlotSkillInfo? card) this[int skill] => skills[skill];

    public SkillModificatorInfoBase GetEffect(int number) => effects[number]!;

    /// <summary>The index of an effect; 0 for null.</summary>
    public int IndexOf(SkillModificatorInfoBase? effect) => effect == null ? 0 : numbers[effect];

    /// <returns>The index of the skill. A skill that was added before keeps its index.</returns>
    public int Add(SkillData data, SlotSkillInfo? card = null)
    {
        var known = skills.FindIndex(skill => ReferenceEquals(skill.data, data) && ReferenceEquals(skill.card, card));
        if (known >= 0) return known;
        if (isClosed) throw new InvalidOperationException($"{data.name} was added after the match has begun: add skills while it loads");
        foreach (var element in data.items)
            foreach (var effect in element.modificators)
                if (numbers.TryAdd(effect, effects.Count)) effects.Add(effect);
        skills.Add((data, card));
        return skills.Count - 1;
    }

    /// <summary>
    /// Forbids adding new skills. Machines could add them in different orders during the match, and the same skill would have different indexes.
    /// </summary>
    internal void Close() => isClosed = true;
}
