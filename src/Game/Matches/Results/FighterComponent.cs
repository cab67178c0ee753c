using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>
/// Somebody who has fought, on a step in the colour of their side: the winner on the highest. A press on them tells more.
/// </summary>
internal sealed class FighterComponent : ButtonComponent
{
    private const float LeastHeight = 60, MostHeight = 320, MostWidth = 320, CrownHeight = 30;

    /// <summary>From the middle of the step, where the name stands: the sign hides neither that nor more of the hero than it has to.</summary>
    private const float SignHeight = 19, HeightOverTwoLines = 36;

    private readonly bool isBeaten;

    /// <param name="step">How high they stand.</param>
    /// <param name="highest">The height of the winner's step: all heroes have the same size.</param>
    /// <param name="names">Those of all who have fought.</param>
    public FighterComponent(PlayedMatch match, PlayedMatch.Player player, bool isBeaten, float step, float highest, AlikeTexts names)
    {
        (this.player, this.isBeaten) = (player, isBeaten);
        (kind, layout, padding) = (ButtonKind.Bare, StackLayout.instance, default);
        var column = Add(new Group { layout = new LineLayout(true, 0, Align.End) });
        column.Add(new BustComponent(player, isBeaten).MinHeight(LeastHeight).MaxHeight(MostHeight).Margin((0, CrownHeight + highest - step, 0, 0))
            .Grow());
        column.Add(new StepComponent(match, player, names).Height(step));
        Add(CreateSign(match, player).Align(Align.Center, Align.End)
            .Margin((0, 0, 0, step / 2 + (StepComponent.HasTwoLines(match, player) ? HeightOverTwoLines : SignHeight))));
        this.MaxWidth(MostWidth).Grow();
    }

    public PlayedMatch.Player player { get; }

    public override string description => $"fighter \"{player.GetName()}\"{(isBeaten ? " beaten" : "")}";

    /// <summary>Where the people here and their allies stand.</summary>
    private static RelationComponent CreateSign(PlayedMatch match, PlayedMatch.Player player)
    {
        var sign = new RelationComponent();
        sign.SetRelation(player.isPerson ? match.GetName(player) : match.IsAlly(player) ? Localization.Get("Match|Ally") : null);
        return sign;
    }
}
