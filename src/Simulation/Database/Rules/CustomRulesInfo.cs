namespace VL2.Database;

public sealed class CustomRulesInfo : DatabaseItem<CustomRulesInfo>;
