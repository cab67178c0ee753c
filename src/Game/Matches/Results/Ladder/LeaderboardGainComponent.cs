using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Leaderboards;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.Matches;

/// <summary>Shows the player's place in a contest, the neighbouring places, and how many tokens are missing for the next higher place.</summary>
internal sealed class LeaderboardGainComponent : WindowComponent, ICountedUp
{
    private const float Width = 528;

    private readonly LadderComponent ladder;

    public LeaderboardGainComponent(LeaderboardChange change)
    {
        layout = LineLayout.Column(2);
        var header = Add(new Group { layout = LineLayout.Row(Theme.gap) });
        var lines = GainComponent.isRoomy ? 1 : 2;
        var title = header.Add(new TextComponent { role = TextRole.Strong, maxLines = lines, bestFit = true }.Grow());
        if (change.score is { } score) title.SetText("Gain|Tournament", score);
        else title.SetText((change.tokensForRow, change.tokensForMany) switch
        {
            ( > 0, > 0) => "Gain|LeagueRowMany",
            ( > 0, _) => "Gain|LeagueRow",
            (_, > 0) => "Gain|LeagueMany",
            _ => "Gain|League",
        }, change.tokensForRow + change.tokensForMany);
        var goal = header.Add(new TextComponent { role = TextRole.Small, textAlign = TextAlign.Right }.Align(Align.Center));
        if (change.missing > 0) goal.SetText("Gain|LeagueNext", change.missing);
        else goal.SetText("Gain|LeagueFirst");
        if (change.row.won > 0) Add(new TextComponent { role = TextRole.Small }).SetText("HeroLeague|Row", change.row.won, change.row.needed);
        ladder = Add(new LadderComponent(change));
        this.MaxWidth(Width).Align(Align.Center);
    }

    public void CountUp(bool isCounting) => ladder.CountUp(isCounting);
}

/// <summary>Shows the player's place in a contest and the neighbouring places, with an animation if the player has climbed.</summary>
internal sealed class LadderComponent : WindowComponent, ICountedUp
{
    private const float LineHeight = 42, Bleed = 16;

    /// <summary>How many lines are visible, and how many places the player climbs at most in the animation.</summary>
    private const int Seen = 3, MaxPassed = 6;

    /// <summary>In seconds: the pause before the climb, the basic duration of the climb, and the additional duration for each place.</summary>
    private const float Pause = 0.5f, MinTime = 0.35f, TimeForPlace = 0.2f;

    private readonly LeaderboardChange change;
    private readonly (LadderLineComponent line, int place)[] others;
    private readonly LadderLineComponent own;
    private readonly int from;

    /// <summary>The player's current place, counted from 0. During the climb it lies between two places.</summary>
    private float place;

    public LadderComponent(LeaderboardChange change)
    {
        this.change = change;
        place = from = int.Min(change.from, change.to + MaxPassed);
        var (first, last) = (int.Max(0, change.to - Seen + 1), int.Min(change.people.Length - 1, int.Max(from, change.to + Seen - 1)));
        others = [.. Enumerable.Range(first, last - first + 1).Where(place => place != change.to).Select(place => (AddLine(place), place))];
        own = AddLine(change.to); // added last, so that it is drawn above the other lines
        own.SetTokens(change.tokensBefore);
    }

    private float time => MinTime + TimeForPlace * (from - change.to);

    public override Vector2 Measure(Vector2 available) => new(available.x, LineHeight * int.Min(Seen, change.people.Length));

    public void CountUp(bool isCounting)
    {
        own.SetTokens(change.me.tokens, isCounting);
        if (place == change.to) return;
        Tweener.removeTweens(this);
        if (isCounting) Tweener.addTween(this, time, from, change.to).delay(Pause).ease(Ease.InOutCubic).onUpdate(ClimbTo).onComplete(Arrive);
        else Arrive();
    }

    private void ClimbTo(float next)
    {
        own.motion.ScaleTo(1.04f);
        if (MathF.Round(next) < MathF.Round(place)) Sound.Play($"gain/{1 + (int)MathF.Round(next) % 6}");
        place = next;
        ArrangeParts();
    }

    protected override void ArrangeParts()
    {
        // if possible, the player's line begins at the lower edge and ends in the middle
        var way = from == change.to ? 1 : (from - place) / (from - change.to);
        var top = float.Clamp(place - 2 + way, 0, int.Max(0, change.people.Length - Seen));
        Put(own, place);
        foreach (var (line, final) in others) Put(line, final < change.to ? final : final - float.Clamp(place - final + 1, 0, 1));

        void Put(LadderLineComponent line, float place)
        {
            line.SetPlace((int)MathF.Round(place) + 1);
            line.alpha = 1 - float.Clamp(float.Max(top - place, place - top - Seen + 1), 0, 1);
            line.Arrange(new(0, (place - top) * LineHeight, size.x, LineHeight));
        }
    }

    /// <summary>Clips the lines at the edges. The margin leaves space for the player's own line, which is larger while it moves.</summary>
    protected override void DrawChildren(Painter painter)
    {
        painter.PushClip(new(-Bleed, -Bleed / 4, size.x + 2 * Bleed, size.y + Bleed / 2));
        base.DrawChildren(painter);
        painter.PopClip();
    }

    private LadderLineComponent AddLine(int place)
    {
        var line = Add(new LadderLineComponent(change.people[place], change.counted, isOwn: place == change.to));
        line.SetTokens(change.people[place].tokens);
        return line;
    }

    private void Arrive()
    {
        place = change.to;
        own.motion.ScaleTo(1);
        own.Celebrate();
        Sound.Play("reward");
        ArrangeParts();
    }
}

/// <summary>A line of the leaderboard: a participant's place, avatar, name and tokens.</summary>
internal sealed class LadderLineComponent : WindowComponent
{
    private const float FaceSize = 34, SignSize = 20, PlaceWidth = 40;

    private static readonly Color own = Color.Parse("#ffcf5c"), other = Color.Parse("#7a4a2c1f");

    private readonly TextComponent place = new() { role = TextRole.Number, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent tokens = new() { role = TextRole.Number, textAlign = TextAlign.Right };
    private readonly bool isOwn;

    public LadderLineComponent(ParticipantUserInfoTO person, PointsKind counted, bool isOwn)
    {
        this.isOwn = isOwn;
        layout = LineLayout.Row(Theme.smallGap);
        padding = (4, 2, 12, 2);
        Add(place.Width(PlaceWidth).Align(Align.Center));
        var avatar = Add(new ProfileAvatarComponent().Size(FaceSize, FaceSize).Align(Align.Center));
        avatar.SetInfo(person.avatarIndex, person.avatarBorderIndex);
        Add(new PremiumUsernameComponent { role = TextRole.Strong }.Grow().Align(Align.Stretch, Align.Center))
            .SetInfo(person.name ?? "", person.premiumFlag);
        if (person.userId < 0) Add(new ImageComponent { picture = "icon/clockwork" }.Size(SignSize, SignSize).Align(Align.Center));
        Add(tokens.Align(Align.Center));
        Add(new ImageComponent { picture = counted.sign, purpose = counted.purpose }.Size(SignSize, SignSize).Align(Align.Center));
    }

    /// <summary>Writes the place, counted from 1.</summary>
    public void SetPlace(int number) => place.SetValue(number);

    public void SetTokens(int count, bool isCounting = false) => tokens.SetValue(count, countUp: isCounting);

    /// <summary>Plays the animation at the end of the climb.</summary>
    public void Celebrate()
    {
        motion.Hop();
        Add(new Emitter(SuccessPictureComponent.stars) { position = new(PlaceWidth, size.y / 2) }).Play();
    }

    protected override void Draw(Painter painter)
    {
        var board = new Rect(0, 1, size.x, size.y - 2);
        painter.Fill(board, isOwn ? own : other, Theme.slotRadius);
        if (isOwn) painter.Stroke(board, Theme.outline, Theme.line, Theme.slotRadius);
    }
}
