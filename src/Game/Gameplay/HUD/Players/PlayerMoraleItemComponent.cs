using KX;
using KX.Content;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.HUD;

/// <summary>One star of morale. Its hollow fills from the left, and it hops when it is complete.</summary>
internal sealed class PlayerMoraleItemComponent : Node
{
    private const float Side = 20;

    private static readonly PictureId hollow = "morale/hollow";
    private static readonly Rect place = new(-Side / 2, -Side / 2, Side, Side);

    private float? fill;
    private Spring hop = new(1);

    public PictureId picture { get; set; }

    /// <param name="value">1 is a full star.</param>
    /// <param name="starOff">A full star has been lost.</param>
    /// <returns>Whether the star has become full. The first value changes nothing.</returns>
    public bool SetValue(float value, out bool starOff)
    {
        starOff = fill >= 1 && value < 1;
        var isWon = fill < 1 && value >= 1;
        if (isWon || starOff) hop.velocity = isWon ? 20 : -12;
        fill = value;
        return isWon;
    }

    protected override void Update(float elapsed)
    {
        hop.Step(elapsed, 400, 0.3f);
        scale = Vector2.one * hop.value;
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(painter.pictures.Get(hollow), place, Color.white, Color.white);
        if (fill is not > 0) return;
        if (fill < 1) painter.PushClip(place with { width = Side * fill.Value });
        painter.Draw(painter.pictures.Get(picture), place, Color.white, Color.white);
        if (fill < 1) painter.PopClip();
    }
}
