using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Leaderboards;

/// <summary>A ranking. The player's own row is highlighted and scrolled into view.</summary>
public sealed class LeaderboardComponent : ListViewComponent
{
    private const float HeadingHeight = 64;

    private readonly Func<WindowComponent> person, heading;
    private IReadOnlyList<LeaderboardRow> rows = [];

    /// <summary>The index of the player's row; -1 if they aren't in the ranking.</summary>
    private int ownRow = -1;

    /// <summary>Whether the player's row is new in the ranking, and still has to be scrolled into view.</summary>
    private bool isNew;

    /// <param name="points">What the ranking counts, such as the rating.</param>
    /// <param name="onPress">Called with the player whose row was pressed.</param>
    public LeaderboardComponent(PointsKind points, Action<LeaderboardPlayer> onPress)
    {
        person = () => new LeaderboardPlayerComponent(points, onPress);
        heading = () => new LeaderboardHeadingComponent(points);
        templateOf = row => rows[row] is LeaderboardPlayer ? person : heading;
        (rowHeight, maxPreferredHeight) = (LeaderboardPlayerComponent.Height, 5 * LeaderboardPlayerComponent.Height);
    }

    public void SetRows(IReadOnlyList<LeaderboardRow> rows)
    {
        var isSameShape = rows.Select(row => row.GetType()).SequenceEqual(this.rows.Select(row => row.GetType()));
        var lastOwn = ownRow;
        this.rows = rows;
        ownRow = rows.Index().FirstOrDefault(row => row.Item is LeaderboardPlayer player && IsPlayer(player), (-1, null!)).Index;
        if (isSameShape) Refill();
        else SetItems<WindowComponent>(rows.Count, Fill);
        if (ownRow < 0 && lastOwn >= 0) normalizedPosition = new(0, 1); // a ranking without the player starts at the top
        if (ownRow < 0 || ownRow == lastOwn) return;
        if (lastOwn >= 0) MoveToRow(ownRow);
        else isNew = true;
    }

    public static bool IsPlayer(LeaderboardPlayer player) => player.userId == SocialUtils.player.serverUserId;

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        if (!isNew || size.y <= 0) return;
        isNew = false;
        MoveToRow(ownRow, atOnce: true);
    }

    protected override float GetRowHeight(int row) => rows[row] is LeaderboardPlayer ? rowHeight : HeadingHeight;

    private void Fill(WindowComponent part, int row)
    {
        if (part is LeaderboardPlayerComponent line) line.SetInfo((LeaderboardPlayer)rows[row]);
        else ((LeaderboardHeadingComponent)part).SetInfo((LeaderboardHeading)rows[row]);
    }
}

/// <summary>The row of a player in a ranking, with place, portrait, name, league, points and rewards.</summary>
internal sealed class LeaderboardPlayerComponent : ButtonComponent
{
    public const float Height = 74;

    private const float PortraitSize = 50, SignSize = 24, RewardSize = 50, WayHeight = 12;

    private static readonly Color own = Color.Parse("#ffe08a");

    private readonly LeaderboardPlaceComponent place = new();
    private readonly ProfileAvatarComponent avatar = new();
    private readonly LeagueBadgeComponent badge = new(34);
    private readonly PremiumUsernameComponent userName = new() { role = TextRole.Strong, maxLines = 2 };
    private readonly ProgressComponent progress = new();
    private readonly ImageComponent sign = new();
    private readonly PointsComponent points;
    private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(RewardSize), layout = LineLayout.Row(4) };
    private readonly Action<LeaderboardPlayer> onPress;

    private LeaderboardPlayer? shown;

    public LeaderboardPlayerComponent(PointsKind counted, Action<LeaderboardPlayer> onPress)
    {
        this.onPress = onPress;
        (kind, layout, padding) = (ButtonKind.Card, LineLayout.Row(Theme.smallGap), (10, 4, 14, 10));
        this.Margin((0, 0, 0, 6));
        Add(place.Size(LeaderboardPlaceComponent.Width, PortraitSize).Align(Align.Center));
        Add(avatar.Size(PortraitSize, PortraitSize).Align(Align.Center));
        Add(badge);
        var middle = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Stretch, Align.Center));
        middle.Add(userName);
        middle.Add(progress.Height(WayHeight).MinHeight(WayHeight));
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        points = Add(new PointsComponent(counted));
        Add(rewards.Align(Align.Center));
    }

    public override string description => $"button \"{shown?.place} {shown?.name} {shown?.points}\"";

    public void SetInfo(LeaderboardPlayer player)
    {
        if (shown?.userId == player.userId && shown.place != player.place) place.motion.Hop();
        shown = player;
        place.SetInfo(player.place, player.gained);
        avatar.SetInfo(player.look);
        badge.SetInfo(player.league);
        userName.SetInfo(player.name, player.look.isPremium);
        progress.active = player.way != null;
        progress.SetValue(player.way ?? 0);
        (sign.picture, sign.active) = (player.sign, !player.sign.isEmpty);
        points.SetPoints(player.points);
        rewards.active = player.rewards.Length > 0;
        rewards.Fill<RewardItemComponent>(player.rewards.Length, (item, index) => item.SetInfo(player.rewards[index]));
        SetColor(LeaderboardComponent.IsPlayer(player) ? own : null);
        SetCallback(() => onPress(player));
    }
}

/// <summary>A heading in a ranking, such as one with the rewards for the places below it.</summary>
internal sealed class LeaderboardHeadingComponent : PanelComponent
{
    private const float RewardSize = 48, BadgeSize = 46;

    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly PointsComponent points;
    private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(RewardSize), layout = LineLayout.Row(4) };

    public LeaderboardHeadingComponent(PointsKind counted) : base(PanelKind.Hollow)
    {
        layout = LineLayout.Row(Theme.smallGap);
        this.Padding((14, 4)).Margin((0, 0, 0, 6));
        Add(badge);
        Add(title.Grow().Align(Align.Stretch, Align.Center));
        points = Add(new PointsComponent(counted));
        Add(rewards.Align(Align.Center));
    }

    public void SetInfo(LeaderboardHeading heading)
    {
        badge.SetInfo(heading.league);
        title.SetText(heading.title, heading.parameters);
        points.active = heading.points > 0;
        points.SetPoints(heading.points);
        rewards.active = heading.rewards.Length > 0;
        rewards.Fill<RewardItemComponent>(heading.rewards.Length, (item, index) =>
        {
            item.league = heading.league;
            item.SetInfo(heading.rewards[index]);
        });
    }
}
