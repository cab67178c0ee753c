using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Rewards;

namespace VL2.Quests;

/// <summary>A tab on the page of quests.</summary>
public abstract class QuestTabComponent(LocalizationKey title, PictureId sign) : PanelComponent(PanelKind.Wood)
{
    public LocalizationKey title { get; } = title;

    public PictureId sign { get; } = sign;

    /// <summary>Whether the tab is shown.</summary>
    public abstract bool isOpen { get; }

    /// <summary>Finds the available rewards that are counted on this tab.</summary>
    public abstract IEnumerable<RoadComponent.Reward> FindReady();

    /// <summary>Lets the next update put quests with available rewards first, and remove quests whose rewards were taken.</summary>
    public virtual void Sort() { }

    public abstract void UpdateInfo();
}

/// <summary>A tab that is added by another part of the game, such as an event. All subclasses are found by reflection.</summary>
public abstract class ExtraQuestTabComponent(LocalizationKey title, PictureId sign) : QuestTabComponent(title, sign)
{
    internal static IEnumerable<ExtraQuestTabComponent> CreateAll()
        => typeof(ExtraQuestTabComponent).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ExtraQuestTabComponent)))
            .Select(type => (ExtraQuestTabComponent)Activator.CreateInstance(type)!);

    /// <summary>Returns the component with the quests of an event; null if they aren't on this tab.</summary>
    public abstract WindowObject? Find(int number);

    /// <summary>Returns all quests of this tab, each with a different <c>placeIndex</c>.</summary>
    internal abstract QuestTask[] FindTasks();
}
