using Stage.Windows.Components;

namespace VL2.Quests;

/// <summary>
/// A board of somebody else than the village, such as a fair that is there for some days. It hangs above the boards of the village, in all their
/// width. Each is found by this base, and shows itself only when there is something to do.
/// </summary>
public abstract class GuestBoardComponent : PanelComponent
{
    protected GuestBoardComponent() : base(PanelKind.Wood) { }

    /// <summary>The tasks whose reward can be taken.</summary>
    public abstract IEnumerable<QuestTaskItemComponent> ready { get; }

    /// <inheritdoc cref="QuestBoardComponent.Sort"/>
    public abstract void Sort();

    public abstract void UpdateInfo();

    internal static GuestBoardComponent[] CreateAll()
        => [.. typeof(GuestBoardComponent).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(GuestBoardComponent)))
            .Select(type => (GuestBoardComponent)Activator.CreateInstance(type)!)];
}
