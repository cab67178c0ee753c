using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;

namespace VL2.Campaign;

/// <summary>One strength of opponents: as many stars as a victory over them leaves on the map, and hollow ones as long as it hasn't come.</summary>
internal sealed class ComplexityChooserButtonComponent : ButtonComponent
{
    private const float StarSize = 28;

    private static readonly Color hollow = Color.black.WithAlpha(0.3f);

    private readonly ImageComponent[] stars;

    public ComplexityChooserButtonComponent(AIComplexity complexity)
    {
        this.complexity = complexity;
        (layout, padding) = (new LineLayout(false, -7, Align.Center), padding with { left = 4, right = 4 });
        stars = [.. Enumerable.Range(0, (int)complexity)
            .Select(_ => Add(new ImageComponent { picture = "icon/star" }.Size(StarSize, StarSize).Align(Align.Center)))];
    }

    public AIComplexity complexity { get; }

    public override string description => $"button \"{complexity}\"{(interactable ? "" : " disabled")}";

    public void SetInfo(bool isAvailable, bool isWon)
    {
        SetEnabledState(isAvailable);
        foreach (var star in stars) star.color = isWon ? Color.white : hollow;
    }

    public void SetChosen(bool isChosen) => SetColor(isChosen ? Theme.good : null);
}
