using KX;
using VL2.Database.EnergySkills;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>Remembers who has cast what, for those who steal skills and for the match server.</summary>
public sealed partial class SkillsModule
{
    private readonly SkillReports reports;

    private StatePool<UsedSkill> usedSkills => battle.currentState.usedSkills;

    /// <summary>The latest first.</summary>
    public IEnumerable<UsedSkill> GetHistory()
    {
        for (var slot = lists.usedSkills.last; slot != 0; slot = usedSkills.Previous(slot)) yield return usedSkills[slot];
    }

    public override void Update(float deltaTime)
    {
        if (battle.setup.matchingParameters.real && !battle.HasMode(Battle.Mode.Replay)) reports.Update();
    }

    /// <summary>
    /// Puts the last skill that somebody else has cast into a slot, until <see cref="ClearSkillOverride"/>. A thief gets each cast
    /// only once, and never what steals itself.
    /// </summary>
    /// <param name="maxSlotIndex">The last slot from which it can come; -1 for any.</param>
    /// <returns>False when there is nothing to take.</returns>
    public bool StealSkill(Player thief, int slotIndex, int maxSlotIndex = -1)
    {
        if (FindStealable(thief, slotIndex, maxSlotIndex) is not (> 0 and var slot)) return false;
        ref var used = ref usedSkills[slot];
        used.thieves |= 1 << thief.index;
        Override(FindOriginalItem(thief, slotIndex)!, GetItem(used.item).values.skill);
        return true;
    }

    /// <summary>What <see cref="StealSkill"/> would take now; none when there is nothing.</summary>
    public SkillItem? FindBooty(Player thief, int slotIndex, int maxSlotIndex = -1)
        => FindStealable(thief, slotIndex, maxSlotIndex) is > 0 and var slot ? GetItem(usedSkills[slot].item) : null;

    public void ClearSkillOverride(Player player, int slotIndex)
    {
        if (FindOriginalItem(player, slotIndex) is { } original) original.values.overrideSkillIndex = -1;
    }

    /// <summary>The last that was cast.</summary>
    /// <param name="number">Another for each cast.</param>
    internal bool FindLastUsed(out int number, out UsedSkill used)
    {
        number = lists.usedSkills.last;
        used = number == 0 ? default : usedSkills[number];
        return number != 0;
    }

    /// <param name="position">Where it has hit.</param>
    /// <param name="targets">Whom, if the skill chooses anybody when it is cast.</param>
    internal void OnSkillUsed(SkillElement element, Vector2 position, List<IModifiable>? targets, bool isActivatedByPlayer)
    {
        var used = new UsedSkill { item = element.skillItem.index, tick = (int)battle.tick, position = position, isActivatedByPlayer = isActivatedByPlayer };
        for (var i = 0; i < targets?.Count; i++)
            if (targets[i] is PointInfo point) used.pointsHit = used.pointsHit.With(point.index);
            else if (targets[i] is Unit) used.unitsHit++;
        usedSkills[usedSkills.Add(ref lists.usedSkills)] = used;
    }

    /// <returns>Its place in the history, or 0.</returns>
    private int FindStealable(Player thief, int slotIndex, int maxSlotIndex)
    {
        if (FindOriginalItem(thief, slotIndex) is not { } original) return 0;
        for (var slot = lists.usedSkills.last; slot != 0; slot = usedSkills.Previous(slot))
        {
            ref var used = ref usedSkills[slot];
            var item = GetItem(used.item);
            if (used.isActivatedByPlayer && item.owner != thief && item.skillData.clientId != original.skillData.clientId
                && (used.thieves & 1 << thief.index) == 0 && (maxSlotIndex < 0 || item.values.slotIndex <= maxSlotIndex)) return slot;
        }
        return 0;
    }

    private void Override(SkillItem original, int skill)
    {
        var item = FindOverride(original, skill) ?? AddItem(original.owner, skill, original.values.slotIndex);
        (item.values.isOverrideSkill, item.values.cooldown, item.values.isFirstCooldown) = (true, 0, false);
        original.values.overrideSkillIndex = item.index;
    }

    /// <summary>The same skill may have been stolen before.</summary>
    private SkillItem? FindOverride(SkillItem original, int skill)
    {
        foreach (var item in items)
            if (item.values is { isOverrideSkill: true } values && values.owner == original.values.owner && values.skill == skill
                && values.slotIndex == original.values.slotIndex) return item;
        return null;
    }

    public struct UsedSkill
    {
        /// <summary>The index of the <see cref="SkillItem"/>.</summary>
        public int item;
        public int tick;
        public Vector2 position;
        public int unitsHit;
        public PointSet pointsHit;

        /// <summary>One bit for each player who has stolen it.</summary>
        public int thieves;

        /// <summary>Not by the map or by another skill.</summary>
        public bool isActivatedByPlayer;
    }
}
