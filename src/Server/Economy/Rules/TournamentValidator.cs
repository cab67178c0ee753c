namespace Server.Economy;

/// <summary>Only existing heroes can be banned from tournaments among friends.</summary>
internal sealed class TournamentValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var unknown in economy.matches.tournament.bannedHeroIds.Except(economy.heroes.all.Select(hero => hero.clientId)))
            Expect(false, economy.matches, $"There is no hero {unknown}", nameof(Matches.tournament));
    }
}
