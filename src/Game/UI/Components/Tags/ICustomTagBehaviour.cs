using VL2.Database;

namespace VL2.UI.Components.Tags;

/// <summary>What else happens to a part once its tag has been looked up.</summary>
public interface ICustomTagBehaviour
{
    /// <param name="item">The part and its tag.</param>
    /// <param name="dataItem">The value of the tag.</param>
    /// <param name="result">Whether there is one.</param>
    void Apply(DatabaseTagsComponent.Item item, TagData dataItem, bool result);
}
