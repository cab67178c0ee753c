using Stage.Texts;
using VL2.Rewards;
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

    public static IEnumerable<Gain> Of(DropItemResponseTO drop) => DropEntry.Of([drop]).Select(entry => Of(entry.resource));

    public static IEnumerable<Gain> Of(CurrencyTO[] money) => money.Where(part => part.count != 0).Select(part => Of(GameResourcesManager.Get(part)));

    private static Gain Of(GameResource resource) => new(resource.GetIcon(), resource.value, resource.GetTitle());
}
