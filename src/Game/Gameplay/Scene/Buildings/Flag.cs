using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>A flag in the wind. It is tied to its pole at the node's place.</summary>
internal sealed class Flag : Sprite
{
    private const int PictureCount = 8;
    private const float PicturesPerSecond = 10;

    /// <summary>Of the cloth on the pictures, from the pole to its free end.</summary>
    private const float Length = 54;

    private const float RisingTime = 0.7f;
    private const float PoleLength = 34;

    private readonly Picture[] pictures = new Picture[PictureCount];
    private readonly Vector2 top;
    private float time = GlobalRandom.Range(0f, 1f);
    private float rising = 1;

    /// <param name="pole">Where the painted flag begins and ends.</param>
    public Flag(Pictures pictures, Vector2 pole, Vector2 end)
    {
        for (var i = 0; i < PictureCount; i++) this.pictures[i] = pictures.Get($"building/flag/{i + 1}");
        pivot = new(5 / 66f, 42 / 54f);
        position = top = pole;
        picture = this.pictures[0];
        var factor = (end.x - pole.x) / Length;
        scale = new(factor, MathF.Abs(factor));
    }

    /// <summary>Frozen stiff.</summary>
    public bool isStill { get; set; }

    /// <summary>Somebody pulls it up its pole.</summary>
    public void Raise() => rising = 0;

    protected override void Update(float elapsed)
    {
        if (!isStill) time += elapsed;
        rising = MathF.Min(1, rising + elapsed / RisingTime);
        position = top - new Vector2(0, PoleLength * scale.y * (1 - rising) * (1 - rising));
        picture = pictures[(int)(time * PicturesPerSecond) % PictureCount];
    }
}
