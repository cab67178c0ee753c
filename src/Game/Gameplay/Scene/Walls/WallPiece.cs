using KX;
using KX.Content;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Walls;

/// <summary>One piece of a wall. It shakes when the wall is hit, shows cracks, and finally lies on the ground.</summary>
internal sealed class WallPiece : Node
{
    private const float FallingTime = 0.22f;

    /// <summary>Cracked pieces are a little lower, and lean to one side.</summary>
    private const float CrackedHeight = 0.88f, CrackedLean = 6;

    private readonly Pictures pictures;
    private readonly WallLook look;
    private readonly Sprite body;
    private readonly Sprite remains;
    private readonly float crackedLean = GlobalRandom.Range(-CrackedLean, CrackedLean);
    private Spring lean;
    private float falling;

    /// <param name="ground">The layer for the fallen stones.</param>
    public WallPiece(Pictures pictures, WallLook look, Vector2 place, Node ground)
    {
        (this.pictures, this.look) = (pictures, look);
        (position, depth) = (place, place.y);
        body = Add(GroundView.CreateSprite(look.Get(pictures, WallState.Whole), Vector2.zero));
        remains = ground.Add(GroundView.CreateSprite(look.Get(pictures, WallState.Fallen), place));
        (remains.pivot, remains.active) = (new(0.5f, 0.5f), false);
        if (GlobalRandom.Range(0, 2) == 0) remains.scale *= new Vector2(-1, 1); // so that the heaps of stones look different
    }

    public WallState state { get; private set; }

    /// <param name="isSeen">Whether the player sees the change happen. Only then is a fall animated.</param>
    public void Show(WallState next, bool isSeen)
    {
        if (state == next) return;
        state = next;
        falling = next == WallState.Fallen && isSeen ? FallingTime : 0;
        if (next != WallState.Fallen) body.picture = look.Get(pictures, next);
        ApplyState();
    }

    public void Push(float strength) => lean.velocity += strength * GlobalRandom.Range(-60f, 60f);

    protected override void Update(float elapsed)
    {
        lean.Step(elapsed, 600, 0.2f);
        falling = MathF.Max(0, falling - elapsed);
        ApplyState();
    }

    private void ApplyState()
    {
        var upright = state == WallState.Fallen ? falling / FallingTime : 1;
        body.active = upright > 0;
        scale = new(1 + (1 - upright) * 0.3f, upright * (state == WallState.Whole ? 1 : CrackedHeight));
        angle = lean.value;
        if (state != WallState.Whole) angle += crackedLean;
        remains.active = state == WallState.Fallen;
        remains.alpha = 1 - upright;
    }
}

internal enum WallState
{
    Whole,
    Cracked,
    Fallen,
}

/// <summary>The pictures of a piece of wall for each of its states.</summary>
/// <param name="cover">The colour of the snow or other cover on the wall, or null.</param>
internal sealed record WallLook(PictureId picture, Color? cover)
{
    public Picture Get(Pictures pictures, WallState state) => pictures.Get(state switch
    {
        WallState.Cracked => new($"{picture}-cracked"),
        WallState.Fallen => new($"{picture}-fallen"),
        _ => picture,
    }, new(isStill: true, cover: cover));
}
