using KX;
using Stage.Input;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Matches;

/// <summary>A player at this machine who chooses a hero for the next match.</summary>
/// <param name="guest">The guest; null for the first person, who has the keys and the mouse, too.</param>
public sealed class Chooser(string name, PlayerInfo side, Guest? guest)
{
    private const float FarEnough = 0.6f;

    private bool isStickPushed;

    public string name { get; } = name;

    public Pad? pad => guest?.pad;

    /// <summary>The colour of their side in the match.</summary>
    public Color color => side.GetPalette()!.uiColor;

    /// <summary>Whether the player is ready. Then their marker can't move until they take it back.</summary>
    public bool isReady { get; set; }

    public HeroInfo hero
    {
        get => guest?.hero ?? HeroesManager.instance.chosen;
        set
        {
            if (isReady || value == hero) return;
            if (guest != null) guest.hero = value;
            else HeroesManager.instance.chosen = value;
        }
    }

    /// <summary>Returns the players at this machine who have a seat in the match, the first player first.</summary>
    public static Chooser[] FindAll(MapHeader map, Matching.Result match)
        => [.. Contender.FindAll(map, match).Where(contender => contender.isHere).OrderBy(contender => PeopleHere.GetPlace(contender.player.user.id))
            .Select(contender => new Chooser(contender.relation!(), contender.seat.player!, Sofa.FindGuest(contender.player.user.id)))];

    /// <summary>
    /// Reads in which direction a guest moves their marker in this frame, with y pointing down. A stick has to return to the middle before it counts
    /// again.
    /// </summary>
    public Vector2 ReadStep()
    {
        if (pad == null) return Vector2.zero;
        var (stick, wasPushed) = (pad.left, isStickPushed);
        isStickPushed = stick.magnitude >= FarEnough;
        if (isStickPushed && !wasPushed)
            return MathF.Abs(stick.x) > MathF.Abs(stick.y) ? new(MathF.Sign(stick.x), 0) : new(0, MathF.Sign(stick.y));
        return new(Read(PadButton.Right) - Read(PadButton.Left), Read(PadButton.Down) - Read(PadButton.Up));

        int Read(PadButton button) => pad.WentDown(button) ? 1 : 0;
    }
}
