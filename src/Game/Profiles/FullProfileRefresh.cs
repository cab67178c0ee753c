using KX.Engine;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// Requests the whole profile again after parts of it have changed. Only whole profiles are stored on this machine. Without a new one, the changes
/// would be missing at the next start without the server.
/// </summary>
internal sealed class FullProfileRefresh(LocalUser profile)
{
    /// <summary>Seconds without a change before the request, so that several purchases cause a single request.</summary>
    private const double QuietTime = 3;

    /// <summary>Seconds that must pass after a request before changes cause another one. A large profile costs the server some work.</summary>
    private const double Pause = 30;

    /// <summary>When to send the next request; null if none is needed.</summary>
    private double? time;
    private double lastQuestion = double.NegativeInfinity;

    public void OnChanged() => time = Math.Max(Frame.RealTime + QuietTime, lastQuestion + Pause);

    /// <summary>Called when a whole, current profile has arrived.</summary>
    public void OnReceived() => time = null;

    public void Update()
    {
        if (Frame.RealTime >= time && !OfflineManager.IsOfflineMode()) Ask();
    }

    /// <summary>
    /// Requests the whole profile immediately. This is necessary after campaign battles, because the profile contains the random seeds for the next
    /// battles.
    /// </summary>
    public void Ask()
    {
        lastQuestion = Frame.RealTime;
        time = lastQuestion + Pause; // repeats the request if no answer comes
        NetworkManager.GetProfile(response =>
        {
            if (response is { error: null, data: { } whole }) profile.SetInfo(whole, response.i);
        }, ProfileRequestMask.Full);
    }
}
