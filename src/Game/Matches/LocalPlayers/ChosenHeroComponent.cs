using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Matches;

/// <summary>Shows a player's choice, a description of the hero, and whether the player is ready.</summary>
internal sealed class ChosenHeroComponent : WindowComponent
{
    private readonly Chooser chooser;
    private readonly TextComponent choice, character;

    public ChosenHeroComponent(Chooser chooser)
    {
        this.chooser = chooser;
        layout = LineLayout.Column(Theme.gap);
        (choice, character) = (AddLine(TextRole.Strong), AddLine(TextRole.Small));
        Add(new ReadyPrompt(chooser).Align(Align.Center));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        choice.SetText(chooser.isReady ? "Sofa|IsReady" : "Sofa|Chooses", chooser.name, chooser.hero.GetTitle());
        character.SetText(chooser.hero.shortDescription);
        character.active = !WindowSystem.isScreenLow; // leaves space for the ready button on low screens
    }

    private TextComponent AddLine(TextRole role)
        => Add(new TextComponent { role = role, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
}
