using Stage.Particles;
using Stage.Windows;
using Stage.Windows.Components;

namespace KX;

/// <summary>Lies below a text and keeps an emitter's box fitted around the written lines: glitter on precious words.</summary>
public sealed class ParticleSystemTextBox : WindowObject
{
    private readonly Emitter particleSystem;

    public ParticleSystemTextBox(Emitter particleSystem) => this.particleSystem = Add(particleSystem);

    public TextComponent? text => parent as TextComponent;

    /// <summary>How much larger than the writing the box is.</summary>
    public Vector2 sizeOffset { get; set; }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        UpdateBox();
    }

    public void UpdateBox()
    {
        if (text is not { } written) return;
        var size = written.Measure(written.size);
        var pivot = new Vector2((int)written.textAlign / 2f, 0.5f);
        var room = written.size - size;
        particleSystem.box = size + sizeOffset;
        particleSystem.boxCenter = size / 2 + new Vector2(pivot.x * room.x, pivot.y * room.y);
    }
}
