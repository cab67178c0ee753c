using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Signs the player in without asking them anything. The server recognises them by the secret of their device or by the token of their last sign-in.
/// </summary>
public static class DeviceSignIn
{
    /// <summary>
    /// Whether the game already uses the server that the player has chosen, and no longer the previous one. The previous server must not get the
    /// player's secret or token for the new one.
    /// </summary>
    private static bool usesChosenServer
    {
        get
        {
            var reached = UsersManager.context.server;
            return ChosenServer.address is { } chosen ? chosen == reached : reached is not { IsLoopback: false };
        }
    }

    private static ResponseData<AuthResponseTO> onTheWay
        => new() { error = new() { code = ErrorCode.TIMEOUT, text = "The player is on their way to another server" } };

    /// <summary>
    /// Whether the player wants to continue on this machine, although another machine has fetched their account. The next sign-in reports this to the
    /// server.
    /// </summary>
    public static bool reclaimsAccount { get; set; }

    public static void Authenticate(Action<ResponseData<AuthResponseTO>> callback)
    {
        if (!usesChosenServer) callback(onTheWay);
        else if (ChosenServer.access is { } access)
        {
            NetworkManager.instance.connector.token = access;
            callback(new(new()));
        }
        else if (DeviceSecret.isUnreadable)
        {
            const string Reason = "The secret that proves who plays can't be read";
            callback(new() { error = new() { code = ErrorCode.INTERNAL_ERROR, key = ErrorExplanation.CantSave, text = Reason } });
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
        if (!usesChosenServer)
        {
            callback(onTheWay);
            return;
        }
        NetworkManager.AuthGuest(DeviceSecret.Get(ChosenServer.address), callback, reclaimsAccount);
        reclaimsAccount = false;
    }
}
