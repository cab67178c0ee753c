using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Leaderboards;
using VL2.People;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Seasons.Rankings;

/// <summary>The three best players of a ranking on a podium. A press on a player opens their profile.</summary>
internal sealed class LeaderboardPodiumComponent : WindowComponent
{
    public const float MinHeight = 150;

    /// <summary>The places from left to right, with the first in the middle.</summary>
    private static readonly int[] order = [1, 0, 2];

    private readonly Winner[] winners;

    public LeaderboardPodiumComponent()
    {
        layout = LineLayout.Row(4, Align.Center);
        winners = [.. order.Select(place => Add(new Winner(place).Grow()))];
    }

    /// <param name="people">The players in the order of their places.</param>
    /// <param name="color">The colour of the podium.</param>
    public void SetInfo(LeaderboardPlayer[] people, Color color)
    {
        foreach (var (winner, place) in winners.Zip(order)) winner.SetInfo(people.ElementAtOrDefault(place), color);
    }

    private sealed class Winner : ButtonComponent, IForegroundFigure
    {
        private const float MaxWidth = 190, LowestStep = 68, StepHeight = 8, HighestStep = LowestStep + 2 * StepHeight, CrownSize = 44;

        private readonly HeroFigure figure = new();
        private readonly ImageComponent crown = new() { picture = "icon/crown" };
        private readonly Group texts = new() { layout = LineLayout.Column(0) };
        private readonly PremiumUsernameComponent userName = new() { role = TextRole.Badge, textAlign = TextAlign.Center };
        private readonly TextComponent rating = new() { role = TextRole.Badge, textAlign = TextAlign.Center };
        private readonly float step;
        private readonly bool isFirst;
        private WoodSurface? board;
        private long shown;

        /// <param name="place">The place, starting with 0.</param>
        public Winner(int place)
        {
            (kind, layout, padding) = (ButtonKind.Bare, StackLayout.instance, 0);
            step = LowestStep + (2 - place) * StepHeight;
            isFirst = place == 0;
            Add(figure);
            Add(crown);
            Add(texts);
            texts.Add(userName);
            texts.Add(rating);
            this.MaxWidth(MaxWidth);
        }

        /// <summary>The opaque part, which is the step of the podium. The background is visible beside the figure.</summary>
        public Rect body => new(0, size.y - step, size.x, step);

        public override string description => $"button \"{userName.text}\"";

        /// <param name="player">The player; null if the place is free.</param>
        public void SetInfo(LeaderboardPlayer? player, Color color)
        {
            if (board?.color != color) board = new(color, Theme.slotRadius);
            figure.active = texts.active = player != null;
            crown.active = player != null && isFirst;
            SetEnabledState(player != null);
            if (player == null) return;
            // If the player's hero is unknown, their profile picture is shown.
            figure.picture = player.hero?.GetIconResource(IconSize.Large) ?? AvatarsManager.GetInfo(player.look.avatar)?.iconResource ?? default;
            if (shown != player.userId) figure.Greet();
            shown = player.userId;
            userName.SetInfo(player.name, player.look.isPremium);
            rating.SetValue(player.points);
            SetCallback(() => ProfilePopupScreen.Open(player, "Places|Rival"));
        }

        protected override void ArrangeParts()
        {
            var side = MathF.Min(size.x, size.y - HighestStep - CrownSize / 2);
            var top = size.y - step - side;
            figure.Arrange(new((size.x - side) / 2, top, side, side));
            crown.Arrange(new((size.x - CrownSize) / 2, top - CrownSize * 0.6f, CrownSize, CrownSize));
            texts.Arrange(new(6, size.y - step + 4, size.x - 12, step - 14));
        }

        /// <summary>Draws the step of the podium in front of the figure and behind the text.</summary>
        protected override void DrawChildren(Painter painter)
        {
            figure.DrawTree(painter);
            if (crown.active) crown.DrawTree(painter);
            painter.Draw(board!, new(0, size.y - step, size.x, step), Color.white);
            texts.DrawTree(painter);
        }
    }
}
