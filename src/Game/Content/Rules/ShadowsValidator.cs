using VL2.Database;
using VL2.Database.Shadows;

namespace VL2.Content.Rules;

/// <summary>A <see cref="ShadowsInfo"/> needs all of its curves for light and shadows. Otherwise no battle can start on maps that use it.</summary>
internal sealed class ShadowsValidator : RecordValidator<ShadowsInfo>
{
    protected override void Check(ShadowsInfo day)
    {
        Expect(day is { lightAngle: not null, shadowSize: not null, shadowColor: not null }, "shadowSize",
            "A day needs a \"lightAngle\", a \"shadowSize\" and a \"shadowColor\", from its beginning at 0 to its end at 1");
        Expect(!day.animated || day.circleTime > 0, "circleTime", "The length of the day in seconds must be above 0");
    }
}
