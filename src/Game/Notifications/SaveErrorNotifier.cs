using KX;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Notifications;

/// <summary>Warns the player that data can't be saved, for example because the disk is full.</summary>
public sealed class SaveErrorNotifier : BaseManager<SaveErrorNotifier>
{
    private bool isKnown;

    public override void UpdateTick(float deltaTime)
    {
        if (isKnown == PlayerPrefs.isSaveFailing) return;
        isKnown = !isKnown;
        if (isKnown) PopupQueue.Add(PopupQueue.Urgency.Credit, Notify);
    }

    private static void Notify()
    {
        if (PlayerPrefs.isSaveFailing) WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Warning, "Problem|NothingSaved"));
    }
}
