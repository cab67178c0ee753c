using Stage.Windows;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Hands over what others have sent.</summary>
public sealed class ParcelsManager : DropNews<ParcelsManager>
{
    /// <summary>
    /// The server says so when something has come, whatever it is. Nobody opens it before they are in the main menu, so that is soon enough.
    /// </summary>
    public override void OnCreate() => LineManager.instance.server.Hear(MessageName.UpdateProfile,
        () => PopupQueue.Add(PopupQueue.Urgency.News, () => profile.Refresh(ProfileRequestMask.Full)));

    protected override bool IsMine(DropItemResponseTO drop) => drop.from != null;

    protected override void Explain(DropItemResponseTO[] drops, Action onEnd)
        => WindowSystem.Show<ParcelScreen>(screen => screen.OnParametersPass([.. drops.Select(parcel => parcel.from!).Distinct()]), _ => onEnd());
}
