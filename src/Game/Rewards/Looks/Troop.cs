using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Scene.Units;

namespace VL2.Rewards;

/// <summary>Some soldiers who march on the spot. Now and then they turn, so that one sees them from all sides.</summary>
internal sealed class Troop : Node
{
    private const float UnitSize = 150, StepsPerSecond = 1.3f, Pause = 3.2f;

    /// <summary>Towards whoever looks, to the side, away, and to the other side.</summary>
    private static readonly int[] orientations = [4, 2, 0, 6];

    /// <summary>Where they stand, those behind first.</summary>
    private static readonly Vector2[] places = [new(-62, 34), new(62, 34), new(-112, -4), new(112, -4), new(0, -22)];

    private readonly Swarm soldiers;
    private UnitLook? look;
    private Color owner;
    private float time;

    public Troop() => soldiers = Add(new Swarm());

    public void SetInfo(Pictures pictures, UnitInfo unit, Color owner)
    {
        (look, this.owner, time) = (new(pictures, unit, UnitSize), owner, 0);
        March();
    }

    public void Leave()
    {
        look = null;
        soldiers.Clear();
    }

    /// <summary>At once, for somebody who wants to see them from the next side.</summary>
    public void Turn() => time = (MathF.Floor(time / Pause) + 1) * Pause;

    protected override void Update(float elapsed)
    {
        if (look == null || LastDevice.isIdle) return;
        time += elapsed;
        March();
    }

    private void March()
    {
        soldiers.Clear();
        var orientation = orientations[(int)(time / Pause) % orientations.Length];
        foreach (var (index, place) in places.Index())
        {
            var soldier = look!.March(orientation, time * StepsPerSecond % 1, offset: index % 2, weapon: 0);
            soldiers.Add(soldier with { position = soldier.position + place, owner = owner, color = Color.white });
        }
    }
}
