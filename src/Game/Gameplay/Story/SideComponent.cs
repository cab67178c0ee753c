using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay.Story;

/// <summary>What became of one side, in numbers.</summary>
internal sealed class SideComponent : WindowComponent
{
    public const float NumberWidth = 108;

    private const float PortraitSize = 56;

    private static readonly Key[][] counts =
    [
        [Key.PointsCatched],
        [Key.PointsLost],
        [Key.UnitsProduceCount],
        [Key.UnitsDeadByAttack, Key.UnitsDeadByDefense, Key.UnitsDeadByTower, Key.UnitsDeadBySkills],
    ];

    private readonly SidePortrait portrait = new();
    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly TextComponent[] numbers = Array.ConvertAll(counts,
        _ => new TextComponent { role = TextRole.Number, textAlign = TextAlign.Center });

    public SideComponent()
    {
        layout = new LineLayout(false, Theme.gap);
        Add(portrait.Size(PortraitSize, PortraitSize).Align(Align.Center));
        Add(title.Grow());
        foreach (var number in numbers) Add(number.Width(NumberWidth).Align(Align.Center));
    }

    public void SetSide(PlayedMatch match, PlayedMatch.Player side, bool isAlly)
    {
        portrait.SetSide(match, side, isAlly);
        title.SetValue(match.GetName(side));
        for (var i = 0; i < counts.Length; i++)
        {
            numbers[i].SetValue(0);
            numbers[i].SetValue(MathF.Round(counts[i].Sum(key => side.values.Get(key))), countUp: true);
        }
    }
}
