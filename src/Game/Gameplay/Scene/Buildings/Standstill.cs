using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>The ice around a building that a skill has frozen, and the pale colours of every building that stands still.</summary>
internal sealed class Standstill : Sprite
{
    private static readonly Color cold = Color.Parse("#d3ebf8"), tired = Color.Parse("#c2bab6");

    private readonly Vector2 fullSize;
    private Spring growth;
    private float paleness;

    /// <param name="building">The extent of its picture.</param>
    public Standstill(Pictures pictures, Rect building) : base(pictures.Get("building/ice"))
    {
        (position, pivot, active) = (new(building.center.x, building.y - 0.02f * building.height), new(0.5f, 0), false);
        fullSize = new(building.width * 1.14f / size.x, building.height * 1.02f / size.y);
    }

    public bool isFrozen { get; private set; }

    /// <summary>In which the building is seen.</summary>
    public Color tint { get; private set; } = Color.white;

    public void Step(float elapsed, bool isStopped, bool isFrozen)
    {
        this.isFrozen = isFrozen;
        paleness += ((isStopped ? 1 : 0) - paleness) * float.Min(1, elapsed * 6);
        tint = Color.Lerp(Color.white, isFrozen || growth.value > 0 ? cold : tired, paleness);
        growth.target = isFrozen ? 1 : 0;
        growth.Step(elapsed, 300, isFrozen ? 0.45f : 1);
        active = growth.value > 0.05f;
        scale = new(fullSize.x * (0.6f + 0.4f * growth.value), fullSize.y * growth.value);
    }
}
