using System.Runtime.CompilerServices;

namespace VL2.Gameplay;

/// <summary>Lets the player buy bonuses with morale points, in matches in which morale has no levels.</summary>
public sealed class ManualMorale(Player player)
{
    private readonly Battle battle = player.battle;

    /// <summary>The cost of the next level of a bonus, which rises with each level.</summary>
    public int GetManualMoraleCost(ManualMoraleParameterType type)
    {
        var level = Enum.IsDefined(type) ? player.values.manualMorale.levels[(int)type] : 0;
        var rules = battle.parameters.manualMorale;
        return rules.baseCost + rules.baseDelta * ((level + 1) * (level + 2) / 2);
    }

    /// <summary>Buys a level of a bonus, if the player has enough points.</summary>
    internal void Upgrade(ManualMoraleParameterType type)
    {
        ref var values = ref player.values.manualMorale;
        if (!Enum.IsDefined(type) || values.points < GetManualMoraleCost(type)) return;
        values.points -= GetManualMoraleCost(type);
        Improve(ref values, type);
        player.morale.RaiseMoraleChanged();
    }

    private void Improve(ref Values values, ManualMoraleParameterType type)
    {
        var rules = battle.parameters.manualMorale;
        switch (type)
        {
            case ManualMoraleParameterType.Attack:
                values.attack += rules.attackStep;
                break;
            case ManualMoraleParameterType.Defense:
                values.defense += rules.defenseStep;
                break;
            case ManualMoraleParameterType.Speed:
                values.speed += rules.speedStep;
                break;
            case ManualMoraleParameterType.CritChance:
                values.critChance += rules.critChanceStep;
                break;
            case ManualMoraleParameterType.CritDamage:
                values.critDamage += rules.critDamageStep;
                break;
        }
        values.levels[(int)type]++;
    }

    public struct Values()
    {
        public float attack = 1;
        public float defense = 1;
        public float speed = 1;

        /// <summary>The chance of a critical hit, plus 1.</summary>
        public float critChance = 1;
        public float critDamage = 1.01f;
        public float points;
        public BoughtLevels levels;
    }

    /// <summary>The number of levels bought, by <see cref="ManualMoraleParameterType"/>.</summary>
    [InlineArray(5)]
    public struct BoughtLevels
    {
        private int first;
    }
}

public enum ManualMoraleParameterType
{
    Attack,
    Defense,
    Speed,
    CritChance,
    CritDamage,
}
