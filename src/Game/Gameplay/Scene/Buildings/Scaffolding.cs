using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>Stands before a building while builders are at work on it.</summary>
internal sealed class Scaffolding : Sprite
{
    private readonly float fullSize;
    private Spring height;

    /// <param name="building">The extent of its picture.</param>
    public Scaffolding(Pictures pictures, Rect building) : base(pictures.Get("building/scaffolding"))
    {
        (position, pivot, active) = (new(building.center.x, building.y + 0.03f * building.height), new(0.5f, 0), false);
        fullSize = building.width * 0.92f / size.x;
    }

    public bool isNeeded
    {
        set
        {
            height.target = value ? 1 : 0;
            active |= value;
        }
    }

    protected override void Update(float elapsed)
    {
        height.Step(elapsed, 260, 0.5f);
        if (height is { target: 0, value: < 0.05f }) (active, height) = (false, default); // lower, it would be a line on the ground
        scale = new(fullSize, fullSize * height.value);
    }
}
