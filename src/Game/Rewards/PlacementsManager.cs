using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>One-time rewards found at certain places in the game, such as the end of an article.</summary>
public static class PlacementsManager
{
    /// <summary>The reward at a place in the game; null if there is none, or if it was taken already.</summary>
    public static GameResource? Find(string placement)
        => Array.Find(SocialUtils.player.availablePlacement, place => place.name == placement) is { countRemaining: > 0, cargoes: [var cargo, ..] }
            ? GameResourcesManager.Get(cargo) : null;

    /// <param name="source">The component from which the rewards fly.</param>
    public static void Take(string placement, WindowComponent? source, Action<bool>? onEnd = null) => new Claim<OpenCampaignCargoResponseTO>(source)
    {
        request = answer => NetworkManager.TakePlacementReward(placement, answer),
        drops = data => data.drops,
    }.Start(onEnd);
}
