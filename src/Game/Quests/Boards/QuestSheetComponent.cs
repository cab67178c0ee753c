using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Rewards;

namespace VL2.Quests;

/// <summary>One of the boards on the page of quests, with what somebody asks of the player. It hangs behind a handle.</summary>
/// <param name="title">What stands on the handle.</param>
public abstract class QuestSheetComponent(LocalizationKey title, PictureId sign) : PanelComponent(PanelKind.Wood)
{
    public LocalizationKey title { get; } = title;

    public PictureId sign { get; } = sign;

    /// <summary>Whether there is anything to see. Else the board has no handle.</summary>
    public abstract bool isOpen { get; }

    /// <summary>Finds all rewards that can be taken here.</summary>
    public abstract IEnumerable<RoadComponent.Reward> FindReady();

    /// <summary>Lets the next update bring to the top what can be taken, and leave out what was taken.</summary>
    public virtual void Sort() { }

    public abstract void UpdateInfo();
}

/// <summary>The board of somebody else than the village, such as a fair that is there for some days. Each is found by this base.</summary>
public abstract class GuestBoardComponent(LocalizationKey title, PictureId sign) : QuestSheetComponent(title, sign)
{
    internal static IEnumerable<GuestBoardComponent> CreateAll()
        => typeof(GuestBoardComponent).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(GuestBoardComponent)))
            .Select(type => (GuestBoardComponent)Activator.CreateInstance(type)!);

    /// <summary>Finds what the event of this number asks for; null if that doesn't hang here.</summary>
    public abstract WindowObject? Find(int number);
}
