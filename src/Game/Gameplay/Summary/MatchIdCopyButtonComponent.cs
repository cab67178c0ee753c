using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.UI.Popups;

namespace VL2.Gameplay.Summary;

/// <summary>Shows the id of a match. A press copies a link to the match.</summary>
internal sealed class MatchIdCopyButtonComponent : ButtonComponent
{
    private const float IconSize = 26;

    private readonly TextComponent number = new() { role = TextRole.Small, maxLines = 1, bestFit = true };

    public MatchIdCopyButtonComponent(long matchId = 0)
    {
        (kind, padding) = (ButtonKind.Bare, (4, 0));
        box.minimum = default;
        Add(number.Align(Align.Center));
        Add(new ImageComponent { picture = "icon/copy" }.Size(IconSize, IconSize).Align(Align.Center));
        this.Align(Align.Center);
        SetMatch(matchId);
    }

    public override string description => $"button \"{number.text}\"";

    public void SetMatch(long matchId)
    {
        number.SetValue($"#{matchId}");
        SetCallback(() =>
        {
            var news = ShareLink.Copy(LinkTarget.Match, matchId);
            WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass(news));
        });
    }
}
