/*
 * Declares types that add no members to their DatabaseItem or DataAsset bases.
 */
namespace VL2.Database
{
    public class AIComplexityInfo : DatabaseItem<AIComplexityInfo>;

    public sealed class BotFriendInfo : DatabaseItem<BotFriendInfo>;
}

namespace VL2.Database.AI
{
    public sealed class TriggerInfo : DataAsset;
}
