using KX;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>
/// Claims a reward from the server and shows it. If the answer is lost, the player can safely press the button again, because the server doesn't
/// execute the same request twice.
/// </summary>
/// <param name="source">The component from which the rewards fly.</param>
public record Claim<T>(WindowComponent? source)
{
    public required Action<Action<ResponseData<T>>> request { get; init; }

    /// <summary>Selects the rewards from the server's answer.</summary>
    public Func<T, IEnumerable<DropItemResponseTO?>?>? drops { get; init; }

    /// <summary>Whether resources fly to their counters. Pages that list the rewards themselves don't need this.</summary>
    public bool flies { get; init; } = true;

    /// <inheritdoc cref="ChestsManager.OpenChestCustom" path="/param[@name='alwaysReveals']"/>
    public bool alwaysReveals { get; init; }

    /// <inheritdoc cref="ChestsManager.OpenChestCustom" path="/param[@name='goOn']"/>
    public Action? goOn { get; init; }

    /// <summary>An animation that precedes the reward, such as a turning wheel. It must invoke the callback when it ends.</summary>
    public Action<T, Action>? perform { get; init; }

    /// <summary>Whether the player can continue during the request.</summary>
    public bool isQuiet { get; init; }

    /// <summary>Explains an error to the player, instead of the default message box.</summary>
    public Action<Error>? explain { get; init; }

    /// <summary>The price shown on the pressed button; null for claims without a price.</summary>
    protected virtual CostTO[]? price => null;

    protected static LocalProfile profile => SocialUtils.player;

    /// <param name="onEnd">Called once at the end, with whether the claim has succeeded.</param>
    public virtual void Start(Action<bool>? onEnd = null)
    {
        if (OfflineManager.IsOfflineModeWithPopup())
        {
            onEnd?.Invoke(false);
            return;
        }
        if (!isQuiet) Loader.Show();
        Counters.Hold();
        // The answer is shown one frame later, so that the profile's listeners are notified first.
        NetworkManager.CallFor(new(price), () => request(response => Coroutines.RunNextFrame(() =>
        {
            if (isQuiet) Show(response, End);
            else Loader.Hide(() => Show(response, End));
        })));

        void End(bool hasWorked)
        {
            onEnd?.Invoke(hasWorked);
            Counters.Release(); // only now, or counters would include resources that are still about to fly
        }
    }

    private void Show(ResponseData<T> response, Action<bool> onEnd)
    {
        if (response.error is { } error)
        {
            Explain(error);
            onEnd(false);
            return;
        }
        if (response.data is { } data && perform != null) perform(data, Reveal);
        else Reveal();

        void Reveal()
        {
            var received = response.data is { } won ? drops?.Invoke(won)?.OfType<DropItemResponseTO>() : null;
            ChestsManager.OpenChestCustom([.. received ?? []], source, () => onEnd(true), flies, goOn, alwaysReveals);
        }
    }

    private void Explain(Error error)
    {
        // The client's data may be out of date, or the server has executed the request and only its answer was lost.
        profile.Refresh(ProfileRequestMask.Full);
        if (error.code is ErrorCode.INTERNAL_ERROR or ErrorCode.UNKNOWN) return; // the network call has already reported these errors
        ShowError(error);
    }

    protected virtual void ShowError(Error error) => (explain ?? ErrorExt.ShowToPlayer)(error);
}
