/*
 * Looks for special rules that are incomplete or change nothing. CustomRuleValidator reads the
 * public fields of a rule by reflection, asks FindNeutral for the value at which each is without
 * effect, and compares. IsAsked tells it where an empty choice of buildings is a mistake. The two
 * validators at the end add what names can't reveal about UseSkill and PlayerEnergy.
 */
using System.Globalization;
using System.Reflection;
using KX;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Content.Rules;

/// <summary>
/// Finds special rules that have no effect, which nobody would notice in a match. Most fields are recognised by their names, so this also works for
/// future types of rules.
/// </summary>
internal sealed class CustomRuleValidator : RecordValidator<CustomRule>
{
    protected override void Check(CustomRule rule)
    {
        // One entry for each field that has a neutral value: true if the field differs from it.
        List<bool> changes = [];
        // GetType gives the actual class of the rule, so fields that only a derived type declares
        // are included.
        foreach (var field in rule.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            if (field.GetValue(rule) is PointInfo.Type types)
                Expect(types != PointInfo.Type.None || !IsAsked(rule, field.Name), field.Name, "Which kinds of buildings?");
            else if (field.GetValue(rule) is Vector2 range && field.Name.EndsWith("range", StringComparison.OrdinalIgnoreCase))
                Expect(range.y > range.x, field.Name, "The second number must be higher than the first");
            else if (FindNeutral(rule, field.Name) is { } neutral)
            {
                // The fields have various types: Convert also accepts whole numbers and booleans,
                // where true becomes 1. A field that FindNeutral recognises must therefore be
                // convertible to a number.
                var value = Convert.ToSingle(field.GetValue(rule), CultureInfo.InvariantCulture);
                // A neutral value of 1 marks a factor. Morale is exempt, so its factors may be 0
                // or negative.
                Expect(neutral != 1 || value > 0 || rule is Morale, field.Name, "Factors must be above 0");
                // NaN differs from every number, so a field with an unknown operation counts as a
                // change.
                changes.Add(value != neutral);
            }
        }
        // One changed field is enough. Rules without any recognised field pass, because nothing
        // can be said about their effect.
        Expect(changes.Count == 0 || changes.Contains(true), "class", "This rule has no effect: all of its values are the usual ones");
        foreach (var slot in rule.timeSlots.items ?? [])
            Expect(!slot.checkTime || slot.to >= slot.from, "timeSlots", "\"to\" can't be before \"from\"");
    }

    /// <summary>The value with which a field changes nothing; null for fields that don't say how much something changes.</summary>
    private static float? FindNeutral(CustomRule rule, string field) => (rule, field) switch
    {
        (Passive passive, nameof(Passive.factorValue)) => FindNeutral(passive.operation),
        (PlayerCardCost cost, nameof(PlayerCardCost.operationValue)) => FindNeutral(cost.operation),
        (TowerFirePerSecond fire, nameof(TowerFirePerSecond.operationValue)) => FindNeutral(fire.operation),
        (HouseUnitsAddOnStart units, nameof(HouseUnitsAddOnStart.addUnitsOnStart)) => units.asPercent ? 1 : 0,
        (ProductionIncreaseByBuilding, nameof(ProductionIncreaseByBuilding.factor)) => 0,
        (_, "add" or "value" or "percent" or "moralePoints" or "addUnitsAmount" or "usePlayerHeroDiffFactor") => 0,
        _ => field.EndsWith("factor", StringComparison.OrdinalIgnoreCase) ? 1 : null,
    };

    /// <summary>
    /// Adding 0 or multiplying by 1 changes nothing; for other operations no such value is known
    /// here, and NaN also keeps them out of the check for factors.
    /// </summary>
    private static float FindNeutral(SkillDataModificatorBase.Operation operation) => operation switch
    {
        SkillDataModificatorBase.Operation.Add => 0,
        SkillDataModificatorBase.Operation.Multiply => 1,
        _ => float.NaN,
    };

    /// <summary>
    /// For AllowedTypes, fields other than allowedTypes matter only with autoConvertOnCatch. A
    /// UseSkill in every tick that isn't aimed at a point needs no kinds of buildings.
    /// </summary>
    private static bool IsAsked(CustomRule rule, string field) => rule switch
    {
        AllowedTypes allowed => field == nameof(AllowedTypes.allowedTypes) || allowed.autoConvertOnCatch,
        UseSkill cast => cast.useToPoint || !cast.isInEveryTick,
        _ => true,
    };
}

internal sealed class UseSkillValidator : RecordValidator<UseSkill>
{
    protected override void Check(UseSkill rule)
    {
        Expect(rule.ownSkill is not null, "skill", "Which skill?");
        Expect(!rule.isInEveryTick || rule.timeSlots.items is { Length: > 0 },
            "timeSlots", "The times are missing: without them the skill would be cast 30 times a second");
    }
}

internal sealed class PlayerEnergyValidator : RecordValidator<PlayerEnergy>
{
    /// <summary>
    /// Both must be above 0 or neither: 5 and 10 pass, as do 0 and 0, but not 5 and 0.
    /// </summary>
    protected override void Check(PlayerEnergy rule)
        => Expect(rule.everySeconds > 0 == rule.add > 0, "add", "\"everySeconds\" and \"add\" need each other");
}
