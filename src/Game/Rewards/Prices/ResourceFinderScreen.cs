using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Rewards;

/// <summary>Says what is missing for a price, and shows ways to it. Whoever has found enough can go on from here.</summary>
public sealed partial class ResourceFinderScreen : Container
{
    /// <summary>How it ends when the player can pay and wants to.</summary>
    public const int GoOn = 1;

    private CostTO[] costs = [];

    public void OnParametersPass(CostTO[] costs) => this.costs = costs;

    public override void OnInit()
    {
        base.OnInit();
        goOn.SetCallback(() => HideAndEnd(GoOn));
        this.Follow(Refresh, ResourcesChanged, HeroesChanged, CargoesChanged, QuestsChanged, FreeUsesChanged);
    }

    public override void OnHideEnd()
    {
        base.OnHideEnd();
        End();
    }

    private void Refresh()
    {
        var missing = SocialUtils.player.GetMissing(costs);
        var isEnough = missing.Length == 0;
        header.SetText(isEnough ? "Finder|Enough" : "Finder|Missing");
        var shown = isEnough ? PricePart.Of(costs) : missing;
        parts.Fill<PricePartComponent>(shown.Length, (part, index) => part.SetInfo(shown[index], isAffordable: true));
        var ways = isEnough ? [] : ResourceFinder.FindAll(missing);
        sources.Fill<ResourceSourceComponent>(ways.Length, (row, index) => row.SetInfo(ways[index], isFirst: index == 0));
        (sources.active, goOn.active) = (!isEnough, isEnough);
    }
}
