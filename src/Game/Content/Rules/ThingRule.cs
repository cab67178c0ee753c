/*
 * Checks that a trophy has a title, an icon, a story and a text on how to win it.
 */
using VL2.Database;
using VL2.Profiles;

namespace VL2.Content.Rules;

internal sealed class ThingRule : RecordRule<ThingInfo>
{
    protected override void Check(ThingInfo thing)
    {
        ExpectTitleAndIcon(thing);
        Expect(!thing.description.IsNone(), "description", "Each trophy has a story");
        Expect(!thing.wayToWin.IsNone(), "wayToWin", "Who doesn't have it asks how to win it");
    }
}
