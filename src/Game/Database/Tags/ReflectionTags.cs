namespace VL2.Database;

/// <summary>Makes any object a source of tags, by its marked members.</summary>
public sealed class ReflectionTags(object obj) : IDatabaseTagItem
{
    public bool GetData(string tag, out TagData data) => TagDataReflection.Resolve(obj, tag, out data);

    public void OnBind(ITagTarget target) { }
}
