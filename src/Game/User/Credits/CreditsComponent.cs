using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.User;

/// <summary>The credits, which scroll upwards and close the window at the end.</summary>
internal sealed class CreditsComponent : WindowComponent
{
    private const float SectionGap = 56;

    /// <summary>The initial distance of the list from the top, relative to the height. The first names are thus visible immediately.</summary>
    private const float Start = 0.3f;

    private readonly ListComponent list = new() { template = () => new CreditsItemComponent(), layout = LineLayout.Column(SectionGap) };
    private float climbed;

    public CreditsComponent() => Add(list);

    /// <summary>The scrolling speed in UI units per second.</summary>
    public float speed { get; set; } = 30;

    public void SetInfo(CreditsInfo.TitlesContent[] titles)
        => list.Fill<CreditsItemComponent>(titles.Length, (section, index) => section.SetInfo(titles[index]));

    /// <summary>Requests no room, because the list scrolls through whatever area it gets.</summary>
    public override Vector2 Measure(Vector2 available) => Vector2.zero;

    protected override void ArrangeParts()
    {
        var height = list.Measure(new(size.x, float.PositiveInfinity)).y;
        list.Arrange(new(0, size.y * Start - climbed, size.x, height));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (window is not { state: WindowState.Shown } credits) return;
        climbed += Frame.UnscaledDeltaTime * speed;
        list.position = new(0, size.y * Start - climbed);
        if (climbed >= list.size.y + size.y * Start) credits.Hide();
    }

    protected override void DrawChildren(Painter painter)
    {
        painter.PushClip(rect);
        base.DrawChildren(painter);
        painter.PopClip();
    }
}

/// <summary>A section of the credits, with a heading and names.</summary>
internal sealed class CreditsItemComponent : WindowComponent
{
    private readonly TextComponent header = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly ListComponent list = new() { template = () => new TextComponent { role = TextRole.Body, textAlign = TextAlign.Center } };

    public CreditsItemComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        Add(header);
        Add(list);
    }

    public void SetInfo(CreditsInfo.TitlesContent section)
    {
        header.SetText(section.titleTitles);
        list.Fill<TextComponent>(section.textTitlesNames.Length, (name, index) => name.SetText(section.textTitlesNames[index]));
    }
}
