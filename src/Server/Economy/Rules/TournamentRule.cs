namespace Server.Economy;

/// <summary>Whoever has just begun can take part in tournaments of friends, too.</summary>
internal sealed class TournamentRule : EconomyRule
{
    protected override void Check()
    {
        var (heroes, banned) = (economy.heroes.all, economy.matches.tournament.bannedHeroIds);
        foreach (var unknown in banned.Except(heroes.Select(hero => hero.clientId)))
            Expect(false, economy.matches, $"There is no hero {unknown}", nameof(Matches.tournament));
        Expect(heroes.Any(hero => hero.unlockLevel == 1 && !banned.Contains(hero.clientId)), economy.matches,
            "New players have no hero for tournaments", nameof(Matches.tournament));
    }
}
