using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;

namespace VL2.UI.Components.Tags;

/// <summary>
/// Shows records and other sources of tags: each of its items names a tag and the part that shows the tag's value.
/// Screens derive from it, set the items and call <see cref="SetInfo(IDatabaseTagItem)"/>.
/// </summary>
public class DatabaseTagsComponent : WindowComponent, ITagTarget
{
    private readonly List<IDatabaseTagItem> binds = [];

    public Item[]? items { get; set; }

    public readonly record struct Item(string tag, WindowComponent component, params ICustomTagBehaviour[] customTagBehaviour);

    public void SetInfo(IDatabaseTagItem? item)
    {
        if (item == null) return;
        Bind(item);
        Apply();
    }

    public void SetInfo(IDatabaseTagItemContainer? container)
    {
        if (container == null) return;
        Bind(container);
        Apply();
    }

    /// <summary>Adds a source for the next <see cref="Apply"/>.</summary>
    public void Bind(IDatabaseTagItem? item)
    {
        if (item != null) binds.Add(item);
    }

    public void Bind(IDatabaseTagItemContainer? container) => container?.OnBind(this);

    /// <summary>Adds an object whose members carry a <see cref="TagBindAttribute"/>.</summary>
    public void BindResolver(object resolver) => Bind(new ReflectionTags(resolver));

    /// <summary>Fills the items from the sources bound since the last time.</summary>
    public void Apply()
    {
        if (items == null || binds.Count == 0) return;
        for (var i = binds.Count - 1; i >= 0; i--) binds[i].OnBind(this); // what these bind in turn comes after them
        foreach (var item in items) Fill(item);
        binds.Clear();
    }

    /// <summary>The behaviours run once, after all sources: a tag is missing only if none of them knows it.</summary>
    private void Fill(Item item)
    {
        var (data, result) = (default(TagData), false);
        foreach (var source in binds)
        {
            if (!source.GetData(item.tag, out var found)) continue;
            SetValue(item.component, found);
            (data, result) = (found, true);
        }
        foreach (var behaviour in item.customTagBehaviour) behaviour.Apply(item, data, result);
    }

    private static void SetValue(WindowComponent component, TagData data)
    {
        switch (data.type, component)
        {
            case (TagData.Type.Image, ImageComponent image): image.picture = data.image; break;
            case (TagData.Type.Text, TextComponent text): text.SetText(data.key); break;
            case (TagData.Type.Value, TextComponent text): text.SetValue(data.value); break;
            case (TagData.Type.String, TextComponent text): text.SetValue(data.text); break;
        }
    }
}
