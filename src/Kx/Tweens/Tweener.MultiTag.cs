using System.Runtime.CompilerServices;

namespace KX;

public partial class Tweener
{
    /// <summary>A tag of up to three objects. Tags are equal when all three are the same objects.</summary>
    public readonly struct MultiTag(object? tag1, object? tag2 = null, object? tag3 = null) : IEquatable<MultiTag>
    {
        public readonly object? tag1 = tag1;
        public readonly object? tag2 = tag2;
        public readonly object? tag3 = tag3;

        public bool HasValue() => tag1 != null || tag2 != null || tag3 != null;

        public bool Equals(MultiTag other) => tag1 == other.tag1 && tag2 == other.tag2 && tag3 == other.tag3;

        public override bool Equals(object? other) => other is MultiTag tag && Equals(tag);

        public override int GetHashCode()
            => RuntimeHelpers.GetHashCode(tag1) ^ RuntimeHelpers.GetHashCode(tag2) ^ RuntimeHelpers.GetHashCode(tag3);
    }
}
