using KX.Engine;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// Asks for the whole profile once more when something in it has changed. The game keeps only such an answer for a start without the server, where
/// the player would otherwise miss what they have got since the last one.
/// </summary>
internal sealed class WholeProfile(LocalUser profile)
{
    /// <summary>Seconds without a change, so that one question serves whoever buys several things.</summary>
    private const double QuietTime = 3;

    /// <summary>Seconds between two questions: whoever has played for long has a profile that costs the server some work.</summary>
    private const double Pause = 30;

    /// <summary>When to ask; null as long as the last whole profile says all.</summary>
    private double? time;
    private double lastQuestion = double.NegativeInfinity;

    public void OnChanged() => time = Math.Max(Frame.RealTime + QuietTime, lastQuestion + Pause);

    /// <summary>Notes that a whole profile has come that says all.</summary>
    public void OnCome() => time = null;

    public void Update()
    {
        if (Frame.RealTime >= time && !OfflineManager.IsOfflineMode()) Ask();
    }

    /// <summary>Asks at once: for what a start without the server could do harm, such as numbers of battles that have counted.</summary>
    public void Ask()
    {
        lastQuestion = Frame.RealTime;
        time = lastQuestion + Pause; // unless an answer comes
        NetworkManager.GetProfile(answer =>
        {
            if (answer is { error: null, data: { } whole }) profile.SetInfo(whole, answer.i);
        }, ProfileRequestMask.Full);
    }
}
