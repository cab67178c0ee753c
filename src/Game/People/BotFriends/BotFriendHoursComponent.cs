using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.People;

/// <summary>The hours at which a bot friend is at home, on a scale from midnight to midnight with a mark for the current time.</summary>
internal sealed class BotFriendHoursComponent : PanelComponent
{
    private readonly TextComponent state = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent hours = new() { maxLines = 2, bestFit = true };
    private readonly Day day = new();

    private static DateTime now => WallClock.UtcNow.LocalDateTime;

    public BotFriendHoursComponent()
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), Theme.gap);
        Add(state);
        Add(day.MinHeight(Day.Height));
        Add(hours);
    }

    public void SetInfo(BotFriendInfo botFriend)
    {
        var isOnline = botFriend.IsOnline(now.Hour);
        state.SetText(isOnline ? "Neighbour|AtHome" : "Neighbour|Asleep");
        if (botFriend.goes - botFriend.comes == Day.Hours) hours.SetText("Neighbour|Always");
        else hours.SetText("Neighbour|Hours", botFriend.comes, botFriend.goes);
        day.neighbour = botFriend;
    }

    private sealed class Day : WindowComponent
    {
        public const int Hours = 24;
        public const float Height = 56;

        private const float SignSize = 34, MarkWidth = 8;

        private static readonly Color night = Color.Parse("#2f3a66"), light = Color.Parse("#ffd566");

        public BotFriendInfo? neighbour { get; set; }

        public override string? description => "day";

        protected override void Draw(Painter painter)
        {
            if (neighbour == null) return;
            painter.PushClip(rect, Theme.slotRadius);
            painter.Fill(rect, night);
            var hour = size.x / Hours;
            for (var i = 0; i < Hours; i++)
                if (neighbour.IsOnline(i)) painter.Fill(new(i * hour, 0, hour + 1, size.y), light);
            painter.PopClip();
            DrawSign(painter, "icon/week-token", 0.25f * hour + SignSize / 2);
            DrawSign(painter, "icon/day-token", size.x / 2);
            painter.Stroke(rect, Theme.outline, Theme.line, Theme.slotRadius);
            var place = MathF.Round(size.x * (float)now.TimeOfDay.TotalDays); // rounded, so that the component isn't redrawn in every frame
            var mark = new Rect(place - MarkWidth / 2, -MarkWidth / 2, MarkWidth, size.y + MarkWidth);
            painter.Fill(mark, Theme.bad, MarkWidth / 2);
            painter.Stroke(mark, Theme.outline, Theme.line, MarkWidth / 2);
        }

        private void DrawSign(Painter painter, PictureId sign, float x)
            => painter.Draw(painter.pictures.Get(sign), new(x - SignSize / 2, (size.y - SignSize) / 2, SignSize, SignSize), Color.white, Color.white);
    }
}
