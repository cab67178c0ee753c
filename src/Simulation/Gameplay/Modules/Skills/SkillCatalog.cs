using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules;

/// <summary>
/// All skills that can be cast in a match, with all their effects. The state of the match names them by their numbers here, which
/// are the same on every machine.
/// </summary>
public sealed class SkillCatalog
{
    private readonly List<(SkillData data, SlotSkillInfo? card)> skills = [];

    /// <summary>All effects by their numbers. Number 0 means that there is none.</summary>
    private readonly List<SkillModificatorInfoBase?> effects = [null];
    private readonly OrderedDictionary<SkillModificatorInfoBase, int> numbers = new(ReferenceEqualityComparer.Instance);
    private bool isClosed;

    public (SkillData data, SlotSkillInfo? card) this[int skill] => skills[skill];

    public SkillModificatorInfoBase GetEffect(int number) => effects[number]!;

    /// <summary>The number of an effect; 0 for none.</summary>
    public int IndexOf(SkillModificatorInfoBase? effect) => effect == null ? 0 : numbers[effect];

    /// <returns>The number of the skill: the same as before when it is known already.</returns>
    public int Add(SkillData data, SlotSkillInfo? card = null)
    {
        var known = skills.FindIndex(skill => ReferenceEquals(skill.data, data) && ReferenceEquals(skill.card, card));
        if (known >= 0) return known;
        if (isClosed) throw new InvalidOperationException($"{data.name} has to be known before the match begins: add it while it loads");
        foreach (var element in data.items)
            foreach (var effect in element.modificators)
                if (numbers.TryAdd(effect, effects.Count)) effects.Add(effect);
        skills.Add((data, card));
        return skills.Count - 1;
    }

    /// <summary>Ends the list: from now on late commands could bring new skills in another order on each machine.</summary>
    internal void Close() => isClosed = true;
}
