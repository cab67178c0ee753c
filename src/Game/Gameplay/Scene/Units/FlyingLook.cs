using Stage.Drawing;
using VL2.Database;

namespace VL2.Gameplay.Scene.Units;

/// <summary>What carries units through the air. It beats twice a second, and each unit has a beat of its own.</summary>
internal sealed class FlyingLook(Pictures pictures, UnitInfoFlying flying)
{
    private const float Beats = 2.2f;

    /// <summary>Enough to lie before or behind a unit, and not yet another one.</summary>
    private const float Step = 0.01f;

    private readonly Picture[] up = Array.ConvertAll(flying.texturesFly1, id => pictures.Get(id));
    private readonly Picture[] down = Array.ConvertAll(flying.texturesFly2, id => pictures.Get(id));

    public readonly Picture? shadow = flying.texturesFlyShadow is [var id, ..] ? pictures.Get(id) : null;

    /// <param name="body">The unit itself.</param>
    /// <param name="time">In seconds.</param>
    /// <param name="number">Any number of the unit's own.</param>
    public Quad Carry(in Quad body, int orientation, float time, int number)
    {
        var beat = (time * Beats + number * 0.37f) % 1;
        var view = UnitClip.GetView(orientation);
        var pictures = beat < 0.5f ? up : down;
        return body with
        {
            picture = pictures[int.Min(view, pictures.Length - 1)],
            owner = body.owner,
            depth = body.depth + (view == 0 ? -Step : Step), // on the back
        };
    }
}
