using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Heroes;

/// <summary>A star for each level of a card. A press on one tells what the card does then.</summary>
internal sealed class CardLevelsComponent : ListComponent
{
    private const float StarSize = 30;

    public CardLevelsComponent()
    {
        template = () => new StarComponent();
        layout = new LineLayout(false, 0);
    }

    /// <param name="reached">The level that the player has.</param>
    /// <param name="shown">The level that is told now.</param>
    public void SetInfo(int count, int reached, int shown, Action<int> choose)
        => Fill<StarComponent>(count, (star, index) => star.SetInfo(index + 1, isReached: index < reached, isShown: index + 1 == shown, choose));

    /// <summary>Makes way for the words in a low window.</summary>
    public override Vector2 Measure(Vector2 available) => WindowSystem.isLow ? Vector2.zero : base.Measure(available);

    private sealed class StarComponent : ButtonComponent
    {
        private const float ShownScale = 1.3f;

        private int level;

        public StarComponent()
        {
            (kind, layout, padding, box.minimum) = (ButtonKind.Bare, StackLayout.instance, 2, default);
            SetIcon("icon/star");
            icon.Size(StarSize, StarSize);
        }

        public override string description => $"button \"level {level}\"";

        public void SetInfo(int level, bool isReached, bool isShown, Action<int> choose)
        {
            this.level = level;
            icon.look = isReached ? Look.Normal : Look.Grey;
            icon.scale = Vector2.one * (isShown ? ShownScale : 1);
            SetCallback(() => choose(level));
        }
    }
}
