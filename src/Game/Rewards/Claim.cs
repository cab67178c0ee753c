using KX;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>
/// Asks the server for something that the player has earned, and shows what has come of it. Until the answer nothing can be pressed, so no button has
/// to be locked. Nothing happens twice: whoever was refused may press again, and after a lost answer that brings what the first press has got.
/// </summary>
/// <param name="source">The part from which things fly.</param>
public record Claim<T>(WindowComponent? source)
{
    public required Action<Action<ResponseData<T>>> request { get; init; }

    /// <summary>Finds in the answer what the player gets. The profile has that already; for the player it is there when it was shown.</summary>
    public Func<T, IEnumerable<DropItemResponseTO?>?>? drops { get; init; }

    /// <summary>Shows how something was won before it is revealed, such as by a wheel that turns, and calls back when that is over.</summary>
    public Action<T, Action>? perform { get; init; }

    /// <summary>Whether the player can go on meanwhile, for choices that are seen at once.</summary>
    public bool isQuiet { get; init; }

    /// <summary>Tells why the server has refused, in place of a message box.</summary>
    public Action<Error>? explain { get; init; }

    /// <summary>The price that the player has read on the button; null if it names none.</summary>
    protected virtual CostTO[]? price => null;

    protected static LocalProfile profile => SocialUtils.player;

    /// <param name="onEnd">Hears once, however it ends, whether the claim has worked: when the player has seen everything.</param>
    public virtual void Start(Action<bool>? onEnd = null)
    {
        if (OfflineManager.IsOfflineModeWithPopup())
        {
            onEnd?.Invoke(false);
            return;
        }
        if (!isQuiet) Loader.Show();
        Counters.Hold();
        // First everybody hears what has changed in the profile.
        NetworkManager.CallFor(new(price), () => request(answer => Coroutines.RunNextFrame(() =>
        {
            if (isQuiet) Show(answer, End);
            else Loader.Hide(() => Show(answer, End));
        })));

        void End(bool hasWorked)
        {
            onEnd?.Invoke(hasWorked);
            Counters.Release(); // only now, or what begins to fly there would be counted before it lands
        }
    }

    private void Show(ResponseData<T> answer, Action<bool> onEnd)
    {
        if (answer.error is { } error)
        {
            Explain(error);
            onEnd(false);
            return;
        }
        if (answer.data is { } data && perform != null) perform(data, Reveal);
        else Reveal();

        void Reveal()
        {
            var loot = answer.data is { } won ? drops?.Invoke(won)?.OfType<DropItemResponseTO>() : null;
            ChestsManager.OpenChestCustom([.. loot ?? []], source, () => onEnd(true));
        }
    }

    private void Explain(Error error)
    {
        // The player has seen what isn't true any more, or the answer is lost and the server has done it all the same.
        profile.Refresh(ProfileRequestMask.Full);
        if (error.code is ErrorCode.INTERNAL_ERROR or ErrorCode.UNKNOWN) return; // the call itself has told of these
        Tell(error);
    }

    protected virtual void Tell(Error error) => (explain ?? ErrorExt.Tell)(error);
}
