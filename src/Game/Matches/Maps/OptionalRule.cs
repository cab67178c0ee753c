using KX.Content;
using VL2.Database;
using VL2.Gameplay;

namespace VL2.Matches;

/// <summary>An optional rule that players can choose in addition to the win mode.</summary>
/// <param name="name">The rule's name, which is part of its localization keys and of the key of its saved setting.</param>
public sealed record OptionalRule(string name, Func<BattleStartParameters, bool> isOn, Func<BattleStartParameters, bool, BattleStartParameters> set)
{
    /// <summary>Players buy bonuses with their morale.</summary>
    public static readonly OptionalRule manualMorale = new("ManualMorale", rules => rules.manualMorale,
        (rules, state) => rules with { manualMorale = state });

    /// <summary>Sudden death doesn't end long matches.</summary>
    public static readonly OptionalRule noSuddenDeath = new("NoSuddenDeath", rules => rules.suddenDeathDisabled,
        (rules, state) => rules with { suddenDeathDisabled = state });

    /// <summary>The cards that players have chosen are at their highest level.</summary>
    public static readonly OptionalRule bestCards = new("BestCards", rules => rules.ignoreCardsUpgrade,
        (rules, state) => rules with { ignoreCardsUpgrade = state });

    /// <summary>The levels and ranks of heroes don't count.</summary>
    public static readonly OptionalRule equalHeroes = new("EqualHeroes", rules => rules.heroEqualsLevel,
        (rules, state) => rules with { heroEqualsLevel = state });

    /// <summary>The heroes' skill trees and gear have no effect.</summary>
    public static readonly OptionalRule noTraining = new("NoTraining", rules => rules.ignoreHeroPassiveTree,
        (rules, state) => rules with { ignoreHeroPassiveTree = state });

    public static readonly OptionalRule[] all = [manualMorale, noSuddenDeath, bestCards, equalHeroes, noTraining];

    public LocalizationKey title => $"Options|{name}";

    public LocalizationKey text => $"Options|{name}Text";

    /// <summary>Whether the rule is available on this map. Only <see cref="noSuddenDeath"/> isn't available on every map.</summary>
    public bool IsOpen(MapHeader map) => this != noSuddenDeath || (!map.suddenDeathDisabled && !map.isMadeForSuddenDeath);
}
