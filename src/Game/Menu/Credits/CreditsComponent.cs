using KX;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Menu;

/// <summary>A column of names that climbs from below the screen to above it, and then closes the window.</summary>
internal sealed class CreditsComponent : WindowComponent
{
    private const float SectionGap = 56;

    private readonly ListComponent list = new() { template = () => new CreditsItemComponent(), layout = new LineLayout(true, SectionGap) };
    private float climbed;

    public CreditsComponent() => Add(list);

    /// <summary>Units of the interface in a second.</summary>
    public float speed { get; set; } = 60;

    public void SetInfo(CreditsInfo.TitlesContent[] titles)
        => list.Fill<CreditsItemComponent>(titles.Length, (section, index) => section.SetInfo(titles[index]));

    /// <summary>The column needs no room: it passes by.</summary>
    public override Vector2 Measure(Vector2 available) => Vector2.zero;

    protected override void ArrangeParts()
    {
        var height = list.Measure(new(size.x, float.PositiveInfinity)).y;
        list.Arrange(new(0, size.y - climbed, size.x, height));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (window is not { state: WindowState.Shown } credits) return;
        climbed += Frame.UnscaledDeltaTime * speed;
        list.position = new(0, size.y - climbed);
        if (climbed >= list.size.y + size.y) credits.Hide();
    }
}
