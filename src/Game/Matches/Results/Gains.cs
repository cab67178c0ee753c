using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Heroes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Finds in the answers of the server what the player has won, in the order in which it is counted up.</summary>
internal static class Gains
{
    /// <summary>The marks of a map, and the best time on it.</summary>
    public static IEnumerable<Gain> Of(Victory victory)
    {
        if (victory.isFirst)
            yield return new(MarksComponent.GetPicture(victory.strength), 0, Localization.Get("Gain|Mark", Localization.Get($"Complexity|{victory.strength}"))) { isRare = true };
        else if (victory.isFastest)
            yield return new("icon/clock", 0, Localization.Get("Gain|BestTime")) { isRare = true };
    }

    public static IEnumerable<Gain> Of(DropItemResponseTO drop)
    {
        foreach (var gain in Of(drop.currencies ?? [])) yield return gain;
        foreach (var souls in drop.souls ?? [])
            if (HeroesManager.GetInfo(souls.heroId) is { } hero) yield return new(hero.GetIconResource(IconSize.Small), souls.count, Localization.Get("Gain|Souls"));
        foreach (var card in drop.cards ?? [])
            if (DatabaseManager.instance.matches.FindCard(card.skillId)?.skill?.skillDescription is { } found) yield return new(found.iconResource, card.count, Localization.Get(found.title));
    }

    public static IEnumerable<Gain> Of(CurrencyTO[] money)
        => from part in money
           where part.count != 0
           let currency = CurrencyInfo.Find(part.clientId)
           where currency != null
           select new Gain(currency.iconResource, part.count, Localization.Get(currency.title));
}
