namespace Server.Battles;

/// <summary>Limits how much somebody may say. After a silence all that has waited on the way can come at once.</summary>
/// <param name="getTime">The time in milliseconds.</param>
internal sealed class Allowance(Func<long> getTime, int perSecond, int atOnce)
{
    private float left = atOnce;
    private long last = getTime();

    /// <param name="rest">How much has to be left for others.</param>
    /// <returns>Whether it may be heard.</returns>
    public bool Take(int cost = 1, float rest = 0)
    {
        var now = getTime();
        left = float.Min(atOnce, left + (now - last) * perSecond / 1000f);
        last = now;
        if (left < cost + rest) return false;
        left -= cost;
        return true;
    }
}
