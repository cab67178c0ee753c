/*
 * Requires each emotion to have a sound, without which battles don't show it.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class EmotionRule : RecordRule<EmotionInfo>
{
    protected override void Check(EmotionInfo emotion) => Expect(!emotion.audioOnUse.isEmpty, "audioOnUse", "In a battle an emotion without a sound isn't seen either");
}
