using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>Each style of ground needs trees, undergrowth, and colours for its patches.</summary>
internal sealed class GroundStyleValidator : RecordValidator<GroundStyle>
{
    protected override void Check(GroundStyle style)
    {
        Expect(style.tones.Length > 0, "tones", "A style needs at least one colour for the patches on the ground");
        Expect(style is { trees: [_, ..], undergrowth: [_, ..] }, "trees", "A style needs both \"trees\" and \"undergrowth\"");
    }
}
