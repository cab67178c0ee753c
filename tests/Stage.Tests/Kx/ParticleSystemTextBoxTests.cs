/*
 * Checks that ParticleSystemTextBox fits an emitter's box to the measured text, wherever the
 * alignment puts it in the component.
 */
using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Windows.Components;

namespace Stage.Tests.Kx;

public class ParticleSystemTextBoxTests
{
    [Theory]
    [InlineData(TextAlign.Left, 0)]
    [InlineData(TextAlign.Center, 0.5f)]
    [InlineData(TextAlign.Right, 1)]
    public void TheBoxLiesAroundTheWriting(TextAlign align, float share)
    {
        var emitter = new Emitter(new Spray("spark"));
        var text = new TextComponent { textAlign = align, size = new(300, 60) };
        text.SetValue("Crown");
        text.Add(new ParticleSystemTextBox(emitter) { sizeOffset = new(8, 4) }).UpdateBox();

        var written = text.Measure(text.size);
        Assert.True(emitter.box == written + new Vector2(8, 4));
        // For a text 100 wide, the centres would be 50, 150 and 250 of 300; sizeOffset widens the
        // box without moving it.
        Assert.True(emitter.boxCenter == new Vector2(written.x / 2 + share * (300 - written.x), 30));
    }
}
