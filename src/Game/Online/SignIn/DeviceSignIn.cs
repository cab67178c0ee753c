using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Signs the player in without asking anything: the server recognises their device, or the token of their last sign-in.</summary>
public static class DeviceSignIn
{
    /// <summary>
    /// Whether the game is connected to the server that the player has chosen, and not still to the last one. That must not get the player's secret
    /// for the next server, and least of all the one for their own.
    /// </summary>
    private static bool isThere
    {
        get
        {
            var reached = UsersManager.context.server;
            return ChosenServer.address is { } chosen ? chosen == reached : reached is not { IsLoopback: false };
        }
    }

    /// <summary>Whether another machine has taken over the player, but they haven't arrived there. The next sign-in brings them back.</summary>
    public static bool comesBack { get; set; }

    public static void Authenticate(Action<ResponseData<AuthResponseTO>> callback)
    {
        if (ChosenServer.access is { } access)
        {
            NetworkManager.instance.connector.token = access;
            callback(new(new()));
        }
        else if (DeviceSecret.isOutOfReach)
        {
            const string Reason = "The secret that proves who plays can't be read";
            callback(new() { error = new() { code = ErrorCode.INTERNAL_ERROR, key = Problem.CantSave, text = Reason } });
        }
        else if (ChosenServer.address is { } server) ServerIdentity.Recognize(server, EnterIfClear);
        else EnterAsGuest(callback);

        void EnterIfClear(Error? error)
        {
            if (error != null) callback(new() { error = error });
            else EnterAsGuest(callback);
        }
    }

    /// <summary>Signs the player in, and then requests their profile.</summary>
    public static void Enter(Action<ResponseData<ProfileResponseTO>> callback) => Authenticate(signIn =>
    {
        if (signIn.WithError()) callback(new() { error = signIn.error });
        else NetworkManager.GetProfile(callback, ProfileRequestMask.Full);
    });

    private static void EnterAsGuest(Action<ResponseData<AuthResponseTO>> callback)
    {
        if (!isThere)
        {
            callback(new() { error = new() { code = ErrorCode.TIMEOUT, text = "The player is on their way to another server" } });
            return;
        }
        NetworkManager.AuthGuest(DeviceSecret.Get(ChosenServer.address), callback, comesBack);
        comesBack = false;
    }
}
