using Stage.Windows.Components;
using VL2.Database;

namespace VL2.Campaign;

/// <summary>Leads on to the next campaign, also while it is closed: one sees what there is to win. From the last one it leads to the first.</summary>
internal sealed class TeaserCampaignButtonComponent : ButtonComponent
{
    public void SetInfo(CampaignMapInfo campaign, Action<CampaignMapInfo> go)
    {
        var all = CampaignManager.GetCampaignMapInfoGroups().ToArray();
        var other = all[(Array.IndexOf(all, campaign) + 1) % all.Length];
        active = other != campaign;
        SetText(other.title);
        SetIcon(new CampaignSeason(other).isOpen ? "icon/map" : "icon/lock");
        SetCallback(() => go(other));
    }
}
