using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Now and then a few birds cross the land, with their shadows below them.</summary>
public sealed class Birds : Node
{
    private const float Speed = 170, Height = 170, LongestPause = 25;

    private readonly Swarm swarm;
    private readonly Picture shadow;
    private readonly Picture[] wings;
    private readonly Rect land;
    private Vector2 leader;
    private float direction;
    private int count;
    private float time;

    /// <param name="land">They come from beyond it.</param>
    public Birds(Pictures pictures, Rect land)
    {
        this.land = land;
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
        for (var i = 0; i < count; i++) Fly(i);
        if (direction * leader.x > land.xMax + 200) SetOut();
    }

    /// <summary>From beyond one edge of the land to the other. The farther away they start, the later they are seen.</summary>
    private void SetOut()
    {
        direction = GlobalRandom.Range(0, 2) * 2 - 1;
        count = GlobalRandom.Range(1, 6);
        var away = land.xMax + GlobalRandom.Range(0, LongestPause) * Speed;
        leader = new(-direction * away, GlobalRandom.Range(-500f, 600f));
    }

    /// <summary>The others follow the leader in two rows.</summary>
    private void Fly(int index)
    {
        var (behind, side) = ((index + 1) / 2, index % 2 * 2 - 1);
        var place = leader + new Vector2(-direction * 58 * behind, side * 34 * behind);
        var wingBeat = (int)(time * 4.8f + index * 0.6f) % wings.Length;
        var ground = place - new Vector2(0, Height);
        swarm.Add(new Quad { picture = shadow, position = ground, scale = Vector2.one, color = Color.white.WithAlpha(0.6f) });
        swarm.Add(new Quad { picture = wings[wingBeat], position = place, scale = new(direction, 1), color = Color.white });
    }
}
