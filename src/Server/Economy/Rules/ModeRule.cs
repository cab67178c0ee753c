namespace Server.Economy;

/// <summary>Each day needs a type of match.</summary>
internal sealed class ModeRule : EconomyRule
{
    protected override void Check()
        => Expect(Array.Exists(economy.modes.all, mode => mode.isDaily), economy.modes, "Which kind of matches can be that of the day?",
            nameof(Modes.all));
}
