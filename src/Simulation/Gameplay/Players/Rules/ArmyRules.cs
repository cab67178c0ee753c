/*
 * Passes numbers and questions about a player's units through the special rules that override the
 * matching hook. The constructor cuts the player's full list into one RuleList per hook, so that a
 * call only visits rules that have something to say. Methods that return a number or factor hand
 * each rule the result of the one before, so the order of the list matters; the two permission
 * methods stop at the first refusal. The enumeration checks which rules apply on each pass, so
 * equal arguments can give different results later in a battle.
 */
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>The effects of a player's special rules on the army: its movement, strength and morale.</summary>
public sealed class ArmyRules(Player player, RuleList rules)
{
    /// <summary>
    /// The hook name given to With must be the method that the loop below calls. With a different
    /// name, rules that override only the called method would be left out without an error.
    /// </summary>
    private readonly RuleList speed = rules.With(nameof(CustomRule.GetUnitsSpeed));
    private readonly RuleList dense = rules.With(nameof(CustomRule.GetUnitsDense));
    private readonly RuleList attack = rules.With(nameof(CustomRule.GetUnitsAttack));
    private readonly RuleList attackOnPoint = rules.With(nameof(CustomRule.GetUnitsAttackPoint));
    private readonly RuleList wholeAttack = rules.With(nameof(CustomRule.GetAttackFactorForAllPointTypes));
    private readonly RuleList wholeSpeed = rules.With(nameof(CustomRule.GetSpeedFactorForAllPointTypes));
    private readonly RuleList marches = rules.With(nameof(CustomRule.CanMoveUnits));
    private readonly RuleList shares = rules.With(nameof(CustomRule.CanSendQuarters));
    private readonly RuleList smithies = rules.With(nameof(CustomRule.GetSmithyCount));
    private readonly RuleList shields = rules.With(nameof(CustomRule.GetSmithyShieldFactor));
    private readonly RuleList weapons = rules.With(nameof(CustomRule.GetSmithyDamageFactor));
    private readonly RuleList morale = rules.With(nameof(CustomRule.OnChangeMorale));

    public float GetUnitsSpeed(float speed, UnitGroup group)
    {
        // The parameter hides the field of the same name: this.speed is the list of rules, speed
        // the running value.
        foreach (var rule in this.speed) speed = rule.GetUnitsSpeed(speed, group);
        return speed;
    }

    public float GetUnitsDense(float rowsOffset, UnitGroup group)
    {
        foreach (var rule in dense) rowsOffset = rule.GetUnitsDense(rowsOffset, group);
        return rowsOffset;
    }

    public float GetUnitsAttack(Player attacker, PointInfo point)
    {
        // Starts at 1, so without rules the attack stays unchanged. PlayerStrength.GetAttackOn
        // multiplies this by the factor from the building owner's rules: 1.5 here and 0.5 there
        // turn a coefficient of 1.2 into 0.9.
        var factor = 1f;
        foreach (var rule in attack) factor = rule.GetUnitsAttack(factor, attacker, point);
        return factor;
    }

    /// <summary>A factor for the strength of attackers, from the rules of the building's owner.</summary>
    public float GetUnitsAttackPoint(Player attacker, PointInfo point)
    {
        var factor = 1f;
        foreach (var rule in attackOnPoint) factor = rule.GetUnitsAttackPoint(factor, attacker, point);
        return factor;
    }

    /// <summary>Applies the special rules to a factor that players see for the whole army.</summary>
    public float GetWholeAttack(float factor)
    {
        foreach (var rule in wholeAttack) factor = rule.GetAttackFactorForAllPointTypes(factor, player);
        return factor;
    }

    /// <inheritdoc cref="GetWholeAttack"/>
    public float GetWholeSpeed(float factor)
    {
        foreach (var rule in wholeSpeed) factor = rule.GetSpeedFactorForAllPointTypes(factor);
        return factor;
    }

    public bool CanMoveUnits(PointInfo from, PointInfo to)
    {
        // No rule means yes, and one refusal is final.
        foreach (var rule in marches)
            if (!rule.CanMoveUnits(from, to)) return false;
        return true;
    }

    /// <summary>Whether human players can choose to send this many quarters of a garrison, from 1 to 4.</summary>
    public bool CanSendQuarters(int quarters)
    {
        foreach (var rule in shares)
            if (!rule.CanSendQuarters(quarters)) return false;
        return true;
    }

    public int GetSmithyCount(int count)
    {
        foreach (var rule in smithies) count = rule.GetSmithyCount(count);
        return count;
    }

    /// <summary>
    /// PlayerStrength passes the smithy's shield value here only if there is a smithy. Without one
    /// it uses 1 and these rules aren't asked.
    /// </summary>
    public float GetSmithyShield(float factor)
    {
        foreach (var rule in shields) factor = rule.GetSmithyShieldFactor(factor);
        return factor;
    }

    public float GetSmithyDamage(float factor)
    {
        foreach (var rule in weapons) factor = rule.GetSmithyDamageFactor(factor);
        return factor;
    }

    /// <summary>
    /// Each rule can replace the target, while current stays the same for the whole chain. Nothing
    /// is stored here; the caller gets the resulting target.
    /// </summary>
    public float OnMoraleChange(float target, float current, MoraleChangeSource source)
    {
        foreach (var rule in morale) target = rule.OnChangeMorale(target, current, source);
        return target;
    }
}
