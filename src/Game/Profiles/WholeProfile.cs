using KX.Engine;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// Requests the whole profile again after changes. Only whole profiles are stored on this machine, so the changes would otherwise be missing after a
/// start without the server.
/// </summary>
internal sealed class WholeProfile(LocalUser profile)
{
    /// <summary>Seconds without a change before the request, so that several purchases cause a single request.</summary>
    private const double QuietTime = 3;

    /// <summary>The least seconds between two requests, because a large profile costs the server some work.</summary>
    private const double Pause = 30;

    /// <summary>When to send the request; null while the last whole profile is up to date.</summary>
    private double? time;
    private double lastQuestion = double.NegativeInfinity;

    public void OnChanged() => time = Math.Max(Frame.RealTime + QuietTime, lastQuestion + Pause);

    /// <summary>Called when a whole, current profile has arrived.</summary>
    public void OnCome() => time = null;

    public void Update()
    {
        if (Frame.RealTime >= time && !OfflineManager.IsOfflineMode()) Ask();
    }

    /// <summary>
    /// Requests the profile immediately. Needed after changes that a later start without the server must not miss, such as used random seeds of
    /// battles.
    /// </summary>
    public void Ask()
    {
        lastQuestion = Frame.RealTime;
        time = lastQuestion + Pause; // repeats the request if no answer comes
        NetworkManager.GetProfile(answer =>
        {
            if (answer is { error: null, data: { } whole }) profile.SetInfo(whole, answer.i);
        }, ProfileRequestMask.Full);
    }
}
