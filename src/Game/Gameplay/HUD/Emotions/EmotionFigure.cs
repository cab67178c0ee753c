using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>The face of an emotion, standing on its lower edge, and what comes out of it.</summary>
internal sealed class EmotionFigure : Node
{
    public const float Side = 48;

    private Spray? spray;
    private Emitter[] emitters = [];

    public EmotionFigure() => (size, pivot) = (new(Side, Side), new(0.5f, 1));

    public EmotionInfo? info { get; set; }

    public Look look { get; set; }

    /// <summary>Of the helmet.</summary>
    public Color ownerColor { get; set; } = Color.white;

    /// <summary>From 0 to 1: which of the pictures is seen.</summary>
    public float moment { get; set; }

    /// <summary>Lets tears, steam and the like come out at these places, to both sides.</summary>
    public void Emit(Spray? spray, params Vector2[] places)
    {
        if (this.spray != spray)
        {
            foreach (var emitter in emitters) emitter.Destroy();
            this.spray = spray;
            emitters = [.. places.Select(place => Add(new Emitter(spray!) { position = place, scale = new(place.x < 0 ? -1 : 1, 1) }))];
        }
        foreach (var emitter in emitters) emitter.Play();
    }

    protected override void Draw(Painter painter)
    {
        if (info is not { view.Length: > 0 }) return;
        var picture = info.view[(int)(moment * info.view.Length) % info.view.Length];
        painter.Draw(painter.pictures.Get(picture), rect, Color.white, ownerColor, look);
    }
}
