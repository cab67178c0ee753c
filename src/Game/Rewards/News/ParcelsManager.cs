using Stage.Windows;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Hands over what others have sent. Several parcels that wait are opened together.</summary>
public sealed class ParcelsManager() : FollowingManager<ParcelsManager>(CallbackEventType.CargoesChanged)
{
    private readonly List<DropItemResponseTO> waiting = [];

    /// <summary>The server says so when something has come, whatever it is. Nobody opens it before they are in the main menu, so that is soon enough.</summary>
    public override void OnCreate() => LineManager.instance.server.Hear(MessageName.UpdateProfile,
        () => PopupQueue.Add(PopupQueue.Urgency.News, () => profile.Refresh(ProfileRequestMask.Full)));

    /// <summary>Counters climb when the player has seen what was inside.</summary>
    protected override void Refresh()
    {
        var parcels = profile.drops.FindAll(drop => drop.from != null);
        if (parcels.Count == 0) return;
        profile.drops.RemoveAll(parcels.Contains);
        Count(parcels, Counters.Keep);
        if (waiting.Count == 0) PopupQueue.Add(PopupQueue.Urgency.News, Show);
        waiting.AddRange(parcels);
    }

    private void Show()
    {
        DropItemResponseTO[] parcels = [.. waiting];
        waiting.Clear();
        WindowSystem.Show<ParcelScreen>(screen => screen.OnParametersPass([.. parcels.Select(parcel => parcel.from!).Distinct()]), _ =>
        {
            Count(parcels, Counters.Give);
            ChestsManager.OpenChestCustom(parcels);
        });
    }

    private static void Count(IEnumerable<DropItemResponseTO> parcels, Action<ResourceEffectItem, int> count)
    {
        foreach (var entry in DropEntry.Of(parcels))
            if (entry.isPlain) count(CraftManager.GetCounter(entry.cargo), entry.count);
    }
}
