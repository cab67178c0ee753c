using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A player's trophies, and which of them are in their showcase.</summary>
public sealed class ProfileThings : ProfileSection<ThingsTO>
{
    private const string SeenKey = "Thing.Seen.";

    /// <summary>The number of slots in the showcase; 0 before the server has answered.</summary>
    public int slotCount => data.slots?.Length ?? 0;

    /// <summary>
    /// All trophies that are shown to the player, in the order of their ids. New players don't see trophies of a feature that is still to come, even
    /// if somebody has one, unless they have already seen their own. Trophies that nobody can win here are shown only if the player has won them.
    /// </summary>
    public static ThingInfo[] all => [.. DatabaseManager.GetFiltered<ThingInfo>(IsShown).OrderBy(info => info.clientId)];

    /// <summary>Returns the data of a trophy that the player has won; null if they haven't won it.</summary>
    public ThingTO? Find(ThingInfo info) => data.things?.FirstOrDefault(thing => thing.id == info.clientId);

    /// <summary>
    /// Returns the result of the player's best season in which they reached the trophy's league; null if the trophy isn't for a league, or the player
    /// doesn't have it.
    /// </summary>
    public ThingSeasonTO? FindSeason(ThingInfo info) => Find(info)?.data is { } season ? JSON.DeserializeUntrusted<ThingSeasonTO>(season) : null;

    /// <summary>Returns the player's place in the season that <see cref="FindSeason"/> returns; 0 if there is none.</summary>
    public int GetPlace(ThingInfo info) => FindSeason(info)?.p ?? 0;

    /// <summary>The trophy in a slot; null if the slot is empty or the trophy isn't shown.</summary>
    public ThingInfo? GetFromSlot(int slotId)
        => data.slots?.FirstOrDefault(slot => slot.slotId == slotId)?.objId is > 0 and var id
            ? Array.Find(all, info => info.clientId == id) : null;

    public bool IsContainsInSlot(ThingInfo info) => data.slots?.Any(slot => slot.objId == info.clientId) == true;

    /// <summary>Returns a trophy that the player has won but doesn't show in the showcase; null if there is none.</summary>
    public ThingInfo? FindUnshown() => Array.Find(all, info => Find(info) != null && !IsContainsInSlot(info));

    /// <summary>Returns the player's trophies that they haven't seen yet, in the order in which they won them.</summary>
    public IEnumerable<ThingInfo> FindNew(BinDataRaw memory)
        => from info in all
           let thing = Find(info)
           where thing != null && !IsSeen(memory, info)
           orderby thing.ms
           select info;

    public static void SetSeen(BinDataRaw memory, int thingId) => memory.Set(SeenKey + thingId, 1);

    private static bool IsShown(ThingInfo info)
    {
        var player = SocialUtils.player;
        var canBeWon = !player.NeverOpens(info.neededFeature);
        return IsSeen(player.binDataRaw, info) || (player.ShowsThingsOf(info.feature) && (canBeWon || player.things.Find(info) != null));
    }

    private static bool IsSeen(BinDataRaw memory, ThingInfo info) => memory.Get(SeenKey + info.clientId) != 0;
}
