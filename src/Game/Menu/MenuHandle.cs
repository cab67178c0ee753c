using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Menu;

/// <summary>Leads to a page of the main menu, and counts what waits for the player there.</summary>
internal sealed class MenuHandle : ButtonComponent
{
    private const float Width = 108, Height = 80;

    private readonly ITabCounter? counter;

    public MenuHandle(MenuPage page)
    {
        (this.page, counter) = (page, page.counter?.Invoke());
        (layout, padding) = (new LineLayout(true, 0, Align.Center), (4, 4, 4, 10));
        label.Margin((1, 0)).role = TextRole.Badge;
        tutorialTag = $"{page.feature}";
        SetIcon(page.icon);
        SetText(page.title);
        if (page.progress != null) Add(page.progress());
        this.Size(Width, Height);
        // The number also follows the seconds that are shown, since some things only wait for their time.
        if (counter != null) this.Follow(() => SetCount(counter.Count), Enum.GetValues<CallbackEventType>());
        if (page.waitsUnseen) this.Follow(() => active = !isToCome, CallbackEventType.FeaturesChanged);
        if (page.waitsLocked) this.Follow(() => icon.look = isLocked ? Look.Grey : Look.Normal, CallbackEventType.FeaturesChanged);
    }

    public MenuPage page { get; }

    public bool isLocked => page.waitsLocked && isToCome;

    private bool isToCome
        => page.feature is { } id && FeaturesManager.GetInfo(id) is { } feature && SocialUtils.player.features.GetMatchesLeft(feature) > 0;

    /// <summary>Says after how many battles the page opens.</summary>
    public void ExplainLock() => FeaturesManager.ExplainLocked(FeaturesManager.GetInfo(page.feature!.Value)!, this);

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (isLocked) FeatureButtonComponent.DrawLock(painter, size.x);
    }

    public void SetSelected(bool isSelected)
    {
        kind = isSelected ? ButtonKind.Card : ButtonKind.Quiet;
        if (!isSelected || counter == null) return;
        counter.Reset();
        SetCount(counter.Count);
    }
}
