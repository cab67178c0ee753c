/*
 * Lets a player spend saved morale points on five kinds of bonus. SaveMorale fills the savings,
 * and UpgradeManualMorale sends a purchase through RPC to UpgradeManualMorale_RPC, which checks
 * the price, takes the points and has Improve raise the bonus. The levels in values.manualMorale
 * set the next price, so each kind grows dearer on its own.
 */
namespace VL2.Gameplay;

/// <summary>In some matches morale has no levels: players save it up and buy bonuses.</summary>
public sealed partial class Player
{
    /// <summary>Each step costs more than the last.</summary>
    public int GetManualMoraleCost(ManualMoraleParameterType type)
    {
        var level = Enum.IsDefined(type) ? values.manualMorale.levels[(int)type] : 0;
        var rules = battle.parameters.manualMorale;
        // The factor is a triangular number: levels 0, 1 and 2 give 1, 3 and 6. With a baseCost of
        // 10 and a baseDelta of 5 the steps cost 15, 25 and 40.
        return rules.baseCost + rules.baseDelta * ((level + 1) * (level + 2) / 2);
    }

    public void UpgradeManualMorale(ManualMoraleParameterType type) => RPC(nameof(UpgradeManualMorale_RPC), (int)type);

    internal void UpgradeManualMorale_RPC(int typeVal)
    {
        var type = (ManualMoraleParameterType)typeVal;
        ref var morale = ref values.manualMorale;
        // The number comes in as a plain int, so an undefined type must stop here, before it is
        // used as an index into levels.
        if (!Enum.IsDefined(type) || morale.points < GetManualMoraleCost(type)) return;
        // Must come before Improve, which raises the level and with it the price.
        morale.points -= GetManualMoraleCost(type);
        Improve(ref morale, type);
        onMoraleChanged?.Invoke(this);
    }

    private void Improve(ref ManualMorale morale, ManualMoraleParameterType type)
    {
        var rules = battle.parameters.manualMorale;
        switch (type)
        {
            case ManualMoraleParameterType.Attack:
                morale.attack += rules.attackStep;
                break;
            case ManualMoraleParameterType.Defense:
                morale.defense += rules.defenseStep;
                break;
            case ManualMoraleParameterType.Speed:
                morale.speed += rules.speedStep;
                break;
            case ManualMoraleParameterType.CritChance:
                morale.critChance += rules.critChanceStep;
                break;
            case ManualMoraleParameterType.CritDamage:
                morale.critDamage += rules.critDamageStep;
                break;
        }
        morale.levels[(int)type]++;
    }

    /// <summary>Both gains and losses fill the savings.</summary>
    /// <returns>False: morale itself stays as it is.</returns>
    private bool SaveMorale(float points, IMoraleChangeSource source)
    {
        values.manualMorale.points += points;
        RaiseMoraleChanged(source);
        return false;
    }
}

/// <summary>
/// The values are indexes into the levels array, so they must stay gapless from 0 and the array
/// needs a place for each.
/// </summary>
public enum ManualMoraleParameterType
{
    Attack,
    Defense,
    Speed,
    CritChance,
    CritDamage,
}
