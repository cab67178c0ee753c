using KX.Content;
using Stage.Texts;
using Stage.Windows;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Shows rewards that come with the name of a sender or with a reason.</summary>
public sealed class ParcelsManager : RewardAnnouncement<ParcelsManager>
{
    /// <summary>Whether a profile update is queued already.</summary>
    private bool isRefreshQueued;

    public override void OnCreate()
    {
        MatchConnectionManager.instance.server.Subscribe(MessageName.UpdateProfile, QueueRefresh);
        MatchConnectionManager.instance.server.Subscribe<NotifyConsoleActionTO>(MessageName.OnNotifyConsoleAction, Obey);
    }

    /// <summary>Ignores all actions but one, so that a server can't make the game do anything else.</summary>
    private void Obey(NotifyConsoleActionTO notification)
    {
        if (string.Equals(notification.action, NotifyConsoleActionTO.UpdateCargo, StringComparison.OrdinalIgnoreCase)) QueueRefresh();
    }

    /// <summary>
    /// Queues a request for the whole profile, which is sent when the player is in the main menu. Called when the server reports a change, such as a
    /// new parcel.
    /// </summary>
    private void QueueRefresh()
    {
        if (isRefreshQueued) return;
        isRefreshQueued = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, () =>
        {
            isRefreshQueued = false;
            profile.Refresh(ProfileRequestMask.Full);
        });
    }

    protected override bool IsMine(DropItemResponseTO drop) => drop.from != null || FindReason(drop) != null;

    protected override void Explain(DropItemResponseTO[] drops, Action onEnd)
    {
        string[] senders = [.. drops.Select(parcel => parcel.from).OfType<string>().Distinct()];
        string[] reasons = [.. drops.Select(FindReason).OfType<string>().Distinct()];
        if (reasons.Length == 0) ShowSenders();
        else WindowSystem.Show<ParcelScreen>(screen => screen.OnReasonsPass(reasons), _ =>
        {
            if (senders.Length == 0) onEnd();
            else ShowSenders();
        });

        void ShowSenders() => WindowSystem.Show<ParcelScreen>(screen => screen.OnParametersPass(senders), _ => onEnd());
    }

    private static string? FindReason(DropItemResponseTO drop) => drop.skillsRebalance == true ? Localization.Get("Parcel|CheaperTree")
        : drop.isForTree == true ? Localization.Get("Parcel|RicherTree") : drop.reason;
}

/// <summary>Names the senders of parcels, or the reasons for them.</summary>
public sealed class ParcelScreen : RewardAnnouncementScreen
{
    private const int MaxNames = 5;

    private static readonly InfoPopupSourceInfo fromPeople = Describe("Parcel|Text"), forReason = Describe("Parcel|Reason");

    public void OnParametersPass(string[] senders)
        => OnParametersPass(fromPeople, string.Join(", ", senders.Take(MaxNames)) + (senders.Length > MaxNames ? " …" : ""));

    public void OnReasonsPass(string[] reasons) => OnParametersPass(forReason, string.Join('\n', reasons.Take(MaxNames)));

    private static InfoPopupSourceInfo Describe(LocalizationKey text)
        => new() { image = "icon/parcel", header = "Parcel|Title", text = text, button = "Parcel|Open", showCloseButton = true };
}
