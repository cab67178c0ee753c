namespace VL2.Database.CustomRules;

/// <summary>Only some shares of a garrison can be sent.</summary>
public sealed class Percent : CustomRule
{
    /// <summary>A quarter, half, three quarters and all.</summary>
    public bool[] percents = [true, true, true, true];

    public override bool CanSendQuarters(int quarters) => percents.ElementAtOrDefault(quarters - 1);
}
