using VL2.UI.Components.Tags;

namespace VL2.Database;

/// <summary>Something that is shown by the tags of several sources, such as a player's hero by its record and its skin.</summary>
public interface IDatabaseTagItemContainer
{
    /// <summary>Binds the sources. Where two know a tag, the later one counts.</summary>
    void OnBind(DatabaseTagsComponent component);
}
