using KX;
using KX.Content;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.UI.Gameplay.HUD;

/// <summary>One star of morale. It grows in its hollow, and hops when it is complete.</summary>
internal sealed class PlayerMoraleItemComponent : Node
{
    private const float Side = 20;

    private static readonly PictureId hollow = "morale/hollow";
    private static readonly Rect place = new(-Side / 2, -Side / 2, Side, Side);

    private float? fill;
    private Spring growth;

    public PictureId picture { get; set; }

    /// <param name="value">1 is a full star.</param>
    /// <param name="starOff">A full star has been lost.</param>
    /// <returns>Whether the star has become full. The first value changes nothing.</returns>
    public bool SetValue(float value, out bool starOff)
    {
        starOff = fill >= 1 && value < 1;
        var isWon = fill < 1 && value >= 1;
        if (isWon) growth.velocity = 12;
        if (fill == null) growth = new(value);
        growth.target = value;
        fill = value;
        return isWon;
    }

    protected override void Update(float elapsed) => growth.Step(elapsed, 400, 0.4f);

    protected override void Draw(Painter painter)
    {
        painter.Draw(painter.pictures.Get(hollow), place, Color.white, Color.white);
        var side = Side * growth.value;
        if (side > 1) painter.Draw(painter.pictures.Get(picture), new(-side / 2, -side / 2, side, side), Color.white, Color.white);
    }
}
