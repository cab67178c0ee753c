/*
 * Checks that a visual effect has layers, and that each of them can be seen: with a picture,
 * particles if it is a spray, and a duration if it plays after the end.
 */
using VL2.Database;
using VL2.Database.Skills;

namespace VL2.Content.Rules.Skills;

internal sealed class SkillVisualEffectValidator : RecordValidator<SkillVisualEffect>
{
    protected override void Check(SkillVisualEffect effect)
    {
        Expect(effect.layers.Length > 0, "layers", "An effect needs layers");
        for (var i = 0; i < effect.layers.Length; i++)
        {
            var (layer, path) = (effect.layers[i], $"layers.{i}");
            Expect(!layer.picture.isEmpty, path, "A layer needs a \"picture\"");
            Expect(layer is not EffectSpray { burst: 0, rate: 0 }, path, "Without a \"burst\" and a \"rate\" no particles are born");
            // A negative "lasts" is accepted only for layers that don't wait for the end.
            Expect(!layer.afterEnd || layer.lasts >= 0, path, "After its end an effect goes on for no time: say how long the layer \"lasts\"");
        }
    }
}
