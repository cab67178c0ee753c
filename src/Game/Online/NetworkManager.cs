using System.Collections;
using KX.Content;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// The interface to the game server. Its methods don't block. Callbacks run on the main thread, and receive a response or an error.
/// </summary>
public sealed partial class NetworkManager : BaseManager<NetworkManager>
{
    /// <summary>The type of this machine, as it is sent to servers.</summary>
    private const string Platform = "standalone";

    /// <summary>Calls whose callers handle internal errors of the server themselves.</summary>
    private static readonly HashSet<Call> explained =
    [
        Calls.Profile.Get, Calls.SignIn.ProveAccount, Calls.SignIn.Authorize, Calls.Matches.ChooseServer, Calls.Matches.FindMatchServer,
        Calls.Heroes.Choose,
        Calls.Profile.SaveClientData,
    ];

    // The index of the last language that was sent to the server; -1 before the first one, and null before the player has signed in.
    private int? sentLanguage;

    /// <summary>The pressed button for which calls are being made at the moment; null if there is none.</summary>
    private ButtonPress? pressed;

    private readonly SilentSignIn signIn;

    public NetworkManager() => signIn = new(connector = new(OnAnswer));

    public Connector connector { get; }

    /// <summary>Logs an error, and shows it to the player unless another one is already shown.</summary>
    public static void RaiseError(Error error)
    {
        Log.Error($"RaiseError: code {error.code}, error {error.text}");
        if (!WindowSystem.IsOpen<InternalErrorScreen>())
            WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart: false));
    }

    /// <summary>
    /// Runs an action, and marks its calls to the server as made for a pressed button. The player then pays at most the shown price, and doesn't pay
    /// twice if they press again after a lost response.
    /// </summary>
    public static void CallFor(ButtonPress press, Action call)
    {
        instance.pressed = press;
        call();
        instance.pressed = null;
    }

    public override LocalizationKey GetCaption() => "Managers|NetworkManager";

    /// <summary>Starts to report the player's language to the server.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        sentLanguage = -1;
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (sentLanguage == null || sentLanguage == Localization.languageIndex) return;
        sentLanguage = Localization.languageIndex;
        SetLanguage(Localization.languageIndex);
    }

    protected override void OnDestroy() => connector.Destroy();

    /// <summary>
    /// Handles what any response can contain: offers, and errors. Internal errors of the server are shown to the player, unless the caller handles
    /// them.
    /// </summary>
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

    /// <summary>Makes a call without parameters.</summary>
    private static void Call<TAnswer>(Call<ModelTO, TAnswer> call, Action<ResponseData<TAnswer>>? callback,
        RequestType requestType = RequestType.Common)
        => Send(call, null, callback, requestType);

    /// <summary>Makes a call. The caller chooses the type of the response, because some calls can return several types.</summary>
    private static void Send<T>(Call call, ModelTO? to, Action<ResponseData<T>>? callback, RequestType requestType = RequestType.Common)
    {
        var (manager, token, pressed) = (instance, instance.connector.token, instance.pressed);
        manager.connector.Call<T>(call, to, HandleAnswer, requestType: requestType, pressed: pressed);

        void HandleAnswer(ResponseData<T> response)
        {
            if (response.error?.code != ErrorCode.NOT_AUTHORIZED) End(response);
            else manager.signIn.Run(token, isKnown =>
            {
                if (isKnown) manager.connector.Call<T>(call, to, End, pressed: pressed);
                else End(response);
            });
        }

        // The profile is updated first, so that the callback finds the changes there.
        void End(ResponseData<T> response)
        {
            if (response.changes is { } changes) IPlatform.current?.SetChanges(changes, response.i);
            callback?.Invoke(response);
        }
    }
}
