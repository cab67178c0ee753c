using KX.Engine;
using VL2.Managers.Multiplayer;

namespace VL2.Notifications;

/// <summary>
/// Tells that somebody waits for the people of their last match. Who still fights there hears of it afterwards, unless it is too late then.
/// </summary>
internal sealed class NotificationRematch(NotificationSender sender) : NotificationText(sender, "Notifications|WantsAgain")
{
    private const double LongestRead = 8;

    private readonly double end = Frame.RealTime + MatchPreparation.LongestSearch;

    public override float timeToRead => (float)Math.Clamp(end - Frame.RealTime, 0, LongestRead);
}
