/*
 * Checks that an emotion can be shown in menus and in battles: with a title, an icon, pictures and
 * a sound.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class EmotionValidator : RecordValidator<EmotionInfo>
{
    protected override void Check(EmotionInfo emotion)
    {
        ExpectTitleAndIcon(emotion);
        Expect(emotion.view.Length > 0, "view", "An emotion needs pictures");
        Expect(!emotion.audioOnUse.isEmpty, "audioOnUse", "Battles leave out emotions without a sound");
    }
}
