using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>Each style of ground needs trees, undergrowth, and colours for its patches.</summary>
internal sealed class GroundStyleValidator : RecordValidator<GroundStyle>
{
    protected override void Check(GroundStyle style)
    {
        Expect(style.tones.Length > 0, "tones", "Which patches lie on the ground? A country needs at least one colour for them");
        Expect(style is { trees: [_, ..], undergrowth: [_, ..] }, "trees",
            "Which trees grow here, and what between them? Each country needs both");
    }
}
