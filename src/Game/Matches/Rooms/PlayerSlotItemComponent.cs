using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Matches;

/// <summary>A seat in a room. Its player stands on a panel in their colour, with an icon that shows whether they are ready.</summary>
internal sealed class PlayerSlotItemComponent : ButtonComponent
{
    private const float BoardHeight = 66, MinFigureSize = 60, SignSize = 40, FaceSize = 84, MaxWidth = 300, WidthForWords = 130;

    /// <summary>The least width of a seat that shows the player's name.</summary>
    private const float WidthForName = 70;

    /// <summary>The height of a panel without a name, and the size of its icon.</summary>
    private const float LowBoard = 26, SmallSign = 24;

    /// <summary>Seconds until an unanswered invitation expires.</summary>
    private const float TimeToAnswer = 30;

    private readonly SeatFigureComponent figure = new();
    private readonly EmptySeatComponent empty = new();
    private readonly ProfileAvatarComponent avatar = new();
    private readonly ProgressComponent timeLeft = new();
    private readonly PremiumUsernameComponent caption = new() { role = TextRole.Button, textAlign = TextAlign.Center };
    private readonly TextComponent status = CreateText(TextRole.Badge);
    private readonly ImageComponent sign = new();
    private readonly Group texts = new() { layout = LineLayout.Column(0, Align.Center) };
    private readonly TeamRelationComponent relation = new();
    private PlayerInfo? side;
    private WoodSurface? board;
    private long shownUser;

    /// <summary>Seconds left to answer the invitation. The countdown stops while the invited player is in a match with rewards.</summary>
    private float toAnswer;
    private bool isCountdownPaused;

    public PlayerSlotItemComponent()
    {
        kind = ButtonKind.Bare;
        layout = LineLayout.Column(0);
        padding = default;
        var place = Add(new Group { layout = StackLayout.instance }.MinHeight(MinFigureSize).Grow().Align(Align.Stretch));
        place.Add(figure);
        place.Add(empty);
        place.Add(avatar.Size(FaceSize, FaceSize).Align(Align.Center, Align.End).Margin((0, 0, 0, 2 * Theme.gap)));
        place.Add(timeLeft.Size(FaceSize, 2 * Theme.smallGap).Align(Align.Center, Align.End)
            .Margin((0, 0, 0, Theme.smallGap)));
        place.Add(sign.Size(SignSize, SignSize).Align(Align.End, Align.End).Margin((0, 0, -4, -SignSize / 2)));
        place.Add(relation.Align(Align.Center, Align.End).Margin((0, 0, 0, -Theme.smallGap)));
        Add(texts.Height(BoardHeight).Align(Align.Stretch));
        texts.Add(caption);
        texts.Add(status);
        this.MaxWidth(MaxWidth).Grow();
    }

    private float boardHeight => size.x >= WidthForName ? BoardHeight : LowBoard;

    public override string description => $"seat \"{caption.text}\" ({status.text})";

    /// <param name="relation">Returns the label for a player at this machine or for an ally; null for everybody else.</param>
    /// <param name="isHost">Whether the local player is the host, who can invite people to the seat.</param>
    /// <param name="isNews">Whether the person has just arrived.</param>
    public void SetInfo(PlayerData place, Matching.PlayerConnectionInfo seat, Func<string>? relation, bool isHost, bool isNews)
    {
        var (user, custom) = (seat.user, seat.custom ?? new());
        var isInvited = user.id == 0 && custom.invitedUserId != 0;
        side = place.player;
        figure.active = sign.active = user.id != 0;
        avatar.active = timeLeft.active = isInvited;
        empty.active = user.id == 0 && !isInvited;
        this.relation.SetRelation(relation);
        if (isInvited) Await(seat.name, custom);
        else if (user.id == 0) DescribeFree(isHost);
        else Seat(seat.name, user, custom, seat.isBot, jumps: isNews);
        shownUser = user.id;
        // Only the host can press the seats of computer players and of guests at other machines, who have no profile to open.
        SetEnabledState(isHost || seat.isFree || LocalPlayerIds.IsLocal(user.id) || LocalPlayerIds.CanHaveProfile(user.id));
    }

    /// <summary>Shows that the person has to choose another hero before they can be ready.</summary>
    public void ShowHeroNeeded()
    {
        sign.picture = "icon/lock";
        status.SetText("Room|NeedsHero");
    }

    public void SetWinner(bool isWinner) => figure.isWinner = isWinner;

    /// <summary>Hides texts if the seat is narrow: first the status, and then also the name.</summary>
    protected override void ArrangeParts()
    {
        var isNarrow = size.x < WidthForWords;
        var edge = isNarrow ? 4 : 10;
        status.active = !isNarrow;
        caption.active = size.x >= WidthForName;
        caption.maxLines = isNarrow ? 2 : 1;
        texts.padding = (edge, 8, edge, 14);
        var signSize = caption.active ? SignSize : SmallSign;
        texts.Height(boardHeight);
        sign.Size(signSize, signSize).Margin((0, 0, -4, -signSize / 2));
        base.ArrangeParts();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!timeLeft.active) return;
        if (!isCountdownPaused) toAnswer -= elapsed;
        timeLeft.SetValue(toAnswer / TimeToAnswer);
    }

    protected override void Draw(Painter painter)
    {
        // The player can change the colours at any time.
        var color = shownUser == 0 ? Theme.disabled : side?.GetPalette()?.uiColor ?? Theme.disabled;
        if (interactable && state == ButtonState.Highlighted) color = Color.Lerp(color, Theme.chalk, 0.2f);
        if (board?.color != color) board = new(color, Theme.slotRadius);
        painter.Draw(board, new(0, size.y - boardHeight, size.x, boardHeight), Color.white);
    }

    private void Await(string name, Matching.CustomInfo custom)
    {
        (toAnswer, isCountdownPaused) = (custom.invitedTimeLeft / 1000f, custom.isFighting);
        avatar.SetInfo(custom.invitedAvatarIndex, custom.invitedAvatarBorderIndex);
        Describe(name, custom.invitedPremiumFlag, isCountdownPaused ? "Room|Fighting" : "Room|Asked");
    }

    private void Seat(string name, Matching.UserInfo user, Matching.CustomInfo custom, bool isBot, bool jumps)
    {
        figure.Seat(PlayerPortrait.Of(user, IconSize.Large), custom.isAway ? ColorMode.Grey : ColorMode.Normal, jumps);
        sign.picture = custom.isAway ? "icon/offline" : isBot || custom.isReady ? "icon/check" : "icon/clock";
        if (isBot) Describe(name, user.premiumFlag, "Room|IsComputer", $"Complexity|{custom.complexity}");
        else Describe(name, user.premiumFlag, FindState(custom, user.id));
    }

    /// <summary>Returns the status of a person who has a seat.</summary>
    private static LocalizationKey FindState(Matching.CustomInfo person, long id)
    {
        if (person.isAway) return "Room|Away";
        if (person.isFighting) return "Room|Fighting";
        if (person.isReady) return "Room|IsReady";
        if (id == SocialUtils.player.serverUserId) return "Room|OtherHero";
        return LocalPlayerIds.IsLocal(id) ? "Room|ChoosesHero" : "Room|NotReady";
    }

    private void DescribeFree(bool isHost)
    {
        Describe("", isPremium: false, isHost ? "Room|Invite" : "Room|Sit");
        caption.SetText("Room|Free");
    }

    /// <param name="strength">The strength of a computer player, for statuses that include it.</param>
    private void Describe(string name, bool isPremium, LocalizationKey state, LocalizationKey strength = default)
    {
        caption.SetInfo(name, isPremium);
        status.SetText(state, strength);
    }

    private static TextComponent CreateText(TextRole role) => new() { role = role, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
}

/// <summary>An empty seat: a disc with a plus sign.</summary>
internal sealed class EmptySeatComponent : WindowComponent
{
    private const float Largest = 120, Arm = 0.42f, Thickness = 0.13f;

    protected override void Draw(Painter painter)
    {
        var width = MathF.Min(Largest, MathF.Min(size.x, size.y) * 0.8f);
        var disc = new Rect((size.x - width) / 2, size.y - width - Theme.smallGap, width, width);
        painter.Fill(disc, Theme.outline.WithAlpha(0.45f), width / 2);
        painter.Stroke(disc, Theme.chalk, Theme.line, width / 2);
        var (length, thickness) = (width * Arm, width * Thickness);
        painter.Fill(new(disc.center.x - length / 2, disc.center.y - thickness / 2, length, thickness), Theme.chalk, thickness / 2);
        painter.Fill(new(disc.center.x - thickness / 2, disc.center.y - length / 2, thickness, length), Theme.chalk, thickness / 2);
    }
}
