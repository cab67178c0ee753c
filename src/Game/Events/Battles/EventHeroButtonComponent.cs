using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Events.Battles;

/// <summary>Shows the hero for the event's battle, and lets the player choose another one.</summary>
internal sealed class EventHeroButtonComponent : ButtonComponent
{
    private const float PictureSize = 46;

    private int number;

    public EventHeroButtonComponent()
    {
        padding = (8, 4, 8, 12);
        meaning = "Room|Hero";
        icon.Size(PictureSize, PictureSize);
        SetCallback(() => WindowSystem.Show<ChallengeChooseHeroScreen>(screen => screen.OnParametersPass(number)));
        this.Follow(Refresh, CallbackEventType.HeroChanged, CallbackEventType.BinDataChanged);
    }

    /// <param name="number">The id of the event.</param>
    public void SetInfo(int number)
    {
        this.number = number;
        Refresh();
    }

    private void Refresh()
    {
        if (CurrentEvent.Find(number) is { } current) SetIcon(new EventHeroes(current).leader.GetLook().GetIconResource(IconSize.Normal));
    }
}
