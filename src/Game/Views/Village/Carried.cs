using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;

namespace VL2.Views;

/// <summary>
/// What is in the air, moved by a <see cref="Breeze"/> instead of by time. When that is over, it hangs there as in a picture, and costs nothing.
/// </summary>
internal sealed class Carried(Spray spray) : Node
{
    /// <summary>Against the pace on the lands of battles: a gust is short.</summary>
    private const float Pace = 2.5f;

    /// <summary>No part of the tree: there time would move it. On lands y goes up.</summary>
    private readonly Emitter emitter = new(spray) { scale = new(1, -1), randomSeed = 3 };

    /// <summary>As it is after so many seconds.</summary>
    public void Begin(float seconds) => emitter.Simulate(seconds, restart: true);

    public void Blow(float wind) => emitter.Simulate(wind * Pace, restart: false);

    protected override void Draw(Painter painter) => emitter.DrawTree(painter);
}
