using System.Collections;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Accounts;

/// <summary>Leads the player to their server, and asks there who they are. When that fails, a window offers the ways out.</summary>
/// <param name="own">The server that comes with the game.</param>
public sealed class SignIn(IOwnServer own)
{
    /// <summary>After this a server counts as one that doesn't answer. On a very busy machine that of the game needs its time to start.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10), patienceWithOwn = TimeSpan.FromMinutes(2);

    private Error? error;

    /// <summary>What the server knows of the player, once the routine has ended.</summary>
    public ResponseData<ProfileResponseTO> profile { get; private set; } = null!;

    public IEnumerator Run()
    {
        while (true)
        {
            yield return FindServer();
            if (error == null) yield return Enter();
            if (error == null) yield break;
            if (error.code == ErrorCode.NOT_AUTHORIZED && ChosenServer.access != null)
            {
                ChosenServer.access = null; // it has run out, so the server wants to hear the password again
                continue;
            }
            Log.Warning($"Nobody could be signed in: {error.code}");
            yield return LetChoose();
        }
    }

    private IEnumerator FindServer()
    {
        error = PlayerPrefs.areOutOfReach ? Fail(Problem.Newer) : null;
        if (error != null || OfflineManager.IsOfflineMode()) yield break;
        UsersManager.LoadContext(ChosenServer.address); // whatever comes now, nobody asks the last one
        if (ChosenServer.address != null) yield break;
        var server = own.Find();
        server.ContinueWith(_ => Application.Wake(), TaskScheduler.Default);
        yield return WaitUntil(() => server.IsCompleted);
        if (server.IsCompletedSuccessfully) UsersManager.LoadContext(server.Result);
        else if (server.Exception?.GetBaseException() is { } fault)
            error = Fail(fault is NewerFormException ? Problem.Newer : Problem.CantSave, fault.Message);
        else error = new() { code = ErrorCode.TIMEOUT };
    }

    private static Error Fail(string key, string? text = null) => new() { code = ErrorCode.INTERNAL_ERROR, key = key, text = text };

    private IEnumerator Enter()
    {
        ResponseData<ProfileResponseTO>? answer = null;
        DeviceSignIn.Authenticate(signIn =>
        {
            if (signIn.WithError()) answer = new() { error = signIn.error };
            else NetworkManager.GetProfile(received => answer = received, ProfileRequestMask.Full);
        });
        yield return WaitUntil(() => answer != null);
        error = answer == null ? new() { code = ErrorCode.TIMEOUT } : answer.error;
        if (answer?.data != null) profile = answer;
    }

    /// <summary>But not for ever.</summary>
    private static IEnumerator WaitUntil(Func<bool> hasHappened)
    {
        var (start, longest) = (HttpSender.clock.GetTimestamp(), ChosenServer.address == null ? patienceWithOwn : patience);
        while (!hasHappened() && HttpSender.clock.GetElapsedTime(start) < longest) yield return null;
    }

    private IEnumerator LetChoose()
    {
        if (MovedAway.Is(error!))
        {
            yield return MovedAway.Ask(error!);
            yield break;
        }
        int? way = null;
        if (error!.code == ErrorCode.WRONG_AUTH) WindowSystem.Show<LoginScreen>(null, chosen => way = chosen);
        else WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart: true), chosen => way = chosen);
        while (way == null) yield return null;
        if (way == (int)InternalErrorScreen.Way.Quit) Application.Quit();
        if (way != (int)InternalErrorScreen.Way.PlayOn) yield break;
        OfflineManager.SetOfflineMode(true);
        if (ChosenServer.address == null) Coroutines.Run(FindLater(), LocalSocialManager.instance);
    }

    /// <summary>
    /// The server that comes with the game goes on trying to start. From then on the <see cref="OfflineManager"/> can reach it.
    /// </summary>
    private IEnumerator FindLater()
    {
        Task<Uri> server;
        do
        {
            server = own.Find();
            do yield return null;
            while (!server.IsCompleted);
        }
        while (!server.IsCompletedSuccessfully);
        UsersManager.LoadContext(server.Result);
    }
}
