using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>Particles have to be visible, and must not accumulate for ever.</summary>
internal sealed class LandSprayValidator : RecordValidator<LandSpray>
{
    /// <summary>The longest life of a particle, in seconds.</summary>
    private const float Longest = 20;

    protected override void Check(LandSpray spray)
    {
        for (var i = 0; i < spray.layers.Length; i++)
        {
            var (layer, path) = (spray.layers[i], $"layers.{i}");
            Expect(!layer.picture.isEmpty, path, "Particles need a \"picture\"");
            Expect(layer is not { burst: 0, rate: 0 }, path, "Without a \"burst\" and a \"rate\" no particles are born");
            Expect(layer.life is { x: > 0, y: > 0 and <= Longest }, path, $"They live for more than 0 and at most {Longest} seconds");
            Expect(layer.scale is { x: >= 0, y: >= 0 and <= 10 }, path, "They are at most ten times as large as their picture");
        }
    }
}
