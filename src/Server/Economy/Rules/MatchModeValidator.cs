namespace Server.Economy;

/// <summary>There must be a type of match that can be the type of the day.</summary>
internal sealed class MatchModeValidator : EconomyValidator
{
    protected override void Check()
        => Expect(Array.Exists(economy.modes.all, mode => mode.isDaily), economy.modes, "At least one type of match needs \"isDaily\"",
            nameof(MatchModes.all));
}
