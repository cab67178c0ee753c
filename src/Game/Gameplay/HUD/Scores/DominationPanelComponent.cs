using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Gameplay.HUD;

/// <summary>Who holds which beacon, from the left to the right of the map. Before a decision its last seconds are counted.</summary>
internal sealed class DominationPanelComponent : PanelComponent
{
    private readonly Beacons beacons;
    private readonly EmblemComponent[] owners;
    private readonly CounterItemComponent counter = new(28);

    public DominationPanelComponent(Beacons beacons) : base(PanelKind.Wood)
    {
        this.beacons = beacons;
        (layout, padding) = (new LineLayout(false, Theme.smallGap), (12, 3, 16, 9));
        Add(new ImageComponent { picture = "icon/beacon" }.Size(34, 34).Align(Align.Center));
        owners = [.. beacons.all.Select(_ => Add(new EmblemComponent().Size(26, 30).Align(Align.Center)))];
        Add(counter);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        for (var i = 0; i < owners.Length; i++) owners[i].SetSide(beacons.all[i].owner.info);
        counter.active = beacons.isDecisionNear;
        if (counter.active) counter.SetCounterValue(beacons.timer);
    }
}
