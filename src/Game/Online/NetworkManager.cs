using System.Collections;
using KX.Content;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// The way to the game server: one operation for each call, in <c>Calls</c>. None of them waits or throws. Its callback, if there is one, is called
/// exactly once, on the main thread: with the server's answer, a kept one, or what went wrong.
/// </summary>
public sealed partial class NetworkManager : BaseManager<NetworkManager>
{
    /// <summary>The kind of machine. The servers also speak with games on telephones and consoles.</summary>
    private const string Platform = "standalone";

    /// <summary>Calls whose errors are explained by whoever has called.</summary>
    private static readonly HashSet<Call> explained =
    [
        Calls.Profile.Get, Calls.SignIn.Prove, Calls.SignIn.Authorize, Calls.Matches.ChooseServer, Calls.Matches.FindLine, Calls.Heroes.Choose,
        Calls.Profile.Remember,
    ];

    // The last language that the server has heard of; null before the player has signed in.
    private int? toldLanguage;

    /// <summary>The button for which a call is made just now.</summary>
    private ButtonPress? pressed;

    private readonly SilentSignIn signIn;

    public NetworkManager() => signIn = new(connector = new(OnAnswer));

    public Connector connector { get; }

    /// <summary>Tells the player of an error that no screen knows a better answer to.</summary>
    public static void RaiseError(Error error)
    {
        Log.Error($"RaiseError: code {error.code}, error {error.text}");
        if (!WindowSystem.IsOpen<InternalErrorScreen>())
            WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart: false));
    }

    /// <summary>Makes calls for a button: whatever is called meanwhile gets or buys something for the player.</summary>
    public static void CallFor(ButtonPress press, Action call)
    {
        instance.pressed = press;
        call();
        instance.pressed = null;
    }

    public override LocalizationKey GetCaption() => "Managers|NetworkManager";

    /// <summary>Tells the server from now on in which language the player reads.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        toldLanguage = -1;
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (toldLanguage == null || toldLanguage == Localization.languageIndex) return;
        toldLanguage = Localization.languageIndex;
        SetLanguage(Localization.languageIndex);
    }

    protected override void OnDestroy() => connector.Destroy();

    /// <summary>Looks at what any answer can bring: offers, and the server's own faults, of which players hear wherever these happen.</summary>
    private static void OnAnswer(Call call, IResponse answer)
    {
        if (answer.offers is { } offers) IPlatform.current?.AddOffers(offers);
        if (answer.error == null && !call.changesNobody) WindowSystem.Find<InternalErrorScreen>()?.OnSaved();
        if (answer.error is { code: ErrorCode.MAINTENANCE } closed) OfflineManager.instance.OnClosed(closed);
        if (answer.error?.code is ErrorCode.INTERNAL_ERROR or ErrorCode.UNKNOWN && !explained.Contains(call)) RaiseError(answer.error);
    }

    private static void Call<TRequest, TAnswer>(Call<TRequest, TAnswer> call, TRequest to, Action<ResponseData<TAnswer>>? callback,
        RequestType requestType = RequestType.Common) where TRequest : ModelTO?
        => Send(call, to, callback, requestType);

    /// <summary>Makes a call whose path says all.</summary>
    private static void Call<TAnswer>(Call<ModelTO, TAnswer> call, Action<ResponseData<TAnswer>>? callback,
        RequestType requestType = RequestType.Common)
        => Send(call, null, callback, requestType);

    /// <summary>Makes a call that answers one of several records. Whoever asks knows which.</summary>
    private static void Send<T>(Call call, ModelTO? to, Action<ResponseData<T>>? callback, RequestType requestType = RequestType.Common)
    {
        var (manager, token, pressed) = (instance, instance.connector.token, instance.pressed);
        manager.connector.Call<T>(call, to, Hear, requestType: requestType, pressed: pressed);

        void Hear(ResponseData<T> answer)
        {
            if (answer.error?.code != ErrorCode.NOT_AUTHORIZED) End(answer);
            else manager.signIn.Run(token, isKnown =>
            {
                if (isKnown) manager.connector.Call<T>(call, to, End, pressed: pressed);
                else End(answer);
            });
        }

        // The profile is changed first, so that whoever hears the answer finds there what has come of it.
        void End(ResponseData<T> answer)
        {
            if (answer.changes is { } changes) IPlatform.current?.SetChanges(changes, answer.i);
            callback?.Invoke(answer);
        }
    }
}
