using KX.Content;
using Stage.Texts;
using Stage.Windows;
using VL2.Accounts;
using VL2.Database;
using VL2.Online;

namespace VL2.Heroes;

/// <summary>How players come to a card that they don't have.</summary>
public sealed record CardSource(PictureId icon, LocalizationKey text, params object?[] parameters)
{
    /// <summary>The server tells what can be in chests. All other cards come with the heroes whose own they are.</summary>
    public static CardSource Of(DeckCard card)
    {
        int[] leagues = [.. from chest in ServerTables.instance.chests.data.chestConfigs ?? []
                            where (chest.cards?.newCards?.pool ?? []).Any(entry => entry.skills?.Contains(card.clientId) == true)
                            select chest.league];
        var owner = HeroesManager.GetItems()
            .FirstOrDefault(hero => !HeroesManager.HasJoined(hero) && Array.Exists(hero.startSkills, own => own.clientId == card.clientId));
        if (leagues.Length == 0 && owner != null)
            return new(owner.GetIconResource(IconSize.Normal), "Deck|FromHero", Localization.Get(owner.GetTitle()), NextHero.GetLevel(owner));
        return new("icon/chest", leagues.Length == 0 || leagues.Min() <= SocialUtils.player.leagueIndex ? "Deck|FromChests" : "Deck|FromLaterChests");
    }

    /// <summary>It is the hero's own, so they have it all the same.</summary>
    public static CardSource OfLent(HeroInfo hero) => new(hero.GetIconResource(IconSize.Normal), "Deck|Lent", Localization.Get(hero.GetTitle()));

    public void Explain(WindowObject source) => WindowSystem.Explain(source, text, parameters);
}
