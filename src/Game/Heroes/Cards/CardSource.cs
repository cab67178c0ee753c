using KX.Content;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>How to get a card that the player doesn't have.</summary>
public sealed record CardSource(PictureId icon, LocalizationKey text, params object?[] parameters)
{
    /// <summary>Finds out how the player can get a card: from chests, with a hero, or from offers and treasures.</summary>
    /// <param name="hero">The hero whose deck is shown.</param>
    /// <returns>Null if the server hasn't sent the necessary data yet.</returns>
    public static CardSource? Find(DeckCard card, HeroInfo hero)
    {
        var chests = ServerTables.instance.chests.data.chestConfigs ?? [];
        int[] leagues = [.. from chest in chests
                            where (chest.cards?.newCards?.pool ?? []).Any(entry => entry.skills?.Contains(card.clientId) == true)
                            select chest.league];
        if (leagues.Length == 0) return FindBringer(card) ?? (chests.Length > 0 ? new("icon/pinwheel", "Deck|Someday") : null);
        if ((card.IsOwnOf(hero) ? hero : CardText.FindOwner(card)) is { } owner)
            return new(owner.GetLook().GetIconResource(IconSize.Normal), "Deck|OnlyWith", owner.GetTitle());
        var first = leagues.Min();
        if (first <= SocialUtils.player.leagueIndex) return new("icon/chest", "Deck|FromChests");
        return SocialUtils.player.knowsRating ? new("icon/chest", "Deck|FromLaterChests", LeagueInfo.Get(first)?.title)
            : new("icon/chest", "Deck|FromLater"); // new players don't know the leagues yet
    }

    private static CardSource? FindBringer(DeckCard card)
        => HeroesManager.GetItems().FirstOrDefault(card.IsOwnOf) is { } owner && NextHero.GetLevel(owner) is > 0 and var level
            ? new(owner.GetLook().GetIconResource(IconSize.Normal), SocialUtils.player.knowsLevel ? "Deck|FromHero" : "Deck|FromLaterHero",
                owner.GetTitle(), level)
            : null;
}
