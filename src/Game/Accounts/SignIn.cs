using System.Collections;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Accounts;

/// <summary>Connects to the server and signs in. If that fails, a window offers alternatives.</summary>
/// <param name="own">The server that is part of the game.</param>
/// <param name="onStep">Called once for each completed step.</param>
public sealed class SignIn(IEmbeddedServer own, Action<string> onStep)
{
    /// <summary>The timeouts for another server and for the local one. The local server may start slowly on a busy machine.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(10), localTimeout = TimeSpan.FromMinutes(2);

    private readonly HashSet<string> steps = [];
    private Error? error;

    /// <summary>One more than the number of attempts that timed out.</summary>
    private int tries = 1;

    /// <summary>The timeout for an answer. For another server it gets longer after each timeout, in case that server is slow.</summary>
    private TimeSpan currentTimeout => ChosenServer.address == null ? localTimeout : timeout * tries;

    /// <summary>Whether the records are loaded. Until then, a slow machine may not process answers in time.</summary>
    public bool areRecordsThere { get; set; }

    /// <summary>Describes the sign-in and its last error, for error reports.</summary>
    public string progress => error == null ? "MainLoader: SignIn" : $"MainLoader: SignIn. Error: {error.key ?? $"{error.code}"}";

    /// <summary>The player's profile; available after <see cref="Run"/> has ended.</summary>
    public ResponseData<ProfileResponseTO> profile { get; private set; } = null!;

    public IEnumerator Run()
    {
        while (true)
        {
            yield return FindServer();
            Pass("connection_checked");
            if (error == null && !OfflineManager.IsOfflineMode())
            {
                yield return FollowContent();
                Pass("entry_point_passed");
            }
            Pass("check_server_passed");
            if (error == null) yield return Enter();
            if (error == null) yield return FetchProfile();
            if (error == null) yield break;
            if (error.code == ErrorCode.NOT_AUTHORIZED && ChosenServer.access != null)
            {
                ChosenServer.access = null; // the server has rejected the token, so the player needs the password again
                continue;
            }
            Log.Warning($"Signing in failed: {error.code}");
            BugReportManager.SendProgress(progress); // sent with the next start, in case the player gives up here
            if (error.code == ErrorCode.TIMEOUT) tries++;
            yield return LetChoose();
        }
    }

    /// <summary>Reports a completed step. With several attempts, each step is reported only once.</summary>
    private void Pass(string step)
    {
        if (error == null && steps.Add(step)) onStep(step);
    }

    private IEnumerator FindServer()
    {
        error = PlayerPrefs.areFromNewerVersion ? Fail(ErrorExplanation.NewerVersion) : null;
        if (error != null || OfflineManager.IsOfflineMode()) yield break;
        UsersManager.LoadContext(ChosenServer.address); // so that no request goes to the previous server
        if (ChosenServer.address != null) yield break;
        var server = new AsyncRequestOperation<Uri>(own.Find());
        yield return WaitFor(server);
        if (!server.IsDone) error = new() { code = ErrorCode.TIMEOUT };
        else if (server.Error is { } exception) error = Fail(FindProblem(exception), exception.Message);
        else UsersManager.LoadContext(server.answer);
    }

    private static string FindProblem(Exception exception) => exception switch
    {
        NewerFormatException => ErrorExplanation.NewerVersion,
        InvalidDataException => ErrorExplanation.Content,
        _ => ErrorExplanation.CantSave,
    };

    private static Error Fail(string key, string? text = null) => new() { code = ErrorCode.INTERNAL_ERROR, key = key, text = text };

    /// <summary>Downloads the server's changes to the game's content if there are new ones.</summary>
    private IEnumerator FollowContent()
    {
        AsyncRequestOperation<ResponseData<EntryPointResponseTO>> entry;
        bool isSilent, wasBusy;
        do
        {
            var start = ConnectionClock.source.GetTimestamp();
            entry = new(onAnswer => NetworkManager.EntryPoint(onAnswer, (int)currentTimeout.TotalSeconds));
            while (!entry.IsDone && !areRecordsThere) yield return null;
            wasBusy = ConnectionClock.source.GetElapsedTime(start) > currentTimeout / 2;
            yield return WaitFor(entry);
            isSilent = !entry.IsDone || entry.answer.error?.code == ErrorCode.TIMEOUT;
        }
        while (isSilent && wasBusy && entry.IsDone); // after a timeout, repeats the call if loading the records took most of the time
        if (isSilent) error = new() { code = ErrorCode.TIMEOUT };
        else if (entry.answer.data is { } server) yield return ServerContentDownloader.Follow(server.dataMark); // otherwise Enter reports the error
    }

    private IEnumerator Enter()
    {
        var signIn = new AsyncRequestOperation<ResponseData<AuthResponseTO>>(DeviceSignIn.Authenticate);
        yield return WaitFor(signIn);
        error = signIn.IsDone ? signIn.answer.error : new() { code = ErrorCode.TIMEOUT };
        Pass("login_complete");
    }

    /// <summary>
    /// Requests the profile. It has a timeout of its own, because signing in and loading the profile together can take long on a slow machine.
    /// </summary>
    private IEnumerator FetchProfile()
    {
        var question = new AsyncRequestOperation<ResponseData<ProfileResponseTO>>(
            onAnswer => NetworkManager.GetProfile(onAnswer, ProfileRequestMask.Full));
        yield return WaitFor(question);
        error = question.IsDone ? question.answer.error : new() { code = ErrorCode.TIMEOUT };
        if (error == null) profile = question.answer;
        Pass("profile_data_received");
    }

    /// <summary>Waits until an operation has ended or its timeout has expired. The time in which the game loads its records doesn't count.</summary>
    private IEnumerator WaitFor(AsyncRequestOperation operation)
    {
        while (!operation.IsDone && !areRecordsThere) yield return null;
        var start = ConnectionClock.source.GetTimestamp();
        while (!operation.IsDone && ConnectionClock.source.GetElapsedTime(start) < currentTimeout) yield return null;
    }

    private IEnumerator LetChoose()
    {
        if (AccountMovedDialog.Is(error!))
        {
            yield return AccountMovedDialog.Ask(error!);
            yield break;
        }
        var question = new AsyncRequestOperation<int>(onEnd =>
        {
            if (error!.code == ErrorCode.WRONG_AUTH) WindowSystem.Show<LoginScreen>(null, onEnd);
            else WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart: true), onEnd);
        });
        yield return question.WaitActive();
        var choice = (InternalErrorScreen.Choice)question.answer;
        if (choice == InternalErrorScreen.Choice.Quit) Application.Quit();
        if (choice != InternalErrorScreen.Choice.PlayOn) yield break;
        OfflineManager.SetOfflineMode(true);
        if (ChosenServer.address == null) Coroutines.Run(FindLater(), LocalSocialManager.instance);
    }

    /// <summary>
    /// Keeps trying to find the local server in the background. As soon as it responds, the <see cref="OfflineManager"/> can reach it.
    /// </summary>
    private IEnumerator FindLater()
    {
        AsyncRequestOperation<Uri> server;
        do
        {
            server = new(own.Find());
            do yield return null;
            while (!server.IsDone);
        }
        while (server.Error != null);
        UsersManager.LoadContext(server.answer);
    }
}
