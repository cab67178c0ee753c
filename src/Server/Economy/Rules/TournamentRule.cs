namespace Server.Economy;

/// <summary>Only heroes can be kept out of tournaments of friends.</summary>
internal sealed class TournamentRule : EconomyRule
{
    protected override void Check()
    {
        foreach (var unknown in economy.matches.tournament.bannedHeroIds.Except(economy.heroes.all.Select(hero => hero.clientId)))
            Expect(false, economy.matches, $"There is no hero {unknown}", nameof(Matches.tournament));
    }
}
