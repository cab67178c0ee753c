namespace KX;

// Finding tweens again by their tag or group. Removed tweens leave in the next pass, with their cancel event.
public partial class Tweener
{
    /// <summary>Removes the tweens tagged with this very object and returns their number.</summary>
    public int removeTweens(object? tweenerTag) => Mark(tweenerTag, HasTag);

    /// <summary>Removes the tweens whose tag reads like this.</summary>
    public int removeTweens(string? tweenerTag) => Mark(tweenerTag, HasTag);

    public int removeTweens(MultiTag multiTag) => Mark(multiTag, HasTag);

    public int removeGroup(object? tweenerGroup) => Mark(tweenerGroup, HasGroup);

    public bool hasTag(object? tag) => Any(tag, HasTag);
    public bool hasTag(string? tag) => Any(tag, HasTag);
    public bool hasTag(MultiTag multiTag) => Any(multiTag, HasTag);

    // Nothing is no tag and no group: whoever asks for it means none, not every tween that has none.
    private static bool HasTag(ITween tween, object? tag) => tag != null && tween.getTag() == tag;
    private static bool HasTag(ITween tween, string? tag) => tag != null && tween.getTag()?.ToString() == tag;
    private static bool HasTag(ITween tween, MultiTag tag) => tween.hasMultiTag() && tween.getMultiTag().Equals(tag);
    private static bool HasGroup(ITween tween, object? group) => group != null && tween.getGroup() == group;

    private int Mark<TKey>(TKey key, Func<ITween, TKey, bool> matches)
    {
        var marked = 0;
        foreach (var tween in _tweens)
        {
            if (!matches(tween, key)) continue;
            tween.isDirty = true;
            marked++;
        }
        return marked;
    }

    private bool Any<TKey>(TKey key, Func<ITween, TKey, bool> matches)
    {
        foreach (var tween in _tweens)
            if (matches(tween, key)) return true;
        return false;
    }
}
