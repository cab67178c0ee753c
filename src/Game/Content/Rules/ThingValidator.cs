/*
 * Checks that a trophy has its texts and icon, and that its link, if there is one, can be
 * followed.
 */
using VL2.Database;
using VL2.Profiles;
using VL2.UI.Popups;

namespace VL2.Content.Rules;

internal sealed class ThingValidator : RecordValidator<ThingInfo>
{
    protected override void Check(ThingInfo thing)
    {
        ExpectTitleAndIcon(thing);
        Expect(!thing.description.IsNone(), "description", "The description is missing: each trophy needs one");
        Expect(!thing.wayToWin.IsNone(), "wayToWin", "The text that explains how to win it is missing");
        // The link is optional: null passes, but an empty text goes to CanFollow.
        Expect(thing.url == null || WebLink.CanFollow(thing.url), "url", "This isn't the address of a web page, such as https://play.example.org");
    }
}
