using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Campaign;

/// <summary>
/// Leads on to the next campaign, also while it is closed: one sees what there is to win. From the last one it leads to the first. Once the player's
/// way goes on there, it is the one thing to press.
/// </summary>
internal sealed class TeaserCampaignButtonComponent : ButtonComponent
{
    private CampaignMapInfo campaign = null!, other = null!;

    public void SetInfo(CampaignMapInfo campaign, Action<CampaignMapInfo> go)
    {
        var all = CampaignManager.GetCampaignMapInfoGroups().ToArray();
        (this.campaign, other) = (campaign, all[(Array.IndexOf(all, campaign) + 1) % all.Length]);
        active = other != campaign;
        SetText(other.title);
        SetCallback(() => go(other));
        this.Follow(Refresh, CallbackEventType.BinDataChanged);
    }

    /// <summary>Its number counts the chests there, and the land itself as long as nothing was won in it.</summary>
    private void Refresh()
    {
        var season = new CampaignSeason(other);
        SetIcon(season.isOpen ? "icon/map" : "icon/lock");
        SetCount(season.readyChests + (season is { isOpen: true, stars: 0 } ? 1 : 0));
        kind = NextMap.Find(campaign) == null && NextMap.Find(other) != null ? ButtonKind.Next : ButtonKind.Quiet;
    }
}
