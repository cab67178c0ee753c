using Stage.Windows;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Rewards;

/// <summary>Hands over what others have sent. Several parcels that wait are opened together.</summary>
public sealed class ParcelsManager() : FollowingManager<ParcelsManager>(CallbackEventType.CargoesChanged)
{
    /// <summary>Where everything is that can come in a parcel.</summary>
    private const Mask Sections = Mask.Drops | Mask.LevelUps | Mask.Resources | Mask.Heroes | Mask.Skills | Mask.Emotions | Mask.Cargoes | Mask.Challenges;

    private readonly List<DropItemResponseTO> waiting = [];

    /// <summary>The server says so when something has come. Nobody opens it before they are in the main menu, so that is soon enough to look.</summary>
    public override void OnCreate() => LineManager.instance.server.Hear(MessageName.UpdateProfile,
        () => PopupQueue.Add(PopupQueue.Urgency.News, () => profile.Refresh(Sections)));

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
