namespace Server.People;

/// <summary>Brings heroes who were added to a chest of a campaign after the player had opened it.</summary>
internal static class LateSouvenirs
{
    public static void BringLateHeroes(this CallContext context)
    {
        var (campaign, opened) = (context.economy.campaign, context.person.campaign.opened);
        Hero[] missing =
        [
            .. from souvenir in campaign.souvenirs
               where souvenir.hero?.HasUse(context, hero: null) == true
               where opened.TryGetValue(souvenir.campaign, out var steps) && steps.Contains(campaign.FindStep(souvenir))
               select souvenir.hero,
        ];
        if (missing.Length == 0) return;
        context.person.news.drops.Add(context.Grant([.. missing]));
        context.person.hasChanged = true;
    }
}
