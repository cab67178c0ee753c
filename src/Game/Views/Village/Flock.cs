using KX;
using Stage.Scene;

namespace VL2.Views;

/// <summary>Some birds that ride on every second gust from one edge of the landscape to the other.</summary>
internal sealed class Flock : Node
{
    private const int Count = 4;
    private const float WingBeats = 22;

    public Flock()
    {
        active = false;
        for (var i = 0; i < Count; i++)
        {
            var (row, side) = ((i + 1) / 2, i % 2 * 2 - 1);
            Add(new Cutout("effect/bird-up") { position = new(-44 * row, 20 * side * row) });
        }
    }

    public void Fly(Vector2 land, Breeze breeze)
    {
        active = breeze.count % 2 == 1;
        if (!active) return;
        position = new(land.x * (1.15f * breeze.progress - 0.05f), land.y * (0.34f - 0.16f * breeze.progress));
        scale = Vector2.one * float.Clamp(land.y / 500, 0.5f, 0.9f);
        for (var i = 0; i < Count; i++)
        {
            var isWingUp = (int)(breeze.progress * WingBeats + i * 0.6f) % 2 == 0;
            ((Cutout)Children[i]).picture = isWingUp ? "effect/bird-up" : "effect/bird-down";
        }
    }
}
