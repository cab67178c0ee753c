using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Managers;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>The land of a campaign in a frame, with all that the player has won there.</summary>
internal sealed class LandPictureComponent : FramedViewComponent
{
    /// <summary>How many times wider than high a land is.</summary>
    private const float Ratio = 2;

    private Pictures? pictures;
    private CampaignMapInfo? campaign;

    public override string? description => campaign == null ? null : "land";

    protected override bool isReady => campaign != null;

    public void SetLand(Pictures pictures, CampaignMapInfo campaign)
    {
        (this.pictures, this.campaign) = (pictures, campaign);
        Renew(atOnce: false);
    }

    protected override Camera CreateView(Vector2 size)
    {
        var view = new RealmView(pictures!, campaign!);
        view.SetOwn(index => CampaignManager.GetMaxCompletedComplexity(campaign!, index) != AIComplexity.Any);
        var height = MathF.Max(size.y, size.x / Ratio); // a lower picture shows less of it
        view.Fit(size, new(0, (size.y - height) / 2, size.x, height));
        return view;
    }
}
