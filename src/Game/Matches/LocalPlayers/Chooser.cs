using KX;
using Stage.Input;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Matches;

/// <summary>A player at this machine who chooses a hero for the next match.</summary>
/// <param name="guest">The guest; null for the first player, who can also use the keyboard and the mouse.</param>
public sealed class Chooser(string name, PlayerInfo side, LocalGuest? guest)
{
    private const float FarEnough = 0.6f;

    private bool isStickPushed;

    public string name { get; } = name;

    public Pad? pad => guest?.pad;

    /// <summary>The colour of the player's side in the match.</summary>
    public Color color => side.GetPalette()!.uiColor;

    /// <summary>Whether the player is ready. A ready player can't choose another hero.</summary>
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
        => [.. Contender.FindAll(map, match).Where(contender => contender.isLocal)
            .OrderBy(contender => LocalPlayerIds.GetIndex(contender.player.user.id))
            .Select(contender => new Chooser(contender.relation!(), contender.seat.player!, LocalPlayers.FindGuest(contender.player.user.id)))];

    /// <summary>
    /// Returns the direction in which a guest moves their marker in this frame, with y pointing down. A held stick counts only once.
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
