using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>
/// Announces the end of a season, with the rewards that the player has received. The server sends the announcement again until the client has
/// confirmed it.
/// </summary>
public sealed class SeasonEndManager() : ProfileObserver<SeasonEndManager>(CallbackEventType.HeroesSeasonCompletionChanged)
{
    private SeasonCompletionTO? waiting;
    private int seen;

    /// <summary>The rewards at the end of the season as one drop, without the chests that the player opens later.</summary>
    internal static DropItemResponseTO GetCredit(SeasonCompletionTO end)
        => new() { slots = CraftManager.SumCargo([GiftKinds.Make(Currency.Gold, end.goldForParticipation), .. end.cargoes ?? []]) };

    protected override void Refresh()
    {
        var end = profile.seasonCompletion;
        if (end != null && end.season == seen) Confirm(seen); // already shown, but the server still waits for the confirmation
        else if (end?.season != waiting?.season)
        {
            if (waiting != null) Count(waiting, Counters.Give);
            if (end != null) Take(end);
            if (waiting == null) PopupQueue.Add(PopupQueue.Urgency.Credit, Show);
            waiting = end;
        }
    }

    /// <summary>
    /// Excludes the rewards from the resource counters until the player has seen them. Trophies are marked as seen already now, so that no other
    /// window announces them.
    /// </summary>
    private void Take(SeasonCompletionTO end)
    {
        Count(end, Counters.Keep);
        foreach (var trophy in (end.cargoes ?? []).Select(CraftManager.GetGift).OfType<Trophy>())
            ProfileThings.SetSeen(profile.binDataRaw, trophy.icon);
    }

    private void Show()
    {
        if (waiting is not { } end) return; // already seen on another device
        waiting = null;
        seen = end.season;
        WindowSystem.Show<SeasonEndScreen>(screen => screen.OnParametersPass(end), _ =>
        {
            Confirm(end.season);
            Count(end, Counters.Give);
            CraftManager.ShowEffect(GetCounted(end).Select(entry => entry.cargo), source: null);
        });
    }

    private static void Confirm(int season) => NetworkManager.GetPreviousSeasonReward(season);

    private static void Count(SeasonCompletionTO end, Action<ResourceEffectItem, int> count)
    {
        foreach (var entry in GetCounted(end)) count(CraftManager.GetCounter(entry.cargo), entry.count);
    }

    private static IEnumerable<DropEntry> GetCounted(SeasonCompletionTO end) => DropEntry.Of([GetCredit(end)]).Where(entry => entry.isPlain);
}
