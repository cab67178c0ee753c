using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Now and then a few birds cross the land, with their shadows below them.</summary>
public sealed class Birds : Node
{
    private const float Speed = 170, Height = 170, LongestPause = 25;

    private readonly Swarm swarm;
    private readonly Picture shadow;
    private readonly Picture[] wings;
    private Vector2 leader;
    private float direction;
    private int count;
    private float time;

    public Birds(Pictures pictures)
    {
        swarm = Add(new Swarm());
        shadow = pictures.Get("effect/shadow");
        wings = [pictures.Get("effect/bird-up"), pictures.Get("effect/bird-down")];
        SetOut();
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        leader += new Vector2(direction * Speed * elapsed, 12 * elapsed);
        swarm.Clear();
        for (var i = 0; i < count; i++) Fly(leader + new Vector2(-direction * 58 * ((i + 1) / 2), (i % 2 * 2 - 1) * 34 * ((i + 1) / 2)), time * 2.4f + i * 0.3f);
        if (direction * leader.x > GroundFrame.land.xMax + 200) SetOut();
    }

    /// <summary>From beyond one edge of the land to the other. The farther away they start, the longer it takes until somebody sees them.</summary>
    private void SetOut()
    {
        direction = GlobalRandom.Range(0, 2) * 2 - 1;
        count = GlobalRandom.Range(1, 6);
        leader = new(-direction * (GroundFrame.land.xMax + GlobalRandom.Range(0, LongestPause) * Speed), GlobalRandom.Range(-500f, 600f));
    }

    private void Fly(Vector2 place, float wingBeat)
    {
        var quad = new Quad { picture = shadow, position = place - new Vector2(0, Height), scale = Vector2.one, color = Color.white.WithAlpha(0.6f), owner = Color.white };
        swarm.Add(quad);
        swarm.Add(quad with { picture = wings[(int)(wingBeat * 2) % 2], position = place, scale = new(direction, 1), color = Color.white });
    }
}
