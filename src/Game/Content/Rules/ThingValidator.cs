using VL2.Database;
using VL2.Profiles;
using VL2.UI.Popups;

namespace VL2.Content.Rules;

internal sealed class ThingValidator : RecordValidator<ThingInfo>
{
    protected override void Check(ThingInfo thing)
    {
        ExpectTitleAndIcon(thing);
        Expect(!thing.description.IsNone(), "description", "Each trophy has a story");
        Expect(!thing.wayToWin.IsNone(), "wayToWin", "Players who don't have it ask how to win it");
        Expect(thing.url == null || WebLink.CanFollow(thing.url), "url", "This is no address of a page, such as https://play.example.org");
    }
}
