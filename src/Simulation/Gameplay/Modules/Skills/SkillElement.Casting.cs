/*
 * Starts the effects of a skill element and settles what the cast costs. Init replaces all of the
 * element's values, so it has to come before OnActivate or ActivateAt. OnActivate fixes the
 * position, lets StartEffects find targets and start the effects, and calls Pay only if at least
 * one of them started. Pay keeps the spent energy in values.paidEnergy, from which OnUseFail and
 * Undo later refund it. values.isComplete marks an element that has ended and blocks a refund.
 */
using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Database.EnergySkills;

/// <summary>Casting an element of a skill, and paying for it.</summary>
public sealed partial class SkillElement
{
    internal void Init(SkillItem item, int index)
    {
        ref var itemValues = ref item.values;
        // The id holds the item's running element count from bit 9 upwards and the low seven bits
        // of the item's index in bits 1 to 7; bit 0 stays 0. The first element of item 3 gets 1 <<
        // 9 | 3 << 1 = 518. The count wraps at 65535, so ids repeat eventually.
        values = new()
        {
            uniqueId = ++itemValues.totalElementCount % 65535 << 9 | (item.index & 127) << 1,
            item = item.index,
            index = index,
            creationTick = (int)battle.tick,
        };
        // The timers are part of values, so they can start only after the assignment above.
        StartConditions();
    }

    /// <summary>Applies the element to a single target, bypassing the usual selection.</summary>
    internal void ActivateAt(IModifiable target)
    {
        values.position = values.prevPosition = target.position;
        // There is no chance roll, target search or payment here.
        foreach (var info in element.modificators) Start(info, [target]);
    }

    internal void OnActivate(Vector2 position, bool isActivatedByPlayer, bool force)
    {
        values.position = position;
        // A skill for a single building is centred on it.
        if (element.filter is SkillPointsFilter { oneNearest: true } filter && filter.GetObjects(cast) is [PointInfo only])
            values.position = only.position;
        values.prevPosition = values.position;
        var isAnyActive = StartEffects(out var targets);
        // Completing the element at once means that a cast without effect costs nothing and that
        // OnUseFail has nothing to refund.
        if (!isAnyActive) values.isComplete = true;
        else if (element.isSpendsEnergy) Pay(targets, isActivatedByPlayer, force);
    }

    /// <summary>Ends the element and refunds its costs.</summary>
    internal void OnUseFail()
    {
        if (values.isComplete) return;
        if (element.isSpendsEnergy)
        {
            owner.energy.RefundEnergy(values.paidEnergy);
            foreach (var form in module.GetVariants(skillItem)) form.RestartCooldown(0);
            CountUse(-1);
        }
        // This sets isComplete, so a second call can't refund again.
        Deactivate();
    }

    /// <summary>Ends all active elements of the skill, and refunds the costs of this element.</summary>
    internal void Undo()
    {
        // The refund must come first, because Deactivate completes this element and OnUseFail
        // would then return early.
        OnUseFail();
        foreach (var part in skillItem.elements) part.Deactivate();
    }

    /// <returns>Whether any effect has started.</returns>
    private bool StartEffects(out List<IModifiable>? targets)
    {
        targets = null;
        var (isAnyActive, needsPoints) = (false, element.filter is SkillPointsFilter);
        for (var i = 0; i < element.modificators.Length; i++)
        {
            var info = element.modificators[i];
            // A failed roll skips only this effect, even if breakAllModificatorsIfNoObjects is
            // set.
            if (!info.RollChance(battle.random)) continue;
            // An effect added by an artifact starts only if the skill has already found a target.
            if (needsPoints && i > 0 && info is { isArtifactItem: true, ignoreSkillFilter: false } && targets is not { Count: > 0 }) continue;
            // Null keeps the targets of the previous effect, but an empty list replaces them.
            if (!info.getDefaultPointForArtifact) targets = info.GetObjects(element, cast) ?? targets;
            if ((!needsPoints || targets is { Count: > 0 }) && Start(info, targets)) isAnyActive = true;
            else if (info.breakAllModificatorsIfNoObjects) break;
        }
        return isAnyActive;
    }

    private bool Start(SkillModificatorInfoBase info, List<IModifiable>? targets)
    {
        var effect = module.CreateEffect(this, info);
        if (!effect.OnActivate(targets))
        {
            module.Remove(effect);
            return false;
        }
        // Other effects hear only of an effect that has really started.
        foreach (var other in module.FindEffects<ModificatorBase>())
            if (other != effect) other.OnAnotherModificatorActivated(effect);
        return true;
    }

    private void Pay(List<IModifiable>? targets, bool isActivatedByPlayer, bool force)
    {
        var (item, player) = (skillItem, owner);
        var place = element.filter is SkillPointsFilterBase && targets is [PointInfo only] ? only.position : position;
        module.history.OnSkillUsed(this, place, targets, isActivatedByPlayer);
        var cost = item.skillData.isSpecial ? int.Max(element.customEnergySpending, 0) : item.GetSkillEnergy();
        // A forced cast spends no energy and starts no cooldown, but still counts as a use.
        if (!force) values.paidEnergy = player.energy.SpendEnergy(cost);
        CountUse(1);
        player.customRules.skills.OnUse(item);
        if (!force)
            foreach (var form in module.GetVariants(item)) form.RestartCooldown(form.skillData.cooldown);
        if (isActivatedByPlayer) battle.tutorials.OnEvent(player, new(TutorialEventType.SkillUsed) { cast = this, hit = targets ?? [] });
    }

    private void CountUse(int count)
    {
        // Negative usesLeft stays untouched. Otherwise a use turns 3 into 2, a refund (count -1)
        // turns 2 into 3, and 0 is the minimum.
        foreach (var form in module.GetVariants(skillItem))
            if (form.values.usesLeft >= 0) form.values.usesLeft = int.Max(form.values.usesLeft - count, 0);
        // Slots 0 to 4 map to consecutive keys, so slot 2 counts under SkillSlot1 + 2.
        if (skillItem.values.slotIndex is >= 0 and <= 4 and var index) owner.stats.Add(Key.SkillSlot1 + (byte)index, count);
        if (FindColor() is { } color) owner.stats.Add(color, count);
    }

    /// <summary>The statistics key for the colour of the card's slot.</summary>
    private Key? FindColor()
    {
        if (owner.info.isNeutral || owner.heroInfo?.talent?.slotRestrictions is not { } slots) return null;
        return slots.ElementAtOrDefault(skillItem.values.slotIndex).slot switch
        {
            SkillSlotType.Slot1 => Key.SkillGreen,
            SkillSlotType.Slot2 => Key.SkillYellow,
            SkillSlotType.Slot3 => Key.SkillRed,
            SkillSlotType.Slot4 => Key.SkillBlue,
            _ => null,
        };
    }
}
