using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Tutorials;

/// <summary>What a lesson in the menus says: a few words, and the way to some victories.</summary>
internal sealed class MenuSignComponent : PanelComponent
{
    private const float Width = 460;

    private readonly TextComponent text = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly TutorialProgressVictoryComponent victories = new();

    public MenuSignComponent()
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, 12, Theme.gap, 18));
        this.MaxWidth(Width);
        foreach (var part in (WindowComponent[])[text, victories]) Add(part);
    }

    public void SetInfo(MenuSign? sign)
    {
        active = sign != null;
        text.SetText(sign?.text ?? default);
        victories.SetInfo(sign?.victories ?? 0);
    }

    /// <summary>Moves the sign to where it doesn't lie on what it speaks of.</summary>
    public void KeepAwayFrom(WindowObject part)
        => this.Align(Align.Center, part.placeOnStage.center.y > WindowSystem.screen.height / 2 ? Align.Start : Align.End);
}

/// <summary>How many victories of so many the player has. The bar is gone when they have them all.</summary>
internal sealed class TutorialProgressVictoryComponent : ProgressComponent
{
    public void SetInfo(int winsCount)
    {
        var wins = TutorialCounter.Get(TutorialCounterId.GameVictory);
        active = wins < winsCount;
        if (!active) return;
        SetValue(wins / (float)winsCount);
        label.SetText("Tutorial|Victories", wins, winsCount);
    }
}
