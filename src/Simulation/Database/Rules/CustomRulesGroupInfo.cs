namespace VL2.Database;

/// <summary>Sets of rules that belong together, by which people win one after the other.</summary>
public sealed class CustomRulesGroupInfo : DatabaseServerItemInfo<CustomRulesGroupInfo>;
