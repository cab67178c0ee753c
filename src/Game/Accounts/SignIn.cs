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
/// <param name="onStep">Called once for each step that is behind the player.</param>
public sealed class SignIn(IOwnServer own, Action<string> onStep)
{
    /// <summary>How long a server has to answer. That of the game needs its time to start on a very busy machine.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10), patienceWithOwn = TimeSpan.FromMinutes(2);

    private readonly HashSet<string> steps = [];
    private Error? error;

    /// <summary>How often the player has tried it, with the first time.</summary>
    private int tries = 1;

    /// <summary>How long the server has for an answer. Whoever tries again gives a slow one more time.</summary>
    private TimeSpan longestWait => ChosenServer.address == null ? patienceWithOwn : patience * tries;

    /// <summary>Whether the game has read its records. Until then a slow machine may not come to hear what a server answers.</summary>
    public bool areRecordsThere { get; set; }

    /// <summary>How far the player has come, for whoever wants to know where a start has ended.</summary>
    public string progress => error == null ? "MainLoader: SignIn" : $"MainLoader: SignIn. Error: {error.key ?? $"{error.code}"}";

    /// <summary>What the server knows of the player, once the routine has ended.</summary>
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
                ChosenServer.access = null; // it has run out, so the server wants to hear the password again
                continue;
            }
            Log.Warning($"Nobody could be signed in: {error.code}");
            BugReportManager.SendProgress(progress); // whoever gives up here tells why at the next start
            if (error.code == ErrorCode.TIMEOUT) tries++;
            yield return LetChoose();
        }
    }

    /// <summary>Tells of a step that is done. Whoever has to try again comes by the same steps once more, and those are told only once.</summary>
    private void Pass(string step)
    {
        if (error == null && steps.Add(step)) onStep(step);
    }

    private IEnumerator FindServer()
    {
        error = PlayerPrefs.areOutOfReach ? Fail(Problem.Newer) : null;
        if (error != null || OfflineManager.IsOfflineMode()) yield break;
        UsersManager.LoadContext(ChosenServer.address); // whatever comes now, nobody asks the last one
        if (ChosenServer.address != null) yield break;
        var server = new AsyncRequestOperation<Uri>(own.Find());
        yield return WaitFor(server);
        if (!server.IsDone) error = new() { code = ErrorCode.TIMEOUT };
        else if (server.Error is { } fault) error = Fail(FindProblem(fault), fault.Message);
        else UsersManager.LoadContext(server.answer);
    }

    private static string FindProblem(Exception fault) => fault switch
    {
        NewerFormException => Problem.Newer,
        InvalidDataException => Problem.Content,
        _ => Problem.CantSave,
    };

    private static Error Fail(string key, string? text = null) => new() { code = ErrorCode.INTERNAL_ERROR, key = key, text = text };

    /// <summary>Fetches the server's own content, since the game can be different there.</summary>
    private IEnumerator FollowContent()
    {
        AsyncRequestOperation<ResponseData<EntryPointResponseTO>> entry;
        bool isSilent, wasBusy;
        do
        {
            var start = GameClock.source.GetTimestamp();
            entry = new(onAnswer => NetworkManager.EntryPoint(onAnswer, (int)longestWait.TotalSeconds));
            while (!entry.IsDone && !areRecordsThere) yield return null;
            wasBusy = GameClock.source.GetElapsedTime(start) > longestWait / 2;
            yield return WaitFor(entry);
            isSilent = !entry.IsDone || entry.answer.error?.code == ErrorCode.TIMEOUT;
        }
        while (isSilent && wasBusy && entry.IsDone); // its time has passed while the game read its records
        if (isSilent) error = new() { code = ErrorCode.TIMEOUT };
        else if (entry.answer.data is { } server) yield return ContentSupply.Follow(server.dataMark); // or else the sign-in tells why
    }

    private IEnumerator Enter()
    {
        var signIn = new AsyncRequestOperation<ResponseData<AuthResponseTO>>(DeviceSignIn.Authenticate);
        yield return WaitFor(signIn);
        error = signIn.IsDone ? signIn.answer.error : new() { code = ErrorCode.TIMEOUT };
        Pass("login_complete");
    }

    /// <summary>Asks who the player is. The server has its time anew for that: both answers together can take long on a slow machine.</summary>
    private IEnumerator FetchProfile()
    {
        var question = new AsyncRequestOperation<ResponseData<ProfileResponseTO>>(
            onAnswer => NetworkManager.GetProfile(onAnswer, ProfileRequestMask.Full));
        yield return WaitFor(question);
        error = question.IsDone ? question.answer.error : new() { code = ErrorCode.TIMEOUT };
        if (error == null) profile = question.answer;
        Pass("profile_data_received");
    }

    /// <summary>Waits for an operation, but not for ever.</summary>
    private IEnumerator WaitFor(AsyncRequestOperation operation)
    {
        while (!operation.IsDone && !areRecordsThere) yield return null;
        var start = GameClock.source.GetTimestamp();
        while (!operation.IsDone && GameClock.source.GetElapsedTime(start) < longestWait) yield return null;
    }

    private IEnumerator LetChoose()
    {
        if (MovedAway.Is(error!))
        {
            yield return MovedAway.Ask(error!);
            yield break;
        }
        var question = new AsyncRequestOperation<int>(onEnd =>
        {
            if (error!.code == ErrorCode.WRONG_AUTH) WindowSystem.Show<LoginScreen>(null, onEnd);
            else WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart: true), onEnd);
        });
        yield return question.WaitActive();
        var way = (InternalErrorScreen.Way)question.answer;
        if (way == InternalErrorScreen.Way.Quit) Application.Quit();
        if (way != InternalErrorScreen.Way.PlayOn) yield break;
        OfflineManager.SetOfflineMode(true);
        if (ChosenServer.address == null) Coroutines.Run(FindLater(), LocalSocialManager.instance);
    }

    /// <summary>Looks for the own server later. It goes on trying to start, and from then on the <see cref="OfflineManager"/> can reach it.</summary>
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
