/*
 * Checks the pictures of a unit for every type of clip, so a new value in AnimationClipType is
 * demanded of all units at once, and checks that the animations for walking and changing level are
 * there.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class UnitValidator : RecordValidator<UnitInfo>
{
    protected override void Check(UnitInfo unit)
    {
        foreach (var type in Enum.GetValues<UnitInfoAnimated.AnimationClipType>()) CheckPictures(unit.animatedInfoSource, type);
        Expect(unit.animations is { walk: not null, upgrading: not null, downgrading: not null }, "animations",
            "A unit must be able to walk, upgrade and downgrade");
    }

    private void CheckPictures(UnitInfoAnimated? pictures, UnitInfoAnimated.AnimationClipType type)
    {
        // Without pictures this is an empty animation, which the first check reports.
        var animation = pictures?.GetAnimation(type) ?? default;
        Expect(animation.textures?.Length is 1 or 3, "animatedInfoSource",
            $"{type} needs three pictures, from behind, from the side and from the front, or one for all");
        // Skipped if there are no textures, so that a missing animation is reported once, not
        // twice.
        Expect(animation.textures == null || animation is { speed: > 0, framesCount: > 0 },
            "animatedInfoSource", $"The animation {type} needs a speed and a number of frames above 0");
    }
}
