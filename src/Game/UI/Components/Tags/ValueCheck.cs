using VL2.Database;

namespace VL2.UI.Components.Tags;

/// <summary>Shows or hides the part by comparing the value with a number; without a value the part stays as it is.</summary>
public readonly record struct ValueCheck(
    ValueCheck.Condition conditionValue, int value, ValueCheck.ComponentState componentState) : ICustomTagBehaviour
{
    public enum Condition { Equal, NotEqual, Less, Greater, LessOrEqual, GreaterOrEqual }

    /// <summary>What the part does when the comparison holds; otherwise it does the opposite.</summary>
    public enum ComponentState { Show, Hide }

    public void Apply(DatabaseTagsComponent.Item item, TagData dataItem, bool result)
    {
        if (result) item.component.SetVisible(Holds(dataItem.value) == (componentState == ComponentState.Show));
    }

    private bool Holds(long shown) => conditionValue switch
    {
        Condition.Equal => shown == value,
        Condition.NotEqual => shown != value,
        Condition.Less => shown < value,
        Condition.Greater => shown > value,
        Condition.LessOrEqual => shown <= value,
        _ => shown >= value,
    };
}
