using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>The player climbs the ladder of a contest, past those who were ahead until now.</summary>
internal sealed class LadderComponent : WindowComponent, ICountedUp
{
    private const float LineHeight = 42, Bleed = 16;

    /// <summary>So many lines are seen at a time, and so many are passed at most: who comes from far below is seen only from there on.</summary>
    private const int Seen = 3, MostPassed = 6;

    /// <summary>Seconds to see the tokens come, to gather way, and for each place.</summary>
    private const float Pause = 0.5f, LeastTime = 0.35f, TimeForPlace = 0.2f;

    private readonly Climb climb;
    private readonly (LadderLineComponent line, int place)[] others;
    private readonly LadderLineComponent own;
    private readonly int from;

    /// <summary>The player's place, also between two.</summary>
    private float place;

    public LadderComponent(Climb climb)
    {
        this.climb = climb;
        place = from = int.Min(climb.from, climb.to + MostPassed);
        var (first, last) = (int.Max(0, climb.to - Seen + 1), int.Min(climb.people.Length - 1, int.Max(from, climb.to + Seen - 1)));
        others = [.. Enumerable.Range(first, last - first + 1).Where(place => place != climb.to).Select(place => (AddLine(place), place))];
        own = AddLine(climb.to); // above those whom it passes
        own.SetTokens(climb.tokensBefore);
    }

    private float time => LeastTime + TimeForPlace * (from - climb.to);

    public override Vector2 Measure(Vector2 available) => new(available.x, LineHeight * int.Min(Seen, climb.people.Length));

    public void CountUp(bool isCounting)
    {
        own.SetTokens(climb.me.tokens, isCounting);
        if (place == climb.to) return;
        Tweener.removeTweens(this);
        if (isCounting) Tweener.addTween(this, time, from, climb.to).delay(Pause).ease(Ease.InOutCubic).onUpdate(ClimbTo).onComplete(Arrive);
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
        // the player's line begins at the lower edge, and ends in the middle
        var way = from == climb.to ? 1 : (from - place) / (from - climb.to);
        var top = float.Clamp(place - 2 + way, 0, int.Max(0, climb.people.Length - Seen));
        Put(own, place);
        foreach (var (line, final) in others) Put(line, final < climb.to ? final : final - float.Clamp(place - final + 1, 0, 1));

        void Put(LadderLineComponent line, float place)
        {
            line.SetPlace((int)MathF.Round(place) + 1);
            line.alpha = 1 - float.Clamp(float.Max(top - place, place - top - Seen + 1), 0, 1);
            line.Arrange(new(0, (place - top) * LineHeight, size.x, LineHeight));
        }
    }

    /// <summary>Whoever comes or goes does so at the edge. The player's own line is a little larger on its way.</summary>
    protected override void DrawChildren(Painter painter)
    {
        painter.PushClip(new(-Bleed, -Bleed / 4, size.x + 2 * Bleed, size.y + Bleed / 2));
        base.DrawChildren(painter);
        painter.PopClip();
    }

    private LadderLineComponent AddLine(int place)
    {
        var line = Add(new LadderLineComponent(climb.people[place], climb.sign, isOwn: place == climb.to));
        line.SetTokens(climb.people[place].tokens);
        return line;
    }

    private void Arrive()
    {
        place = climb.to;
        own.motion.ScaleTo(1);
        own.Celebrate();
        Sound.Play("reward");
        ArrangeParts();
    }
}
