/*
 * Checks that a resource has all that players see of it: title, icon and description.
 */
using VL2.Database;
using VL2.Profiles;

namespace VL2.Content.Rules;

internal sealed class GameResourceValidator : RecordValidator<GameResourceInfo>
{
    protected override void Check(GameResourceInfo resource)
    {
        ExpectTitleAndIcon(resource);
        Expect(!resource.description.IsNone(), "description", "The text that explains it to players is missing");
    }
}
