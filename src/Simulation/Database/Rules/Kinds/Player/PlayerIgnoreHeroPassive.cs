namespace VL2.Database.CustomRules;

/// <summary>The hero's own rules and tree don't count. Has to come from the map, or with the player.</summary>
public sealed class PlayerIgnoreHeroPassive : CustomRule;
