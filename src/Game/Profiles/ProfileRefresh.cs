using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Asks the server for sections of the profile, one question at a time, so that no older answer comes after a newer one.</summary>
internal sealed class ProfileRefresh(LocalUser profile)
{
    private readonly List<(ProfileRequestMask sections, Action? callback)> waiting = [];
    private bool isAsking;

    public void Ask(ProfileRequestMask sections, Action? callback)
    {
        waiting.Add((sections, callback));
        if (!isAsking) AskForAll();
    }

    private void AskForAll()
    {
        isAsking = true;
        var callers = waiting.ToArray();
        waiting.Clear();
        NetworkManager.GetProfile(answer =>
        {
            isAsking = false;
            if (!answer.WithError() && answer.data != null) profile.SetInfo(answer.data);
            foreach (var (_, callback) in callers) callback?.Invoke();
            if (!isAsking && waiting.Count > 0) AskForAll();
        }, Array.Exists(callers, caller => caller.sections == ProfileRequestMask.Full)
            ? ProfileRequestMask.Full
            : callers.Aggregate(ProfileRequestMask.None, (all, caller) => all | caller.sections));
    }
}
