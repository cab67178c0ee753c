using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>One-time rewards found at certain places in the game, such as the end of an article.</summary>
public static class PlacementsManager
{
    /// <summary>The reward at a place in the game; null if there is none, or if it was taken already.</summary>
    public static GameResource? Find(string placement) => FindAll(placement) is [var cargo, ..] ? GameResourcesManager.Get(cargo) : null;

    /// <summary>All rewards at a place in the game; empty if there are none, or if they were taken already.</summary>
    public static CargoTO[] FindAll(string placement)
        => Array.Find(SocialUtils.player.availablePlacement, place => place.name == placement) is { countRemaining: > 0 } found
            ? found.cargoes ?? [] : [];

    /// <param name="source">The component from which the rewards fly.</param>
    public static void Take(string placement, WindowComponent? source, Action<bool>? onEnd = null) => new Claim<OpenCampaignCargoResponseTO>(source)
    {
        request = callback => NetworkManager.TakePlacementReward(placement, callback),
        drops = data => data.drops,
    }.Start(onEnd);

    /// <summary>
    /// Takes rewards that a window has just listed. They fly to their counters without being listed again, so only the contents of chests are shown.
    /// </summary>
    public static void TakeListed(string placement, Action<bool>? onEnd = null) => new Claim<OpenCampaignCargoResponseTO>(source: null)
    {
        request = callback => NetworkManager.TakePlacementReward(placement, callback),
        perform = (data, end) =>
        {
            CraftManager.ShowEffect(FindListed(data).Where(cargo => !GameResourcesManager.Get(cargo).gathersSilently), source: null);
            end();
        },
        drops = data => (data.drops ?? []).Where(drop => drop.chestId > 0),
    }.Start(onEnd);

    private static IEnumerable<CargoTO> FindListed(OpenCampaignCargoResponseTO data)
        => (data.drops ?? []).Where(drop => drop.chestId == 0).SelectMany(drop => drop.slots ?? []);
}
